namespace Lanternhold;

/// <summary>
/// The orders that the player gives on the small map: one for each building that sends troops. They count at once for those who are there, and for all
/// who come later, and end with their night. Who follows the hero has none, and whom he sends home is on guard there until the next morning.
/// </summary>
public static class MiniMapService
{
    static readonly SortedDictionary<int, MiniMapLureData> dictLureData = [], dictLastLureData = [];
    static readonly Dictionary<TroopsDataContainer, MiniMapTroopController> dictTroopController = [];

    /// <summary>One stands at each post.</summary>
    static readonly Dictionary<int, SceneObject> flags = [];

    /// <summary>Somebody has a post.</summary>
    public static bool HasOrders => flags.Count > 0;

    /// <summary>Half of the room that a squad takes at its post.</summary>
    static readonly Vector2 squad = new(1.5f, 1.1f);

    /// <summary>Everybody holds his place.</summary>
    public static bool isHoldOverall { get; private set; }

    /// <summary>Somebody has come whom no building sends again: for a favor, a card or a story.</summary>
    static bool hasGuests;

    /// <summary>There are orders of last night that no longer count.</summary>
    public static bool HasLastFormation => dictLastLureData.Any(static last => GetLureData(last.Key) is not { isActiveLure: true } order || order.targetLurePosition != last.Value.targetLurePosition);

    static readonly Listeners battle = new()
    {
        { EventName.GamePlay.TroopsSpawn, Come }, { EventName.GamePlay.TroopsDie, troop => RemoveTroopController(troop) },
        { EventName.GamePlay.FinishNight, ClearLureFinishNight }, { EventName.GamePlay.StartDay, EmitMiniMapLure },
        { EventName.GamePlay.TroopsHome, SendHome }, { EventName.GamePlay.Struck, CallGuards },
        { EventName.GamePlay.Building.BuildOrUpgradeSuccess, Recruit },
    };

    static MiniMapService() => Host.AtEnd(Destroy);

    internal sealed class Service() : BattleService(Init, Destroy, Beginning.Map);

    static void Init()
    {
        Destroy();
        battle.Begin(EventGamePlayManager);
        Places.Asked += MindPosts;
        HeroLure.PostOf = static unit => unit is TroopsDataContainer troop ? PostOf(HomeOf(troop))?.Place : null;
        RoadGuard.PostOf = static hall => PostOf(hall.UniqueId)?.Place;
        RoadGuard.Free = SetCancelLure;
        HeroLure.HasLeftPost = static unit => unit is TroopsDataContainer troop && GetLureData(HomeOf(troop)) is { isLeft: true, before: not null };
        Scenes.Find<NightAndDayManager>()!.Object.Add<TroopOrders>();
        foreach (var (id, post) in ResumeCampaignService.Posts)
            if (BuildingService.GetBuilding(id) is { } building)
            {
                dictLureData[id] = new(building) { targetLurePosition = new(post.x, post.y), isActiveLure = true, isHoldPosition = post.isHold || post.isHoldOverall, isSelfHoldPosition = post.isHold };
                isHoldOverall |= post.isHoldOverall;
                unseen.Add(building);
            }
    }

    static void Destroy()
    {
        battle.End();
        Places.Asked -= MindPosts;
        foreach (var order in dictTroopController.Values) order.Remove();
        dictTroopController.Clear();
        dictLureData.Clear();
        dictLastLureData.Clear();
        flags.Clear();
        isHoldOverall = hasGuests = false;
        LastPosted = default;
        unseen.Clear();
        firm.Clear();
    }

    static void MindPosts() { foreach (var flag in flags.Values) Places.Mind(flag.Position + new Vector2(0, squad.Y), squad); }

    /// <summary>Buildings that send troops.</summary>
    public static List<BuildingDataContainer> GetListBuildingTroop() =>
        [.. BuildingService.buildingDict.Values.Where(static building => building.IsBuilt && (building.Is(UnitTag.Barracks) || building.Is(UnitTag.Loft)))];

    static bool IsGuest(TroopsDataContainer troop) => troop.BuildingSpawnUniqueId == 0 && troop is not SpecialTroopsDataContainer && troop.detectTarget is not { KeepsToHero: true };

    /// <summary>Guests have no building of their own: the order of the keep is theirs.</summary>
    static int HomeOf(TroopsDataContainer troop) => IsGuest(troop) ? BuildingService.Keep?.UniqueId ?? 0 : troop.BuildingSpawnUniqueId;

    /// <summary>All who hear "Stay": who is sent by buildings, and guests as one squad.</summary>
    static List<BuildingDataContainer> Squads()
    {
        var squads = GetListBuildingTroop();
        if (BuildingService.Keep is { } keep && (hasGuests || squads.Count == 0)) squads.Add(keep);
        return squads;
    }

    public static MiniMapLureData? GetLureData(int building) => dictLureData.GetValueOrDefault(building);

    static MiniMapLureData OrderOf(BuildingDataContainer building)
    {
        if (!dictLureData.TryGetValue(building.UniqueId, out var order)) dictLureData[building.UniqueId] = order = new(building);
        return order;
    }

    // ---- what the player says

    /// <summary>Sends the troops of a building somewhere.</summary>
    public static void SetTargetPosition(BuildingDataContainer building, Vector2 target, bool isSelfHold = false, bool isLeft = false)
    {
        var order = OrderOf(building);
        order.before = isLeft ? order.Lasting?.GetCopy() : null;
        if (!isLeft) SquadOf(building).ForEach(HeroLure.LetGo);
        (order.targetLurePosition, order.isActiveLure, order.isSelfHoldPosition, order.isHoldPosition, order.isLeft) = (target, true, isSelfHold, isHoldOverall || isSelfHold, isLeft);
        unseen.Remove(building);
        if (!isLeft) firm.Remove(building.UniqueId);
        EmitMiniMapLure();
        Keep();
    }

    /// <summary>Whom the hero sends home goes back to his post, or to his own door, and is on guard there until the next morning.</summary>
    static void SendHome()
    {
        foreach (var building in Squads())
        {
            if (!SquadOf(building).Exists(HeroLure.IsHis)) continue;
            var post = OrderOf(building).Lasting;
            SetTargetPosition(building, post?.targetLurePosition ?? DoorOf(building), post is { isSelfHoldPosition: true }, isLeft: post == null);
        }
    }

    /// <summary>All squads have room around a place: there this one stays.</summary>
    public static void Post(BuildingDataContainer building, Vector2 place, bool isRecruit = false)
    {
        SetTargetPosition(building, Roomy(Beside(GetListBuildingTroop(), building, place)));
        LastPosted = (building, Time.UnscaledNow);
        if (isRecruit) unseen.Add(building);
    }

    /// <summary>Who has got a post last, unless somebody was sent home since, and when.</summary>
    public static (BuildingDataContainer? Hall, double At) LastPosted { get; private set; }

    /// <summary>Who has gone to his post by himself, or stood there when the battle was opened again: the player may not know it.</summary>
    static readonly HashSet<BuildingDataContainer> unseen = [];

    /// <summary>He hears it now; tells whether that is new to him.</summary>
    public static bool IsNewThere(BuildingDataContainer hall) => unseen.Remove(hall);

    /// <summary>Whom the player has just paid for goes where he is needed, as his price has promised, if he stands nowhere yet. All others wait until they are sent, and before a boss also who was at home when his hall grew: he catches a blow there.</summary>
    static void Recruit(BuildingDataContainer hall)
    {
        RoadForecast.Renew();
        if (BattleManager.IsNight || !BattleManager.IsForetold || !Whom.IsHall(hall) || RoadForecast.Stays(hall, hall.Level - 1) || !new RoadForecast(free: [hall]).sent.TryGetValue(hall, out var place)) return;
        Post(hall, place, isRecruit: true);
    }

    /// <summary>Before a boss all who stand nowhere go where together they let the fewest past.</summary>
    public static void PostWhereNeeded() { foreach (var (hall, place) in RoadForecast.AllSent.sent) Post(hall, place); }

    /// <summary>So far from there it looks for ground that is free all around: right on a bank some would stand in the lava.</summary>
    const float farthest = 3, stride = .5f;
    static readonly Vector2[] sides = [default, new(-1, 0), new(1, 0), new(0, -1), new(0, 1)];

    static Vector2 Roomy(Vector2 place)
    {
        if (PathGrid.Current is not { } ground) return place;
        place = ground.NearestFree(place);
        for (var far = 0f; far <= farthest; far += stride)
            for (var turn = 0; turn < 360; turn += 30)
                if (place + Exact.Turn(new(far, 0), turn) is var there && ground.IsClear(place, there) && Array.TrueForAll(sides, side => ground.IsFree(there + side * squad))) return there;
        return place;
    }

    /// <summary>It has no post any more, and guards its own hall.</summary>
    public static void GoHome(BuildingDataContainer building)
    {
        Release(OrderOf(building));
        SetTargetPosition(building, DoorOf(building), isLeft: true);
        LastPosted = default;
    }

    /// <summary>The face of a squad.</summary>
    public static string PictureOf(BuildingDataContainer building) => $"Graphics/IconTroop/unit_{building.Strait?.spawnId ?? building.UnitId}";

    static Vector2 DoorOf(BuildingDataContainer building) => building.UnitTransform.Position - new Vector2(0, 1);

    /// <summary>Who follows the hero fights where he does, and nowhere else a flag waits for him.</summary>
    static void Follow(int building)
    {
        var order = dictLureData[building];
        (order.before, order.isActiveLure, order.isLeft) = (order.Lasting?.GetCopy(), false, true);
        EmitMiniMapLure();
        Keep();
    }

    static List<TroopsDataContainer> SquadOf(BuildingDataContainer building) => BattleManager.allyList.FindAll(troop => HomeOf(troop) == building.UniqueId);

    /// <summary>All stay where they are now, and who follows the hero where he is. They guard the place, with the houses around it: who was not called is to fight for his own hall. Who has a flag keeps it.</summary>
    public static void StandFirm()
    {
        // a hall that has become a house has nobody to stay
        foreach (var order in dictLureData.Values) if (!Squads().Contains(order.buildingDataContainer)) Cancel(order);
        var places = Squads().FindAll(static building => PostOf(building.UniqueId) == null || SquadOf(building).Exists(HeroLure.IsHis)).ConvertAll(static building => (building, PlaceOf(building)));
        // who was called away from his own flag gets another one that is his
        List<int> free = [.. places.Select(static one => one.building.UniqueId).Where(static id => firm.Contains(id) || GetLureData(id)?.Lasting == null)];
        EventGamePlayManager.Emit(EventName.GamePlay.TroopsStay);
        foreach (var (building, place) in places) SetTargetPosition(building, PathGrid.Current?.NearestFree(place) ?? place);
        firm.UnionWith(free);
        ShowFlags();
    }

    /// <summary>Those who stay only because all were told to.</summary>
    static readonly HashSet<int> firm = [];

    /// <summary>Everybody stays somewhere, and some of them only for that.</summary>
    public static bool IsFirm
    {
        get
        {
            if (firm.Count == 0) return false;
            // who has come since is still to be told
            foreach (var troop in BattleManager.allyList) if (troop.BuildingSpawnUniqueId != 0 && HeroLure.IsSoldier(troop) && PostOf(troop.BuildingSpawnUniqueId) == null) return false;
            foreach (var building in firm) if (PostOf(building) != null) return true;
            return false;
        }
    }

    /// <summary>They are free again; whom the player has posted himself stays.</summary>
    public static void StandAtEase()
    {
        foreach (var building in firm) if (GetLureData(building) is { } order) Cancel(order);
        firm.Clear();
        EmitMiniMapLure();
        Keep();
    }

    /// <summary>Where a flag stands for the troops of a building.</summary>
    public static (Vector2 Place, bool IsAway)? PostOf(int building) => GetLureData(building) is { isActiveLure: true, isLeft: false } order
        ? (order.targetLurePosition, Vector2.Distance(order.targetLurePosition, order.buildingDataContainer.UnitTransform.Position) > atHome) : null;

    /// <summary>World units from a hall to who stays at home.</summary>
    const float atHome = 4;

    /// <summary>Squads that stay with the hero stand so far from each other.</summary>
    const float apart = 5;

    static Vector2 BesideHero(BuildingDataContainer building, Vector2 hero) =>
        Squads().FindAll(static one => SquadOf(one).Exists(HeroLure.IsHis)) is var led && led.Contains(building) ? Beside(led, building, hero) : hero;

    static Vector2 Beside(List<BuildingDataContainer> squads, BuildingDataContainer building, Vector2 place) => squads.Count < 2 ? place
        : HeroLure.OnHisSide(place, place + Exact.Turn(new(apart * Math.Max(1 / 2f, squads.Count / 6f), 0), 360f * squads.IndexOf(building) / squads.Count));

    static Vector2 PlaceOf(BuildingDataContainer building)
    {
        var squad = SquadOf(building);
        // guests who are still to come have neither a door to wait at nor a post of their own
        if (BattleManager.mainHero is { } hero && (squad.Exists(HeroLure.IsHis) || squad.Count == 0 && building == BuildingService.Keep)) return BesideHero(building, hero.UnitTransform.Position);
        // who has a flag already keeps it, wherever he fights now
        if (PostOf(building.UniqueId) is { } post) return post.Place;
        if (squad.Count == 0) return GetLureData(building.UniqueId)?.Lasting?.targetLurePosition ?? DoorOf(building);
        return squad.Aggregate(Vector2.Zero, static (sum, troop) => sum + troop.UnitTransform.Position) / squad.Count;
    }

    /// <summary>Nobody has a post any more.</summary>
    public static void SetAllFree()
    {
        isHoldOverall = false;
        // also of a hall that has become a house
        foreach (var order in dictLureData.Values) Cancel(order);
        EmitMiniMapLure();
        Keep();
    }

    /// <summary>They are free again, and do what troops do.</summary>
    public static void SetCancelLure(BuildingDataContainer building)
    {
        if (GetLureData(building.UniqueId) is not { } order) return;
        Release(order);
        EmitMiniMapLure();
        Keep();
    }

    /// <summary>Nor does a guest stay there alone.</summary>
    static void Release(MiniMapLureData order)
    {
        Cancel(order);
        if (BuildingService.Keep is { } keep && GetLureData(keep.UniqueId) is { } guests && !GetListBuildingTroop().Exists(static hall => PostOf(hall.UniqueId) != null)) Cancel(guests);
    }

    static void Cancel(MiniMapLureData order) => (order.isActiveLure, order.isLeft, order.targetLurePosition) = (false, false, order.buildingDataContainer.UnitTransform.Position);

    /// <summary>All come home, and stay there.</summary>
    public static void SetAllReturn() { foreach (var building in Squads()) SetTargetPosition(building, DoorOf(building), OrderOf(building).isSelfHoldPosition); }

    /// <summary>The orders of last night once more.</summary>
    public static void SetLastFormation()
    {
        foreach (var (building, last) in dictLastLureData)
        {
            // whether they hold the place is said by what counts now
            var order = dictLureData[building] = last.GetCopy();
            order.isHoldPosition = isHoldOverall || order.isSelfHoldPosition;
            SquadOf(last.buildingDataContainer).ForEach(HeroLure.LetGo);
        }
        EmitMiniMapLure();
        Keep();
    }

    /// <summary>All hold their places, or no longer.</summary>
    public static void SetAllHoldPosition()
    {
        isHoldOverall = !isHoldOverall;
        foreach (var building in GetListBuildingTroop())
        {
            var order = OrderOf(building);
            order.isHoldPosition = isHoldOverall || order.isSelfHoldPosition;
            (order.isActiveLure, order.isLeft) = (order.isActiveLure || order.isHoldPosition, order.isLeft && !order.isHoldPosition);
            if (order.isHoldPosition) SquadOf(building).ForEach(HeroLure.LetGo);
        }
        EmitMiniMapLure();
        Keep();
    }

    /// <summary>Whoever calls what this returns has the orders of now again.</summary>
    public static Action Remember()
    {
        var (orders, isHold, his) = (dictLureData.Values.Select(static order => order.GetCopy()).ToList(), isHoldOverall, BattleManager.allyList.FindAll(HeroLure.IsHis));
        return () =>
        {
            dictLureData.Clear();
            foreach (var order in orders) dictLureData[order.buildingDataContainer.UniqueId] = order;
            isHoldOverall = isHold;
            his.ForEach(HeroLure.Call);
            EmitMiniMapLure();
            Keep();
        };
    }

    // ---- what the troops do

    static void EmitMiniMapLure()
    {
        RoadForecast.Renew();
        foreach (var troop in BattleManager.allyList.ToArray()) SetTroopController(troop);
        ShowFlags();
    }

    static void ShowFlags()
    {
        foreach (var (building, flag) in flags.ToArray())
        {
            if (GetLureData(building) is { isActiveLure: true, isLeft: false } order && order.targetLurePosition == flag.Position) continue;
            PoolService.Despawn(flag);
            flags.Remove(building);
        }
        foreach (var (building, order) in dictLureData)
            if (order is { isActiveLure: true, isLeft: false } && !flags.ContainsKey(building) && PoolService.Spawn("GamePlay/Misc/post_flag", order.targetLurePosition) is { } flag) flags[building] = flag;
    }

    static void Keep()
    {
        var posts = new Dictionary<int, TroopPost>();
        foreach (var (building, order) in dictLureData)
            if (order.Lasting is { } post) posts[building] = new() { x = post.targetLurePosition.X, y = post.targetLurePosition.Y, isHold = post.isSelfHoldPosition, isHoldOverall = isHoldOverall };
        ResumeCampaignService.KeepPosts(posts);
    }

    static void Come(TroopsDataContainer troop)
    {
        if (IsGuest(troop)) Welcome(troop);
        SetTroopController(troop);
    }

    /// <summary>Where all others stay, a guest stays with them.</summary>
    static void Welcome(TroopsDataContainer guest)
    {
        hasGuests = true;
        var orders = GetListBuildingTroop().ConvertAll(static hall => GetLureData(hall.UniqueId));
        if (BuildingService.Keep is not { } keep || GetLureData(keep.UniqueId) is { isActiveLure: true } || orders.Exists(static order => order is not { isActiveLure: true })) return;
        if (orders.MinBy(order => Vector2.Distance(order!.targetLurePosition, guest.UnitTransform.Position)) is { } nearest) SetTargetPosition(keep, nearest.targetLurePosition, isLeft: nearest.isLeft);
    }

    static void SetTroopController(TroopsDataContainer troop)
    {
        if (GetLureData(HomeOf(troop)) is not { isActiveLure: true } order)
        {
            RemoveTroopController(troop);
            return;
        }
        if (!dictTroopController.TryGetValue(troop, out var controller)) dictTroopController[troop] = controller = new(troop);
        controller.SetDelivery(order);
        troop.Observer.Emit(UnitEventName.MiniMapLure, order.targetLurePosition);
    }

    /// <summary>Whoever guards a place helps the hero, his comrades and the houses next door.</summary>
    static void CallGuards(TakeDamageBaseDelivery hit)
    {
        if (hit.GetAttacker() is EnemyDataContainer robber)
            foreach (var guard in dictTroopController.Values) guard.Help(hit.defender, robber);
    }

    static void RemoveTroopController(TroopsDataContainer troop) { if (dictTroopController.Remove(troop, out var controller)) controller.Remove(); }

    static void ClearLureFinishNight()
    {
        dictLastLureData.Clear();
        foreach (var (building, order) in dictLureData) if ((order.isActiveLure ? order : order.Lasting) is { } post) dictLastLureData[building] = post.GetCopy();
        dictLureData.Clear();
        firm.Clear();
        isHoldOverall = false;
        EmitMiniMapLure();
        Keep();
    }

    /// <summary>By day they go where they were sent; by night each step gives them a command.</summary>
    sealed class TroopOrders : Component
    {
        public override void OnFrame()
        {
            if (dictTroopController.Count == 0 || NightAndDayManager.Instance is not { isPaused: false, isStop: false } clock) return;
            for (var i = 0; i < BattleManager.allyList.Count; i++)
            {
                var troop = BattleManager.allyList[i];
                if (!dictTroopController.TryGetValue(troop, out var controller)) continue;
                if (HeroLure.IsHis(troop)) Follow(HomeOf(troop)); else controller.Update(clock.isNight);
            }
        }
    }
}
