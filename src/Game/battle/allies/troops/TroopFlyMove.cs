namespace Lanternhold;

/// <summary>Flies straight to where others would walk, and back to its post when there is nobody to fight.</summary>
public sealed class TroopFlyMove : TroopMove
{
    const float Pace = 5;

    public override bool IsUsingAIPath => false;

    public override void OnInit()
    {
        base.OnInit();
        // it only keeps the goal
        pathAgent.Enabled = false;
    }

    public override void OnFixedStep()
    {
        if (isFinishGame || !pathAgent.CanMove || unit.State is { isTimeStop: true }) return;
        if (post is { } place && target == null && !IsLuring && !IsMiniMapLuring) Walk(place);
        var way = pathAgent.Destination - Object.Position;
        var step = unit.GetStat(RPGStatType.MoveSpeed) * Pace * Time.Delta;
        Object.Position = way.Length() <= step ? pathAgent.Destination : Object.Position + way.Direction() * step;
    }
}
