namespace Lanternhold;

/// <summary>A row about something that works in battles of the Long Walk: its kind, how rare it is, and its values in their order.</summary>
public abstract class RoadBoonConfig
{
    public int id, rarity;
    public float a, b, c, d;

    /// <summary>How the value of the same letter is shown: "%" or nothing.</summary>
    public string aType = "", bType = "", cType = "", dType = "";

    /// <summary>In which list it stands, and what that calls it.</summary>
    internal abstract SourceType Source { get; }
    public abstract string GetIconPath();
    public abstract string GetLocalizeName();
    protected abstract string Words { get; }

    /// <summary>Of its values, where it is at work.</summary>
    internal virtual string Colour => ColorUtils.Green;

    /// <summary>What it does, with its values in a colour.</summary>
    public string GetLocalize(string? colour) => string.Format(Words, U.GetValueLocalize(a, aType, colour), U.GetValueLocalize(b, bType, colour), U.GetValueLocalize(c, cType, colour), U.GetValueLocalize(d, dType, colour));
}

/// <summary>
/// Something that works from the first day of a battle to its end: the weather of the day, or a candle that the player has lit. A member says whom
/// it strengthens, or what it does each morning:
/// <code>sealed class Shrine1() : ShrineBase(ShrineBuffType.KingVision, IsHero, RPGStatType.Attack);</code>
/// </summary>
public abstract class RoadBoon<TConfig>(Func<UnitBattleInterface, bool>? whom = null, params RPGStatType[] stats) : Boon where TConfig : RoadBoonConfig, new()
{
    protected TConfig config { get; private set; } = new();

    /// <summary>How its values are added.</summary>
    protected virtual RPGStatModType Kind => RPGStatModType.BasePercent;

    internal void InitData(TConfig row)
    {
        config = row;
        Begin();
        BattleDay.At(Beginning.Buildings, BeginDays);
        OnPick();
    }

    public override void Remove()
    {
        BattleDay.Stop(Beginning.Buildings, BeginDays);
        base.Remove();
    }

    /// <summary>The first stat gets the first value, the second one the next.</summary>
    protected override void OnInit()
    {
        ReadOnlySpan<float> values = [config.a, config.b, config.c, config.d];
        if (whom != null) Hear(EventName.GamePlay.AddUnit, unit => { if (BattleManager.IsNight) ShowLater(unit).Forget($"The sign of {this}"); });
        for (var i = 0; i < stats.Length; i++) if (values[i] != 0) LastingBonuses.Add(this, whom!, stats[i], new(Kind, values[i]));
    }

    /// <summary>A few of those whom it means say it for all, each night: those who are there, or who come first.</summary>
    protected override void OnStartNight()
    {
        signs = most;
        foreach (var one in LastingBonuses.Everybody) Show(one);
    }

    const int most = 3;

    /// <summary>Seconds until somebody who comes is where he is seen.</summary>
    const float arrives = 2;
    int signs;

    async Task ShowLater(UnitBattleInterface unit)
    {
        if (signs == 0) return;
        await Wait.Seconds(arrives, Clock.Scaled, SceneLoadAsync.WhileScene);
        if (!BattleManager.IsDie(unit)) Show(unit);
    }

    void Show(UnitBattleInterface unit)
    {
        if (signs == 0 || unit is BuildingDataContainer { Level: 0 } || whom?.Invoke(unit) != true) return;
        signs--;
        PoolService.Spawn<FavorSign>("GamePlay/Favor/sign", unit.UnitTransform.Position)?.Show(GetIconPath());
    }

    public override SourceType SourceType => config.Source;
    public override int Rarity => config.rarity;
    public override string GetIconPath() => config.GetIconPath();
    public override string GetLocalizeName() => config.GetLocalizeName();
    public override string GetLocalizeDes() => config.GetLocalize(config.Colour);
    public override string ToString() => $"{GetType().Name}";
}

/// <summary>Lets the weather of the day and the player's candles work in his battles on the road.</summary>
static class RoadBoons
{
    static readonly Lazy<Dictionary<BlessingCurseType, Type>> weather = new(static () => Family.ByKey<BlessingCurseType, BlessingCurseBase>(static one => one.type));
    static readonly Lazy<Dictionary<ShrineBuffType, Type>> candles = new(static () => Family.ByKey<ShrineBuffType, ShrineBase>(static one => one.type));
    static readonly List<Boon> working = [];

    static RoadBoons() => Host.AtEnd(End);

    [After(typeof(EconomyInGameService.Service))]
    internal sealed class Service() : BattleService(Begin, End, Beginning.Boons);

    static void Begin()
    {
        if (ModeService.ModeType != ModeType.Adventure) return;
        foreach (var row in AdventureService.GetCurrentAdventureBlessing()) Start(weather.Value, row.type, row);
        foreach (var owned in AdventureService.GetShrineOwned())
            if (ShrineAdventureModeService.GetShrineBuffConfig(owned) is { } row) Start(candles.Value, row.shrineBuffType, row);
            else Log.Error($"There is no shrine {owned}");
    }

    static void Start<TKind, TConfig>(Dictionary<TKind, Type> classes, TKind kind, TConfig row) where TKind : struct, Enum where TConfig : RoadBoonConfig, new()
    {
        if (!classes.TryGetValue(kind, out var found))
        {
            Log.Error($"No class does what {kind} says");
            return;
        }
        var boon = (RoadBoon<TConfig>)Activator.CreateInstance(found)!;
        working.Add(boon);
        boon.InitData(row);
    }

    static void End()
    {
        foreach (var boon in working) boon.Remove();
        working.Clear();
    }
}
