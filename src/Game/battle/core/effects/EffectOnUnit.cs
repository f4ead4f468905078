namespace Lanternhold;

public static class EffectOnUnit
{
    /// <summary>So much larger than somebody on foot is one who rides.</summary>
    const float rider = 1.7f;

    /// <summary>Shows a template on a unit, as large as that unit wants its effects. An effect that moves its victim moves the unit's figure.</summary>
    public static SceneObject? ShowEffect(this UnitBattleInterface unit, string path, UnitView place)
    {
        var point = unit.View.Place(place);
        if (PoolService.SpawnEffect<AutoDisable>(path, unit.UnitId, point.Position, parent: point)?.Object is not { } shown) return null;
        var figure = unit.UnitTransform.GetBelow<Animator>();
        if (shown.GetBelow<EffectView>() is { } view) view.victim = figure;
        // effects are drawn for somebody on foot
        if (figure?.Rig is { Stands: true } building && building.Box(figure.level, figure.ruin) is var box)
            shown.LocalScale *= MathF.Max(1, MathF.Max(box.Width / 110, box.Height / 140));
        if (figure?.wear.Contains("mount-") == true) shown.LocalScale *= rider;
        return shown;
    }
}
