namespace Lanternhold;

/// <summary>How a unit gets about.</summary>
public abstract class ICharacterMove : Component
{
    public UnitBattleInterface unit = null!;

    /// <summary>The battle is decided: nobody walks any more.</summary>
    public bool isFinishGame;

    public void SetUnit(UnitBattleInterface unit)
    {
        this.unit = unit;
        isFinishGame = false;
        Buses.EventGamePlayManager.Listen(EventName.GamePlay.RevertData, RevertData, replace: true);
        Buses.EventGamePlayManager.Listen(EventName.GamePlay.LoseInNight, OnFinishGame, replace: true);
        Buses.EventGamePlayManager.Listen(EventName.GamePlay.Win, OnFinishGame, replace: true);
        OnInit();
    }

    public void RemoveUnit()
    {
        OnRemoveUnit();
        Buses.EventGamePlayManager.Stop(EventName.GamePlay.RevertData, RevertData);
        Buses.EventGamePlayManager.Stop(EventName.GamePlay.LoseInNight, OnFinishGame);
        Buses.EventGamePlayManager.Stop(EventName.GamePlay.Win, OnFinishGame);
    }

    void RevertData() => isFinishGame = false;
    protected virtual void OnFinishGame() => isFinishGame = true;

    public abstract void OnInit();
    public abstract void OnRemoveUnit();

    /// <summary>Follows the hero's call.</summary>
    public virtual bool IsLuring => false;
    /// <summary>On its way by an order from the map.</summary>
    public virtual bool IsMiniMapLuring => false;
    public virtual bool IsEndDurationLure => false;
    public virtual bool IsUsingAIPath => false;
}
