using static Lanternhold.BossGuildAbilityParam;

namespace Lanternhold;

/// <summary>It is gone below the blanket. A bump follows the hero, lies still for a moment, and then has a mouth.</summary>
public abstract class BossGuildPredator(BossGuildAbilityType type) : BossGuildAbilityLogic(type, 3)
{
    readonly FollowTarget hunt = new();

    protected override Task Loop()
    {
        Strike().Forget($"{type} of {unit}");
        return base.Loop();
    }

    async Task Strike()
    {
        if (Hero is not { } hero || Warn(hero.Position) is not { } bump) return;
        var (follows, warns) = (GetParamValue(Duration_Follow_Hero), GetParamValue(Duration_Indicator));
        hunt.Execute(bump.Object, hero, GetParamValue(Speed_Follow_Hero), isRotate: false);
        await Seconds(follows);
        hunt.ForceStop();
        await Seconds(warns - follows);
        var place = bump.Object.Position;
        bump.Object.SetActive(false);
        Lay("", place, Hit);
        SoundManager.PlayOneShot(SoundGuildBoss.boss_skill_3);
    }

    public override void Remove()
    {
        base.Remove();
        hunt.ForceStop();
    }
}

public sealed class BossGuildAbility10015() : BossGuildPredator(BossGuildAbilityType.Predator);
public sealed class BossGuildAbility10022() : BossGuildPredator(BossGuildAbilityType.Predator2);

/// <summary>Beds open here and there. Whoever steps into one sleeps at once.</summary>
public sealed class BossGuildAbility10019() : BossGuildAbilityLogic(BossGuildAbilityType.AbyssGate, 2, isNanny: true)
{
    /// <summary>Nobody has so many times his own health, and it is still a number to reckon with.</summary>
    const float enough = 1000;

    readonly List<Use> marked = [];

    protected override void OnStartLogic()
    {
        marked.Clear();
        SoundManager.PlayOneShot(SoundGuildBoss.boss_skill_7);
    }

    protected override Task Loop()
    {
        for (var left = (int)GetParamValue(Number_Projectile); left > 0 && BossGuildArena.Instance?.TakeBed() is { } place; left--)
            if (Warn(place) is { } mark) marked.Add(new(mark.Object));
        return base.Loop();
    }

    protected override void Execute()
    {
        foreach (var mark in marked)
        {
            if (!mark.Lasts) continue;
            Lay("", mark.Thing!.Position, Tuck, stays: true);
            mark.End();
        }
    }

    void Tuck(UnitBattleInterface whom)
    {
        BossFight.Blame(this, whom);
        // a number of that size would say nothing
        var hides = new Listeners { { UnitEventName.PreTakeDamage, hit => hit.isHideTextDamage = true } };
        hides.Begin(whom.Observer);
        BattleManager.TakeDamageInstantKill(whom, enough * whom.MaxHealth);
        hides.End();
        PoolService.Spawn("GamePlay/VFX/VFX_enemy/nod_off", whom.UnitTransform.Position);
    }
}
