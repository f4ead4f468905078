namespace Lanternhold;

/// <summary>
/// What the player was given in the middle of a battle, and what works until it ends: a favor, a story. A kind of them says how it is picked and
/// kept; a single one says only what it does.
/// </summary>
public abstract class Boon : ISource
{
    static Boon()
    {
        IncomeService.Beside = static () => AllNextMorning;
        Mending.Beside = static () => atWork.Sum(static boon => boon.LostToRuins);
        EconomyInGameService.Liked = static () => atWork.Select(static boon => boon.LikedSilver).DefaultIfEmpty().Max();
        Host.AtEnd(static () => atWork.Clear());
    }

    static readonly List<Boon> atWork = [];

    readonly Listeners battle = [];

    protected static HeroDataContainer Hero => BattleManager.mainHero!;
    protected static BuildingDataContainer Keep => BuildingService.Keep!;

    // ---- its course

    protected void Begin()
    {
        atWork.Add(this);
        if (IsListed) SourceService.AddSource(this);
        battle.Add(EventName.GamePlay.FinishNight, OnFinishNight);
        OnInit();
        battle.Begin(EventGamePlayManager);
    }

    /// <summary>From the next morning or nightfall on.</summary>
    protected void BeginDays()
    {
        BattleDay.At(Morning.Boons, OnStartDay);
        BattleDay.At(Nightfall.Boons, OnStartNight);
    }

    public virtual void Remove()
    {
        atWork.Remove(this);
        battle.End();
        BattleDay.Stop(Morning.Boons, OnStartDay);
        BattleDay.Stop(Nightfall.Boons, OnStartNight);
        SourceService.RemoveSource(this);
        LastingBonuses.Remove(this);
        OnRemove();
    }

    /// <summary>So much less it has paid this morning because of what fell.</summary>
    public virtual float LostToRuins => 0;

    /// <summary>The silver that it is sure or expected to bring on the next morning, or to take.</summary>
    public virtual float NextMorning => 0;

    /// <summary>The same of all that are at work.</summary>
    public static float AllNextMorning
    {
        get
        {
            var silver = 0f;
            // debts are due in full
            foreach (var boon in atWork) silver += boon.NextMorning is > 0 and var more ? EconomyInGameService.ShowCoinAdd(more) : boon.NextMorning;
            return silver;
        }
    }

    /// <summary>The one that takes most silver from the next morning, and how much.</summary>
    public static (Boon By, float Silver)? Debt => atWork.MinBy(static boon => boon.NextMorning) is { NextMorning: < 0 and var silver } by ? (by, silver) : null;

    /// <summary>Which part of the keep's light thieves would have taken beside what they could tonight, and how many more houses would have fallen, without it.</summary>
    public virtual (float Light, int Houses) Spared => default;

    /// <summary>What it has done in the last night where no figure says that; then <see cref="Spared"/> is all that it did about the light.</summary>
    public virtual string? Did => null;

    /// <summary>All silver that it has paid, if that is kept.</summary>
    public virtual float SilverBrought => 0;

    /// <summary>So much of the silver in the hand is there because of it as the day begins.</summary>
    public virtual float SilverAtDawn => 0;

    /// <summary>The same of all that are at work.</summary>
    public static float AllAtDawn => atWork.Sum(static boon => boon.SilverAtDawn);

    /// <summary>So much silver that is kept does something by itself.</summary>
    public virtual int LikedSilver => 0;

    /// <summary>What all of it does tonight, in words.</summary>
    public virtual string Kept => "";

    /// <summary>The last that came of those who like it.</summary>
    public static Boon? Keeper => atWork.FindLast(static boon => boon.LikedSilver > 0);

    /// <summary>It begins, or goes on in a saved battle.</summary>
    protected virtual void OnInit() { }

    /// <summary>It was just picked: what the player gets once.</summary>
    protected virtual void OnPick() { }
    protected virtual void OnStartDay() { }
    protected virtual void OnStartNight() { }
    protected virtual void OnFinishNight() { }
    protected virtual void OnRemove() { }
    protected virtual void OnPay(float silver) { }

    // ---- what members are made of

    /// <summary>Hears the battle until it ends.</summary>
    protected void Hear(EventId name, Action listener) => battle.Add(name, listener);
    protected void Hear<T>(Event<T> name, Action<T> listener) => battle.Add(name, listener);

    /// <summary>Buildings of a kind that have been built.</summary>
    protected static List<BuildingDataContainer> Standing(Func<BuildingDataContainer, bool> wanted) =>
        [.. BuildingService.buildingDict.Values.Where(building => building.IsBuilt && wanted(building))];

    /// <summary>Places that the map shows, with nothing on them.</summary>
    protected static List<BuildingDataContainer> Plots(Func<BuildingDataContainer, bool> wanted) =>
        [.. BuildingService.buildingDict.Values.Where(plot => plot is { Level: 0, isDependency: false, Unit.Object.ActiveInHierarchy: true } && wanted(plot) && !plot.IsHighest)];

    /// <summary>Its drawing rises over who gets something by it.</summary>
    protected void ShowOver(UnitBattleInterface unit) => PoolService.Spawn<FavorSign>("GamePlay/Favor/sign", unit.UnitTransform.Position)?.Show(GetIconPath());

    /// <summary>Some levels more, as a gift: its drawing says of whom.</summary>
    protected void Raise(BuildingDataContainer building, int levels = 1)
    {
        ShowOver(building);
        for (var level = 0; level < levels && !building.IsHighest; level++)
        {
            building.Observer.Emit(UnitEventName.Upgrade);
            building.Observer.Emit(UnitEventName.AutoPickTrait);
            building.Observer.Emit(UnitEventName.UpdateView);
        }
    }

    /// <summary>Silver that bursts out where it comes from.</summary>
    protected void Pay(float silver, UnitBattleInterface from) => Pay(silver, from.UnitTransform.Position);

    /// <inheritdoc cref="Pay(float, UnitBattleInterface)"/>
    protected void Pay(float silver, Vector2 from)
    {
        OnPay(silver);
        EconomyInGameService.AddCoin(silver);
        for (var i = 0; i < silver; i++) EventGamePlayManager.Emit(EventName.GamePlay.Building.HouseBuildIncome, new CoinFlyDelivery(0, from));
    }

    // ---- in the list of sources

    protected virtual bool IsListed => true;
    public abstract SourceType SourceType { get; }
    public abstract int Rarity { get; }
    public abstract string GetIconPath();
    public abstract string GetLocalizeName();
    public abstract string GetLocalizeDes();
}
