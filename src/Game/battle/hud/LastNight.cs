namespace Lanternhold;

/// <summary>
/// What the last night was like: who hurt the keep most, or felled the hero before, which tower hit nobody, and what the player left undone.
/// After a defeat <see cref="Advice"/> tells one thing of it, and another one the next time.
/// </summary>
public static partial class LastNight
{
    /// <summary>By kind, and by the side from which it came: what it has taken from the keep, the same weighed by when, the later the more, and its road. The middle of two roads would be one by which nobody came.</summary>
    static readonly Dictionary<(int Kind, string Side), (float Health, double Lately, Vector2 Way)> hurt = [];

    /// <summary>What was taken so many seconds ago weighs a third.</summary>
    const float moment = 4;
    static double dusk;

    /// <summary>What each side of the keep has cost it.</summary>
    static readonly Dictionary<string, float> sides = [];

    /// <summary>Who struck a building last, and by which road he came.</summary>
    static readonly Dictionary<UnitBattleInterface, (int By, Vector2 Way)> struck = [];

    /// <summary>Who came, one of each kind: some turn back on the road.</summary>
    public static IReadOnlyList<int> Came => came;
    static readonly List<int> came = [];

    /// <summary>Who has the light that is gone.</summary>
    public static LightBill Bill { get; private set; } = new();

    /// <summary>What bosses have drunk of the keep's light.</summary>
    public static float DrunkLight { get; private set; }

    /// <summary>Who does the keep most harm at this moment; 0 for nobody yet.</summary>
    public static int Hits => hits.Kind;
    static (int Kind, string Side) hits;

    /// <summary>Who hit the hero last.</summary>
    public static UnitBattleInterface? HitsHero { get; private set; }

    static readonly Listeners battle = new() { { EventName.GamePlay.StartNight, Watch }, { EventName.GamePlay.FinishNight, StopWatching },
        { EventName.GamePlay.TroopsDie, Fell }, { EventName.GamePlay.TrickFound, Found }, { EventName.GamePlay.LightDrunk, Drunk }, { EventName.GamePlay.LightFetched, Fetch }, { EventName.GamePlay.HeroDie, HeroFell }, { EventName.GamePlay.BuildingHurt, Struck },
        { EventName.GamePlay.EnemySpawn, static guest => { if (!came.Contains(guest.UnitId)) came.Add(guest.UnitId); } },
        { EventName.GamePlay.MorningTold, Rise } };

    /// <summary>What listens to units of this night.</summary>
    static readonly List<Listeners> heard = [];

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
        prices.Clear();
        (spentBefore, atDawn) = (0, 0);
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
        CloseDay();
        if (BattleManager.mainBuilding is { } castle) Hear(castle, new() { { UnitEventName.TakeDamageSuccess, Hurt }, { UnitEventName.HealthChange, static _ => Bill.Mend() } });
        if (BattleManager.mainHero is { } hero) Hear(hero, new() { { UnitEventName.ActiveSkillStart, static () => hasCast = true }, { UnitEventName.OnTakeDamage, static hit => HitsHero = hit.GetAttacker() } });
        foreach (var tower in BuildingService.buildingDict.Values.Where(static b => b.IsBuilt && BattleManager.TowerList.Contains(b.UnitId)))
        {
            idle.Add(tower.UniqueId);
            Hear(tower, new() { { UnitEventName.AttackTarget, () => idle.Remove(tower.UniqueId) } });
        }
    }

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

    static void Hurt(TakeDamageBaseDelivery hit)
    {
        if (hit.GetAttacker() is not { } by) return;
        var (kind, road) = (KindOf(by), RoadOf(by));
        var side = Side(road);
        Take(kind, hit.finalDamage, road);
        Bill.Take(kind, side, hit.finalDamage / hit.defender.MaxHealth);
        EventGamePlayManager.Emit(EventName.GamePlay.LightTaken, kind);
        sides[side] = sides.GetValueOrDefault(side) + hit.finalDamage;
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

    static void Struck(TakeDamageBaseDelivery hit)
    {
        if (hit.GetAttacker() is { } by) struck[hit.defender] = (KindOf(by), RoadOf(by));
    }

    /// <summary>Who takes its light now, and by which road he came, of several; 0 for nobody.</summary>
    public static (int Enemy, string From) Taker => (Hits, Hits == 0 ? "" : hurt[hits].Way is var way && way != default ? From(way) : From(Hits));

    /// <summary>Who hurt the keep most in all of the night; 0 for nobody.</summary>
    public static int Greediest => hurt.Count == 0 ? 0 : ByKind.MaxBy(static one => one.Value).Key;
    static float Most => ByKind.Max(static one => one.Value);
    static IEnumerable<KeyValuePair<int, float>> ByKind => hurt.AggregateBy(static one => one.Key.Kind, 0f, static (sum, one) => sum + one.Value.Health);

    /// <summary>Who felled this one; 0 for nobody.</summary>
    public static int FelledBy(UnitBattleInterface house) => struck.GetValueOrDefault(house).By;

    /// <summary>In hundredths of the keep, and no more than all of it.</summary>
    static int Taken(float health) => BattleManager.mainBuilding is { } keep ? (int)MathF.Round(100 * Math.Min(1, health / keep.MaxHealth)) : 0;
}
