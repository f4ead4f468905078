namespace Lanternhold;

/// <summary>Under the hero: which way it goes.</summary>
public sealed class TutorialArrowIndicator : Component
{
    /// <summary>He is there.</summary>
    const float near = 2.2f;

    [Field(Required = true)] public SceneObject targetRotate = null!;

    Vector2 target;

    public static TutorialArrowIndicator? Show(Vector2 target)
    {
        var arrow = PoolService.Spawn<TutorialArrowIndicator>("Tutorial/tut_hero_indicator", Rider.Position ?? target);
        if (arrow != null) arrow.target = target;
        return arrow;
    }

    public override void OnLateFrame()
    {
        if (Rider.Position is not { } rider) return;
        Object.Position = rider;
        var way = target - rider;
        targetRotate.SetActive(way.Length() > near);
        targetRotate.LocalRotation = MathF.Atan2(way.Y, way.X) * (180 / MathF.PI);
    }
}

/// <summary>Under somebody whom the hero is to strike. It goes with him.</summary>
public sealed class TutorialHeroAttackTargetIndicator : AutoDisable
{
    EnemyDataContainer whom = null!;

    public static TutorialHeroAttackTargetIndicator? Show(EnemyDataContainer whom)
    {
        var mark = PoolService.Spawn<TutorialHeroAttackTargetIndicator>("Tutorial/tut_hero_target_attack_indicator", whom.UnitTransform.Position);
        if (mark != null) mark.whom = whom;
        return mark;
    }

    public override void OnLateFrame()
    {
        if (BattleManager.IsDie(whom)) Object.SetActive(false);
        else Object.Position = whom.UnitTransform.Position;
    }
}

/// <summary>Where something is to be built.</summary>
public sealed class TutorialBuildingSlotIndicator : AutoDisable;
