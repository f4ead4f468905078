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
    double looked;

    /// <summary>Who has come for the keep or the houses this night: by which road, to whom he was given, when he falls asleep, whether he has got there, and which part of the keep's light he has taken.</summary>
    sealed class Thief(IndicatorCluster? road, Heap heap, bool isSly)
    {
        public readonly IndicatorCluster? road = road;
        public readonly bool isSly = isSly;
        public readonly Heap heap = heap;

        /// <summary>The day has counted only those who come before the boss.</summary>
        public readonly bool isLate = BattleManager.IsBossThere;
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

    /// <summary>Before a boss every so manieth of a kind who comes by a road for the keep slips past all who stand there: however well a day was used, some are left for the hero.</summary>
    public static int Slips { get; set; } = Usual;
    public const int Usual = 5;
    readonly Dictionary<(IndicatorCluster? Road, int Guest), int> came = [];

    bool IsSly(IndicatorCluster? road, int guest) => !IsForHouses(guest) && (came[(road, guest)] = came.GetValueOrDefault((road, guest)) + 1) % Slips == 0;

    /// <summary>Who has had enough, and sleeps in the next picture.</summary>
    readonly List<EnemyDataContainer> full = [];

    /// <summary>What cards add: how many more a building stops, how many blows fewer the hero needs, or which part of the light the keep does not give away once so much silver is spent.</summary>
    public static Func<UnitBattleInterface, int, float> Help { get; set; } = static (_, _) => 0;

    static RoadGuard()
    {
        Host.AtEnd(static () => (PostOf, Free, Slips, Raid.IsMarked) = (nowhere, nobody, Usual, static _ => true));
        (BuildingService.Stops, BuildingService.Promises, BuildingService.Spares, BuildingService.Hurts, BuildingService.Falls, BuildingService.IsIdle) = (RoadForecast.With, RoadForecast.Promise, RoadForecast.Spared, RoadForecast.Hurt, RoadForecast.Falls, RoadForecast.IsIdle);
    }

    /// <summary>He has come for the houses.</summary>
    public static bool IsForHouses(int guest) => !U.IsBoss(guest) && (guest.Is(UnitTag.BuildingDestroyer) || guest.Is(UnitTag.Fly));

    /// <summary>He would walk past everybody.</summary>
    public static bool IsThief(int guest) => !U.IsBoss(guest) && (guest.Is(UnitTag.BaseDestroyer) || IsForHouses(guest));

    public override void OnCreate()
    {
        HeroLure.HeldBy = HeldBy;
        Raid.IsMarked = house => marked.Exists(ruin => ruin.Key == house);
        Hear(EventName.GamePlay.StartNight, () =>
        {
            thieves.Clear();
            came.Clear();
            heaps.Clear();
            posts.Clear();
            posted.Clear();
            given.Clear();
            done.Clear();
            watched.Clear();
            weighed = double.MinValue;
            var told = BattleManager.IsForetold ? new RoadForecast() : null;
            (atStake, marked) = (told?.Watched ?? 0, [.. told?.Ruins() ?? []]);
            Catchers.Begin(BattleManager.IsBeforeBoss ? RoadForecast.AtHome : []);
        });
        Hear(EventName.GamePlay.FinishNight, Learn);
        Hear(EventName.GamePlay.BuildingHurt, Bite);
        Hear(EventName.GamePlay.BuildingDie, Sate);
        Hear(EventName.GamePlay.Struck, Strike);
        Hear(EventName.GamePlay.BossSpawn, _ =>
        {
            Learn();
            End();
        });
    }

    public override void OnFrame()
    {
        // where no keep stands a boss comes alone
        if (!BattleManager.IsNight || BattleManager.mainBuilding == null) return;
        // at once, so that one sees whose strike it was
        full.ForEach(GoToBed);
        full.Clear();
        if (Time.Now < looked + look) return;
        looked = Time.Now;
        var isKept = BattleManager.IsKept;
        foreach (var guest in BattleManager.enemyList)
            if (IsThief(guest.UnitId) && guest is { CameFrom: { } from } && !thieves.ContainsKey(guest))
            {
                var road = RoadPosts.RoadFrom(from);
                thieves[guest] = new(road, HeapOf(from), isKept && IsSly(road, guest.UnitId));
                if (isKept) Harden(guest);
            }
        if (isKept) ShareOut();
        foreach (var guest in thieves.Keys) if (guest.Thirst <= 0) full.Add(guest);
        FindPosts();
        if (posts.Count > 0 || isKept) Lead(isKept);
        // whom somebody stops nobody is called for
        Announce();
        Siege.Next = Siege.First == null ? Awaited?.Guest : null;
    }

    void Lead(bool isKept)
    {
        held = 0;
        CountBefore();
        taken.Clear();
        foreach (var building in BuildingService.buildingDict.Values) if (IsTaken(building)) taken.Add(building);
        foreach (var (guest, thief) in thieves)
        {
            if (BattleManager.IsDie(guest)) continue;
            Give(guest, thief);
            if (thief.by is { } by) Stop(guest, thief, by);
            else if (isKept) GetPast(guest, thief);
        }
        if (isKept) LetGo();
    }

    /// <summary>So much more than usual it takes until one of them sleeps who is on his way to the keep before a boss, or to a house: towers alone don't hold them all, so it counts what the morning was used for, and where the hero rides.
    /// Those for the houses are few: the blows of a strong town would stop whom nobody was sent against, and no house would fall that was marked.</summary>
    const float tough = 2.8f, eager = 18;
    void Harden(EnemyDataContainer guest)
    {
        guest.Thirst = guest.Sip = crumb;
        BattleManager.BonusStats(guest, RPGStatType.Health, new(RPGStatModType.TotalPercent, IsForHouses(guest.UnitId) ? eager : tough, this));
        guest.ResetHealth();
    }

    /// <summary>Nobody stops him but the hero.</summary>
    void GetPast(EnemyDataContainer guest, Thief thief)
    {
        if (IsInHisWay(guest, thief)) Stand(guest);
        else if (!IsForHouses(guest.UnitId))
        {
            // he has come for the light, and minds neither houses on his way nor who strikes him
            guest.Mind(BattleManager.mainBuilding!, minds);
            TellOfKey(guest);
        }
        // who sees nothing but buildings needs nobody to tell him
        else if (guest.detectToAttackTarget?.layers != Sight.Buildings) GoForHouse(guest, thief);
    }

    /// <summary>Nor does he mind them who has come for a house: he goes to one that the day has marked, and stays with it. Two are enough for each.</summary>
    void GoForHouse(EnemyDataContainer guest, Thief thief)
    {
        if (guest.Minds is not BuildingDataContainer house)
        {
            if ((marked.Find(ruin => ruin.Value.road == thief.road && !IsTaken(ruin.Key)).Key ?? RoadPosts.HouseFrom(guest.UnitTransform.Position, flies: false, taken)) is not { } next) return;
            house = next;
            before[house] = before.GetValueOrDefault(house) + 1;
            if (IsTaken(house)) taken.Add(house);
        }
        guest.Mind(house, minds);
    }

    bool IsTaken(BuildingDataContainer house) => house.buildingData.isDie || before.GetValueOrDefault(house) >= RoadForecast.forHouse;
    List<KeyValuePair<BuildingDataContainer, RoadForecast.Crowd>> marked = [];
    readonly List<BuildingDataContainer> taken = [];

    /// <summary>A shut gate stops some, and lets all others in: one reads why, where it happens.</summary>
    void TellOfKey(EnemyDataContainer guest)
    {
        if (GoneAtOnce.HasSaid(key)) return;
        var at = guest.UnitTransform.Position;
        foreach (var gate in posts.Keys)
            if (gate.Is(UnitTag.Gate) && gate.IsStanding && Vector2.Distance(gate.UnitTransform.Position, at) < RoadPosts.ReachOf(gate)) GoneAtOnce.Say(key, at, Tint.White, Fit(gate, guest.UnitId, Most(gate)));
    }
    const string key = "gate_key";
}
