namespace Lanternhold;

/// <summary>
/// One piece of a wall as it is fought by night. All pieces live on the health of the main one: whichever is hit, the wall weakens, and it falls as a whole.
/// </summary>
public sealed class BuildingWallRenderInBattle : UnitContainer
{
    readonly BuildingWallView wall;
    readonly BuildingWallRenderInBattle? main;
    readonly Listeners heard;
    float health;

    /// <param name="body">Its own body, since the wall's building keeps its number from night to night.</param>
    /// <param name="main">The piece on whose health it lives; none for the main piece.</param>
    public BuildingWallRenderInBattle(Unit body, BuildingWallView wall, BuildingWallRenderInBattle? main) : base(body)
    {
        (this.wall, this.main) = (wall, main);
        body.unitId = wall.unitBattleInterface.UnitId;
        body.unitType = EnumBase.UnitType.Build;
        body.uniqueBuildingSpawnId = wall.unitBattleInterface.UniqueId;
        BattleManager.AddUnitBattle(this);
        if (main == null)
        {
            BattleManager.AddWallInBattle(wall.unitBattleInterface.UniqueId, this);
            ResetHealth();
        }
        // whoever watches the wall sees every hit
        heard = new() { { UnitEventName.OnTakeDamage, hit => main?.Observer.Emit(UnitEventName.OnTakeDamage, hit) }, { UnitEventName.WasAttacked, hit => main?.Observer.Emit(UnitEventName.WasAttacked, hit) } };
        heard.Begin(Observer);
    }

    /// <summary>The piece that stands for the whole wall.</summary>
    public BuildingWallRenderInBattle Main => main ?? this;

    public override int Level => wall.unitBattleInterface.Level;
    public override float GetStat(RPGStatType statType) => 0;
    public override float CurrentHealth { get => main?.CurrentHealth ?? health; set { if (main == null) health = value; else main.CurrentHealth = value; } }
    public override float MaxHealth { get => main?.MaxHealth ?? wall.unitBattleInterface.MaxHealth; set { } }
    public override void BuffHp() { }

    public override void HealthChange(float health, bool isShowVfx = false, object? source = null)
    {
        if (CurrentHealth <= 0) return;
        CurrentHealth = Math.Clamp(CurrentHealth + health, 0, MaxHealth);
        if (CurrentHealth <= 0) Die(source);
        Main.wall.ShowWallHealth(CurrentHealth / MaxHealth);
    }

    protected override void Die(object? source)
    {
        Main.wall.Fall();
        EventGamePlayManager.Emit(EventName.GamePlay.BuildingDie, this);
    }

    /// <summary>It leaves the battle.</summary>
    public void Remove()
    {
        heard.End();
        BattleManager.RemoveUnitBattle(this);
        if (main == null) BattleManager.RemoveWallInBattle(wall.unitBattleInterface.UniqueId);
    }
}
