namespace Lanternhold;

/// <summary>
/// The country around the keep as a whole, with something at every place: <c>./play --scene Country --size 1500x1400</c>.
/// With <c>--only 102003</c> as it is while that stage is the furthest, seen from beside its flag.
/// </summary>
public sealed class CountryScene : Component
{
    [Scene("Country")] static void Open() => new SceneObject("Country").Add<CountryScene>();

    const float wholeSize = 53, nearSize = 12.3f, flag = 1.15f, bossFlag = 1.5f;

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
            Stand(i % 3 == 0 ? $"GatheringSpot/deco_resource_{i / 3 % 8 + 1}" : $"DecoReplace/deco_replace_{random.Pick(Array.Find(map.gatheringDecor, range => i <= range.toSpawnId)!.listDecorId)}", map.gatheringPoints[i]);
        for (var i = 0; i < map.eventPoints.Length; i++) Stand($"Event/deco_event_{i + 1}", map.eventPoints[i]);
        for (var i = 0; i < map.questPoints.Length; i++) Stand($"Event/deco_quest_{i + 1}", map.questPoints[i] + new Vector2(0, 3.6f));
        foreach (var at in map.fishingHoles) Stand("fishing-spot", at);
        foreach (var quest in map.battleQuests) Stand(quest.look, quest.at);
        foreach (var quest in map.transportQuests)
        {
            Stand(quest.look, quest.at);
            Stand("delivery-mat", quest.target);
        }
        foreach (var walkers in map.walkers) foreach (var at in walkers.spawnPoints) Stand($"DecoNPC/npc_{random.Pick(walkers.npcIds)}", at);
        if (furthest < 0) return;
        Stand(ItemService.GetHero(), map.listSpawnPoint[furthest] + besideFlag);
        new SceneObject("border").Add<HomeUnlockAreaController>().UpdateUnlockArea(map, furthest, isPreview: false);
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
}
