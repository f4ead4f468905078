using static Lanternhold.BossGuildAbilityParam;

namespace Lanternhold;

/// <summary>Yawns down the bed, after a mark below each mouth that does. Whoever stands there falls ill, again and again until he leaves.</summary>
public abstract class BossGuildYawn(BossGuildAbilityType type) : BossGuildAbilityLogic(type, 1)
{
    /// <summary>Seconds in which the breath comes to the other end of the bed, and how narrow and short it is at first.</summary>
    const float reaching = .75f;
    static readonly Vector2 narrow = new(.3f, .1f);

    protected abstract IEnumerable<SceneObject> Mouths { get; }

    /// <summary>Where it was shown, it comes.</summary>
    Vector2[] marked = [];

    /// <summary>Before it opens them.</summary>
    protected abstract Task Aim();
    protected abstract float Interval { get; }
    protected abstract float Illness { get; }

    protected override async Task Loop()
    {
        await Aim();
        marked = [.. Mouths.Select(static mouth => mouth.Position)];
        foreach (var place in marked) Warn(place, GetParamValue(Duration_Indicator) + 1, Width);
        await Seconds(GetParamValue(Duration_Indicator));
    }

    protected override async Task Act()
    {
        SoundManager.PlayOneShot(SoundGuildBoss.boss_skill_1);
        await Move("execute_start", until: "PlayAnimExecuteLoop");
        Show("execute_loop");
        var lasts = GetParamValue(Duration_Anim_Execute_Skill_Loop);
        foreach (var place in marked) Breathe(place, lasts).Forget($"A breath of {unit}");
        await Seconds(lasts);
        await Move("execute_end", until: "EndAnimSkill");
    }

    async Task Breathe(Vector2 from, float lasts)
    {
        if (Lay(Ending, from, Sicken, lasts, Width) is not { collider2D: { } area } breath) return;
        Tween.Run(breath, narrow, Vector2.One, reaching, size => area.Object.LocalScale = size);
        for (var use = new Use(breath.Object); ;)
        {
            await Seconds(Interval);
            if (!use.Lasts) return;
            foreach (var whom in breath.unitStay.ToArray()) Sicken(whom);
        }
    }

    protected virtual string Ending => "";
    protected virtual float Width => 1;

    void Sicken(UnitBattleInterface whom) => Poison(whom, Illness, interval: GetParamValue(Interval_Poison_Execute));
}

/// <summary>One head, which slides along the edge of the bed after the hero first.</summary>
public sealed class BossGuildAbility10013() : BossGuildYawn(BossGuildAbilityType.PoisonBreath)
{
    protected override IEnumerable<SceneObject> Mouths => boss.mouths.Take(1);
    protected override float Interval => GetParamValue(Interval_Deal_Damage);
    protected override float Illness => GetParamValue(Duration_Poison_Stack);

    protected override async Task Aim()
    {
        boss.Follow(GetParamValue(Speed_Follow_Hero));
        await Seconds(GetParamValue(Duration_Follow_Hero));
        boss.Follow(0);
    }
}

/// <summary>All of them. Between two there is room.</summary>
public sealed class BossGuildAbility10020() : BossGuildYawn(BossGuildAbilityType.PoisonBreath2)
{
    protected override IEnumerable<SceneObject> Mouths => boss.mouths;
    protected override string Ending => "_1";
    protected override float Width => .7f;
    protected override float Interval => 1;
    protected override float Illness => GetParamValue(Duration_Poison);
    protected override Task Aim() => Seconds(GetParamValue(Duration_Follow_Hero));
}
