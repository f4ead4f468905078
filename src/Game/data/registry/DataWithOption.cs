namespace Lanternhold;

/// <summary>A member of a family of contents whose constructor sets the number that it is known by.</summary>
public abstract class DataWithOption
{
    public int id;
}

/// <summary>A member of a family of contents whose constructor sets the key that it is known by.</summary>
public abstract class DataWithOption<TKey> where TKey : struct, Enum
{
    public TKey type;
}
