namespace Lanternhold;

/// <summary>
/// What a building set adds to a building: a component beside the view, in the templates of that set. The plain set has none.
/// The calls by day and night come only while the building is built and to be seen.
/// </summary>
public abstract class BuildingSetBaseView : Component
{
    protected BuildingDataContainer Building { get; private set; } = null!;

    /// <summary>What its ability is worth in this battle.</summary>
    protected BuildingSetDelivery config { get; private set; } = null!;

    internal void Begin(BuildingDataContainer building)
    {
        (Building, config) = (building, BuildingSetInGameService.Of(building));
        OnStartLogic();
    }

    internal void End() => OnStopLogic();

    protected abstract void OnStartLogic();
    protected abstract void OnStopLogic();
    public virtual void OnStartDay() { }
    public virtual void OnFinishDay() { }
    public virtual void OnStartNight() { }
    public virtual void OnFinishNight() { }
    /// <summary>Built, upgraded or given a trait; or it stood there already, and is seen now.</summary>
    public virtual void OnBuild() { }
    public virtual void OnDie() { }
}
