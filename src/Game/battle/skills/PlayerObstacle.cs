namespace Lanternhold;

/// <summary>Makes walkers go around the hero while he lives.</summary>
public sealed class PlayerObstacle : Component
{
    [Field(Required = true)] public PathAgent? rvo;

    Unit? unit;

    public override void OnCreate()
    {
        unit = Object.GetAbove<Unit>();
        unit?.Observer.StartListening(UnitEventName.Die, Die);
        EventGamePlayManager.Listen(EventName.GamePlay.HeroRevive, Revive);
    }

    public override void OnDestroy()
    {
        unit?.Observer.StopListening(UnitEventName.Die, Die);
        EventGamePlayManager.Stop(EventName.GamePlay.HeroRevive, Revive);
    }

    void Die() => rvo!.Enabled = false;
    void Revive() => rvo!.Enabled = true;
}
