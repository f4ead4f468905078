using System.Globalization;

namespace Lanternhold;

// What falls in the town feeds a boss beside whom the hero can bring light home: for each building of that night he gets one more of his things, also if it fell before he came, and his last act asks for so many more. To a bright keep he can lose one of his own.
public sealed partial class BossActs
{
    /// <summary>How fast it flies to him from the ruin, and back.</summary>
    const float flies = 9;

    readonly Listeners town;
    readonly MoveToTarget flight = new();
    readonly List<UnitBattleInterface> spoils = [];

    /// <summary>So many he carries, until his last act asks for them.</summary>
    public int Spoils => IsBeforeLast ? spoils.Count : 0;
    bool IsBeforeLast => Act < Acts || isRousing;

    /// <summary>Some boss has something from this ruin, and it was said.</summary>
    public static bool HasSpoiled(UnitBattleInterface house) => BattleManager.bossList.Exists(one => one.Unit.Get<BossActs>()?.spoils.Contains(house) == true);

    /// <summary>What a boss who has not come yet will get from each ruin; nothing for some.</summary>
    public static string SpoilOf(int boss) => Says(boss, "acts", "beside") == nameof(StarPlace.Both) ? TallyOf(boss) : "";

    /// <summary>What those things are.</summary>
    public static string TallyOf(int boss) => Says(boss, "acts", "tally");
    static string Says(int boss, string part, string field) => Assets.Load<Template>($"GamePlay/Unit/unit_{boss}")?.Says(part, field) ?? "";

    /// <summary>What lies in ruins tonight of what he would take.</summary>
    public static IEnumerable<UnitBattleInterface> Ruins => BattleManager.buildings.Where(static one => one is UnitContainer { IsBuilt: true } && one.IsTown() && BattleManager.IsDie(one));

    /// <summary>How many things a boss who has not come yet will ask for at last, and how many more he takes from ruins at most. Twins share theirs.</summary>
    public static (int Own, int Spoils) ThingsOf(int boss)
    {
        var own = int.TryParse(Says(boss, "trick", "tasks"), out var tasks) ? tasks : 0;
        return (TwinOf(boss) == 0 ? own : 2 * own, SpoilOf(boss) == "" ? 0 : own / share);
    }

    /// <summary>Which part of the light a mistake costs with him, before anything spares it.</summary>
    public static float TollOf(int boss) => BossMood.Tonight().Toll * (float.TryParse(Says(boss, "trick", "dims"), CultureInfo.InvariantCulture, out var dims) ? dims : BossTrick.usual);

    /// <summary>So many more, or fewer, his last act asks for because of what the player has chosen.</summary>
    public static Func<int> Orders { get; set; } = static () => 0;

    /// <summary>He carries no more than this part of what his last act asks for anyway.</summary>
    const int share = 2;

    /// <summary>What falls later than that is too late for him. Of twins one does it.</summary>
    void Plunder(UnitBattleInterface house)
    {
        if (!beside.HasFlag(StarPlace.Both) || !trick.IsUp || Act == Acts || spoils.Count >= trick.Steps / share || !house.IsTown() || IsSecond && Pair != null) return;
        spoils.Add(house);
        BossWords.Tell(Texts.Get("battle", "spoils", Texts.Get("building", $"building_name_{house.UnitId}"), Texts.Get("battle", $"{tally}_on")), BossTrick.lost);
        Fly(house, boss!);
    }

    /// <summary>The building whose share he would give back next.</summary>
    public UnitBattleInterface? Spoil => Spoils > 0 ? spoils[^1] : null;

    /// <summary>What he got last flies home, and the building stands again.</summary>
    public void GiveBack()
    {
        if (Spoil is not { } house) return;
        spoils.Remove(house);
        Fly(boss!, house);
        house.Observer.Emit(UnitEventName.StandUp);
        BossWords.Tell(Texts.Get("battle", "stands_again", Texts.Get("building", $"building_name_{house.UnitId}")), BossTrick.saved);
    }

    /// <summary>So many of his things have flown to the keep: his last act asks for so many tasks less.</summary>
    public int Lost { get; private set; }

    /// <summary>So many are left to the hero at least, though something he dreads, or a skill, does one more of them.</summary>
    const int least = 2;

    /// <summary>He would lose one: once a fight, and who is free more often, since nobody else does any of it.</summary>
    public bool CanLose => Lost < (Now.IsFree ? least : 1) && IsBeforeLast && trick.Steps + Orders() > least && !BattleManager.IsDie(BattleManager.mainBuilding);

    /// <summary>Also to who only stands in the light beside his stars; but Frostnap holds on to her candles.</summary>
    public bool CanSpare => CanLose && story != BossStory.Bedtime;

    public void Lose()
    {
        Lost++;
        Fly(boss!, BattleManager.mainBuilding!);
        BossWords.Hush();
        BossWords.Tell(Texts.Get("battle", $"{tally}_less"), BossTrick.saved);
        SoundManager.PlaySoundGamePlay("boss_lamp_out");
    }

    /// <summary>While one of them is to be had beside his stars: so many his last act will ask for.</summary>
    public int Offered => IsBeforeLast && trick.OffersThing ? trick.Steps + spoils.Count - Lost + Orders() : 0;

    void Fly(UnitBattleInterface from, UnitBattleInterface to)
    {
        if (PoolService.Spawn<PictureView>(template + "spoil", from.UnitTransform.Position) is not { } thing) return;
        thing.picture = tally;
        flight.Execute(thing.Object, to.UnitTransform, flies, End, End, isRotate: false);

        void End() => PoolService.Despawn(thing);
    }
}
