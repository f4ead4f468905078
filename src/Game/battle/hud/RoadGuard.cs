using static Lanternhold.EnumBase;

namespace Lanternhold;

/// <summary>
/// Whoever walks past everybody to the keep, or to the houses, is given to soldiers who were posted on his road as he appears, as many to each squad as it stops in a night. He goes to them and nowhere else:
/// who has laid them all to sleep waits at their flag. Who flies is given to archers only.
/// Before a boss, and in each night that is foretold, soldiers sing whom they were given to sleep, one after the other, and towers and gates are given theirs after them, the more the higher they are.
/// Who gets to the keep then drinks so much of its light, and no more: he has had enough, and nods off. Whoever wakes him up before takes him away from the rest of it. When the boss comes whoever is left yawns and goes to bed, and the soldiers come to the hero.
/// </summary>
public sealed partial class RoadGuard : BattleListener
{
    /// <summary>Seconds from one look around to the next, and for which one minds who has stopped him, or waits.</summary>
    const float look = .25f, minds = 1;

    /// <summary>World units from a flag to where somebody waits at it, or passes it; and to where a soldier still belongs to it.</summary>
    public const float Near = 5.5f;
    const float post = 7;

    /// <summary>Which part of the keep's light so many take who get there in the night of a boss: each the same, so that whoever is stopped counts, and from a higher keep less.</summary>
    /// <param name="spared">See <see cref="Spared"/>.</param>
    public static float Drunk(int many, int level, float spared) => (1 - spared) * deep * MathF.Pow(higher, level - 1) * many;
    public static float Drunk(int many) => Drunk(many, BuildingService.Keep?.Level ?? 1, Spared());
    const float deep = .024f, higher = .85f;

    /// <summary>The building that spares the keep beside tonight's boss does so before he comes as well: which part of the light, by its level.</summary>
    /// <param name="next">As if that had its next level already.</param>
    public static float Spared(BuildingDataContainer? next = null)
    {
        var cards = BattleManager.mainBuilding is { } keep ? Help(keep, next?.Price ?? 0) : 0;
        foreach (var entry in ModeService.GetSpawnDataByWave()?.enemies ?? [])
            if (U.IsBoss(entry.enemyId) && UnitTags.DreadsOf(entry.enemyId) is [_, var kind]) return cards + sparing * Math.Max(BossActs.Best(kind)?.Level ?? 0, next?.Is(kind) == true ? next.Level + 1 : 0);
        return cards;
    }
    const float sparing = .06f;

    /// <summary>What cards add: how many more a building stops, how many blows fewer the hero needs, or which part of the light the keep does not give away once so much silver is spent.</summary>
    public static Func<UnitBattleInterface, int, float> Help { get; set; } = static (_, _) => 0;

    /// <summary>As if some of that were not there.</summary>
    public static T Without<T>(Func<UnitBattleInterface, int, float> cards, Func<T> reckon)
    {
        var help = Help;
        Help = (unit, spent) => help(unit, spent) - cards(unit, spent);
        try { return reckon(); }
        finally { Help = help; }
    }

    /// <summary>Who has come for the houses only tastes it; all others drink for so many seconds.</summary>
    const float crumb = .001f, drinks = 8;

    /// <summary>Who has come for the keep or the houses this night: by which road, to whom he was given, when he falls asleep, whether he has got there, and which part of the keep's light he has taken.</summary>
    sealed class Thief(IndicatorCluster? road, Heap heap)
    {
        public readonly IndicatorCluster? road = road;
        public readonly Heap heap = heap;
        public BuildingDataContainer? by;
        public double? sleeps;
        public bool isThere;
        public float light;

        /// <summary>How often the hero has to strike him, and from when on the next blow counts.</summary>
        public int awake = blowsToBed;
        public double next;

        /// <summary>When he is past the hero, who has stopped him once.</summary>
        public double passes = double.PositiveInfinity;
    }
    readonly Dictionary<EnemyDataContainer, Thief> thieves = [];

    /// <summary>So much more than usual it takes until one of them sleeps who is on his way to the keep before a boss, or to a house: towers alone don't hold them all, so it counts what the morning was used for, and where the hero rides.
    /// Those for the houses are few: the blows of a strong town would stop whom nobody was sent against, and no house would fall that was marked.</summary>
    const float tough = 1.3f, eager = 12;
    readonly List<EnemyDataContainer> full = [];

    /// <summary>Seconds for which a tower sings to somebody, how high its light meets him, and how many times as much as he can bear the last note is.</summary>
    const float sings = .75f, chest = .5f, sure = 3;

    /// <summary>Seconds for which a soldier does, who is near enough to be heard; and which part of his blows is left to who listens.</summary>
    const float lullaby = 2.2f, heard = 3, dreamy = .1f;

    /// <summary>A flag, against whom it stands, and how many are stopped there.</summary>
    readonly record struct Post(Vector2 Flag, List<IndicatorCluster> Roads, bool IsForAll, int Most);

    /// <summary>Those that have one now, and all that had one this night; how much of each squad's room is taken, and how many each soldier has before him now.</summary>
    readonly Dictionary<BuildingDataContainer, Post> posts = [];
    readonly HashSet<BuildingDataContainer> posted = [];
    readonly Dictionary<BuildingDataContainer, float> given = [];
    readonly Dictionary<UnitBattleInterface, int> before = [];

    static readonly RPGStatType[] blows = [RPGStatType.MeleeDamage, RPGStatType.RangeDamage];

    EffectBase? waits;
    double looked;

    static readonly Func<BuildingDataContainer, Vector2?> nowhere = static _ => null;
    static readonly Action<BuildingDataContainer> nobody = static _ => { };

    /// <summary>Where the soldiers of a hall were posted; the small map knows.</summary>
    public static Func<BuildingDataContainer, Vector2?> PostOf { get; set; } = nowhere;

    /// <summary>And lets them go where they are needed.</summary>
    public static Action<BuildingDataContainer> Free { get; set; } = nobody;
    static RoadGuard()
    {
        Host.AtEnd(static () => (PostOf, Free) = (nowhere, nobody));
        (BuildingService.Stops, BuildingService.Spares) = (RoadForecast.With, RoadForecast.Spared);
    }

    /// <summary>Who stops somebody, in this order: who can't reach those who fly comes before who can, and soldiers before towers.</summary>
    static readonly UnitTag[] kinds = [UnitTag.Barracks, UnitTag.Gate, UnitTag.Loft, UnitTag.Tower];
    public static int Turn(BuildingDataContainer building)
    {
        for (var turn = 0; turn < kinds.Length; turn++) if (building.Is(kinds[turn])) return turn;
        return -1;
    }

    /// <summary>It stops some before a boss, without anybody who is posted.</summary>
    public static bool IsWatch(BuildingDataContainer building) => building.Is(UnitTag.Tower) || building.Is(UnitTag.Gate);

    public static IEnumerable<BuildingDataContainer> All => BuildingService.buildingDict.Values.Where(static one => one.IsBuilt && Turn(one) >= 0);

    public static IEnumerable<BuildingDataContainer> Halls => BuildingService.buildingDict.Values.Where(static one => one.IsBuilt && Whom.IsHall(one));

    /// <summary>So many of that kind those could have stopped who were posted nowhere this night.</summary>
    public int Idle(int guest) => Halls.Where(hall => !posted.Contains(hall) && Stops(hall, guest)).Sum(hall => Fit(hall, guest, Most(hall)));

    /// <summary>Somebody takes that part of a place in front of soldiers, a tower or a gate: less if he dreads their kind, and if their form is made for him.</summary>
    /// <param name="form">The one that the building is about to have.</param>
    static float Takes(BuildingDataContainer building, int guest, Trait? form) =>
        1 / (1 + (!IsWatch(building) && UnitTags.DreadsOf(guest).Any(building.Is) ? dread : 0) + ((form is { } next ? MadeFor.Is(next, guest) : building.IsMadeFor(guest)) ? suits : 0));
    const float dread = 1, suits = .5f, hair = .001f;

    /// <summary>So many of that kind fit into so much room, and how much they take of it.</summary>
    public static int Fit(BuildingDataContainer building, int guest, float room, Trait? form = null) => (int)(room / Takes(building, guest, form) + hair);
    public static float Room(BuildingDataContainer building, int guest, int many, Trait? form = null) => many * Takes(building, guest, form);

    public static bool Stops(BuildingDataContainer building, int guest) => building.Is(UnitTag.Loft) || building.Is(UnitTag.Tower) || !guest.Is(UnitTag.Fly);

    /// <summary>So many a squad, a tower or a gate stops: two soldiers one. Better soldiers may be fewer, but stop more: with every level one more at least.</summary>
    public static int Most(BuildingDataContainer hall) => Own(hall) + (int)Help(hall, 0);

    static int Own(BuildingDataContainer hall)
    {
        if (IsWatch(hall)) return Watched(hall.Level);
        var squad = 0;
        for (var level = 1; level <= hall.Level; level++)
            if (hall.At(level).Form(hall.buildingData.GetStraitWithLevel(level)) is { } form) squad = Math.Max(squad + 1, Pairs(hall.SquadOf(form, level)));
        return squad;
    }

    static int Pairs(int soldiers) => (soldiers + 1) / 2;

    /// <summary>So many more it would with its next level, whatever form that has.</summary>
    public static int More(BuildingDataContainer hall) => hall.IsHighest ? 0 : IsWatch(hall) ? Watched(hall.Level + 1) - Watched(hall.Level)
        : Math.Max(1, BuildingService.Choices(hall).Min(form => Pairs(hall.SquadOf(form.traitInfo, hall.Level + 1))) - Own(hall));

    /// <summary>A tower or a gate stops one with each of its first two levels, and two with each one after that, which costs more.</summary>
    static int Watched(int level) => Math.Max(level, 2 * level - 2);

    /// <summary>Where a building stops somebody: at the flag of its soldiers, or before a boss where it stands itself.</summary>
    public static Vector2? PlaceOf(BuildingDataContainer building) => !IsWatch(building) ? PostOf(building)
        : BattleManager.IsKept && (building.IsStanding || !BattleManager.IsNight) ? building.UnitTransform.Position : null;

    /// <summary>He has come for the houses.</summary>
    public static bool IsForHouses(int guest) => !U.IsBoss(guest) && (guest.Is(UnitTag.BuildingDestroyer) || guest.Is(UnitTag.Fly));

    /// <summary>He would walk past everybody.</summary>
    public static bool IsThief(int guest) => !U.IsBoss(guest) && (guest.Is(UnitTag.BaseDestroyer) || IsForHouses(guest));

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.StartNight, () =>
        {
            thieves.Clear();
            heaps.Clear();
            AtStake = 0;
            posts.Clear();
            posted.Clear();
            given.Clear();
        });
        Hear(EventName.GamePlay.BuildingHurt, Bite);
        Hear(EventName.GamePlay.BuildingDie, Sate);
        Hear(EventName.GamePlay.Struck, Strike);
        Hear(EventName.GamePlay.BossSpawn, _ => End());
    }

    /// <summary>Before a boss a house is enough for as many as the day has counted for it.</summary>
    void Sate(UnitBattleInterface house)
    {
        if (!BattleManager.IsKept || !house.IsTown()) return;
        var at = house.UnitTransform.Position;
        foreach (var guest in thieves.Keys.Where(static one => IsForHouses(one.UnitId) && !BattleManager.IsDie(one)).OrderBy(one => Vector2.Distance(one.UnitTransform.Position, at)).Take(RoadForecast.forHouse).ToList()) GoToBed(guest);
    }

    /// <summary>Seconds for which they yawn: also when the picture has come back from him one sees them.</summary>
    const float yawns = 4;

    /// <summary>A boss comes: who stood against them comes to the hero, and goes back to his flag when he is sent back.</summary>
    void End()
    {
        List<EnemyDataContainer> tired = [.. thieves.Keys.Where(static guest => !BattleManager.IsDie(guest))];
        if (tired.Count > 0) BossWords.Tell(Texts.Get("battle", "all_hush"), Tint.White);
        Yawn(tired).Forget("Those who yawn when a boss comes");
        // nobody has stopped those
        foreach (var (guest, thief) in thieves.ToArray()) if (thief is { by: null, isThere: false } && !BattleManager.IsDie(guest)) thieves.Remove(guest);
        // guests of the keep are posted with them
        var free = BattleManager.allyList.FindAll(troop => HeroLure.PostOf(troop) != null && (BuildingService.GetBuilding(troop.BuildingSpawnUniqueId) is not { } hall || posts.TryGetValue(hall, out var post) && post.Roads.Count > 0));
        if (free.Count > 0) LureContainer.Call(free);
    }

    async Task Yawn(List<EnemyDataContainer> guests)
    {
        if (guests.Count == 0) return;
        foreach (var guest in guests)
        {
            EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Stun)?.SetDuration(yawns + 1, this), guest);
            PoolService.Despawn(PoolService.Spawn("GamePlay/VFX/VFX_ability/boss_yawn", guest.View.Place(UnitView.HpBarPoint).Position), yawns);
        }
        await Wait.Seconds(yawns, Clock.Scaled, WhileAlive);
        guests.ForEach(GoToBed);
    }

    static void GoToBed(EnemyDataContainer guest)
    {
        guest.IsLulled = true;
        if (!BattleManager.IsDie(guest)) guest.HealthChange(float.MinValue);
    }

    void Bite(TakeDamageBaseDelivery hit)
    {
        if (hit.GetAttacker() is not EnemyDataContainer guest || !thieves.TryGetValue(guest, out var thief)) return;
        var isKeep = hit.defender == BattleManager.mainBuilding;
        // who was stopped may strike at what stands there
        thief.isThere |= isKeep || thief.by == null && hit.defender.IsTown();
        if (isKeep) thief.light += hit.finalDamage / hit.defender.MaxHealth;
    }

    /// <summary>What has become of them, road by road, the one first that has cost most light.</summary>
    public List<RoadToll> Tolls => [.. thieves.GroupBy(static one => LastNight.Side(LastNight.RoadOf(one.Key)))
        .Select(static road => new RoadToll(road.Key, road.CountBy(static one => one.Key.UnitId).MaxBy(static kind => kind.Value).Key, road.Count(), road.Any(static one => one.Value.by is { } by && Whom.IsHall(by)) ? road.Count(static one => !one.Value.isThere) : 0,
            road.Count(static one => one.Value.isThere), road.Sum(static one => one.Value.light), road.Count(static one => !one.Value.isThere && !IsForHouses(one.Key.UnitId)))).OrderByDescending(static road => road.Light)];

    public override void OnFrame()
    {
        if (!BattleManager.IsNight) return;
        // at once, so that one sees whose strike it was
        full.ForEach(GoToBed);
        full.Clear();
        if (Time.Now < looked + look) return;
        looked = Time.Now;
        var isKept = BattleManager.IsKept;
        foreach (var guest in BattleManager.enemyList)
            if (IsThief(guest.UnitId) && guest is { CameFrom: { } from } && !thieves.ContainsKey(guest))
            {
                thieves[guest] = new(RoadPosts.RoadFrom(from), HeapOf(from));
                if (!isKept) continue;
                guest.Thirst = guest.Sip = crumb;
                BattleManager.BonusStats(guest, RPGStatType.Health, new(RPGStatModType.TotalPercent, IsForHouses(guest.UnitId) ? eager : tough, this));
                guest.ResetHealth();
            }
        if (isKept) ShareOut();
        foreach (var guest in thieves.Keys) if (guest.Thirst <= 0) full.Add(guest);
        Look();
        Announce();
        Siege.Next = Awaited?.Guest;
        AtStake = isKept ? Drunk(StoppedAlone()) : 0;
        if (posts.Count == 0 && !isKept) return;
        held = 0;
        before.Clear();
        foreach (var guest in BattleManager.enemyList) if (guest.Minds is { } one) before[one] = before.GetValueOrDefault(one) + 1;
        foreach (var (guest, thief) in thieves)
        {
            if (BattleManager.IsDie(guest)) continue;
            // who was called away leaves the road to them
            if (thief.by is { } left && !posts.ContainsKey(left))
            {
                given[left] -= Room(left, guest.UnitId, 1);
                (thief.by, thief.sleeps) = (null, null);
            }
            if (thief is { by: null, isThere: false } && (thief.by = First(guest.UnitId, thief.road)) is { } first)
            {
                given[first] = given.GetValueOrDefault(first) + Room(first, guest.UnitId, 1);
                if (guest.Thirst != null) foreach (var blow in blows) BattleManager.BonusStats(guest, blow, new(RPGStatModType.TotalPercent, dreamy - 1, this));
            }
            if (thief.by is not { } by)
            {
                if (isKept && IsInHisWay(guest, thief))
                {
                    Stand(guest);
                    continue;
                }
                // he has come for the light, and minds neither houses on his way nor who strikes him
                if (isKept && !IsForHouses(guest.UnitId))
                {
                    guest.Mind(BattleManager.mainBuilding!, minds);
                    TellOfKey(guest);
                }
                continue;
            }
            if (IsWatch(by)) Sing(guest, thief, by); else Hold(guest, thief, by, posts[by].Flag);
        }
        if (isKept) LetGo();
    }

    /// <summary>Whose road has become quiet runs to where somebody is left: nobody at all will come by there, or is near. Who was posted where no thief comes stays there.</summary>
    void LetGo()
    {
        if (thieves.Count == 0) return;
        foreach (var (hall, post) in posts)
            if (Whom.IsHall(hall) && post.Roads.Count > 0 && post.Roads.TrueForAll(road => ToCome(road, all: true) <= 0) && !SpawnPointThread.IsAwaited(post.Flag, float.PositiveInfinity, RoadPosts.Meets)
                && !BattleManager.enemyList.Exists(guest => Vector2.Distance(guest.UnitTransform.Position, post.Flag) < HomeGuard.Sight)) done.Add(hall);
        foreach (var (guest, thief) in thieves) if (thief.by is { } by && !BattleManager.IsDie(guest)) done.Remove(by);
        foreach (var hall in done) Free(hall);
        done.Clear();
    }
    readonly HashSet<BuildingDataContainer> done = [];

    /// <summary>A shut gate stops some, and lets all others in: one reads why, where it happens.</summary>
    void TellOfKey(EnemyDataContainer guest)
    {
        var at = guest.UnitTransform.Position;
        foreach (var gate in gates) if (Vector2.Distance(gate.UnitTransform.Position, at) < RoadPosts.ReachOf(gate)) GoneAtOnce.Say(key, at, Tint.White, Fit(gate, guest.UnitId, Most(gate)));
    }
    const string key = "gate_key";

    /// <summary>Those that stand, until that was said.</summary>
    readonly List<BuildingDataContainer> gates = [];

    /// <summary>Whoever gets to the keep may drink so much.</summary>
    void ShareOut()
    {
        var all = Drunk(1);
        foreach (var (guest, thief) in thieves)
            if (thief.light == 0 && !BattleManager.IsDie(guest) && !IsForHouses(guest.UnitId)) (guest.Thirst, guest.Sip) = (all, all / Math.Max(1, drinks * guest.GetStat(RPGStatType.AttackSpeed)));
    }

    /// <summary>A flag stays where it is when its hall has fallen.</summary>
    void Look()
    {
        foreach (var building in BuildingService.buildingDict.Values)
        {
            if (!building.IsBuilt || Turn(building) < 0) continue;
            if (PlaceOf(building) is not { } place) posts.Remove(building);
            else if (!posts.TryGetValue(building, out var known) || known.Flag != place)
            {
                var (roads, isForAll) = RoadPosts.Of(building, place);
                posts[building] = new(place, roads, isForAll, Most(building));
                posted.Add(building);
            }
        }
        gates.Clear();
        if (!GoneAtOnce.HasSaid(key)) foreach (var building in posts.Keys) if (building.Is(UnitTag.Gate) && building.IsStanding) gates.Add(building);
    }

    /// <summary>Archers are left for those whom nobody else stops, and room for those who are still to come for the keep.</summary>
    BuildingDataContainer? First(int guest, IndicatorCluster? road)
    {
        if (road == null) return null;
        BuildingDataContainer? first = null;
        var (isForHouses, room, others) = (IsForHouses(guest), 0, ForLight(road) is > 0 and var one ? one : guest);
        foreach (var (hall, post) in posts)
        {
            var free = post.Most - given.GetValueOrDefault(hall);
            if (!post.Roads.Contains(road) || !post.IsForAll && !isForHouses) continue;
            if (post.IsForAll) room += Fit(hall, others, free);
            if (Stops(hall, guest) && Fit(hall, guest, free) > 0 && (first == null || Turn(hall) < Turn(first))) first = hall;
        }
        return first != null && isForHouses && posts[first].IsForAll && ToCome(road) is > 0 and var more && room <= more ? null : first;
    }

    /// <summary>So many will still come by that road for the keep.</summary>
    /// <param name="all">And for the houses.</param>
    int ToCome(IndicatorCluster road, bool all = false)
    {
        if (BattleManager.IsSpawnEnemySuccess) return 0;
        var left = 0;
        foreach (var entry in road.Coming) if (RoadForecast.IsThief(entry) && (all || !IsForHouses(entry.enemyId))) left += SpawnPointThread.CountOf(entry);
        foreach (var (guest, thief) in thieves) if (thief.road == road && (all || !IsForHouses(guest.UnitId))) left--;
        return left;
    }

    static bool IsThere(TroopsDataContainer troop, BuildingDataContainer hall, Vector2 flag) =>
        troop.BuildingSpawnUniqueId == hall.UniqueId && !BattleManager.IsDie(troop) && Vector2.Distance(troop.UnitTransform.Position, flag) < post;

    /// <summary>He goes on with whom he has before him, or goes to the one who has the fewest; with nobody there he waits at the flag.</summary>
    void Hold(EnemyDataContainer guest, Thief thief, BuildingDataContainer hall, Vector2 flag)
    {
        var by = guest.Minds as TroopsDataContainer;
        if (by == null || !IsThere(by, hall, flag))
        {
            by = null;
            foreach (var troop in BattleManager.allyList)
                if (IsThere(troop, hall, flag) && (by == null || before.GetValueOrDefault(troop) < before.GetValueOrDefault(by))) by = troop;
            if (by != null) before[by] = before.GetValueOrDefault(by) + 1;
        }
        guest.Head(flag, minds);
        if (by != null) guest.Mind(by, minds);
        else if (Vector2.Distance(guest.UnitTransform.Position, flag) < Near) Stand(guest);
        if (guest.Thirst == null) return;
        if (thief.sleeps == null && Vector2.Distance(guest.UnitTransform.Position, by?.UnitTransform.Position ?? flag) < heard) thief.sleeps = Time.Now + lullaby * Math.Max(1, by == null ? 1 : before.GetValueOrDefault(by));
        if (Time.Now >= thief.sleeps) PutToBed(guest, by);
    }

    /// <summary>Which part of the keep's light goes if all soldiers are called away from their flags now.</summary>
    public float AtStake { get; private set; }

    /// <summary>So many will still be stopped by soldiers, for whom towers and gates have no room.</summary>
    int StoppedAlone()
    {
        var alone = 0;
        foreach (var road in EnemyIndicatorService.ListCluster)
        {
            var (held, guest) = (0, ForLight(road));
            if (guest == 0) continue;
            foreach (var (one, thief) in thieves) if (thief.road == road && thief.by is { } by && !IsWatch(by) && !IsForHouses(one.UnitId) && !BattleManager.IsDie(one)) held++;
            var (all, soldiers, others) = (held + ToCome(road), held, 0);
            foreach (var (building, post) in posts)
            {
                if (!post.IsForAll || !post.Roads.Contains(road) || !Stops(building, guest)) continue;
                var free = Fit(building, guest, post.Most - given.GetValueOrDefault(building));
                if (IsWatch(building)) others += free; else soldiers += free;
            }
            alone += Math.Min(all, soldiers + others) - Math.Min(all, others);
        }
        return alone;
    }

    /// <summary>Who comes by that road for the keep; 0 for nobody.</summary>
    static int ForLight(IndicatorCluster road)
    {
        foreach (var entry in road.Coming) if (RoadForecast.IsThief(entry) && !IsForHouses(entry.enemyId)) return entry.enemyId;
        return 0;
    }

    /// <summary>Also who can't be struck just now.</summary>
    static void PutToBed(EnemyDataContainer guest, UnitBattleInterface? by)
    {
        guest.IsLulled = true;
        if (by is BuildingDataContainer) BattleManager.TakeDamageByBuilding(by, guest.MaxHealth * sure, guest);
        else BattleManager.TakeDamageRaw(guest.MaxHealth * sure, guest, attackUnitBattleInterface: by);
        GoToBed(guest);
    }

    void Stand(EnemyDataContainer guest) => EffectInGameService.AddEffect((waits ??= EffectFactory.Get(EffectID.Channeling))?.SetDuration(minds, this), guest);

    /// <summary>He goes there, and where the light of it reaches him he stands still and nods off.</summary>
    void Sing(EnemyDataContainer guest, Thief thief, BuildingDataContainer tower)
    {
        guest.Head(tower.UnitTransform.Position, minds);
        if (thief.sleeps == null && Vector2.Distance(guest.UnitTransform.Position, tower.UnitTransform.Position) < RoadPosts.ReachOf(tower))
        {
            thief.sleeps = Time.Now + sings;
            PoolService.Spawn<BossThread>("GamePlay/VFX/VFX_ability/boss_helped", guest.UnitTransform.Position)?.Tie(guest, tower, chest);
        }
        if (thief.sleeps == null) return;
        Stand(guest);
        if (Time.Now >= thief.sleeps) PutToBed(guest, tower);
    }
}

/// <summary>Those who came by one road for the keep or the houses.</summary>
/// <param name="Guest">Most of them are of that kind.</param>
/// <param name="Stopped">So many got neither to the keep nor to a house, where soldiers were posted.</param>
/// <param name="Past">So many got there.</param>
/// <param name="Light">Which part of the keep's light they have taken.</param>
/// <param name="Thirsty">So many who did not get there had come for that.</param>
public sealed record RoadToll(string Side, int Guest, int All, int Stopped, int Past, float Light, int Thirsty)
{
    public string From => Texts.Get("battle", Side);
}
