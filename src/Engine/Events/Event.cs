namespace Lanternhold.Engine;

/// <summary>An event that carries nothing. Written down once beside the feature that sends it; equal texts are the same event on one channel.</summary>
public readonly struct Event(string name)
{
    readonly EventId id = new(name);

    public static implicit operator EventId(Event happening) => happening.id;

    public override string ToString() => id.ToString();
}

/// <summary>An event that carries a <typeparamref name="T"/>, which its listeners get.</summary>
public readonly struct Event<T>(string name)
{
    readonly EventId id = new(name);

    public static implicit operator EventId(Event<T> happening) => happening.id;

    public override string ToString() => id.ToString();
}
