namespace Lanternhold.Engine;

/// <summary>A name of an event, interned once to a number. Equal texts are the same event. Keep one in a static field where speed counts.</summary>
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

    public static implicit operator EventId(string name) => new(name);

    public override string ToString() => names[Number];
}
