namespace Lanternhold;

/// <summary>How a unit gets about.</summary>
public abstract class ICharacterMove : Component
{
    Listeners? heard;
    double nextTurn;

    public UnitBattleInterface unit = null!;

    /// <summary>The battle is decided: nobody walks any more.</summary>
    public bool isFinishGame;

    public void SetUnit(UnitBattleInterface unit)
    {
        this.unit = unit;
        isFinishGame = false;
        (heard ??= new()
        {
            { EventName.GamePlay.RevertData, RevertData }, { EventName.GamePlay.LoseInNight, OnFinishGame }, { EventName.GamePlay.Win, OnFinishGame },
        }).Begin(EventGamePlayManager);
        OnInit();
    }

    public void RemoveUnit()
    {
        OnRemoveUnit();
        heard?.End();
    }

    void RevertData() => isFinishGame = false;
    protected virtual void OnFinishGame() => isFinishGame = true;

    /// <summary>Looks that way, but not too often, so that nobody flickers in a crowd.</summary>
    protected void TurnTo(float x, float interval)
    {
        if (Time.Now < nextTurn || MathF.Abs(x - Object.Position.X) < 0.02f) return;
        nextTurn = Time.Now + interval;
        unit.Observer.Emit(UnitEventName.Rotate, x < Object.Position.X);
    }

    public abstract void OnInit();
    public abstract void OnRemoveUnit();

    /// <summary>Follows the hero's call.</summary>
    public virtual bool IsLuring => false;
    /// <summary>On its way by an order from the map.</summary>
    public virtual bool IsMiniMapLuring => false;
    public virtual bool IsEndDurationLure => false;
    public virtual bool IsUsingAIPath => false;

    /// <summary>World units a second, also where it hurries.</summary>
    public virtual float Speed => unit.GetStat(RPGStatType.MoveSpeed);

    /// <summary>It would walk, but others or something closed keep it where it is.</summary>
    public virtual bool IsWaiting => false;
}
