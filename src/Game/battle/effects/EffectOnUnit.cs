namespace Lanternhold;

public static class EffectOnUnit
{
    /// <summary>Shows a template on a unit, as large as that unit wants its effects. An effect that moves its victim moves the unit's figure.</summary>
    public static SceneObject? ShowEffect(this UnitBattleInterface unit, string path, UnitView place)
    {
        var point = unit.View.Place(place);
        if (PoolService.SpawnEffect<AutoDisable>(path, unit.UnitId, point.Position, parent: point)?.Object is not { } shown) return null;
        if (shown.GetBelow<EffectView>() is { } view) view.victim = unit.UnitTransform.GetBelow<Animator>();
        return shown;
    }
}
