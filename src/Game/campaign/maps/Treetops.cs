namespace Lanternhold;

/// <summary>
/// Crowns of the wood below the map, nearer to the camera than the land: they rise at the screen's lower edge when the hero comes there, and move faster than the ground.
/// Nobody walks where they are, and roads stay free.
/// </summary>
public sealed class Treetops : View
{
    /// <summary>How much faster than the ground they move.</summary>
    const float faster = .15f;

    /// <summary>World units that a crown reaches into the picture; towards the corners more, and from how far.</summary>
    const float low = .7f, high = 1.7f, corner = 1.3f, from = 9;

    /// <summary>World units from one to the next, and what a road keeps free.</summary>
    const float step = 1.7f, road = 2.4f;

    static readonly Tint near = Tint.Parse("#A9B0CC");

    readonly List<(Picture Picture, Vector2 At, float Size)> crowns = [];

    protected override float Reach => float.PositiveInfinity;

    public Treetops() => layer = Above;

    public void Grow(GroundPainter ground, string[] trees, int seed)
    {
        if (trees.Length == 0) return;
        var (random, side) = (new Rng((ulong)seed), MapEdge.Half.X);
        for (var x = -side; x <= side; x += step)
        {
            var edge = new Vector2(x, -MapEdge.Half.Y - MapEdge.Beyond.Y);
            if (!ground.Free(edge, road) || Pictures.Get(random.Pick(trees)) is not { } tree) continue;
            var size = random.Range(1.7f, 2.7f);
            var whole = -tree.Box.Top * size / 100;
            // no trunks: they would stand on nothing
            var shown = Math.Min(random.Range(low, high) * (1 + corner * Math.Max(0, 1 - (side - MathF.Abs(x)) / from)), whole * .6f);
            crowns.Add((tree, edge - new Vector2(0, whole - shown), size));
        }
    }

    protected override void Tell(ISet<Picture> pictures) { foreach (var crown in crowns) pictures.Add(crown.Picture); }

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (!World.Fine) return;
        // a very wide window sees more than the map
        var wide = new Vector2(Math.Max(1, Camera.Half.X / MapEdge.Half.X), 1);
        foreach (var (tree, home, size) in crowns)
        {
            // in its place when the camera is as near as it comes
            var at = home * wide;
            at += (MapEdge.InSight(at) - Camera.Position) * faster;
            if (Camera.Sees(at, tree.Box.Height * size / 100)) list.Add(tree, World.Place(at, new(size), 0), near * World.TintOf(Shade.Nature, Camera.ToWindow(at)));
        }
    }
}
