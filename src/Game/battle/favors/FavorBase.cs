using System.Reflection;

namespace Lanternhold;

/// <summary>The favor that a class is. One class may be several: then they differ in their values alone.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
sealed class FavorAttribute(int id, params Rarity[] rarities) : Attribute
{
    public int Id => id;
    public Rarity[] Rarities => rarities;
}

/// <summary>
/// A favor at work, from its pick to the end of the battle. A member names its rows, takes their values in their order, and says only what it does:
/// <code>[Favor(116, Rare, Epic)] sealed class SilverNow(int silver) : FavorBase { protected override void OnPick() => Pay(silver, Hero); }</code>
/// </summary>
public abstract class FavorBase : ISource, ICredited
{
    readonly List<FavorResumeData> picks = [];
    readonly Listeners battle = [], hero = [];
    FavorStatConfig config = new();

    /// <summary>What it keeps.</summary>
    protected FavorResumeData Saved => picks[0];

    /// <summary>How often it was picked, if that makes it stronger.</summary>
    protected int Stack => picks.Count;
    protected virtual bool IsStack => false;

    /// <summary>Nights that were won with it.</summary>
    protected int Nights => ModeService.CurrentWave - Saved.wave;

    /// <summary>The night after its pick is not yet won.</summary>
    protected bool IsTonight => Nights == 0;

    /// <summary>Layers on which the Gloam are.</summary>
    protected const int Enemies = 1 << GameConstant.Faction.Layer.Enemy | 1 << GameConstant.Faction.Layer.Fly;

    protected static HeroDataContainer Hero => BattleManager.mainHero!;
    protected static BuildingDataContainer Keep => BattleManager.mainBuilding!;

    // ---- its course

    public void Init(FavorStatConfig config, FavorResumeData saved)
    {
        this.config = config;
        picks.Add(saved);
        SourceService.AddSource(this);
        battle.Add(EventName.GamePlay.FinishNight, OnFinishNight);
        OnInit();
        battle.Begin(EventGamePlayManager);
        hero.Begin(Hero.Observer);
    }

    /// <summary>Whether a further pick belongs to this one.</summary>
    internal bool Adds(FavorResumeData further)
    {
        if (!IsStack || further.id != Saved.id || further.rarity != Saved.rarity) return false;
        picks.Add(further);
        return true;
    }

    /// <summary>Its days begin. What comes once comes now, unless it has come before the battle was saved; so has what it brings each morning.</summary>
    internal void Give()
    {
        BattleDay.At(Morning.Boons, OnStartDay);
        BattleDay.At(Nightfall.Boons, OnStartNight);
        foreach (var pick in picks.FindAll(pick => !pick.isGiven))
        {
            pick.isGiven = true;
            PoolService.Spawn<FavorSign>("GamePlay/Favor/sign", Hero.UnitTransform.Position)?.Show(GetIconPath());
            OnPick();
        }
    }

    public void Remove()
    {
        battle.End();
        hero.End();
        BattleDay.Stop(Morning.Boons, OnStartDay);
        BattleDay.Stop(Nightfall.Boons, OnStartNight);
        SourceService.RemoveSource(this);
        LastingBonuses.Remove(this);
        OnRemove();
    }

    /// <summary>It begins, or goes on in a saved battle, whose buildings are not there yet.</summary>
    protected virtual void OnInit() { }

    /// <summary>It was just picked: what the player gets once.</summary>
    protected virtual void OnPick() { }
    protected virtual void OnStartDay() { }
    protected virtual void OnStartNight() { }
    protected virtual void OnFinishNight() { }
    protected virtual void OnRemove() { }

    // ---- what members are made of

    /// <summary>Hears the battle until it ends.</summary>
    protected void Hear(EventId name, Action listener) => battle.Add(name, listener);
    protected void Hear<T>(Event<T> name, Action<T> listener) => battle.Add(name, listener);

    /// <summary>The same for what happens to the hero.</summary>
    protected void HearHero(EventId name, Action listener) => hero.Add(name, listener);
    protected void HearHero<T>(Event<T> name, Action<T> listener) => hero.Add(name, listener);

    protected static bool IsHall(UnitBattleInterface unit) => unit.Is(UnitTag.Barracks) || unit.Is(UnitTag.Loft);

    /// <summary>Buildings of a kind that have been built.</summary>
    protected static List<BuildingDataContainer> Standing(Func<BuildingDataContainer, bool> wanted) =>
        [.. BuildingService.buildingDict.Values.Where(building => BuildingService.IsBuildingActive(building) && wanted(building))];

    /// <summary>Silver that bursts out where it comes from.</summary>
    protected static void Pay(float silver, UnitBattleInterface from)
    {
        EconomyInGameService.AddCoin(silver);
        for (var i = 0; i < silver; i++) EventGamePlayManager.Emit(EventName.GamePlay.Building.HouseBuildIncome, new CoinFlyDelivery(from.UnitId, from.UnitTransform.Position));
    }

    protected void Hurt(float damage, UnitBattleInterface? whom, DamageType type = DamageType.MeleeDamage) => BattleManager.TakeDamageRaw(damage, whom, damageType: type, source: this);

    // ---- in the lists of sources and of damage

    public SourceType SourceType => SourceType.Favor;
    int ISource.Rarity => (int)config.rarityUnlock;
    public string GetIconPath() => config.IconPath;
    public string GetLocalizeName() => config.Name;
    public string GetLocalizeDes() => config.GetLocalize(ColorUtils.Green, FavorService.Scale);
    public (DamageSource, int) Credit => (DamageSource.favor, config.FavorId);
    public override string ToString() => $"favor {Saved.id} {Saved.rarity}";
}

/// <summary>Finds the class of a favor, and hands it the values of its row.</summary>
static class FavorFactory
{
    static readonly Lazy<Dictionary<(int, Rarity), Type>> classes = new(static () => new(
        from type in Family.ClassesOf(typeof(FavorBase)) from own in type.GetCustomAttributes<FavorAttribute>() from rarity in own.Rarities select KeyValuePair.Create((own.Id, rarity), type)));

    /// <summary>None for those that only strengthen somebody.</summary>
    public static Type? ClassOf(int id, Rarity rarity) => classes.Value.GetValueOrDefault((id, rarity));

    public static IEnumerable<(int Id, Rarity Rarity)> All => classes.Value.Keys.Concat(Strengthening.All);

    public static FavorBase? Get(FavorStatConfig config)
    {
        var values = config.Values(FavorService.Scale);
        if (ClassOf(config.FavorId, config.rarityUnlock) is { } type) return Family.Make<FavorBase>(type, values);
        if (Strengthening.Of(config.FavorId, config.rarityUnlock) is { } gains) return new Strengthening(gains, values);
        Log.Error($"No exist item: {config.FavorId} - {config.rarityUnlock}");
        return null;
    }
}
