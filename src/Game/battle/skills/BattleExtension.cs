namespace Lanternhold;

/// <summary>The way in which everything in a battle starts its skill objects.</summary>
public static class BattleExtension
{
    /// <summary>
    /// Starts one use of a skill object that was taken from its pool and put in its place:
    /// <code>PoolService.Spawn&lt;BattleComponent&gt;("GamePlay/VFX/fire_trail", place).StartLogic(unit, OnTriggerAction: Burn, existTime: 3);</code>
    /// Nothing happens without one. <paramref name="OnStartLogic"/> has been called on return, unless the template waits before it shows itself.
    /// </summary>
    public static void StartLogic(this BattleComponent? battleComponent, Unit? unit, SceneObject? target = null,
        Action<UnitBattleInterface>? OnTriggerAction = null, Action<UnitBattleInterface>? OnEndTriggerAction = null, Action? OnStartLogic = null,
        float radius = 0, float existTime = 0, List<string>? tagCollisionList = null, HashSet<int>? tagIgnoreCollisionSet = null,
        SceneObject? castPoint = null, bool isShowImpact = true, float intervalOnOffCollider = 0, Action? OnDisableLogic = null) =>
        battleComponent?.SetData(new()
        {
            unit = unit, target = target, OnTriggerAction = OnTriggerAction, OnEndTriggerAction = OnEndTriggerAction, OnStartLogic = OnStartLogic,
            radius = radius, existTime = existTime, tagCollisionList = tagCollisionList, tagIgnoreCollisionSet = tagIgnoreCollisionSet,
            castPoint = castPoint, isShowImpact = isShowImpact, intervalOnOffCollider = intervalOnOffCollider, OnDisableLogic = OnDisableLogic,
        });

    /// <summary>Changes how the skill object moves or chains, right after its start.</summary>
    public static void ModifyMechanicProperty(this BattleComponent? battleComponent, RicochetProperty property) => battleComponent?.Get<MechanicBase>()?.ModifyProperty(property);
}
