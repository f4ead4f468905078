using static Lanternhold.BossGuildAbilityParam;

namespace Lanternhold;

/// <summary>The tail comes down across the bed, with a pillow at its end: along one of three lanes, from the left and from the right in turn. The later the phase, the more often.</summary>
public abstract class BossGuildTail(BossGuildAbilityType type) : BossGuildAbilityLogic(type, 2)
{
    const int first = 3;

    Task strikes = Task.CompletedTask;
    bool isRight;

    /// <summary>Which lanes are struck together, for the one that was drawn; -1 when none was.</summary>
    protected abstract IEnumerable<TailSlamArea> Struck(int drawn);

    protected override void OnStartLogic()
    {
        (strikes, isRight) = (Task.CompletedTask, false);
        SoundManager.PlayOneShot(SoundGuildBoss.boss_skill_2_start);
    }

    protected override void Execute() => strikes = Strikes();

    /// <summary>It is over with its last blow, not with the movement.</summary>
    protected override async Task Act()
    {
        await base.Act();
        await strikes;
    }

    async Task Strikes()
    {
        for (var left = first + BossFight.Phase - 1; left > 0; left--)
        {
            foreach (var lane in Struck(U.GetRandomIndexFromListRate([GetParamValue(Rate_Top), GetParamValue(Rate_Mid), GetParamValue(Rate_Bot)])))
            {
                Slam(lane, isRight ? 1 : -1).Forget($"{type} of {unit}");
                isRight = !isRight;
            }
            await Seconds(GetParamValue(Duration_Indicator) + GetParamValue(Interval_Deal_Damage));
        }
    }

    async Task Slam(TailSlamArea lane, int side)
    {
        var place = new Vector2(GetParamValue(side > 0 ? X_Max : X_Min), GetParamValue(lane switch { TailSlamArea.Top => Y_Top, TailSlamArea.Middle => Y_Mid, _ => Y_Bot }));
        var warning = new Use(Warn(place, width: side)?.Object);
        await Seconds(GetParamValue(Duration_Indicator));
        warning.End();
        Lay("", place, Hit, width: side);
        SoundManager.PlayOneShot(SoundGuildBoss.boss_skill_2_impact);
        DoShakeCam.Instance?.DoShakeFollow(new() { duration = .3f, strength = .25f, vibration = 20, randomness = 50 });
    }
}

/// <summary>One lane after the other.</summary>
public sealed class BossGuildAbility10014() : BossGuildTail(BossGuildAbilityType.IronTail)
{
    protected override IEnumerable<TailSlamArea> Struck(int drawn) => [drawn < 0 ? TailSlamArea.Middle : (TailSlamArea)drawn];
}

/// <summary>All lanes but one.</summary>
public sealed class BossGuildAbility10021() : BossGuildTail(BossGuildAbilityType.IronTail2)
{
    protected override IEnumerable<TailSlamArea> Struck(int drawn)
    {
        var spared = (TailSlamArea)(drawn < 0 ? Rng.Game.Range(0, 3) : drawn);
        return EnumService.Values<TailSlamArea>().Where(lane => lane != spared);
    }
}
