namespace Lanternhold;

/// <summary>The body of a pet.</summary>
public sealed class Pet : Fighter
{
    /// <summary>It never leaves the hero to fight.</summary>
    [Field] public bool staysWithHero;
}

/// <summary>A pet in battle. Its attack is a part of the hero's. It has no collider, so nobody finds it and nothing hits it.</summary>
public sealed class PetDataContainer : CharacterContainer, ICredited
{
    readonly Listeners battle;

    public override int Level { get; }
    public PetAbility Ability { get; }
    public bool StaysWithHero { get; }

    /// <summary>Whose line in the list of damage its hits are on: a copy's on that of whom it copies.</summary>
    public int CountsAs { get; set; }
    public (DamageSource, int) Credit => (DamageSource.pet, CountsAs);

    /// <summary>Where it belongs beside whom it runs to.</summary>
    public Vector2 Beside { get; set; }

    public PetDataContainer(Pet unit, int level) : base(unit)
    {
        (Level, StaysWithHero, Ability, CountsAs) = (level, unit.staysWithHero, (PetAbility)ability!, UnitId);
        Stats = StatManager.InitNewStatCollection(BattleManager.ConvertRPGStat(BattleManager.GetStatUnit(UnitId, level)));
        ResetHealth();
        BindBody();
        BindFinders();
        state.SetUnit(this);
        battle = new() { { EventName.GamePlay.StartNight, () => BattleManager.AddUnitBattle(this) } };
        battle.Begin(EventGamePlayManager);
        if (BattleManager.IsNight) BattleManager.AddUnitBattle(this); else unit.uniqueId = BattleManager.NextUniqueId();
    }

    public override void HealthChange(float health, bool isShowVfx = false, object? source = null) { }
    protected override void Die(object? source) { }

    public override void ResetAll()
    {
        battle.End();
        if (BattleManager.IsContainUnit(UniqueId)) BattleManager.RemoveUnitBattle(this);
        ReleaseParts();
        PoolService.Despawn(Unit);
    }
}
