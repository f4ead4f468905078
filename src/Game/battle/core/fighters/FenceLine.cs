namespace Lanternhold;

/// <summary>Fences and gates run from west to east. Who stands in a gate, or close to a fence, is behind it, where the keep is.</summary>
public static class FenceLine
{
    /// <summary>Half of what a piece closes, with its neighbours, and how deep it is with somebody who stands in its gate.</summary>
    const float wide = 1.1f, deep = .7f;

    /// <summary>The same without its neighbours.</summary>
    const float half = 1;

    static readonly List<UnitContainer> pieces = [];

    static FenceLine() => Host.AtEnd(pieces.Clear);

    public static void Clear() => pieces.Clear();
    public static void Add(UnitContainer piece) => pieces.Add(piece);

    /// <summary>Where the way from one place to another comes up to a fence; none lies between them if there is no such place.</summary>
    public static Vector2? Before(Vector2 from, Vector2 to) => Crossed(from, to) is var (_, at, side) ? at - new Vector2(0, deep * side) : null;

    /// <summary>Where somebody behind it meets who strikes at it: in its gate, or else close to it.</summary>
    public static Vector2? Held(Vector2 from, Vector2 to) => Crossed(from, to) is var (piece, at, side) ? piece.Is(UnitTag.Gate) ? at with { X = piece.UnitTransform.Position.X } : at - new Vector2(0, deep * side) : null;

    /// <summary>On which side of a fence a place lies that is so close to it that nobody can stand there: 1 is above; 0 for any other.</summary>
    public static int Side(Vector2 place) =>
        pieces.Find(piece => piece.IsStanding && !piece.Is(UnitTag.Gate) && piece.UnitTransform.Position - place is var off && Math.Abs(off.X) < half && Math.Abs(off.Y) < deep) is { } fence ? MathF.Sign(place.Y - fence.UnitTransform.Position.Y) : 0;

    static (UnitContainer Piece, Vector2 At, int Side)? Crossed(Vector2 from, Vector2 to)
    {
        if (BattleManager.mainBuilding is { } keep) from += deep * (keep.UnitTransform.Position - from).Direction();
        foreach (var piece in pieces)
        {
            var fence = piece.UnitTransform.Position;
            if ((fence.Y - from.Y) / (to.Y - from.Y) is > 0 and < 1 and var part && from.X + part * (to.X - from.X) is var x && Math.Abs(x - fence.X) < wide && piece.IsStanding)
                return (piece, new(x, fence.Y), MathF.Sign(to.Y - from.Y));
        }
        return null;
    }
}
