namespace Lanternhold.Engine;

/// <summary>An event by its name alone, interned once to a number: enough for who wants to know that it happens, not what it carries.</summary>
public readonly record struct EventId
{
    static readonly Dictionary<string, int> numbers = new(StringComparer.Ordinal);
    static readonly List<string> names = [];

    public readonly int Number;

    public EventId(string name)
    {
        if (!numbers.TryGetValue(name, out Number))
        {
            numbers[name] = Number = names.Count;
            names.Add(name);
        }
    }

    public override string ToString() => names[Number];
}
