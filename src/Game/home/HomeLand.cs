namespace Lanternhold;

/// <summary>Lays the country of the home map into the scene: the sea, the islands with all that grows on them, the bridges and the village.</summary>
public static class HomeLand
{
    /// <summary>How far the sea reaches.</summary>
    static readonly Vector2 far = new(110);

    const int solid = GameConstant.Faction.Layer.Land;

    /// <summary>Patches lie between the ground and what stands on it.</summary>
    const int onGround = 4;

    const string keep = "building-31001", whale = "whale-nap";
    const int highest = 5, grown = 3;

    /// <summary>What a house takes up of the ground.</summary>
    static readonly Vector2 footOf = new(1.5f, .7f);

    static readonly Tint sea = Tint.Parse("#45AEE0"), ink = Tint.Parse("#3A2140"), plank = Tint.Parse("#C08A52"), seam = Tint.Parse("#8A5A38"), rail = Tint.Parse("#A1663A"), under = Tint.Parse("#552A5B9A"), cream = Tint.Parse("#FFF3D6");

    /// <summary>All of it at once.</summary>
    public static SceneObject Lay(HomeMapData map)
    {
        var root = Begin(map);
        foreach (var island in map.islands) Lay(island, root);
        return root;
    }

    /// <summary>Everything but the islands, which <see cref="Lay(HomeIsland, SceneObject)"/> adds one by one.</summary>
    public static SceneObject Begin(HomeMapData map, SceneObject? parent = null)
    {
        var root = new SceneObject("Country", parent);
        Sea(map, root);
        foreach (var bridge in map.bridges) Bridge(bridge[0], bridge[1], root);
        foreach (var building in map.buildings) Build(building, root);
        foreach (var sign in map.signs) Name(sign, root);
        return root;
    }

    static void Sea(HomeMapData map, SceneObject root)
    {
        var view = new SceneObject("Sea", root).Add<GroundView>();
        (view.Min, view.Max, view.order) = (-far, far, -2);
        view.Fill([new(-far.X * 100, -far.Y * 100), new(far.X * 100, -far.Y * 100), new(far.X * 100, far.Y * 100), new(-far.X * 100, far.Y * 100)], sea);
        var random = new Rng(7);
        for (var i = 0; i < 900; i++)
            if (Pictures.Get(i % 3 == 0 ? "wave" : "wave-small") is { } wave) view.Mark(wave, new Vector2(random.Range(-far.X, far.X), random.Range(-far.Y, far.Y)) * 100, random.Range(.7f, 1.3f));
        foreach (var thing in map.sea)
            foreach (var at in thing.at)
            {
                var floating = Stand(thing.look, at, thing.size, root);
                if (thing.look == whale) floating.Add<Snoring>();
            }
    }

    static SceneObject Stand(string look, Vector2 at, float size, SceneObject root)
    {
        var view = new SceneObject(look, root) { LocalPosition = at, LocalScale = new(size, MathF.Abs(size)) }.Add<PictureView>();
        (view.picture, view.shade) = (look, Shade.Nature);
        return view.Object;
    }

    public static void Lay(HomeIsland island, SceneObject root)
    {
        var ground = new GroundPainter(MapLook.Load(island.ground), island.coast.Aggregate(Vector2.Min), island.coast.Aggregate(Vector2.Max), island.seed) { Border = Vector2.Zero, Solid = solid };
        ground.Coast(island.coast);
        foreach (var road in island.roads) ground.Road(road.width, road.points);
        foreach (var pool in island.pools) ground.Pool(pool);
        var map = Assets.Load<HomeMapData>()!;
        foreach (var place in island.keep.Concat(map.gatheringPoints).Concat(map.roadside).Concat(map.signsAhead)) ground.Keep(place, new(1, .7f));
        foreach (var thing in island.things) foreach (var place in thing.at) ground.Set(thing.look, place, thing.size);
        var laid = ground.Lay(root);
        SmallTalk.Teach(laid);
        foreach (var patch in island.patches)
            foreach (var place in patch.at)
            {
                var view = new SceneObject(patch.look, laid) { LocalPosition = place, LocalScale = new(patch.size) }.Add<PictureView>();
                (view.picture, view.tint, view.layer) = (patch.look, Tint.Parse(patch.tint), onGround);
            }
    }

    /// <summary>Planks over the water, with a rail on both sides.</summary>
    static void Bridge(Vector2 from, Vector2 to, SceneObject root)
    {
        const float Half = 1.15f, Step = .42f;
        var view = new SceneObject("Bridge", root).Add<GroundView>();
        (view.Min, view.Max, view.layer) = (Vector2.Min(from, to) - new Vector2(2), Vector2.Max(from, to) + new Vector2(2), onGround + 1);
        var (along, length) = ((to - from).Direction(), Vector2.Distance(from, to));
        var aside = new Vector2(-along.Y, along.X) * Half;
        void Band(Vector2 a, Vector2 b, float width, Tint tint, float drop = 0) =>
            view.Band([a * new Vector2(100, -100) + new Vector2(0, drop), b * new Vector2(100, -100) + new Vector2(0, drop)], false, width, tint);
        Band(from, to, Half * 200 + 30, under, 46);
        Band(from, to, Half * 200 + 12, ink, 6);
        Band(from, to, Half * 200 + 2, seam, 3);
        for (var at = Step / 2; at < length; at += Step) Band(from + along * at - aside, from + along * at + aside, Step * 86, plank);
        foreach (var side in (Vector2[])[aside, -aside])
        {
            Band(from + side, to + side, 24, ink, -6);
            Band(from + side, to + side, 14, rail, -7);
        }
    }

    /// <summary>The name of a land, on a board beside the road.</summary>
    static void Name(HomeSign sign, SceneObject root)
    {
        const float High = 1.07f;
        Stand("region-sign", sign.at, 1, root);
        // dark letters would be lost on the board by night
        var words = new SceneObject("Name", root) { LocalPosition = sign.at + new Vector2(0, High) }.Add<WordsView>();
        (words.text, words.size, words.font, words.tint) = (Texts.Get("map", $"map_name_{sign.map}"), .3f, FontFace.Body, cream);
        (words.layer, words.height, words.order) = (View.Standing, High + .01f, 0);
    }

    static void Build(HomeBuilding building, SceneObject root)
    {
        var view = new SceneObject(building.look, root) { LocalPosition = building.at, LocalScale = new(building.left ? -building.size : building.size, building.size) }.Add<Animator>();
        // the keep grows with each map that is lit, and so does a house
        var lit = WorldMapService.CountLitMaps();
        if (building.look.StartsWith("building", StringComparison.Ordinal))
        {
            var foot = new SceneObject("foot", root, active: false) { LocalPosition = building.at, Layer = solid };
            (foot.Add<BoxCollider>().size, foot.Add<PathObstacle>().toughness) = (footOf * building.size, 1000);
            foot.SetActive(true);
        }
        else view.Object.Add<SmallTalk>();
        (view.rig, view.level) = (building.look, building.look == keep ? Math.Min(lit + 1, highest) : building.maps > lit ? 1 : grown);
    }
}
