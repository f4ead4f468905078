namespace Lanternhold;

/// <summary>A weapon in somebody's hand: its blow, which is all that the wielder strikes with, and its skill.</summary>
public sealed class WeaponBase
{
    readonly Listeners game, own;

    /// <summary>The id of its item.</summary>
    public int id { get; }
    public int level { get; }
    public Rarity rarity { get; }

    /// <summary>The hero's own, not that of a copy of him.</summary>
    public bool isReal { get; }
    public UnitBattleInterface unit { get; }
    public ItemConfig config { get; }
    public PassiveWeaponBase? passive { get; }
    public ActiveWeaponBase? active { get; }
    public WeaponForm Form => config.form;
    public bool IsMelee => Form == WeaponForm.Melee;
    public bool IsRange => Form == WeaponForm.Range;

    public WeaponBase(ItemConfig config, int level, Rarity rarity, UnitBattleInterface unit, bool isReal)
    {
        (this.config, id, this.level, this.rarity, this.unit, this.isReal) = (config, config.id, level, rarity, unit, isReal);
        // the weapon hears of day and night before its skills do
        game = new() { { EventName.GamePlay.StartNight, StartNight }, { EventName.GamePlay.FinishNight, FinishNight } };
        game.Begin(Buses.EventGamePlayManager);
        own = new() { { UnitEventName.ActiveSkillStart, Active } };
        own.Begin(unit.Observer);
        active = WeaponActiveInGameFactory.Get((WeaponType)id);
        passive = WeaponPassiveInGameFactory.Get((WeaponType)id);
        passive?.InitData(this);
        active?.InitData(this);
    }

    public void Active() => active?.Active();
    public void Passive() => passive?.OnPassive();

    /// <summary>True until its skill was used once.</summary>
    public bool CastFirstTime() => active?.CastFirstTime() == true;

    void StartNight() => passive?.StartNight();

    /// <summary>With each night the skill is ready again.</summary>
    void FinishNight()
    {
        active?.Dispose();
        passive?.FinishNight();
    }

    public void Remove()
    {
        active?.Remove();
        passive?.Remove();
        game.End();
        own.End();
    }
}
