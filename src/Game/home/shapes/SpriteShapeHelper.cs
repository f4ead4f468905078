namespace Lanternhold;

/// <summary>Roads from their corners.</summary>
public static class SpriteShapeHelper
{
    /// <summary>A road is so much broader where it bends.</summary>
    const float nodeBoostWidth = 1.6f;

    /// <summary>The outline of a road through some places: its left side, and back on its right. Of a single place there is no road.</summary>
    public static SplineCacheData GenerateRoad(IReadOnlyList<Vector2> nodes, float baseWidth)
    {
        if (nodes.Count < 2) return new();
        var half = baseWidth * nodeBoostWidth / 2;
        List<Vector2> left = [], right = [];
        for (var i = 0; i < nodes.Count; i++)
        {
            var way = (nodes[Math.Min(i + 1, nodes.Count - 1)] - nodes[Math.Max(i - 1, 0)]).Direction();
            var aside = new Vector2(-way.Y, way.X) * half;
            left.Add(nodes[i] + aside);
            right.Add(nodes[i] - aside);
        }
        right.Reverse();
        return SplineCacheData.Of(left.Concat(right));
    }
}
