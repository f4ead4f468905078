namespace Lanternhold;

/// <summary>Tags as numbers, for sets that are asked at each contact.</summary>
public static class PhysicExtensions
{
    static readonly Dictionary<string, int> ids = [];

    /// <summary>Each text has a number of its own for the whole run.</summary>
    public static int GetTagHashId(string tagString)
    {
        if (!ids.TryGetValue(tagString, out var id)) ids[tagString] = id = ids.Count + 1;
        return id;
    }

    public static bool IsContainTag(HashSet<int>? tagHashIdSet, string tagString) => tagHashIdSet is { Count: > 0 } && tagHashIdSet.Contains(GetTagHashId(tagString));
}
