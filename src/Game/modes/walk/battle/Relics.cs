namespace Lanternhold;

public enum RelicType { AncientDrum = 1, FireSeal = 2, JusticeFlag = 3, KingClone = 4 }

/// <summary>Things for the road: each is used once, by night.</summary>
[Content("Collection/adventure_mode/relic/relic_info_config")]
public sealed class RelicAdventureCollection { public RelicConfig[] dataGroups = []; }

public sealed class RelicConfig : RoadBoonConfig
{
    public RelicType relicType;
    public float gemPrice;

    internal override SourceType Source => SourceType.Relic;
    public override string GetIconPath() => $"Graphics/IconRelics/{(int)relicType}";
    public override string GetLocalizeName() => Texts.Get("relic", $"name_{id}");
    protected override string Words => Texts.Get("relic", $"relic_des_{id}");
}

/// <summary>One use of a relic.</summary>
abstract class RelicBase(RelicType kind)
{
    public RelicType type => kind;
    protected RelicConfig config { get; private set; } = new();
    protected static HeroDataContainer Hero => BattleManager.mainHero!;

    public void Execute(RelicConfig row)
    {
        config = row;
        PoolService.Spawn($"GamePlay/Adventure/Relic/relic_{(int)type}", Hero.UnitTransform.Position, parent: IsCarried ? Hero.UnitTransform : null);
        OnExecute();
    }

    /// <summary>What is seen of it rides along with the hero.</summary>
    protected virtual bool IsCarried => false;
    protected abstract void OnExecute();

    protected static void Put(EffectBase effect, UnitBattleInterface whom) => EffectInGameService.AddEffect(effect, whom);
}

/// <summary>All of the Gloam who are there stand still.</summary>
sealed class Relic1() : RelicBase(RelicType.AncientDrum)
{
    protected override void OnExecute()
    {
        var stun = EffectFactory.Get(EffectID.Stun)!.SetDuration(config.a, Hero);
        foreach (var enemy in BattleManager.enemyList.ToArray()) Put(stun, enemy);
    }
}

/// <summary>They burn, each by a part of its own health.</summary>
sealed class Relic2() : RelicBase(RelicType.FireSeal)
{
    protected override void OnExecute()
    {
        foreach (var enemy in BattleManager.enemyList.ToArray())
            Put(EffectFactory.Get(EffectID.Burning)!.SetValue(config.a * enemy.MaxHealth, config.b, Hero), enemy);
    }
}

/// <summary>The hero and all troops who are there are stronger for a while.</summary>
sealed class Relic3() : RelicBase(RelicType.JusticeFlag)
{
    protected override bool IsCarried => true;

    protected override void OnExecute()
    {
        var (attack, health) = (new RPGStatModifier(RPGStatModType.BasePercent, config.a, this), new RPGStatModifier(RPGStatModType.BasePercent, config.b, this));
        foreach (var friend in BattleManager.allyList.Append<UnitBattleInterface>(Hero).ToArray())
        {
            BattleManager.BonusStats(friend, RPGStatType.Attack, attack, config.c);
            BattleManager.BonusStats(friend, RPGStatType.Health, health, config.c);
        }
    }
}

/// <summary>A second hero, of cardboard. He lasts for a while, and no longer than the night.</summary>
sealed class Relic4() : RelicBase(RelicType.KingClone)
{
    const int warden = 29999;
    const float beside = .5f;

    protected override void OnExecute()
    {
        if (BattleManager.SpawnAlly(warden, 1, U.GetRandomPositionAroundTarget(Hero.UnitTransform.Position, beside)) is not { } friend) return;
        friend.OverrideStatBase(RPGStatType.Health, config.a * Hero.GetStat(RPGStatType.Health));
        friend.ResetHealth();
        ProgressThread? time = null;
        var night = new Listeners();
        night.Add(EventName.GamePlay.FinishNight, End);
        night.Begin(EventGamePlayManager);
        time = ThreadService.TimerInBattle(null, config.b, "the cardboard warden").Subscribe(End).Start();

        void End()
        {
            night.End();
            time?.Dispose();
            if (!BattleManager.IsDie(friend)) friend.HealthChangeWithOptionalEvent(-float.MaxValue);
        }
    }
}

/// <summary>
/// Relics in a battle. What is used counts at once, and is taken from the bag when the night is won: who loses it, or is thrown out of the game, goes on
/// with the day before it, and has everything that he had then.
/// </summary>
public static class RelicAdventureService
{
    static readonly Lazy<Dictionary<RelicType, Type>> classes = new(static () => Family.ByKey<RelicType, RelicBase>(static relic => relic.type));
    static readonly Dictionary<int, int> spent = [];

    static RelicAdventureService() => Host.AtEnd(spent.Clear);

    internal sealed class Service() : BattleService(spent.Clear, End);

    /// <summary>Who leaves the battle has used them all the same. Who only closes the game goes on with the last day.</summary>
    static void End()
    {
        if (!ResumeCampaignService.HaveResumeData(ModeType.Adventure)) Book();
        spent.Clear();
    }

    public static RelicConfig[] GetAllRelicConfig() => Assets.Load<RelicAdventureCollection>()?.dataGroups ?? [];

    /// <summary>The last one stands for a relic that does not exist.</summary>
    public static RelicConfig GetRelicConfig(int relic) => Array.Find(GetAllRelicConfig(), row => row.id == relic) ?? GetAllRelicConfig()[^1];

    public static bool Exists(int relic) => Array.Exists(GetAllRelicConfig(), row => row.id == relic);
    public static string GetNameLocalize(int relic) => GetRelicConfig(relic).GetLocalizeName();
    public static string GetDesLocalize(int relic) => GetRelicConfig(relic).GetLocalize(ColorUtils.Green);

    /// <summary>Used in this night.</summary>
    internal static int CountSpent(int relic) => spent.GetValueOrDefault(relic);

    /// <summary>Takes what was used out of the bag.</summary>
    internal static void Book()
    {
        foreach (var (relic, number) in spent.ToArray()) AdventureService.AddRelic(relic, -number);
        spent.Clear();
    }

    /// <summary>They are of use by night, while the hero stands.</summary>
    public static bool CanUse => BattleManager.IsNight && !ModeService.IsShowBattleResult && !BattleManager.IsDie(BattleManager.mainHero);

    /// <summary>Uses one; false when there is none, or it is not the time for it.</summary>
    public static bool ExecuteRelic(int relic)
    {
        if (!CanUse || AdventureService.GetRelicNumber(relic) < 1 || !classes.Value.TryGetValue(GetRelicConfig(relic).relicType, out var found)) return false;
        spent[relic] = CountSpent(relic) + 1;
        ((RelicBase)Activator.CreateInstance(found)!).Execute(GetRelicConfig(relic));
        EventGamePlayManager.Emit(EventName.GamePlay.UseRelic, relic);
        return true;
    }
}
