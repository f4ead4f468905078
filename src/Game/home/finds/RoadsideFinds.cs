namespace Lanternhold;

/// <summary>What may lie beside the roads.</summary>
[Content("Collection/home_map/roadside_config")]
public sealed class RoadsideCollection { public RoadsideConfig[] dataGroups = []; }

public sealed class RoadsideConfig
{
    public int id;
    [Field(Names = typeof(Rig))] public string look = "";
    public RewardWithBonus reward = new();
}

/// <summary>Some things lie beside the roads each day, for whoever rides past. No team takes them, and what is left there is gone in the morning.</summary>
public static class RoadsideFinds
{
    const string source = "roadside";

    /// <summary>So many a day, of these so many with gold, and so many in sight of where he comes home, but not where those wait who call him.</summary>
    const int daily = 4, golden = 2, beside = 2;
    const float near = 13.5f, room = 7;

    /// <summary>Of so many places before the clouds one has something.</summary>
    const int far = 3;

    static RoadsideConfig[] Kinds => Assets.Load<RoadsideCollection>()?.dataGroups ?? [];

    /// <summary>What still lies there, and where.</summary>
    public static IEnumerable<(RoadsideFind Find, RoadsideConfig Kind, Vector2 At)> Now =>
        from find in Player.Get<PlayerHomeGatheringSpot>().roadside
        let kind = Array.Find(Kinds, kind => kind.id == find.id)
        let places = Assets.Load<HomeMapData>()!.roadside
        where kind != null && find.place < places.Length
        select (find, kind, places[find.place]);

    public static Reward GetReward(RoadsideConfig kind) => kind.reward.GetReward(HomeGatheringSpotRewardConfig.CountGrowth(HomeArrivals.Reached));

    /// <summary>Lays out today's things, once teams have something to find as well. False when that was done.</summary>
    public static bool Lay()
    {
        if (Player.Get<PlayerHomeGatheringSpot>().isRoadsideLaid || HomeGatheringSpotService.GetMaxNumberGatheringSpot() == 0) return false;
        var (map, laid) = (Assets.Load<HomeMapData>()!, Player.Change<PlayerHomeGatheringSpot>());
        var (level, isOpen) = (Math.Min(HomeCampaignService.GetUnlockLevel(), map.unlockAreas.Length - 1), HomeCampaignService.OpenLand());
        var home = map.listSpawnPoint[level] + HomeMapLoader.BesideFlag;
        // what lay there yesterday, and where, comes last today, if at all
        var places = Mix(Enumerable.Range(0, map.roadside.Length).Where(place => Vector2.Distance(map.roadside[place], home) > room && HomeUnits.IsClear(isOpen, map.roadside[place])),
            place => laid.today.Exists(find => find.place == place));
        if (places.Count - laid.today.Count is var others and >= daily) places.RemoveRange(others, laid.today.Count);
        var kinds = Mix(Kinds, kind => laid.today.Exists(find => find.id == kind.id));
        // one makes it worth to ride as far as the clouds
        List<int> first = level < map.signsAhead.Length ? [.. places.OrderBy(place => Vector2.Distance(map.roadside[place], map.signsAhead[level])).Take(far).OrderBy(places.IndexOf).Take(1)] : [];
        first.AddRange(places.Except(first).Where(place => Vector2.Distance(map.roadside[place], home) < near).Take(beside).ToList());
        List<RoadsideConfig> things = [.. kinds.Where(IsGolden).Take(golden), .. kinds.Where(static kind => !IsGolden(kind)).DistinctBy(static kind => GetReward(kind).resId).Take(daily - golden)];
        Rng.Game.Shuffle(things);
        (laid.isRoadsideLaid, laid.today) = (true, [.. first.Concat(places.Except(first)).Zip(things, static (place, kind) => new RoadsideFind { id = kind.id, place = place })]);
        laid.roadside = [.. laid.today];
        return true;
    }

    static bool IsGolden(RoadsideConfig kind) => GetReward(kind).resId == (int)MoneyType.Gold;

    static List<T> Mix<T>(IEnumerable<T> all, Func<T, bool> isLast)
    {
        List<T> mixed = [.. all];
        Rng.Game.Shuffle(mixed);
        return [.. mixed.OrderBy(isLast)];
    }

    /// <summary>The player has ridden past it.</summary>
    public static List<Reward> Take(RoadsideFind find)
    {
        if (Array.Find(Kinds, kind => kind.id == find.id) is not { } kind || !Player.Change<PlayerHomeGatheringSpot>().roadside.Remove(find)) return [];
        var got = RewardsService.RecieveReward(GetReward(kind), source: source, isShowReward: false);
        PublisherService.NotifyListener(SubjectType.GatheringSpotCount, 1);
        EventManager.Emit(EventName.HomeMap.UpdateUnits);
        return got;
    }
}

sealed class RoadsideUnits : HomeMapUnits
{
    /// <summary>How near he rides past what he takes along, and how far it shines.</summary>
    const float reach = 1.8f, shines = 2.5f;

    public override IEnumerable<HomeMapUnit> GetUnits(SpawnPointContainer points) => RoadsideFinds.Now.Select(static one => new HomeMapUnit(one.Kind.look, one.At, () => Take(one.Find))
    {
        IsMetInPassing = true, Reach = reach, Light = shines, Clip = "idle", Title = HomeGatheringSpotService.TellUse(RoadsideFinds.GetReward(one.Kind)),
    });

    static void Take(RoadsideFind find)
    {
        if (RoadsideFinds.Take(find) is { Count: > 0 } got && Rider.Position is { } hero) SmallGifts.Fly(got, Camera.ToWindow(hero), Tell(find.id));
    }

    /// <summary>"roadside_6", then "roadside_6_1" and so on, and the first again.</summary>
    static string? Tell(int id)
    {
        var found = Player.Change<PlayerHomeGatheringSpot>().found;
        var time = found[id] = found.GetValueOrDefault(id) + 1;
        if (Texts.Find("home", $"roadside_{id}_{time - 1}") is { } other) return other;
        found[id] = 1;
        return Texts.Find("home", $"roadside_{id}");
    }

    public override void OnHome() => RoadsideFinds.Lay();
    public override void OnSecond() { if (RoadsideFinds.Lay()) EventManager.Emit(EventName.HomeMap.UpdateUnits); }
}
