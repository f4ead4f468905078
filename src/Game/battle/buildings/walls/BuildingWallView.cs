namespace Lanternhold;

/// <summary>
/// A piece of a wall: a fence or a gate. The one that opens others is the main piece; those others take its level and fall and rise with it.
/// </summary>
public sealed class BuildingWallView : BuildingBaseUnitView
{
    readonly List<BuildingWallRenderInBattle> pieces = [];

    /// <summary>The body as which it is fought by night.</summary>
    [Field(Required = true)] public Unit target = null!;

    /// <summary>A gate has one.</summary>
    [Field] public BuildingCollisionDoor? door;

    /// <summary>Who opened it. A fence asks what its gate asks.</summary>
    BuildingWallView? gate;
    public override BuildSlot? Sign => gate?.Sign ?? base.Sign;

    /// <summary>The pieces that it opened.</summary>
    public IEnumerable<BuildingWallView> Childs
    {
        get
        {
            foreach (var group in openBuildings)
                foreach (var unit in group.buildings)
                    if (ViewOf(unit) is BuildingWallView { unitBattleInterface: not null } piece) yield return piece;
        }
    }

    /// <summary>All pieces come with the first level, and are always of the same.</summary>
    protected override void OpenLinks()
    {
        foreach (var piece in Childs)
        {
            (piece.gate, piece.unitBattleInterface.isDependency) = (this, true);
            var (before, now) = (piece.Level, Level);
            piece.unitBattleInterface.buildingData.SetCopy(unitBattleInterface.buildingData);
            piece.Object.SetActive(now > 0);
            if (now == before) continue;
            piece.unitBattleInterface.UpdateStats();
            piece.unitBattleInterface.Observer.Emit(UnitEventName.UpdateView);
        }
    }

    protected override void OnAfterInit() => door?.Object.SetActive(Level > 0);
    protected override void OnUpdateView() => door?.Object.SetActive(Level > 0 && !levelView.IsRuin);

    // ---- by night

    protected override void OnStartNight()
    {
        if (unitBattleInterface.isDependency || Level == 0) return;
        // whoever holds the gate stands before it
        if (hpBar != null) (hpBar.carrier, hpBar.layer) = (BattleManager.mainHero?.Unit.Get<HealthBar>(), View.Over + 1);
        var main = Join(null);
        foreach (var piece in Childs) pieces.Add(piece.Join(main));
        pieces.Add(main);
    }

    BuildingWallRenderInBattle Join(BuildingWallRenderInBattle? main)
    {
        var piece = new BuildingWallRenderInBattle(target, this, main);
        BindCollisions(piece);
        return piece;
    }

    protected override void OnFinishNight()
    {
        foreach (var piece in pieces) piece.Remove();
        pieces.Clear();
        BindCollisions(unitBattleInterface);
    }

    public void ShowWallHealth(float part) => ShowHealth(part);

    /// <summary>All pieces at once.</summary>
    public void Fall()
    {
        foreach (var piece in Childs) piece.unitBattleInterface.Observer.Emit(UnitEventName.Die);
        unitBattleInterface.Observer.Emit(UnitEventName.Die);
    }

    protected override void OnDie() => door?.Object.SetActive(false);

    /// <summary>The whole wall stands again; it can be hit anew when it has risen.</summary>
    public override void Revive()
    {
        if (pieces.Count == 0) return;
        Rise();
        foreach (var piece in Childs) piece.Rise();
        Recover().Forget($"The return of {unitBattleInterface}");
    }

    void Rise()
    {
        base.Revive();
        OnUpdateView();
    }

    async Task Recover()
    {
        await Wait.Seconds(levelView.animator.Length("Respawn") + .3f, Clock.Unscaled, SceneLoadAsync.WhileScene);
        if (pieces.Count == 0) return;
        pieces[^1].ResetHealth();
        EventGamePlayManager.Emit(EventName.GamePlay.BuildingRevive, pieces[^1]);
    }
}
