namespace Lanternhold;

/// <summary>The ripple axe.</summary>
public sealed class WeaponPassive1002 : MeleeWeaponPassive
{
    public WeaponPassive1002() => type = WeaponType.Weapon2;
}

/// <summary>Three rings of blows, each wider than the one before.</summary>
public sealed class WeaponActive1002 : ActiveWeaponBase
{
    const int Rings = 3;

    /// <summary>Seconds between two rings, whatever the game speed.</summary>
    const float Delay = 0.4f;

    public WeaponActive1002() => (type, damageType) = (WeaponType.Weapon2, DamageType.MeleeDamage);

    float radius => aActive;
    float activeMeleeDamage => bActive;
    float rangeBonus => cActive;
    public override float Reach => radius + (Rings - 1) * rangeBonus;
    public override StruckPlace Struck => Around(Reach, Strikes(Rings - 1));

    protected override void Hear(Listeners own) => own.Add(UnitEventName.Perk1002RareActive, Execute);

    protected override void OnActive() => Strike().Forget("The rings of the ripple axe");

    async Task Strike()
    {
        Last(Rings * Delay);
        var damage = activeMeleeDamage * lastAttack;
        for (var ring = 0; ring < Rings && BattleManager.IsNight; ring++)
        {
            if (PoolService.Spawn<BattleComponent>(objectPath, unit.UnitTransform.Position) is { } wave) Start(wave, ring, damage);
            await Wait.Seconds(Delay, Clock.Unscaled, SceneLoadAsync.WhileScene);
        }
    }

    /// <summary>A ring spends itself on the first: 2, 5, then 8 of them.</summary>
    static int Strikes(int ring) => 2 + 3 * ring;

    void Start(BattleComponent wave, int ring, float damage)
    {
        var left = Strikes(ring);
        wave.StartLogic(unit.Unit, unit.UnitTransform, radius: radius + rangeBonus * ring, castPoint: unit.View.Place(UnitView.CastPoint), isShowImpact: false,
            OnTriggerAction: target =>
            {
                if (left-- <= 0) return;
                Hit(target, damage, AttackType.Active);
                wave.ShowImpact(target);
            });
    }
}
