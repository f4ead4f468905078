namespace Lanternhold;

public enum TailSlamArea { Top = 0, Middle = 1, Bottom = 2 }

/// <summary>A tail comes down across the whole map, along one of three lanes. Each lane is marked before; the later the phase, the more of them.</summary>
public abstract class BossTail(BossAbilityType type, string animationName, double pause, double warning) : BossAbilityLogic(type, animationName)
{
    const float xTail = 26.5f;
    const int baseSlam = 1;

    float Y(TailSlamArea area) => area switch { TailSlamArea.Top => config.d, TailSlamArea.Middle => config.e, _ => config.f };
    float percentDamage => config.g;

    protected override void ShowIndicator() { }

    /// <summary>It strikes from the moment it is cast.</summary>
    protected override void Execute() { }

    protected void Slams()
    {
        var areas = new Queue<TailSlamArea>();
        var phase = unit.Unit.Get<BossAbility>()?.currentPhase ?? 0;
        for (var i = 0; i < phase + baseSlam; i++) areas.Enqueue(Draw());
        Series(areas.Count, pause, () => Slam(areas.Dequeue()).Forget($"{type} of {unit}"));
    }

    TailSlamArea Draw() => U.GachaIndex([config.a, config.b, config.c]) is (var index, Roll.Picked) ? (TailSlamArea)index : TailSlamArea.Middle;

    async Task Slam(TailSlamArea area)
    {
        var place = new Vector2(xTail, Y(area));
        if (Lay("_indicator", place, scale: ScaleIndicator) is not { } lane) return;
        var marker = new Use(lane.Object);
        await SkillClock.Wait(warning);
        marker.End();
        if (Goes) Lay("", place, OnTriggerAction, ScaleMainVfx);
    }

    protected override void OnTriggerAction(UnitBattleInterface target) => Hit(target, percentDamage);
}

/// <summary>One lane after the other.</summary>
public sealed class Ability10014() : BossTail(BossAbilityType.IronTail, "Attack_2_start", 1.2, 1.2)
{
    protected override void OnActive() => Slams();
}

/// <summary>Two at a time, and faster.</summary>
public sealed class Ability10021() : BossTail(BossAbilityType.IronTail2, "Attack_9_start", 0.5, 0.5)
{
    protected override void OnActive()
    {
        Slams();
        Slams();
    }
}
