namespace Lanternhold;

/// <summary>Makes walkers go around the hero while he lives.</summary>
public sealed class PlayerObstacle : BattleListener
{
    [Field(Required = true)] public PathAgent? rvo;

    public override void OnCreate()
    {
        Object.GetAbove<Unit>()?.Observer.Listen(UnitEventName.Die, () => rvo!.Enabled = false);
        Hear(EventName.GamePlay.HeroRevive, () => rvo!.Enabled = true);
    }
}
