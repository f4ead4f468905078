using static Lanternhold.Whom;

namespace Lanternhold;

/// <summary>
/// On the day of a boss one kind of building makes him sleepy, and another his people: each silver for it takes some of his health, or keeps some of them in bed. What is built first decides which of the
/// two it is, so the last morning is a decision of its own: where too little of a kind is left to build, another one takes its place. Each such sign shows whom it is about, and how much that is; the marks of the attack count his people at once.
/// </summary>
public static class ShyGuests
{
    /// <summary>Part of them, or of his health, for each silver that a level costs, and in all; and how many times as much it can be where a town has little room for that kind.</summary>
    const float each = .02f, most = .5f, dearest = 2;

    /// <summary>Some buildings, and the one that is drawn for them.</summary>
    sealed record Kind(Func<BuildingDataContainer, bool> Is, int Picture)
    {
        /// <summary>So much silver it can take today, with what a mill opens as it grows.</summary>
        public float Room => BuildingService.ToCome(BattleManager.mainBuilding?.Level ?? 0, Is).Where(static building => BuildingService.IsOpen(building) || building.Unit is { Object.ActiveInHierarchy: false }).Sum(static building =>
        {
            var silver = 0f;
            for (var level = building.Level; BuildingService.CanShowUpgradeBuilding(BuildingService.CurrentSet, building.UniqueId, building.UnitId, level); level++) silver += Silver(building, level);
            return silver;
        });
    }

    static readonly Kind halls = new(IsHall, 32001), towers = new(IsTower, 34001), houses = new(static one => one.Is(UnitTag.House), 33001),
        fields = new(static one => one.Is(UnitTag.Windmill) || one.Is(UnitTag.Farm), 33002);

    /// <summary>Seconds for which he yawns when he comes.</summary>
    const float gapes = 3.5f;

    static readonly Kind[] all = [halls, houses, towers, fields];

    /// <summary>By boss: what makes him sleepy, and what his people, in a town that can still build both.</summary>
    static readonly Dictionary<int, (Kind Him, Kind Them)> usual = new()
    {
        [100007] = (halls, houses), [100002] = (fields, houses), [100008] = (halls, towers), [100003] = (houses, towers), [100001] = (halls, houses), [100004] = (halls, towers),
    };

    /// <summary>Buildings that make somebody sleepy this morning, and which part each silver takes there.</summary>
    sealed record Offer(Kind Kind, float Each = each)
    {
        /// <summary>What all the silver in the hand can take.</summary>
        public float Whole => Math.Min(most, Each * Takes(Kind));
    }

    static (Offer Him, Offer Them)? today;

    static readonly Listeners battle = new()
    {
        { EventName.GamePlay.IndicatorShow, Choose }, { EventName.GamePlay.MorningTold, Choose }, { EventName.GamePlay.InitEnemyDataWave, PutToBed },
        { EventName.GamePlay.Building.BuildOrUpgradeSuccess, Count }, { EventName.GamePlay.StartNight, Tell }, { EventName.GamePlay.BossEnters, Yawn },
    };

    /// <summary>So much of him, or of his people, has been taken already.</summary>
    static float tired, asleep;
    public static float Taken => tired + asleep;

    [After(typeof(CharacterService.Service))]
    sealed class Service() : BattleService(Begin, battle.End, Beginning.Ready);

    static void Begin()
    {
        (tired, asleep, today) = (0, 0, null);
        battle.Begin(EventGamePlayManager);
        Choose();
    }

    /// <summary>What is built on that day closes no offer any more.</summary>
    static void Choose()
    {
        if (BattleManager.IsNight || Taken > 0 || Boss is not { } boss) return;
        var (him, them) = usual[boss];
        him = Fair(him, them);
        them = Fair(them, him);
        today = (new(him, Worth(him, them)), new(them, Worth(them, him)));
    }

    /// <summary>Each silver takes more where less of it can go, so that both offers come to about the same.</summary>
    static float Worth(Kind kind, Kind other) => each * Math.Clamp(Takes(other) / Math.Max(1, Takes(kind)), 1, dearest);

    /// <summary>That one, or where it can't take half of the silver of this morning that the other can, whichever takes the most: neither offer is worth little only because the town is full of its kind.</summary>
    static Kind Fair(Kind kind, Kind other)
    {
        return kind.Room > 0 && 2 * Takes(kind) >= Takes(other) ? kind : all.Prepend(kind).Where(one => one != other).MaxBy(Takes)!;
    }

    /// <summary>So much of the silver in the hand it can take.</summary>
    static float Takes(Kind kind) => Math.Min(kind.Room, Math.Clamp(EconomyInGameService.coinInGamePlay, 1, most / each));

    /// <summary>How many of tonight's guests such a part is.</summary>
    static int Beds(float part) => Math.Max(1, (int)MathF.Round(part * Guests));

    /// <summary>All of them.</summary>
    static int Guests => Scenes.FindAll<SpawnPoint>().Sum(static place => place.enemyDatas.Where(static entry => !U.IsBoss(entry.enemyId)).Sum(static entry => entry.SpawnNumber + entry.inBed));

    /// <summary>What a level costs: a discount makes nobody less sleepy.</summary>
    static float Silver(BuildingDataContainer building, int level) => BuildingService.GetBaseStatWithType(BuildingService.CurrentSet, building.UnitId, level, 0, BuildingStatTypeInCsv.BuildingCost);

    static (Offer Him, Offer Them) Of(int boss) => boss == Boss && today is { } chosen ? chosen : (new(usual[boss].Him), new(usual[boss].Them));

    static void Count(BuildingDataContainer raised)
    {
        if (Sleepy(raised, raised.Level - 1) is not { } sleepy) return;
        if (sleepy.IsBoss) tired += sleepy.Part;
        else
        {
            asleep += sleepy.Part;
            foreach (var place in Scenes.FindAll<SpawnPoint>()) PutToBed(place.enemyDatas);
        }
    }

    /// <summary>Of all who would come from one place so many sleep on, however small the heaps are in which they come.</summary>
    static void PutToBed(EnemyData[] entries)
    {
        var (come, stay) = (0, 0);
        foreach (var entry in entries)
        {
            entry.inBed = 0;
            if (U.IsBoss(entry.enemyId)) continue;
            come += entry.SpawnNumber;
            entry.inBed = Math.Clamp((int)MathF.Round(asleep * come) - stay, 0, entry.SpawnNumber - 1);
            stay += entry.inBed;
        }
    }

    /// <summary>Who of tonight gets sleepy if it is built, or raised: the boss, or the most of his people.</summary>
    public static Drowsy? Sleepy(BuildingDataContainer building) => Sleepy(building, building.Level);

    /// <param name="level">That which it has before.</param>
    static Drowsy? Sleepy(BuildingDataContainer building, int level)
    {
        if (BattleManager.IsNight || Taken >= most || Boss is not { } boss) return null;
        var (him, them) = Of(boss);
        float Part(Offer offer) => Math.Min(offer.Each * Silver(building, level), most - Taken);
        return him.Kind.Is(building) ? asleep > 0 ? null : new(boss, Part(him))
            : tired == 0 && them.Kind.Is(building) && ModeService.GetSpawnDataByWave()!.enemies.Where(static entry => !U.IsBoss(entry.enemyId)).MaxBy(static entry => entry.NumberAt(0)) is { enemyId: var guest } ? new(guest, Part(them), Beds(Part(them))) : null;
    }

    /// <summary>The boss of the coming night whom something makes sleepy.</summary>
    static int? Boss => Array.Find(ModeService.GetSpawnDataByWave()?.enemies ?? [], static entry => usual.ContainsKey(entry.enemyId))?.enemyId;
    public static bool IsTheirDay => Boss != null;

    static void Tell()
    {
        if (asleep > 0) BossWords.Tell(Texts.Get("battle", "in_bed", Scenes.FindAll<SpawnPoint>().Sum(static place => place.enemyDatas.Sum(static entry => entry.inBed))), BossTrick.saved);
    }

    static void Yawn(UnitBattleInterface boss)
    {
        if (tired == 0 || !usual.ContainsKey(boss.UnitId) || boss.Unit.Get<BossTrick>() is not { } trick) return;
        boss.Unit.Get<BossActs>()!.Tire(tired);
        PoolService.Despawn(trick.Above("yawn"), gapes);
        trick.Cry(Drowsy.Less(tired));
        BossWords.Tell($"{Words(boss.UnitId)}: {Drowsy.Less(tired)}", BossTrick.saved);
    }

    static string Picture(Offer offer) => $"{BuildingService.GetIconBuildingPath()}{offer.Kind.Picture}_0";

    /// <summary>The picture of what makes a boss sleepy, and what is said about it; none for one whom nothing does.</summary>
    public static string? Picture(int boss) => usual.ContainsKey(boss) ? Picture(Of(boss).Him) : null;
    public static string? Words(int boss) => usual.ContainsKey(boss) ? Texts.Get("unit", $"tires_{Of(boss).Him.Kind.Picture}") : null;

    /// <summary>What his day is about.</summary>
    public static BossFact[] Facts(int boss) => !usual.ContainsKey(boss) ? [] :
    [
        new(Picture(Of(boss).Him), Words(boss)!, Texts.Get("unit", "shy_boss", Drowsy.Less(Of(boss).Him.Whole))),
        new(Picture(Of(boss).Them), Texts.Get("unit", $"naps_{Of(boss).Them.Kind.Picture}"), Texts.Get("unit", "shy_guests", Beds(Of(boss).Them.Whole), Guests)),
    ];
}

/// <summary>Whom a building makes sleepy, and how much of his health, or how many of all guests, that takes.</summary>
public sealed record Drowsy(int Who, float Part, int Beds = 0)
{
    public string Words => Beds > 0 ? $"−{Beds}" : Less(Part);
    internal static string Less(float part) => $"−{part * 100:0} %";
    public bool IsBoss => U.IsBoss(Who);
    public string Face => $"Graphics/IconEnemy/unit_{Who}";
}
