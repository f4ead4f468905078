namespace Lanternhold;

public sealed class TraitFactory : FactoryGeneric<Trait, TraitBase>;

/// <summary>
/// The lasting effect of a picked trait, for the rest of the battle. It begins at once and goes on by day and night;
/// members say only what they do. Those without a member act through the numbers of their row alone.
/// </summary>
public abstract class TraitBase : DataWithOption<Trait>, ISource
{
    Listeners? battle;
    TraitInfoContainer info = null!;

    /// <summary>The building that has it.</summary>
    protected Unit unit = null!;

    protected TraitBase(Trait trait) => type = trait;

    public SourceType SourceType => SourceType.Trait;
    public int Rarity => 0;
    public string GetIconPath() => info.iconPath;
    public string GetLocalizeName() => info.nameLocalize;
    public string GetLocalizeDes() => info.desLocalize;

    /// <param name="isPicked">By the player, just now; else the saved battle had it.</param>
    public void Init(Unit unit, TraitInfoContainer info, bool isPicked)
    {
        (this.unit, this.info) = (unit, info);
        battle = new() { { EventName.GamePlay.StartNight, OnStartNight }, { EventName.GamePlay.FinishNight, OnFinishNight } };
        OnStartListening(battle);
        battle.Begin(EventGamePlayManager);
        BattleDay.At(Morning.Boons, OnStartDay);
        SourceService.AddSource(this);
        OnInit();
        if (isPicked) OnPick();
    }

    public void Remove()
    {
        SourceService.RemoveSource(this);
        battle?.End();
        BattleDay.Stop(Morning.Boons, OnStartDay);
        OnRemove();
    }

    protected virtual void OnStartListening(Listeners battle) { }
    protected virtual void OnInit() { }
    protected virtual void OnPick() { }
    protected virtual void OnRemove() { }
    protected virtual void OnStartDay() { }
    protected virtual void OnStartNight() { }
    protected virtual void OnFinishNight() { }

    // ---- what members are made of

    protected BuildingDataContainer? Building => BuildingService.GetBuilding(unit.uniqueId);

    /// <summary>A value of the row that was picked. The building may have gone on to other traits since.</summary>
    protected float Value(BuildingStatTypeInCsv column) => info.traitInfo.GetStat(column);

    protected RPGStatModifier Percent(BuildingStatTypeInCsv column) => U.GetRpgStatModifier(RPGStatModType.BasePercent, Value(column), this);
}

/// <summary>A trait that strengthens the hero.</summary>
public abstract class HeroTrait(Trait trait, params (RPGStatType Stat, BuildingStatTypeInCsv Column)[] rows) : TraitBase(trait)
{
    protected override void OnInit()
    {
        foreach (var (stat, column) in rows) LastingBonuses.Add(this, unit => unit is HeroDataContainer, stat, Percent(column));
    }

    protected override void OnRemove() => LastingBonuses.Remove(this);
}
