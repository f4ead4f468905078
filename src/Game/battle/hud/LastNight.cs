namespace Lanternhold;

/// <summary>
/// What the last night was like: who hurt the keep most, or felled the hero before, which tower hit nobody, and what the player left undone.
/// After a defeat <see cref="Advice"/> tells one thing of it, and another one the next time.
/// </summary>
public static class LastNight
{
    /// <summary>By kind, and by the side from which it came: what it has taken from the keep, the same weighed by when, the later the more, and its road. The middle of two roads would be one by which nobody came.</summary>
    static readonly Dictionary<(int Kind, string Side), (float Health, double Lately, Vector2 Way)> hurt = [];

    /// <summary>What was taken so many seconds ago weighs a third.</summary>
    const float moment = 4;
    static double dusk;

    /// <summary>What each side of the keep has cost it.</summary>
    static readonly Dictionary<string, float> sides = [];

    /// <summary>Where soldiers stood at dusk: by morning they may have fallen, or gone to help somebody.</summary>
    static readonly HashSet<string> held = [];

    /// <summary>Who struck a building last, and by which road he came.</summary>
    static readonly Dictionary<UnitBattleInterface, (int By, Vector2 Way)> struck = [];

    /// <summary>What the silver of the day was enough for, before any of it was spent.</summary>
    static readonly List<BuildingDataContainer> offers = [];
    static float spentBefore;

    /// <summary>Nothing was bought yet today.</summary>
    public static bool IsUnspent => EconomyInGameService.CoinSpent == spentBefore;

    /// <summary>What was built that day, and the silver that was left at dusk.</summary>
    static readonly HashSet<BuildingDataContainer> built = [];
    static float left;

    /// <summary>Whose soldiers were posted somewhere at dusk.</summary>
    public static IReadOnlyList<BuildingDataContainer> Posted => posted;
    static readonly List<BuildingDataContainer> posted = [];

    /// <summary>What everything cost that morning.</summary>
    static readonly Dictionary<BuildingDataContainer, int> prices = [];

    /// <summary>It was built on the day before this night, or came to its level.</summary>
    public static bool IsOfToday(BuildingDataContainer building) => built.Contains(building);

    /// <summary>Who came, one of each kind: some turn back on the road.</summary>
    public static IReadOnlyList<int> Came => came;
    static readonly List<int> came = [];

    static readonly HashSet<int> idle = [];
    static readonly List<Listeners> heard = [];

    /// <summary>What earlier defeats were told, so that it changes.</summary>
    static readonly HashSet<string> told = [];

    /// <summary>Soldiers who fell so far from the keep, and how many are worth a word.</summary>
    const float farOut = 8;
    const int many = 4;

    /// <summary>So many hundredths of the keep are worth a word.</summary>
    const int scratch = 15;

    /// <summary>So often found by the trick of a boss is no accident, even if somebody else has hurt the keep more.</summary>
    const int oftenFound = 4;
    const string boss = "advice_boss";

    /// <summary>Guests who want an answer of their own.</summary>
    static readonly (UnitTag Kind, string Answer)[] answers =
        [(UnitTag.Slayer, "answer_grudge"), (UnitTag.BaseDestroyer, "answer_keep"), (UnitTag.Fly, "answer_houses"), (UnitTag.Volley, "answer_far"), (UnitTag.BuildingDestroyer, "answer_heavy"), (UnitTag.Tanker, "answer_heavy")];

    static int silver, lostOutside;

    /// <summary>Who felled the hero last; and what the keep has lost while he was away.</summary>
    static int feller;
    static float lostAlone;

    /// <summary>What bosses have drunk of the keep's light.</summary>
    public static float DrunkLight { get; private set; }

    /// <summary>What would have been the answer, each time that a trick has found the hero.</summary>
    static readonly List<string> missed = [];

    /// <summary>Who does the keep most harm at this moment; 0 for nobody yet.</summary>
    public static int Hits => hits.Kind;
    static (int Kind, string Side) hits;

    /// <summary>Who hit the hero last.</summary>
    public static UnitBattleInterface? HitsHero { get; private set; }
    static bool hasCast;

    static readonly Listeners battle = new() { { EventName.GamePlay.StartNight, Watch }, { EventName.GamePlay.FinishNight, StopWatching },
        { EventName.GamePlay.TroopsDie, Fell }, { EventName.GamePlay.TrickFound, Found }, { EventName.GamePlay.LightDrunk, Drunk }, { EventName.GamePlay.LightFetched, Fetch }, { EventName.GamePlay.HeroDie, HeroFell }, { EventName.GamePlay.BuildingHurt, Struck },
        { EventName.GamePlay.EnemySpawn, static guest => { if (!came.Contains(guest.UnitId)) came.Add(guest.UnitId); } },
        { EventName.GamePlay.Building.BuildOrUpgradeSuccess, static one => built.Add(one) }, { EventName.GamePlay.MorningTold, Rise } };

    static LastNight()
    {
        (WeakSide.Stolen, WeakSide.Gone) = (static () => Bill.OfBosses, static () => Bill.Gone);
        Host.AtEnd(static () => { End(); told.Clear(); });
    }

    internal sealed class Service() : BattleService(() => battle.Begin(EventGamePlayManager), End);

    static void End()
    {
        battle.End();
        Forget();
        built.Clear();
        prices.Clear();
        spentBefore = 0;
    }

    static void Rise()
    {
        spentBefore = EconomyInGameService.CoinSpent;
        built.Clear();
        foreach (var building in BuildingService.buildingDict.Values) prices[building] = building.Price;
    }

    static void Forget()
    {
        StopWatching();
        hurt.Clear();
        sides.Clear();
        held.Clear();
        struck.Clear();
        (hits, HitsHero) = (default, null);
        idle.Clear();
        came.Clear();
        missed.Clear();
        offers.Clear();
        posted.Clear();
        Bill = new();
    }

    static void Watch()
    {
        Forget();
        (hasCast, lostOutside, feller, lostAlone, DrunkLight, dusk) = (false, 0, 0, 0, 0, Time.Now);
        silver = EconomyInGameService.Liked() is var counted && BuildingService.IsAnythingToBuild(counted) ? (int)EconomyInGameService.coinInGamePlay - counted : 0;
        left = EconomyInGameService.coinInGamePlay;
        Foreseen = BattleManager.CheckBossContainInWave() ? new RoadForecast().Light : 0;
        foreach (var road in EnemyIndicatorService.Waiting) if (HasSoldiers(road)) held.Add(Side(WaveMarkers.Way(road)));
        posted.AddRange(RoadGuard.Halls.Where(static hall => RoadGuard.PostOf(hall) != null));
        var ofDay = left + EconomyInGameService.CoinSpent - spentBefore;
        offers.AddRange(BuildingService.buildingDict.Values.Where(building => BuildingService.IsOpen(building) && building.Price <= ofDay));
        Unbought = ToBuy();
        if (BattleManager.mainBuilding is { } castle) Hear(castle, new() { { UnitEventName.TakeDamageSuccess, Hurt }, { UnitEventName.HealthChange, static _ => Bill.Mend() } });
        if (BattleManager.mainHero is { } hero) Hear(hero, new() { { UnitEventName.ActiveSkillStart, static () => hasCast = true }, { UnitEventName.OnTakeDamage, static hit => HitsHero = hit.GetAttacker() } });
        foreach (var tower in BuildingService.buildingDict.Values.Where(static b => b.IsBuilt && BattleManager.TowerList.Contains(b.UnitId)))
        {
            idle.Add(tower.UniqueId);
            Hear(tower, new() { { UnitEventName.AttackTarget, () => idle.Remove(tower.UniqueId) } });
        }
    }

    static void Hurt(TakeDamageBaseDelivery hit)
    {
        if (hit.GetAttacker() is not { } by) return;
        var road = RoadOf(by);
        Take(KindOf(by), hit.finalDamage, road);
        Bill.Take(KindOf(by), Side(road), hit.finalDamage / hit.defender.MaxHealth);
        EventGamePlayManager.Emit(EventName.GamePlay.LightTaken, KindOf(by));
        sides[Side(road)] = sides.GetValueOrDefault(Side(road)) + hit.finalDamage;
        if (BattleManager.IsDie(BattleManager.mainHero)) lostAlone += hit.finalDamage;
    }

    static void Drunk((int Boss, float Health) gulp)
    {
        DrunkLight += gulp.Health;
        Take(gulp.Boss, gulp.Health, default);
        if (BattleManager.mainBuilding is { } keep) Bill.Take(gulp.Boss, "", gulp.Health / keep.MaxHealth);
    }

    static void Fetch(float light) => Bill.Fetch(light);

    static void Take(int by, float light, Vector2 from)
    {
        var taker = (by, from == default ? "" : Side(from));
        var (health, lately, _) = hurt.GetValueOrDefault(taker);
        hurt[taker] = (health + light, lately += light * Math.Exp((Time.Now - dusk) / moment), from);
        if (lately > hurt.GetValueOrDefault(hits).Lately) hits = taker;
    }

    static void HeroFell() => feller = HitsHero?.UnitId ?? 0;

    /// <summary>Who takes its light now, and by which road he came, of several; 0 for nobody.</summary>
    public static (int Enemy, string From) Taker => (Hits, Hits == 0 ? "" : hurt[hits].Way is var way && way != default ? From(way) : From(Hits));

    /// <summary>Who hurt the keep most in all of the night; 0 for nobody.</summary>
    public static int Greediest => hurt.Count == 0 ? 0 : ByKind.MaxBy(static one => one.Value).Key;
    static IEnumerable<KeyValuePair<int, float>> ByKind => hurt.AggregateBy(static one => one.Key.Kind, 0f, static (sum, one) => sum + one.Value.Health);

    /// <summary>Which part of the light thieves would have taken from who only watches them, before a boss.</summary>
    public static float Foreseen { get; private set; }

    /// <summary>What could still have been bought at dusk, with the silver that was left: the best of it, and how much of the light all of it would have spared.</summary>
    public static (BuildingDataContainer Best, int Silver, float Light)? Unbought { get; private set; }

    static (BuildingDataContainer, int, float)? ToBuy()
    {
        if (silver <= 0 || offers.Where(static one => one.Price <= silver).Select(static one => (Building: one, Light: Foreseen - new RoadForecast(one).Light)).OrderByDescending(static one => one.Light).ToList() is not [var best, ..] all) return null;
        var (rest, light) = (silver, 0f);
        foreach (var (building, spared) in all)
        {
            if (spared <= 0 || building.Price > rest) continue;
            (rest, light) = (rest - building.Price, light + spared);
        }
        return (best.Building, silver, Math.Min(light, Foreseen));
    }

    /// <summary>Who has the light that is gone.</summary>
    public static LightBill Bill { get; private set; } = new();

    /// <summary>What would have stopped so many more of them on their road: soldiers who were posted nowhere, for nothing, or the cheapest hall that the day had silver for.</summary>
    public static (BuildingDataContainer Hall, int Price, int More)? Missed(int guest, int many)
    {
        if (Scenes.Find<RoadGuard>() is { } guard && guard.Idle(guest) is var idle && idle >= many && RoadGuard.Halls.FirstOrDefault(static hall => !posted.Contains(hall)) is { } home) return (home, 0, idle);
        return offers.Where(hall => Whom.IsHall(hall) && (hall.Is(UnitTag.Loft) || !guest.Is(UnitTag.Fly)) && hall.Price <= Spare && RoadGuard.More(hall) >= many).MinBy(static hall => hall.Price) is { } sold
            ? (sold, sold.Price, RoadGuard.More(sold)) : null;
    }

    /// <summary>What a hall might have cost: the silver that was left, and what went into all but halls and the keep, to which they owe their height.</summary>
    static float Spare => left + built.Where(static one => !Whom.IsHall(one) && one != BuildingService.Keep).Sum(static one => prices.GetValueOrDefault(one));

    static bool IsScratch => hurt.Count == 0 || Taken(Most) < scratch;

    static float Most => ByKind.Max(static one => one.Value);

    /// <summary>By which road the keep has lost most, and whether nobody stood there who fights; nothing when it was hardly a scratch.</summary>
    public static string Gap()
    {
        var (side, health) = sides.OrderByDescending(static one => one.Value).FirstOrDefault();
        if (Lost(health) is var lost && lost < scratch) return "";
        return Texts.Get("battle", held.Contains(side) || IsGuarded(Middle(side)) ? "lost_there" : "lost_alone", lost, Texts.Get("battle", side));
    }

    /// <summary>So many ruins were no accident.</summary>
    const int town = 2;

    /// <summary>Who cost the keep most, or else the town, and what would have helped; nothing after a good night.</summary>
    public static (int Guest, string Words)? Lesson()
    {
        var (worst, from) = IsScratch ? (0, "") : (Greediest, From(Greediest));
        if (worst == 0 && struck.Keys.Where(static one => one is BuildingDataContainer { buildingData.isDie: true } house && house.IsHouse()).ToList() is { Count: >= town } ruins)
        {
            worst = ruins.CountBy(FelledBy).MaxBy(static one => one.Value).Key;
            from = Felled(ruins.Where(house => FelledBy(house) == worst));
        }
        return worst == 0 ? null : (worst, Texts.Get("battle", "advice_who", Name(worst), from, Frightens(worst) ?? Sold(worst) ?? Answer(worst)));
    }

    /// <summary>Buildings that stop or strike who comes by.</summary>
    static readonly UnitTag[] fighters = [UnitTag.Tower, UnitTag.Barracks, UnitTag.Loft, UnitTag.Gate];

    /// <summary>Whether it is one of them.</summary>
    internal static bool Fights(BuildingDataContainer building)
    {
        foreach (var kind in fighters) if (building.Is(kind)) return true;
        return false;
    }

    /// <summary>So many soldiers are a guard, wherever their hall is.</summary>
    const int guard = 3;
    const float bends = .5f;

    /// <summary>They stand where this way leads from the keep, or no farther aside than a road bends: also beyond the corner of a side.</summary>
    static bool HasSoldiers(Vector2 way)
    {
        var soldiers = 0;
        foreach (var troop in BattleManager.allyList) if (IsPosted(troop) && Vector2.Dot((troop.UnitTransform.Position - ModeService.CenterPoint).Direction(), way.Direction()) > bends) soldiers++;
        return soldiers >= guard;
    }

    /// <summary>The same for a road: of those who stand where its guests pass one is enough.</summary>
    public static bool HasSoldiers(IndicatorCluster road)
    {
        foreach (var troop in BattleManager.allyList) if (IsPosted(troop) && IsPassed(road, troop.UnitTransform.Position)) return true;
        return HasSoldiers(WaveMarkers.Way(road));
    }

    /// <summary>By day they take no part in a battle yet, but stand there.</summary>
    static bool IsPosted(TroopsDataContainer troop) => troop is { BuildingSpawnUniqueId: not 0 } or { move.IsMiniMapLuring: true };

    /// <summary>So near to their way somebody meets them; what stands at the keep is there for all roads.</summary>
    const float beside = 3, keeps = 4;

    /// <summary>A tower meets whom it reaches before he has come so near to the keep.</summary>
    const float outside = 8;

    static bool IsPassed(IndicatorCluster road, Vector2 place, float reach = 0)
    {
        if (Vector2.Distance(place, ModeService.CenterPoint) < keeps || Scenes.Find<SpawnPointManager>() is not { } gates) return false;
        foreach (var from in road.listElement)
            foreach (var gate in gates.spawnPoints)
                if (gate.id == from.spawnPointId && from.indicatorDelivery is { enemyDatas.Length: > 0 })
                    foreach (var step in gate.Way)
                        if (Vector2.Distance(step, place) is var far && (far < beside || far < reach && Vector2.Distance(step, ModeService.CenterPoint) > outside)) return true;
        return false;
    }

    static bool IsGuarded(Vector2 way) => HasSoldiers(way) || Side(way) is var side && BuildingService.buildingDict.Values.Any(one => one.IsBuilt && IsGuard(one, side));

    /// <summary>Nobody fights on that side of the keep, nor stands where the guests of this road pass, but elsewhere.</summary>
    public static bool IsGap(IndicatorCluster road) => !HasSoldiers(road) && !IsGuarded(WaveMarkers.Way(road))
        && BuildingService.buildingDict.Values.Where(static one => one.IsBuilt && Fights(one)).ToList() is { Count: > 0 } all && !all.Exists(one => IsPassed(road, one.UnitTransform.Position, one.Is(UnitTag.Tower) ? one.GetStat(RPGStatType.AttackRange) : 0));

    static bool IsGuard(BuildingDataContainer building, string side) => Fights(building) && Side(building.UnitTransform.Position - ModeService.CenterPoint) == side;

    /// <summary>No more than is missing now.</summary>
    static int Lost(float health) => Math.Min(100 - Taken(BattleManager.mainBuilding?.CurrentHealth ?? 0), Taken(health));

    /// <summary>In hundredths of the keep, and no more than all of it.</summary>
    static int Taken(float health) => BattleManager.mainBuilding is { } keep ? (int)MathF.Round(100 * Math.Min(1, health / keep.MaxHealth)) : 0;

    /// <summary>Who was sent there is where the player wants him; without the small map nobody can be sent.</summary>
    static void Fell(TroopsDataContainer troop)
    {
        if (Scenes.Find<WaveMarkers>() is { map.IsActive: true } && troop is { BuildingSpawnUniqueId: not 0, move.IsMiniMapLuring: false } && BattleManager.mainBuilding is { } keep
            && Vector2.Distance(troop.UnitTransform.Position, keep.UnitTransform.Position) > farOut) lostOutside++;
    }

    static void Struck(TakeDamageBaseDelivery hit)
    {
        if (hit.GetAttacker() is { } by) struck[hit.defender] = (KindOf(by), RoadOf(by));
    }

    static void Found((int Boss, string Answer) trick) => missed.Add(trick.Answer);

    static void Hear(UnitBattleInterface unit, Listeners own)
    {
        own.Begin(unit.Observer);
        heard.Add(own);
    }

    static void StopWatching()
    {
        foreach (var own in heard) own.End();
        heard.Clear();
    }

    /// <summary>One sentence about this night; null when it says nothing new. Nothing else helps who doesn't get away from a boss, so that is told each time.</summary>
    public static string? Advice()
    {
        var reasons = Reasons().ToList();
        if (reasons.Count > 0 && reasons.All(static reason => told.Contains(reason.Key))) told.Clear();
        var (key, words) = reasons.Find(static reason => !told.Contains(reason.Key));
        if (key is not (null or boss)) told.Add(key);
        return words;
    }

    /// <summary>Whoever broke the keep comes first; silver that was left, only if nothing else stands out.</summary>
    static IEnumerable<(string Key, string Words)> Reasons()
    {
        var worst = Greediest;
        var isAny = false;
        if (missed.Count >= (U.IsBoss(worst) ? 2 : oftenFound)) yield return Say(boss, missed.Count.ToString(), missed.CountBy(static answer => answer).MaxBy(static one => one.Value).Key);
        if (feller != 0 && lostAlone > hurt.Values.Sum(static one => one.Health) / 2) yield return Say("advice_fell", Name(feller), Answer(feller));
        else if (U.IsBoss(worst) && DrunkLight > Most / 2) yield return Say("advice_drunk", Name(worst), Taken(DrunkLight), BossTrick.Answer(worst));
        else if (!IsScratch)
        {
            if ((Frightens(worst) ?? Sold(worst)) is { } buys) yield return ("advice_buy", Texts.Get("battle", "advice_who", Name(worst), From(worst), buys));
            yield return Say("advice_who", Name(worst), From(worst), Answer(worst));
        }
        if (!hasCast) yield return Say("advice_skill");
        if (lostOutside >= many) yield return Say("advice_troops", lostOutside.ToString());
        if (idle.Count > 0 && BuildingService.GetBuilding(idle.Min()) is { } tower) yield return Say("advice_idle", Texts.Get("building", $"building_name_{tower.UnitId}"), From(worst));
        if (!isAny && silver > 0) yield return Say("advice_silver", silver.ToString());

        (string, string) Say(string key, params object[] what)
        {
            isAny = true;
            return (key, Texts.Get("battle", key, what));
        }
    }

    static string Name(int enemy) => Texts.Get("unit", $"unit_{enemy}");

    /// <summary>What the hero can do against an enemy.</summary>
    static string Answer(int enemy) => Texts.Get("battle", answers.FirstOrDefault(one => enemy.Is(one.Kind)).Answer ?? "answer_others");

    /// <summary>What that day had silver for, for who has built nothing of the kind or could have paid for more of it.</summary>
    static IEnumerable<BuildingDataContainer> Missed(Func<BuildingDataContainer, bool> isMeant) => offers.Where(one => isMeant(one) && (one.Price <= left || !built.Any(isMeant)));

    /// <summary>Who would have fought on his side of the keep.</summary>
    static string? Sold(int enemy) => Side(Way(enemy)) is var side && Missed(one => IsGuard(one, side)).MinBy(static one => Array.FindIndex(fighters, one.Is)) is { } offer
        ? Texts.Get("battle", "answer_sold", Texts.Get("building", $"building_name_{offer.UnitId}"), offer.Price) : null;

    /// <summary>What he dreads, where that day had silver for it on his side of the keep, or for more of it; or the keep, if all of it waits for that.</summary>
    static string? Frightens(int enemy)
    {
        var way = Way(enemy);
        return UnitTags.DreadsOf(enemy).Select(kind => Frightens(enemy, kind, way)).FirstOrDefault(static words => words != null);
    }

    static string? Frightens(int enemy, UnitTag kind, Vector2 way)
    {
        bool IsMeant(BuildingDataContainer building) => building.Is(kind) && (kind == UnitTag.Castle || U.IsBoss(enemy) || Vector2.Dot(building.UnitTransform.Position - ModeService.CenterPoint, way) > 0);
        if (Missed(IsMeant).Any()) return Texts.Get("battle", $"answer_dread_{kind}");
        return BuildingService.Keep is { } keep && offers.Contains(keep) && BuildingService.buildingDict.Values.Any(building => IsMeant(building) && BuildingService.WaitsForKeep(building))
            ? Texts.Get("battle", "answer_raise", Texts.Get("unit", $"dreads_{kind}")) : null;
    }

    /// <summary>From where most of these came who did harm.</summary>
    public static string From(int enemy) => From(Way(enemy));

    /// <summary>From where most of those came who felled these.</summary>
    public static string Felled(IEnumerable<UnitBattleInterface> houses) =>
        Texts.Get("battle", houses.CountBy(static house => Side(struck.TryGetValue(house, out var last) ? last.Way : house.UnitTransform.Position - ModeService.CenterPoint)).MaxBy(static side => side.Value).Key);

    /// <summary>Who felled this one; 0 for nobody.</summary>
    public static int FelledBy(UnitBattleInterface house) => struck.GetValueOrDefault(house).By;

    /// <summary>The side of the keep to which a way leads from there.</summary>
    public static string From(Vector2 way) => Texts.Get("battle", Side(way));

    static Vector2 Middle(string side) => side switch { "from_east" => Vector2.UnitX, "from_west" => -Vector2.UnitX, "from_north" => Vector2.UnitY, _ => -Vector2.UnitY };
    internal static string Side(Vector2 way) => MathF.Abs(way.X) > MathF.Abs(way.Y) ? way.X > 0 ? "from_east" : "from_west" : way.Y > 0 ? "from_north" : "from_south";

    /// <summary>Under which name the day has announced him.</summary>
    internal static int KindOf(UnitBattleInterface guest) => (guest as EnemyDataContainer)?.CameAs ?? guest.UnitId;

    /// <summary>From the keep to where somebody came from: who was not on any road belongs to the nearest, and has its words.</summary>
    public static Vector2 RoadOf(UnitBattleInterface guest) => RoadAt((guest as EnemyDataContainer)?.CameFrom ?? guest.UnitTransform.Position);
    static Vector2 RoadAt(Vector2 place) => (RoadPosts.RoadFrom(place)?.centerPosition ?? place) - ModeService.CenterPoint;

    /// <summary>From the keep to where an enemy of this night came from, on the road from which most harm was done; who did none is met where the day has announced him.</summary>
    static Vector2 Way(int enemy)
    {
        var harm = hurt.Where(one => one.Key.Kind == enemy).OrderByDescending(static one => one.Value.Health).Select(static one => one.Value.Way)
            .Concat(struck.Values.Where(one => one.By == enemy).CountBy(static one => one.Way).OrderByDescending(static way => way.Value).Select(static way => way.Key)).FirstOrDefault(static way => way != default);
        if (harm != default) return harm;
        var wave = ModeService.GetSpawnDataByWave()?.enemies ?? [];
        return wave.OrderByDescending(entry => entry.enemyId == enemy).Select(static entry => Scenes.Find<SpawnPointManager>()?.spawnPoints.ElementAtOrDefault(entry.spawnLocation - 1)).OfType<SpawnPoint>()
            .Select(static gate => RoadAt(gate.Object.Position)).FirstOrDefault();
    }
}
