namespace Lanternhold;

/// <summary>The plough of reason: an honest blow.</summary>
public sealed class WeaponPassive1025 : MeleeWeaponPassive
{
    public WeaponPassive1025() => type = WeaponType.Weapon25;
}

/// <summary>Opens a furrow, clod by clod, and throws up all who stand in it.</summary>
public sealed class WeaponActive1025 : AimedWeaponActive
{
    /// <summary>World units and seconds from one clod to the next.</summary>
    const float Step = 0.75f, Pace = 0.045f;

    /// <summary>Half of a clod.</summary>
    const float clod = .6f;

    public WeaponActive1025() => (type, damageType) = (WeaponType.Weapon25, DamageType.MeleeDamage);

    float attackPercentCrack => aActive;

    /// <summary>Half the length of the furrow.</summary>
    float scale => cActive;
    public override float Reach => 2 * scale + Step;
    public override StruckPlace Struck => Ahead(2 * scale, clod);
    protected override (IndicatorActiveType Shape, float Size)? Mark => (IndicatorActiveType.Line, 1);

    protected override void OnActive()
    {
        var way = Way;
        unit.Observer.Emit(UnitEventName.Perk1025Furrow, way);
        Plough(unit.UnitTransform.Position, way).Forget("The furrow of the plough");
    }

    async Task Plough(Vector2 from, Vector2 way)
    {
        var damage = attackPercentCrack * lastAttack;
        var met = new HashSet<UnitBattleInterface>();
        for (var far = Step; far <= 2 * scale && BattleManager.IsNight; far += Step)
        {
            if (PoolService.Spawn<BattleComponent>(objectPath, from + far * way) is { } clod)
                clod.StartLogic(unit.Unit, isShowImpact: false, OnTriggerAction: one =>
                {
                    if (!met.Add(one)) return;
                    Hit(one, damage, AttackType.Active);
                    clod.ShowImpact(one, weapon.id);
                    unit.Observer.Emit(UnitEventName.Perk1025Active, one);
                });
            await SkillClock.Wait(Pace);
        }
    }
}
