namespace Lanternhold;

/// <summary>
/// Walks where the night's commands send a troop. When the hero calls it follows him, and fights whoever comes near him; where the call ends it stays,
/// and does the same there. The map's orders lead it the same way. One that has a post goes back there when there is nobody to fight.
/// </summary>
public class TroopMove : ICharacterMove
{
    const float ROTATE_TIME = 0.1f;

    [Field(Required = true)] public PathAgent pathAgent = null!;

    readonly HomeWatch watch;
    Listeners? heard, game;
    bool isMove, isLure, isMiniMapLure, endLure = true, isStartDie, isOwnStep, isBehind;
    Vector2 cachePosition, miniMapPlace;
    float randomMagnique;

    /// <summary>Whom the last command named.</summary>
    protected UnitBattleInterface? target { get; private set; }

    /// <summary>Told by "SetPositionToComeback"; without one it stays where it is.</summary>
    Vector2? post;

    /// <summary>Where the hero left it.</summary>
    Vector2? held;

    /// <summary>There it goes when there is nobody to fight.</summary>
    protected Vector2? Home => held ?? post;

    public TroopMove() => watch = new(this);

    public override bool IsLuring => isLure;
    public override bool IsMiniMapLuring => isMiniMapLure && !isLure;
    public override bool IsEndDurationLure => endLure;
    public override bool IsUsingAIPath => true;
    public override bool IsWaiting => isMove && pathAgent.ReachedEnd;
    public override Vector2? Ground => isLure ? BattleManager.lurePoint?.Position : held;

    public override void OnInit()
    {
        (isMove, isLure, isMiniMapLure, endLure, isStartDie, isBehind, target, post, held) = (false, false, false, true, false, false, null, null, null);
        randomMagnique = Rng.Game.Range(0.5f, 3f);
        watch.Begin();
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
        if (isOwnStep) return;
        (isLure, endLure, target) = (false, true, value);
        Walk(target == null ? Object.Position : Ground is { } ground ? Towards(target) ?? ground : watch.Towards(target));
    }

    void OnAttack(UnitBattleInterface value)
    {
        if (isOwnStep && isMove) Stand();
        else if (!isOwnStep && (isMove || !endLure)) Hold();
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
            if (isMove) Stand();
            return;
        }
        if (isMove || !endLure) Hold();
        if (Home is { } place && Vector2.Distance(Object.Position, place) > randomMagnique + 1 && !EffectInGameService.IsCC(unit) && !EffectInGameService.IsRoot(unit))
            (endLure, cachePosition) = (false, place);
    }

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
        if (!isStartDie) (isLure, isBehind, endLure, pathAgent.CanMove, held) = (true, true, true, true, null);
    }

    void EndLure()
    {
        if (!isLure) return;
        (isLure, endLure, target) = (false, false, null);
        held = cachePosition = BattleManager.lurePoint?.Position ?? Object.Position;
    }

    void OnMiniMapLure(Vector2 place)
    {
        isMiniMapLure = isMove = true;
        held = null;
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
        if (isLure) Follow(BattleManager.lurePoint?.Position ?? Object.Position);
        else if (isMiniMapLure && isMove) Lead(miniMapPlace);
        else if (!endLure)
        {
            Lead(cachePosition);
            if (Vector2.Distance(Object.Position, cachePosition) <= randomMagnique) unit.Observer.Idle();
        }
    }

    /// <summary>Beside the hero it fights whoever comes near him. First it comes there, whoever stands before it, and so it does when he rides off.</summary>
    void Follow(Vector2 hero)
    {
        if (EffectInGameService.IsCC(unit)) return;
        var far = Vector2.Distance(Object.Position, hero);
        isBehind = far > (isBehind ? HeroLure.Guard / 2 : HeroLure.Guard);
        if (!isBehind && BattleManager.IsNight && unit is CharacterContainer { detectTarget: TroopDetectTarget eyes, detectToAttackTarget: TroopDetectToAttack arms } && eyes.Nearest() is { } foe && Towards(foe) is { } place)
        {
            if (arms.Nearest() is { } near) OwnStep(walks: false, near);
            else Lead(place);
        }
        else Lead(hero + HeroLure.PlaceOf(unit));
    }

    /// <summary>So near to somebody it goes: no farther than the ground that it holds; nowhere for who can't be reached from there.</summary>
    Vector2? Towards(UnitBattleInterface foe)
    {
        var place = foe.UnitTransform.Position;
        if (Ground is not { } ground || Vector2.Distance(place, ground) is var far && far <= HeroLure.Guard) return place;
        return far <= HeroLure.Guard + MathF.Max(1, unit.GetStat(RPGStatType.AttackRange)) ? ground + (place - ground) * (HeroLure.Guard / far) : null;
    }

    /// <summary>A step of a way on which the night gives it no commands: the others on its channel hear of it all the same.</summary>
    void Lead(Vector2 to)
    {
        OwnStep(walks: true);
        Walk(to);
    }

    void OwnStep(bool walks, UnitBattleInterface? foe = null)
    {
        isOwnStep = true;
        if (foe != null) unit.Observer.Attack(foe);
        else if (walks) unit.Observer.Move(null);
        else unit.Observer.Idle();
        isOwnStep = false;
    }

    protected void Walk(Vector2 to)
    {
        pathAgent.Destination = to;
        TurnTo(IsUsingAIPath ? pathAgent.NextPoint.X : to.X, ROTATE_TIME);
    }
}
