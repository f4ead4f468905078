namespace Lanternhold;

/// <summary>
/// The country around the keep as a whole, with something at every place: <c>./play --scene Country --size 1500x1400</c>.
/// With <c>--only 102003</c> as it is while that stage is the furthest, seen from beside its flag.
/// </summary>
public sealed class CountryScene : Component
{
    const float wholeSize = 53, nearSize = 12.3f, flag = 1.15f, bossFlag = 1.5f;

    /// <summary>How far clouds lie apart, and how near to the coast there are none.</summary>
    const float apart = 1.1f, shore = 1.6f;

    static readonly Vector2 wholeAt = new(0, 10), besideFlag = new(3, 0);

    readonly Rng random = new(5);
    HomeMapData map = null!;

    public override void OnStart()
    {
        map = Assets.Load<HomeMapData>()!;
        HomeLand.Lay(map);
        var stages = Enumerable.Range(0, map.listSpawnPoint.Length).Select(i => U.CombineToStageId(1, i / 5 + 1, i % 5 + 1)).ToList();
        var furthest = Scenery.Only is { } only ? stages.IndexOf(only) : -1;
        World.Look = MapLook.Load(Math.Max(0, furthest) / 5 + 1);
        (Camera.Position, Camera.Size) = furthest < 0 ? (wholeAt, wholeSize) : (map.listSpawnPoint[furthest] + besideFlag, nearSize);

        for (var i = 0; i < stages.Count; i++)
            Stand("stage-flag", map.listSpawnPoint[i], i % 5 == 4 ? bossFlag : flag, furthest < 0 || i < furthest ? "main=blue" : i == furthest ? "main=orange" : "main=slate");
        for (var i = 0; i < map.gatheringPoints.Length; i++)
            Stand(i % 3 == 0 ? $"GatheringSpot/deco_resource_{i / 3 + 1}" : $"DecoReplace/deco_replace_{random.Pick(map.gatheringDecor[i / 3].listDecorId)}", map.gatheringPoints[i]);
        for (var i = 0; i < map.eventPoints.Length; i++) Stand($"Event/deco_event_{i + 1}", map.eventPoints[i]);
        foreach (var at in map.questPoints) Stand("quest-post", at + new Vector2(0, 3.6f));
        foreach (var at in map.fishingHoles) Stand("fishing-hole", at);
        foreach (var quest in map.battleQuests) Stand(quest.look, quest.at);
        foreach (var quest in map.transportQuests)
        {
            Stand(quest.look, quest.at);
            Stand("delivery-mat", quest.target);
        }
        foreach (var walkers in map.walkers) foreach (var at in walkers.spawnPoints) Stand($"DecoNPC/npc_{random.Pick(walkers.npcIds)}", at);
        if (furthest < 0) return;
        Stand(ItemService.GetHero(), map.listSpawnPoint[furthest] + besideFlag);
        if (furthest + 1 < stages.Count) Close(map.unlockAreas[furthest]);
    }

    /// <summary>A template, a rig or a drawing.</summary>
    static void Stand(string look, Vector2 at, float size = 1, string colours = "")
    {
        var thing = new SceneObject(look) { LocalPosition = at, LocalScale = new(size) };
        if (Assets.File(look, ".xml") != null) Assets.Load<Template>(look)!.Create(thing);
        else if (Rigs.Exists(look)) thing.Add<Animator>().rig = look;
        else
        {
            var view = thing.Add<PictureView>();
            (view.picture, view.colours) = (look, colours);
        }
    }

    /// <summary>Clouds along the border of what is open, where that is neither coast nor bridge.</summary>
    void Close(Vector2[] border)
    {
        var last = border[^1];
        for (var i = 0; i < border.Length; i++)
            for (var part = 0f; part < 1; part += .1f)
            {
                var at = Vector2.Lerp(border[i], border[(i + 1) % border.Length], part);
                if (Vector2.Distance(at, last) < apart || map.islands.Select(island => island.coast).Concat(map.bridges).Any(edge => IsNear(edge, at))) continue;
                last = at;
                for (var cloud = 0; cloud < 3; cloud++)
                {
                    var view = new SceneObject("cloud") { LocalPosition = at + new Vector2(random.Range(-.7f, .7f), random.Range(-.7f, .3f)), LocalScale = new(random.Range(.9f, 1.4f)) }.Add<PictureView>();
                    (view.picture, view.layer) = ("cloud", View.Above);
                }
            }
    }

    static bool IsNear(Vector2[] edge, Vector2 at)
    {
        for (var i = 0; i < edge.Length; i++)
        {
            var (from, way) = (edge[i], edge[(i + 1) % edge.Length] - edge[i]);
            if (Vector2.Distance(at, from + way * Math.Clamp(Vector2.Dot(at - from, way) / way.LengthSquared(), 0, 1)) < shore) return true;
        }
        return false;
    }
}
