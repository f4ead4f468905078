namespace Lanternhold;

/// <summary>Where a boss is ticklish: now left of it and now right a place lights up for some seconds, and while the hero stands there his blows count double.</summary>
sealed class SoftSpots(BossGuildAbility boss)
{
    const float every = 9, first = 5;

    /// <summary>Near enough for all weapons.</summary>
    static readonly Vector2 aside = new(3.4f, -2.4f);

    BattleComponent? spot;
    double next = double.NaN;
    int side = 1;

    public void OnFrame()
    {
        if (!BossFight.IsOn) return;
        if (double.IsNaN(next)) next = Time.Now + first;
        if (Time.Now < next) return;
        (next, side) = (Time.Now + every, -side);
        var place = boss.Object.Position + aside * new Vector2(side, 1);
        spot = PoolService.Spawn<BattleComponent>("GamePlay/VFX/VFX_ability/soft_spot", place);
        spot?.StartLogic(boss.unit.Unit);
        BattleManager.ShowText("×2", place, HealChangeTypes.CritDamage);
    }

    public bool Doubles(UnitBattleInterface? attacker) => attacker is HeroDataContainer && spot?.IsExist(attacker) == true;
}
