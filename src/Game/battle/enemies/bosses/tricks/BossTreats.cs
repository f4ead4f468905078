namespace Lanternhold;

// Each boss is dizzy in a way of his own, and whoever has answered him has something of it besides the blows.
public abstract partial class BossTrick
{
    /// <summary>What circles around him meanwhile.</summary>
    [Field(Names = typeof(Rig))] public string dazed = "effect-boss-open";

    /// <summary>So far around him it is felt; and the part of their health that his own people lose.</summary>
    const float company = 6, part = .3f;

    /// <summary>Tells whether anybody has it.</summary>
    protected virtual bool Treat() => false;

    /// <summary>His guests beside him sleep on their feet, frozen or not.</summary>
    protected bool Stop(EffectID how) => Company(guest => EffectInGameService.AddEffect(EffectFactory.Get(how)?.SetDuration(staggers + longest, this), guest));

    protected bool Scorch() => Company(guest =>
    {
        Show(guest.UnitTransform.Position);
        BattleManager.TakeDamageRaw(guest.MaxHealth * 2 * part, guest, attackUnitBattleInterface: boss);
    });

    /// <summary>Whoever is on the field without being a boss.</summary>
    public static IEnumerable<EnemyDataContainer> Guests => BattleManager.enemyList.Where(static one => !BattleManager.IsBoss(one) && !BattleManager.IsDie(one));

    bool Company(Action<UnitBattleInterface> does)
    {
        var all = Guests.Where(one => Vector2.Distance(one.UnitTransform.Position, Object.Position) < company).ToArray();
        Array.ForEach(all, does);
        return all.Length > 0;
    }
}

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
