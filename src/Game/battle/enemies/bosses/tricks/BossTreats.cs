namespace Lanternhold;

// Each boss is dizzy in a way of his own, and whoever has answered him has something of it besides the blows.
public abstract partial class BossTrick
{
    /// <summary>What circles around him meanwhile.</summary>
    [Field(Names = typeof(Rig))] public string dazed = "effect-boss-open";

    /// <summary>So far around him it is felt; and the part of their health that his own people lose, or the hero's and houses get back.</summary>
    const float company = 6, part = .3f;

    /// <summary>So much faster strike those whose clocks run ahead.</summary>
    const float quick = .5f;

    /// <summary>Tells whether anybody has it.</summary>
    protected virtual bool Treat() => false;

    /// <summary>His guests beside him sleep on their feet, frozen or not.</summary>
    protected bool Stop(EffectID how) => Company(guest => EffectInGameService.AddEffect(EffectFactory.Get(how)?.SetDuration(staggers + longest, this), guest));

    protected bool Scorch() => Company(guest =>
    {
        Show(guest.UnitTransform.Position);
        BattleManager.TakeDamageRaw(guest.MaxHealth * 2 * part, guest, attackUnitBattleInterface: boss);
    });

    /// <summary>Time runs faster for whoever is beside him.</summary>
    protected bool Hasten() => Each(Friends, friend => EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Haste)?.SetData(RPGStatType.AttackSpeed, RPGStatModType.BasePercent, quick, staggers + longest, this), friend));

    static protected bool Mend(IEnumerable<UnitBattleInterface> all) =>
        Each(all.Where(static one => !BattleManager.IsDie(one) && one.CurrentHealth < one.MaxHealth), static one => one.HealthChange(one.MaxHealth * part, isShowVfx: true));

    protected IEnumerable<UnitBattleInterface> Friends => [.. BattleManager.GetAllAllyInDistance(Object.Position, company), .. BattleManager.mainHero is { } hero ? [hero] : Array.Empty<UnitBattleInterface>()];

    bool Company(Action<UnitBattleInterface> does) => Each(BattleManager.enemyList.Where(one => !BattleManager.IsBoss(one) && !BattleManager.IsDie(one) && Vector2.Distance(one.UnitTransform.Position, Object.Position) < company), does);

    static bool Each(IEnumerable<UnitBattleInterface> some, Action<UnitBattleInterface> does)
    {
        var all = some.ToArray();
        Array.ForEach(all, does);
        return all.Length > 0;
    }
}

partial class RingTrick { protected override bool Treat() => IsDuel ? Stop(EffectID.Stun) : Hasten(); }

partial class SproutTrick { protected override bool Treat() => Mend(Friends); }

partial class ChargeTrick { protected override bool Treat() => Mend(BattleManager.buildings.Where(static house => house != BattleManager.mainBuilding && house is UnitContainer { IsBuilt: true })); }

partial class CandleTrick { protected override bool Treat() => Stop(EffectID.Freeze); }

partial class TrailTrick
{
    protected override bool Treat()
    {
        Snack().Forget("One more sausage");
        return Scorch();
    }
}

partial class StormTrick
{
    protected override bool Treat()
    {
        BossActs.WakeSkill();
        return true;
    }
}
