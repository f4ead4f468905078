namespace Lanternhold;

/// <summary>The castle shoots for itself. When it falls, the battle is lost.</summary>
public sealed class BuildingCastleView : BuildingBaseUnitView
{
    /// <summary>Where that hangs above the keep's foot.</summary>
    public static readonly (Vector2 Middle, Vector2 Half) Lantern = (new(0, 3.9f), new(.7f, .9f));

    [Field(Required = true)] public BuildingTowerBasicAttack basicAtk = null!;

    protected override void OnAfterInit()
    {
        basicAtk.Enabled = false;
        basicAtk.SetUnit(unitBattleInterface, levelView.animator);
    }

    protected override void OnStartNight()
    {
        if (Level == 0) return;
        basicAtk.Enabled = true;
        basicAtk.SetBattle();
    }

    protected override void OnFinishNight() => basicAtk.Enabled = false;

    protected override void OnDie()
    {
        basicAtk.Enabled = false;
        Tell().Forget("The fall of the castle");

        static async Task Tell()
        {
            await Wait.Frames(1, SceneLoadAsync.WhileScene);
            EventGamePlayManager.Emit(EventName.GamePlay.BuildingMainDie);
        }
    }
}
