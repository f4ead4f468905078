using static Lanternhold.BossGuildAbilityParam;

namespace Lanternhold;

/// <summary>The tail comes down across the bed, with a pillow at its end: along one of three lanes, from the left and from the right in turn. The first blow is meant for the hero. The later the phase, the more follow.</summary>
public abstract class BossGuildTail(BossGuildAbilityType type) : BossGuildAbilityLogic(type, 2)
{
    const int first = 3;

    Task strikes = Task.CompletedTask;
    bool isRight;

    /// <summary>Which lanes are struck together, for the one that was drawn; -1 when none was.</summary>
    protected abstract IEnumerable<TailSlamArea> Struck(int drawn);

    /// <summary>What is drawn for the first blow, so that it strikes the lane of the hero.</summary>
    protected abstract int Aim(TailSlamArea his);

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
        var blows = first + BossFight.Phase - 1;
        for (var left = blows; left > 0; left--)
        {
            var drawn = left == blows && Hero is { } hero ? Aim(His(hero))
                : U.GetRandomIndexFromListRate([GetParamValue(Rate_Top), GetParamValue(Rate_Mid), GetParamValue(Rate_Bot)]);
            foreach (var lane in Struck(drawn))
            {
                Slam(lane, isRight ? 1 : -1).Forget($"{type} of {unit}");
                isRight = !isRight;
            }
            await Seconds(GetParamValue(Duration_Indicator) + GetParamValue(Interval_Deal_Damage));
        }
    }

    float Height(TailSlamArea lane) => GetParamValue(lane switch { TailSlamArea.Top => Y_Top, TailSlamArea.Middle => Y_Mid, _ => Y_Bot });

    /// <summary>The one in which the hero is, or to which he is nearest.</summary>
    TailSlamArea His(SceneObject hero) => EnumService.Values<TailSlamArea>().MinBy(lane => Math.Abs(Height(lane) - hero.Position.Y));

    async Task Slam(TailSlamArea lane, int side)
    {
        // nobody is safe between two lanes, below its chin, or at its feet
        var place = new Vector2(GetParamValue(side > 0 ? X_Max : X_Min), Hero is { } hero && His(hero) == lane ? hero.Position.Y : Height(lane));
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
    protected override int Aim(TailSlamArea his) => (int)his;
    protected override IEnumerable<TailSlamArea> Struck(int drawn) => [drawn < 0 ? TailSlamArea.Middle : (TailSlamArea)drawn];
}

/// <summary>All lanes but one.</summary>
public sealed class BossGuildAbility10021() : BossGuildTail(BossGuildAbilityType.IronTail2)
{
    protected override int Aim(TailSlamArea his) => ((int)his + 1) % EnumService.Values<TailSlamArea>().Count;
    protected override IEnumerable<TailSlamArea> Struck(int drawn)
    {
        var spared = (TailSlamArea)(drawn < 0 ? Rng.Game.Range(0, 3) : drawn);
        return EnumService.Values<TailSlamArea>().Where(lane => lane != spared);
    }
}
