using System.Globalization;

namespace Lanternhold;

public static partial class U
{
    static readonly Dictionary<string, Formula> formulas = [];

    /// <summary>A formula of the collections: "a+b*c" of the base value a, the bonus b and the level c. 0 for an empty one.</summary>
    public static float CalculatorStatFormula(string formula, float bonus, float baseValue, float level)
    {
        if (formula.Length == 0) return 0;
        if (!formulas.TryGetValue(formula, out var parsed)) formulas[formula] = parsed = new Formula(formula);
        return parsed.Of(baseValue, bonus, level);
    }

    /// <summary>The power that a player should have when he meets enemies of a level: the factor on all that fights for him. What pays by power grows with it.</summary>
    public static float GetPowerAt(float level) => 1 + .09f * (level - 1) + .001f * (level - 1) * (level - 1);

    /// <summary>What a unit's stats are worth, as one number.</summary>
    public static long GetPower(RPGStatCollection stats, int totalRarity) =>
        (long)((1 + .1f * totalRarity) * (8 * stats.GetValue(RPGStatType.Attack) + stats.GetValue(RPGStatType.Health)));
}

/// <summary>An expression with + - * / ( ), numbers and the variables a, b and c; read once, then computed as often as needed.</summary>
public sealed class Formula
{
    delegate double Term(double a, double b, double c);

    readonly string text;
    readonly Term term;
    int at;

    /// <exception cref="FormatException">The text is no such expression.</exception>
    public Formula(string text)
    {
        this.text = text;
        term = Sum();
        if (Next() != '\0') throw Fault("something is left over");
    }

    public float Of(float a, float b, float c) => (float)term(a, b, c);

    Term Sum()
    {
        var left = Product();
        while (Next() is '+' or '-')
        {
            var (plus, first) = (text[at++] == '+', left);
            var second = Product();
            left = plus ? (a, b, c) => first(a, b, c) + second(a, b, c) : (a, b, c) => first(a, b, c) - second(a, b, c);
        }
        return left;
    }

    Term Product()
    {
        var left = Value();
        while (Next() is '*' or '/')
        {
            var (times, first) = (text[at++] == '*', left);
            var second = Value();
            left = times ? (a, b, c) => first(a, b, c) * second(a, b, c) : (a, b, c) => first(a, b, c) / second(a, b, c);
        }
        return left;
    }

    Term Value()
    {
        switch (Next())
        {
            case 'a': at++; return (a, _, _) => a;
            case 'b': at++; return (_, b, _) => b;
            case 'c': at++; return (_, _, c) => c;
            case '+': at++; return Value();
            case '-': at++; var negated = Value(); return (a, b, c) => -negated(a, b, c);
            case '(':
                at++;
                var inner = Sum();
                if (Next() != ')') throw Fault("a closing bracket is missing");
                at++;
                return inner;
        }
        var start = at;
        while (at < text.Length && (char.IsAsciiDigit(text[at]) || text[at] == '.')) at++;
        if (!double.TryParse(text.AsSpan(start, at - start), NumberStyles.Float, CultureInfo.InvariantCulture, out var number)) throw Fault("a number is missing");
        return (_, _, _) => number;
    }

    char Next()
    {
        while (at < text.Length && text[at] == ' ') at++;
        return at < text.Length ? text[at] : '\0';
    }

    FormatException Fault(string what) => new($"The formula \"{text}\" cannot be read: {what} at character {at + 1}");
}
