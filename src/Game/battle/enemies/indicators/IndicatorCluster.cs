namespace Lanternhold;

/// <summary>Enemies of one kind in a cluster: how many, and where their picture lies.</summary>
public sealed class IndicatorClusterVisualElement
{
    public int enemyId, spawnNumber;
    public Vector2 spawnPosition;

    /// <summary>What they would take of the keep in a second, if they walk past everybody to it.</summary>
    public float threat;

    /// <summary>How much all of them can do and bear.</summary>
    public float strength;

    /// <summary>Others of their road matter far more: they are no danger for the keep, either.</summary>
    public bool isMinor;

    /// <summary>With those whom they lead.</summary>
    public int All => spawnNumber * (1 + Entourage.Led(enemyId));
}

/// <summary>Places that lie near each other, and the pictures of all who come from them.</summary>
public sealed class IndicatorCluster(List<IndicatorClusterElement> elements)
{
    public readonly List<IndicatorClusterElement> listElement = elements;
    public readonly Vector2 centerPosition = elements.Count == 0 ? Vector2.Zero : elements.Aggregate(Vector2.Zero, static (sum, e) => sum + e.spawnPointPosition) / elements.Count;

    public IEnumerable<EnemyData> Coming => listElement.SelectMany(static e => e.indicatorDelivery?.enemyDatas ?? []);

    public bool IsStraight => Coming.Any(static entry => entry.IsStraight);

    /// <summary>So many of them are still to come, as things are now.</summary>
    public int Left(EnemyData entry) => EnemyIndicatorService.IsClusterFinish(this) ? SpawnPointThread.LeftOf(entry) : SpawnPointThread.CountOf(entry);

    /// <summary>How many are still to come all together.</summary>
    public int Guests
    {
        get
        {
            var all = 0;
            foreach (var place in listElement)
                foreach (var entry in place.indicatorDelivery?.enemyDatas ?? []) all += Left(entry) * (1 + Entourage.Led(entry.enemyId));
            return all;
        }
    }

    /// <summary>Seconds of the night until the first of them come.</summary>
    public float GetIndicatorTime() => Coming.Select(static entry => entry.indicatorTime).Append(9999).Min();

    /// <summary>By night, whole seconds until the next of them set out; 0 while somebody is coming.</summary>
    public int Next
    {
        get
        {
            var next = float.PositiveInfinity;
            foreach (var place in listElement) next = Math.Min(next, SpawnPointThread.Until(place.spawnPointId));
            return float.IsFinite(next) ? (int)MathF.Ceiling(next) : 0;
        }
    }

    /// <summary>Who is that much weaker than the strongest of a road.</summary>
    const float minor = .2f;

    /// <summary>One picture for each kind, bosses first, then who counts most, in rows below the centre.</summary>
    /// <param name="offsetDistance">From one to the next, across and down.</param>
    /// <param name="bossOffsetDistance">The same beside bosses.</param>
    /// <param name="columns">So many in a row.</param>
    public List<IndicatorClusterVisualElement> GenerateVisualElement(float offsetDistance, float bossOffsetDistance, int columns = 3)
    {
        List<IndicatorClusterVisualElement> icons = [];
        foreach (var entry in Coming)
        {
            if (Left(entry) is not (> 0 and var left)) continue;
            if (icons.Find(i => i.enemyId == entry.enemyId) is not { } icon) icons.Add(icon = new() { enemyId = entry.enemyId });
            var stats = BattleManager.GetStatUnit(entry.enemyId, entry.enemyLevel);
            icon.spawnNumber += left;
            icon.strength += left * stats.health * CharacterService.GetStatAttack(stats);
            if (entry.IsStraight) icon.threat += left * KeepThreat.Of(entry.enemyId, entry.enemyLevel);
        }
        icons = [.. icons.OrderByDescending(static i => U.IsBoss(i.enemyId)).ThenByDescending(static i => i.strength)];
        var most = icons.Find(static i => !U.IsBoss(i.enemyId))?.strength ?? 0;
        foreach (var icon in icons) icon.isMinor = !U.IsBoss(icon.enemyId) && icon.threat < KeepThreat.Heavy && icon.strength < minor * most;
        float After(int icon) => U.IsBoss(icons[icon].enemyId) ? bossOffsetDistance : offsetDistance;
        var y = centerPosition.Y;
        for (var first = 0; first < icons.Count; first += columns)
        {
            y -= first > 0 ? Math.Max(After(first - 1), After(first)) : After(0);
            var end = Math.Min(first + columns, icons.Count);
            var width = 0f;
            for (var i = first; i < end - 1; i++) width += After(i);
            var x = centerPosition.X - width / 2;
            for (var i = first; i < end; x += After(i++)) icons[i].spawnPosition = new(x, y);
        }
        return icons;
    }
}

public static class ClusterHelper
{
    /// <summary>Groups places so that within a group each can be reached from each other by steps of at most <paramref name="epsilon"/>.</summary>
    public static List<IndicatorCluster> GroupByDistance(List<IndicatorClusterElement> places, float epsilon)
    {
        List<IndicatorClusterElement> left = [.. places];
        List<IndicatorCluster> groups = [];
        while (left.Count > 0)
        {
            List<IndicatorClusterElement> group = [left[0]];
            left.RemoveAt(0);
            for (var i = 0; i < group.Count; i++)
            {
                var current = group[i].spawnPointPosition;
                bool IsNear(IndicatorClusterElement other) => Vector2.Distance(current, other.spawnPointPosition) <= epsilon;
                group.AddRange(left.FindAll(IsNear));
                left.RemoveAll(IsNear);
            }
            groups.Add(new(group));
        }
        return groups;
    }
}
