namespace Lanternhold;

/// <summary>Leads one troop: it marches to its place, fights around it on this side of the fence, and comes back when it has strayed too long.</summary>
sealed class MiniMapTroopController
{
    enum March { There, Guard, Back }

    readonly TroopsDataContainer unit;
    readonly Listeners own;
    MiniMapFormationLureData config = new();
    Vector2 destination = new(float.NaN);

    /// <summary>Archers stand so far behind those who strike from near, towards the keep.</summary>
    const float behind = 1.5f;
    Vector2 place;

    March march;
    bool isLeft;

    /// <summary>It was sent home, and guards its hall as all do who have no order.</summary>
    bool isAtHome;

    /// <summary>How far around its place it fights.</summary>
    float Range => isAtHome ? HomeGuard.Near : config.distGuardRange;

    /// <summary>Who has hit it; it goes after him for a while.</summary>
    UnitBattleInterface? tauntTarget;
    float timeTaunt, timeOutGuardRange;

    /// <summary>Who beats the hero, a comrade or a house next door, and when he last did. Next door is so many times farther than whom it meets by itself; and from so far somebody will soon be there.</summary>
    (UnitBattleInterface? Enemy, double At) robber;
    const float nextDoor = 1.8f, soon = 14;

    /// <summary>Who comes so near to its place is met there, also in a gate.</summary>
    const float step = 2;

    /// <summary>So much of a boss stands before his middle.</summary>
    const float stout = 1.2f;

    /// <summary>Seconds from one look for a fence to the next.</summary>
    const float look = .25f;

    double looksAt;
    bool isFenced;

    /// <summary>So much farther off than it stops it goes back when there is nobody to fight: else a fence would be guarded from outside.</summary>
    const float strays = 1;

    public MiniMapTroopController(TroopsDataContainer unit)
    {
        this.unit = unit;
        own = new() { { UnitEventName.WasAttacked, HandleWasAttacked } };
        own.Begin(unit.Observer);
    }

    /// <summary>Whoever is sent to the place that he guards goes on with it.</summary>
    public void SetDelivery(MiniMapLureData order)
    {
        (config, isLeft, isAtHome) = (order.Config, order.isLeft, order is { isLeft: true, isHoldPosition: false });
        if (order.targetLurePosition == destination) return;
        (destination, march, tauntTarget, timeTaunt, timeOutGuardRange) = (order.targetLurePosition, March.There, null, 0, 0);
        place = destination;
        if (Whom.IsArcher(unit) && BattleManager.mainBuilding is { } keep && keep.UnitTransform.Position - destination is var home && home.Length() > 2 * behind)
            place = PathGrid.Current?.NearestFree(destination + behind * home.Direction()) ?? destination;
    }

    public void Remove()
    {
        own.End();
        unit.Observer.Emit(UnitEventName.MiniMapEndLure);
        // who follows the hero goes on with it
        if (unit.move is not { IsLuring: true }) Stand();
    }

    /// <summary>On the way to its place nobody holds it up before it is near.</summary>
    void HandleWasAttacked(TakeDamageBaseDelivery hit) { if (tauntTarget == null && (march != March.There || DistanceTo(destination) <= Range)) (tauntTarget, timeTaunt) = (hit.GetAttacker(), 0); }

    /// <summary>Whom it can't reach it leaves to others.</summary>
    bool CanReach(UnitBattleInterface enemy) => unit.detectTarget is { } eyes && (eyes.layers >> enemy.Unit.Object.Layer & 1) != 0;

    /// <summary>Whoever hits it from as near as it guards draws it out, also from behind a fence.</summary>
    UnitBattleInterface? Taunter => tauntTarget is { } enemy && !BattleManager.IsDie(enemy)
        && (march != March.Guard || CanReach(enemy) && DistanceTo(enemy.UnitTransform.Position) <= Range) ? enemy : null;

    /// <summary>Somebody is beaten. For who is farther off than it guards, it does not leave a road on which others come; and over a fence it helps houses only. From home it helps all that it sees, fences too.</summary>
    public void Help(UnitBattleInterface beaten, UnitBattleInterface enemy)
    {
        var far = Vector2.Distance(beaten.UnitTransform.Position, destination);
        if (far > (isAtHome ? HomeGuard.Sight : nextDoor * Range) || !isAtHome && beaten.Is(UnitTag.Wall)) return;
        if (Robber != null && Robber != enemy || !CanReach(enemy) || far > Range && !ComesBy(enemy) && IsNeeded) return;
        if (beaten.Is(UnitTag.Building) || FenceLine.Before(destination, enemy.UnitTransform.Position) == null) robber = (enemy, Time.Now);
    }

    UnitBattleInterface? Robber => Time.Now < robber.At + config.maxTimeTaunt && !BattleManager.IsDie(robber.Enemy) ? robber.Enemy : null;

    /// <summary>Who was given to its squad is met a few steps before the place that it guards; and as long as nobody comes there, also who has got past it, and is still next door.</summary>
    UnitBattleInterface? MeetThief()
    {
        var (past, least) = ((UnitBattleInterface?)null, float.MaxValue);
        foreach (var guest in BattleManager.enemyList)
        {
            var far = Vector2.Distance(guest.UnitTransform.Position, destination);
            if (far > nextDoor * Range || !CanReach(guest)) continue;
            if (far <= Range + step && guest.Minds is TroopsDataContainer one && one.BuildingSpawnUniqueId == unit.BuildingSpawnUniqueId) return Meet(guest);
            if (far < least && IsPast(guest)) (past, least) = (guest, far);
        }
        return past == null || IsNeeded ? null : Meet(past);
    }

    UnitBattleInterface Meet(UnitBattleInterface guest)
    {
        robber = (guest, Time.Now);
        return guest;
    }

    /// <summary>He is nearer to the keep than its place.</summary>
    bool IsPast(UnitBattleInterface guest) => BattleManager.mainBuilding is { UnitTransform.Position: var keep } && Vector2.Distance(guest.UnitTransform.Position, keep) < Vector2.Distance(destination, keep);

    float DistanceTo(Vector2 place) => Vector2.Distance(unit.UnitTransform.Position, place);

    public void Update(bool isNight)
    {
        if (unit.move is not { IsMiniMapLuring: true }) return;
        UpdateTroopCondition();
        if (!isNight)
        {
            if (march == March.There) MoveTo(place); else Stand();
        }
        else if (!BattleManager.IsDie(unit)) UpdateTroopInNight();
    }

    /// <summary>Only a few are left of the night: those who wait for them would wait for ever.</summary>
    bool IsLastHunt => isLeft && BattleManager.IsLastFew && !IsNeeded;

    /// <summary>It can hit somebody who will soon be here, and does not walk past everybody: nobody on another road calls it away.</summary>
    bool IsNeeded => BattleManager.enemyList.Exists(guest => guest.GetTargetToAttack() == null && guest.Minds is not BuildingDataContainer && Vector2.Distance(guest.UnitTransform.Position, destination) < soon && CanReach(guest) && ComesBy(guest));

    /// <summary>His way to the keep leads past its place.</summary>
    bool ComesBy(UnitBattleInterface guest) => BattleManager.mainBuilding is { } keep && destination.AwayFrom(guest.UnitTransform.Position, keep.UnitTransform.Position) < config.distGuardRange / 2;

    void UpdateTroopCondition()
    {
        if (tauntTarget != null && (timeTaunt += Time.Delta) >= config.maxTimeTaunt) tauntTarget = null;
        switch (march)
        {
            // by night it is there as soon as it is near: a crowd has no room at one place
            case March.There when BattleManager.IsNight && DistanceTo(destination) <= Range:
            case March.There when DistanceTo(place) <= Rng.Game.Range(config.minDistStopMove, config.maxDistStopMove):
            case March.Back when DistanceTo(place) <= Rng.Game.Range(config.minDistStopRetreat, config.maxDistStopRetreat):
                (march, timeOutGuardRange) = (March.Guard, 0);
                break;
            case March.Guard when !IsLastHunt && Robber == null && DistanceTo(destination) > Range && (timeOutGuardRange += Time.Delta) >= config.maxTimeOutOfRange:
                march = March.Back;
                break;
        }
    }

    void UpdateTroopInNight()
    {
        if (EffectInGameService.IsCC(unit)) unit.Observer.Idle();
        else if (BossMark.WayOut(unit.UnitTransform.Position) is { } outside && !EffectInGameService.IsRoot(unit)) Walk(outside);
        else if ((march == March.Guard || tauntTarget != null || DistanceTo(destination) <= Range + step) && unit.GetTargetToAttack() is { } near)
        {
            SoundManager.SoundCombatLoopAddCondition(unit.UnitId);
            unit.Observer.Attack(near);
        }
        else if (EffectInGameService.IsRoot(unit)) Stand();
        else if (Taunter is { } hits) MoveTo(hits.UnitTransform.Position);
        else if (march != March.Guard) MoveTo(place);
        else if (unit.GetDetectTarget() is { } far && (IsLastHunt || IsAround(far))) MoveTo(UpTo(far.UnitTransform.Position));
        else if ((Robber ?? MeetThief()) is { } beats) MoveTo(beats.GetTargetToAttack()?.Is(UnitTag.Wall) == true ? UpTo(beats.UnitTransform.Position) : beats.UnitTransform.Position);
        else if (DistanceTo(place) > config.maxDistStopMove + strays) MoveTo(place);
        else Stand();
    }

    /// <summary>Who waits on the other side of a fence draws nobody out, but who strikes at it, or at anything else here, does.</summary>
    bool IsAround(UnitBattleInterface guest)
    {
        var enemy = guest.UnitTransform.Position;
        var far = Vector2.Distance(enemy, destination) - (BattleManager.IsBoss(guest) ? stout : 0);
        if (far <= Range && guest.GetTargetToAttack() is { } beaten && beaten.Is(UnitTag.Building)) return true;
        if (Time.Now >= looksAt)
        {
            looksAt = Time.Now + look;
            isFenced = FenceLine.Before(destination, enemy) != null;
        }
        return far <= (isFenced ? step : Range);
    }

    /// <summary>Whoever strikes at a fence is met in its gate, or waited for behind it: the way around it would lead out to all others.</summary>
    Vector2 UpTo(Vector2 enemy) => IsLastHunt ? enemy : FenceLine.Held(destination, enemy) ?? enemy;

    /// <summary>It waits beside what a boss is about to strike.</summary>
    void MoveTo(Vector2 place)
    {
        if (BossMark.IsTight(place)) Stand();
        else Walk(place);
    }

    void Walk(Vector2 place)
    {
        SoundManager.SoundTroopMoveLoopAddCondition();
        unit.Observer.Emit(UnitEventName.MiniMapLure, place);
    }

    void Stand() => unit.Observer.Emit(UnitEventName.MiniMapIdle);
}
