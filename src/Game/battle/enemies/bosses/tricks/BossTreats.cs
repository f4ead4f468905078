namespace Lanternhold;

// Each boss is dizzy in a way of his own, and whoever has answered him has something of it besides the blows.
public abstract partial class BossTrick
{
    /// <summary>What circles around him meanwhile.</summary>
    [Field(Names = typeof(Rig))] public string dazed = "effect-boss-open";

    /// <summary>So far around him it is felt; and the part of their health that his own people lose.</summary>
    const float company = 6, part = .3f;

    /// <summary>Seconds for which all guests rest when the hero has given them a break.</summary>
    const float breaks = 6;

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

    /// <summary>Wherever they are, also those who bite the keep. Each is seen to have it.</summary>
    void GiveBreak()
    {
        Each(Guests, guest =>
        {
            EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Stun)?.SetDuration(breaks, this), guest);
            PoolService.Spawn<EffectView>(template + "break", guest.UnitTransform.Position)?.Play($"effect-{Acts!.pause}");
        });
        BossWords.Hush();
        Remark($"daze_{boss!.UnitId}", saved);
        SoundManager.PlaySoundGamePlay("boss_lamp_out");
    }

    bool Company(Action<UnitBattleInterface> does) => Each(Guests.Where(one => Vector2.Distance(one.UnitTransform.Position, Object.Position) < company), does);

    static bool Each(IEnumerable<UnitBattleInterface> some, Action<UnitBattleInterface> does)
    {
        var all = some.ToArray();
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
