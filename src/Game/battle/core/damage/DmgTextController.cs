using System.Globalization;

namespace Lanternhold;

/// <summary>
/// A number or word that pops up over a unit, rises and is gone after a moment.
/// Under many blows a unit shows their sum a few times a second, so that the fight stays in sight.
/// </summary>
public sealed class DmgTextController : Component
{
    /// <summary>For so long a number takes up others of its kind, from that far around.</summary>
    const float gathers = .25f, near = .7f;

    /// <summary>With so many enemies the blows of a crowd are told together, from so far around.</summary>
    const int crowd = 20;
    const float wide = 2.2f;

    /// <summary>Seconds until it is gone; a word that matters stays longer.</summary>
    [Field] public float life = .6f;

    /// <summary>Numbers that follow each other stand side by side, so that each can be read.</summary>
    static readonly float[] aside = [0, .6f, -.6f, .3f, -.3f];
    static readonly List<DmgTextController> young = [];

    /// <summary>Words that can be read now. One that comes so near to others lifts them by a line, so quickly, and so does a sentence that would lie on them.</summary>
    static readonly List<DmgTextController> words = [];
    const float line = .85f, lifts = 8;
    static readonly Vector2 close = new(4.5f, line);

    /// <summary>Texts of the numbers below 1000, made once: plain ones, critical hits with "!" and healing with "+".</summary>
    static readonly string?[][] known = [new string[1000], new string[1000], new string[1000]];
    static int shown;

    [Field(Required = true)] public WordsView _text = null!;

    Vector2 start, source;
    HealChangeTypes type;
    float age, sum, lift;
    bool isWord;

    static DmgTextController() => Host.AtEnd(() => { shown = 0; young.Clear(); words.Clear(); });

    /// <summary>Adds to a number that has just appeared there; false when there is none.</summary>
    public static bool Join(float dmg, Vector2 place, HealChangeTypes type)
    {
        var around = BattleManager.enemyList.Count < crowd ? near : wide;
        foreach (var number in young)
        {
            if (number.type != type || Vector2.DistanceSquared(number.source, place) > around * around) continue;
            number._text.text = Write(number.sum += dmg, type);
            return true;
        }
        return false;
    }

    public void InitData(float dmg, HealChangeTypes type)
    {
        (source, sum, this.type) = (Object.Position, dmg, type);
        young.Add(this);
        Show(Write(dmg, type), GetColor(type), word: false);
    }

    public void InitData(string text, HealChangeTypes type) => InitData(text, GetColor(type));
    public void InitData(string text, Tint tint) => Show(text, tint, word: true);

    static string Write(float dmg, HealChangeTypes type)
    {
        var kind = type == HealChangeTypes.CritDamage ? 1 : type == HealChangeTypes.Regend ? 2 : 0;
        if (dmg < 1 || dmg >= 999) return Text();
        return known[kind][(int)MathF.Round(dmg, MidpointRounding.AwayFromZero)] ??= Text();

        string Text()
        {
            var number = dmg.ToString(dmg < 1 ? "F1" : "n0", CultureInfo.CurrentCulture);
            return kind == 1 ? number + "!" : kind == 2 ? "+" + number : number;
        }
    }

    void Show(string text, Tint tint, bool word)
    {
        (_text.text, _text.tint, isWord, age) = (text, tint, word, 0);
        lift = 0;
        start = Object.Position + new Vector2(word ? 0 : aside[shown++ % aside.Length], 0);
        if (word) MakeRoom();
        Move();
    }

    /// <summary>The newest line lies where it was said; those before it go up, each above the next.</summary>
    void MakeRoom()
    {
        words.Remove(this);
        var below = start;
        for (var i = words.Count - 1; i >= 0; i--)
        {
            var there = words[i].start + new Vector2(0, words[i].lift);
            if (MathF.Abs(there.X - below.X) >= close.X || MathF.Abs(there.Y - below.Y) >= close.Y) continue;
            words[i].lift += below.Y + line - there.Y;
            below = there with { Y = below.Y + line };
        }
        words.Add(this);
    }

    public override void OnDisable()
    {
        young.Remove(this);
        words.Remove(this);
    }

    public override void OnFrame()
    {
        age += Time.Delta;
        if (age >= gathers) young.Remove(this);
        if (age >= life) PoolService.Despawn(this);
        else Move();
        if (!isWord) return;
        var area = Camera.ToWindow(Object.Position, new(Fonts.Measure(_text.font, _text.size, _text.text) / 2, _text.size / 2));
        lift = Math.Max(lift, Places.Below(area) / Camera.PixelsPerUnit);
        ChattingDialog.Hush(area);
    }

    void Move()
    {
        var up = lift * Math.Min(1, Time.Delta * lifts);
        (start.Y, lift) = (start.Y + up, lift - up);
        Object.LocalScale = new Vector2(isWord
            ? age < .5f ? Ease.OutBack.At(age / .5f) : 1 - Ease.OutQuad.At(Math.Max(0, age - life + .1f) / .1f)
            : age < .2f ? 2 * Ease.OutBack.At(age / .2f) : age < .5f ? 2 - Ease.OutBack.At((age - .2f) / .3f) : 1 - Ease.OutQuad.At((age - .5f) / .1f));
        Object.Position = start + new Vector2(0, (isWord ? .5f : 2) * Ease.OutQuad.At(age / life));
    }

    public static Tint GetColor(HealChangeTypes type) => type switch
    {
        HealChangeTypes.CritDamage => Tint.Parse("#FFD83D"),
        HealChangeTypes.Regend => Tint.Parse("#9BE34F"),
        HealChangeTypes.DamageUnDefined => Tint.Parse("#FFF0B8"),
        HealChangeTypes.Shield => Tint.Parse("#D9A8FF"),
        _ => Tint.White,
    };
}
