namespace Lanternhold;

/// <summary>
/// Walks where the night's commands send a troop. When the hero calls it follows him; after that it goes back to where he last was.
/// The map's orders lead it the same way. One that has a post goes back there when there is nobody to fight.
/// </summary>
public class TroopMove : ICharacterMove
{
    const float ROTATE_TIME = 0.1f;

    /// <summary>Who follows the call is as fast as the hero, up to his gallop by night.</summary>
    const float fastest = 6;

    [Field(Required = true)] public PathAgent pathAgent = null!;

    Listeners? heard, game;
    bool isMove, isLure, isMiniMapLure, endLure = true, isStartDie, isOwnStep;
    Vector2 cachePosition, miniMapPlace;
    float randomMagnique;

    /// <summary>Whom the last command named.</summary>
    protected UnitBattleInterface? target { get; private set; }

    /// <summary>Told by "SetPositionToComeback"; without one it stays where it is.</summary>
    protected Vector2? post { get; private set; }

    public override bool IsLuring => isLure;
    public override bool IsMiniMapLuring => isMiniMapLure && !isLure;
    public override bool IsEndDurationLure => endLure;
    public override bool IsUsingAIPath => true;
    public override float Speed => pathAgent.MaxSpeed;
    public override bool IsWaiting => isMove && pathAgent.ReachedEnd;

    public override void OnInit()
    {
        (isMove, isLure, isMiniMapLure, endLure, isStartDie, target, post) = (false, false, false, true, false, null, null);
        randomMagnique = Rng.Game.Range(0.5f, 3f);
        (pathAgent.CanMove, pathAgent.Enabled) = (true, true);
        (heard ??= new()
        {
            { UnitEventName.Move, OnMovement }, { UnitEventName.Idle, NotMove }, { UnitEventName.Attack, OnAttack }, { UnitEventName.Die, StartDie },
            { UnitEventName.OnLure, OnLure }, { UnitEventName.EndLure, EndLure }, { UnitEventName.Teleport, Teleport },
            { UnitEventName.MiniMapLure, OnMiniMapLure }, { UnitEventName.MiniMapIdle, OnMiniMapIdle }, { UnitEventName.MiniMapEndLure, OnMiniMapEndLure },
            { UnitEventName.SetPositionToComeback, place => post = place },
        }).Begin(unit.Observer);
        (game ??= new() { { EventName.GamePlay.FinishNight, FinishNight } }).Begin(Buses.EventGamePlayManager);
    }

    public override void OnRemoveUnit()
    {
        heard?.End();
        game?.End();
        Hold();
    }

    protected override void OnFinishGame()
    {
        base.OnFinishGame();
        Hold();
    }

    void FinishNight()
    {
        Hold();
        pathAgent.CanMove = false;
    }

    void Hold()
    {
        (isLure, endLure) = (false, true);
        Stand();
    }

    /// <summary>Others may still push it aside a little.</summary>
    void Stand()
    {
        isMove = false;
        pathAgent.Destination = Object.Position;
        pathAgent.MaxSpeed = 0.5f;
    }

    // ---- commands, one each step

    void OnMovement(UnitBattleInterface? value)
    {
        if (isFinishGame || isStartDie) return;
        isMove = true;
        pathAgent.MaxSpeed = unit.GetStat(RPGStatType.MoveSpeed) is > 0 and var speed ? speed : 1;
        if (isLure && isOwnStep && BattleManager.mainHero is { } hero) pathAgent.MaxSpeed = Math.Min(hero.GetStat(RPGStatType.MoveSpeed), fastest);
        if (isOwnStep) return;
        (isLure, endLure, target) = (false, true, value);
        Walk(target == null ? Object.Position : WayTo(target));
    }

    /// <summary>
    /// Archers come up to a fence and shoot over it, and whoever is with the hero leaves it only with him. Out they go for who already strikes there, farther off than they reach,
    /// and for the last few of a night.
    /// </summary>
    Vector2 WayTo(UnitBattleInterface enemy)
    {
        var place = enemy.UnitTransform.Position;
        var hero = HeroLure.IsHis(unit) ? BattleManager.lurePoint : null;
        if (BattleManager.IsLastFew || hero == null && !Whom.IsArcher(unit) || FenceLine.Before((hero ?? Object).Position, place) is not { } inside) return place;
        return enemy.GetTargetToAttack() != null && Vector2.Distance(inside, place) > unit.GetStat(RPGStatType.AttackRange) ? place : inside;
    }

    void OnAttack(UnitBattleInterface value)
    {
        if (isMove || !endLure) Hold();
        target = value;
        TurnTo(value.UnitTransform.Position.X, ROTATE_TIME);
    }

    void NotMove()
    {
        if (isOwnStep) return;
        target = null;
        if (isLure)
        {
            // something holds it fast; then it goes on after him
            Stand();
            return;
        }
        if (isMove || !endLure) Hold();
        if ((post ?? Door) is { } place && Vector2.Distance(Object.Position, place) > randomMagnique + 1 && !EffectInGameService.IsCC(unit) && !EffectInGameService.IsRoot(unit))
            (endLure, cachePosition) = (false, place);
    }

    /// <summary>Who guards his hall goes back there.</summary>
    Vector2? Door => unit is TroopsDataContainer { detectTarget: TroopDetectTarget { Guarded: { } door } } ? door : null;

    void StartDie()
    {
        Hold();
        isStartDie = true;
        pathAgent.CanMove = false;
    }

    void Teleport(Vector2 place) => pathAgent.Teleport(place);

    // ---- the hero's call, and the map's orders

    void OnLure()
    {
        if (!isStartDie) (isLure, endLure, pathAgent.CanMove) = (true, true, true);
    }

    void EndLure()
    {
        if (!isLure) return;
        (isLure, endLure, target) = (false, false, null);
        cachePosition = BattleManager.lurePoint?.Position ?? Object.Position;
    }

    void OnMiniMapLure(Vector2 place)
    {
        isMiniMapLure = isMove = true;
        miniMapPlace = place;
    }

    void OnMiniMapEndLure() => isMiniMapLure = false;

    void OnMiniMapIdle()
    {
        if (isMove) Hold();
        OwnStep(walks: false);
    }

    public override void OnFrame()
    {
        if (isFinishGame || isStartDie) return;
        if (isLure)
        {
            if (!EffectInGameService.IsCC(unit)) Lead(BattleManager.lurePoint is { } hero ? HeroLure.PlaceOf(unit, hero.Position) : Object.Position);
        }
        else if (isMiniMapLure && isMove) Lead(miniMapPlace);
        else if (!endLure)
        {
            Lead(cachePosition);
            if (Vector2.Distance(Object.Position, cachePosition) <= randomMagnique) unit.Observer.Idle();
        }
    }

    /// <summary>A step of a way on which the night gives it no commands: the others on its channel hear of it all the same.</summary>
    void Lead(Vector2 to)
    {
        OwnStep(walks: true);
        Walk(to);
    }

    void OwnStep(bool walks)
    {
        isOwnStep = true;
        if (walks) unit.Observer.Move(null);
        else unit.Observer.Idle();
        isOwnStep = false;
    }

    protected void Walk(Vector2 to)
    {
        pathAgent.Destination = to;
        TurnTo(IsUsingAIPath ? pathAgent.NextPoint.X : to.X, ROTATE_TIME);
    }
}
