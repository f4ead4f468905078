namespace Lanternhold;

/// <summary>A fence that does something, again and again, to whoever is near it on foot: by night an area lies around each of its pieces.</summary>
public abstract class BuildingSetWallAreaView : BuildingSetBaseView
{
    /// <summary>Areas that ignore them are for those who walk.</summary>
    internal static readonly HashSet<int> Fliers = [PhysicExtensions.GetTagHashId(GameConstant.Faction.LayerString.Fly)];

    readonly List<BattleComponent> areas = [];
    ProgressThread? thread;

    protected abstract string AreaKey { get; }
    protected abstract float Interval { get; }

    protected override void OnStartLogic() { }
    protected override void OnStopLogic() => Stop();
    public override void OnFinishNight() => Stop();
    public override void OnDie() => Stop();

    /// <summary>The main piece does it for all.</summary>
    public override void OnStartNight()
    {
        Stop();
        if (Building.isDependency || Get<BuildingWallView>() is not { } wall) return;
        Prepare();
        foreach (var piece in wall.Childs.Append(wall))
            if (PoolService.Spawn<BattleComponent>(AreaKey, piece.Object.Position) is { } area)
            {
                areas.Add(area);
                Begin(area);
            }
        thread = ThreadService.IntervalInBattle(thread, Interval, GetType().Name).Subscribe(TouchAll).AddTo(this).Start();
    }

    /// <summary>Before the areas of a night.</summary>
    protected virtual void Prepare() { }

    /// <summary>Starts the logic of an area.</summary>
    protected abstract void Begin(BattleComponent area);

    /// <summary>At each interval, once for each who is there.</summary>
    protected abstract void Touch(UnitBattleInterface enemy);

    protected bool IsNear(UnitBattleInterface enemy) => areas.Exists(area => area.IsExist(enemy));

    void TouchAll()
    {
        foreach (var enemy in areas.SelectMany(area => area.unitStay).Distinct().ToArray()) Touch(enemy);
    }

    void Stop()
    {
        thread?.Dispose();
        foreach (var area in areas) PoolService.Despawn(area);
        areas.Clear();
    }
}
