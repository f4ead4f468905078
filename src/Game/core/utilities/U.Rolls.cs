namespace Lanternhold;

public enum Roll
{
    /// <summary>One of the choices was picked.</summary>
    Picked,
    Failed,
    /// <summary>There was nothing left to pick.</summary>
    Full,
}

public static partial class U
{
    /// <summary>
    /// Picks a choice by its weight. Only the whole part of a weight counts: write whole numbers.
    /// A single choice is picked whatever its weight; without a pick the index is 0.
    /// </summary>
    public static (int Index, Roll Roll) GachaIndex(IReadOnlyList<float> weights)
    {
        if (weights.Count == 1) return (0, Roll.Picked);
        var total = 0;
        foreach (var weight in weights) total += (int)weight;
        if (total == 0) return (0, Roll.Full);
        var left = Rng.Game.Range(1, total + 1);
        for (var i = 0; i < weights.Count; i++)
        {
            if (weights[i] >= left) return (i, Roll.Picked);
            left -= (int)weights[i];
        }
        return (0, Roll.Failed);
    }

    /// <summary>The same for a draw that the player asked for: says why nothing was picked. An empty text says nothing.</summary>
    public static (int Index, bool Success) GachaIndex(IReadOnlyList<float> weights, string failText, string fullText)
    {
        var (index, roll) = GachaIndex(weights);
        var notice = roll switch { Roll.Failed => failText, Roll.Full => fullText, _ => "" };
        if (notice.Length > 0) Notice.Tell(notice);
        return (index, roll == Roll.Picked);
    }

    /// <summary>The same for two choices or more; -1 without a pick.</summary>
    public static int GetRandomIndexFromListRate(IReadOnlyList<float> weights) =>
        weights.Count > 1 && GachaIndex(weights) is (var index, Roll.Picked) ? index : -1;

    /// <summary>
    /// Picks by whole weights, as chances are told to players: nothing comes of a weight of 0, not even alone, and -1 when there is nothing to pick.
    /// <paramref name="chance"/> is the game's unless given.
    /// </summary>
    public static int PickIndex(IEnumerable<float> weights, Rng? chance = null)
    {
        int[] whole = [.. weights.Select(weight => (int)weight)];
        if (whole.Sum() is not (> 0 and var total)) return -1;
        var left = (chance ?? Rng.Game).Range(1, total + 1);
        return Array.FindIndex(whole, weight => (left -= weight) <= 0);
    }

    /// <summary>The same for the thing itself; nothing when there is nothing to pick.</summary>
    public static T? Pick<T>(IReadOnlyList<T> among, Func<T, float> weight) where T : class => PickIndex(among.Select(weight)) is >= 0 and var index ? among[index] : null;

    /// <summary>Picks by weights that may be fractions: the last one when all are 0, -1 of none. <paramref name="chance"/> is the game's unless given.</summary>
    public static int GetIndexInRate(IReadOnlyList<float> weights, Rng? chance = null)
    {
        var left = 0f;
        foreach (var weight in weights) left += weight;
        left *= (chance ?? Rng.Game).Range(0f, 1f);
        for (var i = 0; i < weights.Count; i++)
        {
            if (left < weights[i]) return i;
            left -= weights[i];
        }
        return weights.Count - 1;
    }

    /// <summary>Whether a chance in whole percents comes true: 0.25 in 25 of 100 cases.</summary>
    public static bool IsTrigger(float chance) => chance > 0 && chance * 100 > Rng.Game.Range(0, 100);

    /// <summary>One of the list; nothing of an empty one.</summary>
    public static T? GetRandom<T>(IReadOnlyList<T>? list) => list is { Count: > 0 } ? Rng.Game.Pick(list) : default;

    public static T? GetRandomAndRemove<T>(List<T>? list)
    {
        if (list is not { Count: > 0 }) return default;
        var at = Rng.Game.Range(0, list.Count);
        var picked = list[at];
        list.RemoveAt(at);
        return picked;
    }

    /// <summary>A point on the circle.</summary>
    public static Vector2 GetRandomPositionAroundTarget(Vector2 centre, float radius)
    {
        var (sin, cos) = Exact.SinCos(Rng.Game.Range(0, MathF.Tau));
        return centre + new Vector2(cos, sin) * radius;
    }

    /// <summary>A point anywhere in the circle around (0,0).</summary>
    public static Vector2 GetRandomInCircle(float radius) => Rng.Game.InDisc() * radius;
}
