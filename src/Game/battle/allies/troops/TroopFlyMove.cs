namespace Lanternhold;

/// <summary>Flies straight to where others would walk, and back to its post when there is nobody to fight.</summary>
public sealed class TroopFlyMove : TroopMove
{
    const float Pace = 5;

    Listeners? own;

    /// <summary>Told by "SetPositionToComeback"; without one it stays where it is.</summary>
    Vector2? comebackPosition;

    public override bool IsUsingAIPath => false;

    public override void OnInit()
    {
        base.OnInit();
        // it only keeps the goal
        pathAgent.Enabled = false;
        comebackPosition = null;
        (own ??= new() { { UnitEventName.SetPositionToComeback, place => comebackPosition = place } }).Begin(unit.Observer);
    }

    public override void OnRemoveUnit()
    {
        base.OnRemoveUnit();
        own?.End();
    }

    public override void OnFixedStep()
    {
        if (isFinishGame || !pathAgent.CanMove || unit.State is { isTimeStop: true }) return;
        if (comebackPosition is { } post && target == null && !IsLuring && !IsMiniMapLuring) Walk(post);
        var way = pathAgent.Destination - Object.Position;
        var step = unit.GetStat(RPGStatType.MoveSpeed) * Pace * Time.Delta;
        Object.Position = way.Length() <= step ? pathAgent.Destination : Object.Position + way.Direction() * step;
    }
}
