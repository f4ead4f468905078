namespace Lanternhold;

/// <summary>The way on which the hero rides by himself, from corner to corner, until he is there or comes no nearer: to a place, after an enemy, or around what stops him while he is led.</summary>
sealed class HeroWay
{
    /// <summary>So near to a place he has arrived, and so many seconds without coming nearer until he gives it up.</summary>
    public const float Near = .35f, Patience = .5f;

    /// <summary>So near to a corner he turns to the next one, if he can ride there straight.</summary>
    const float turn = .7f;

    /// <summary>So often he looks for another way from where something has stopped him.</summary>
    const int looks = 3;

    /// <summary>What is free around a place that is in no wood.</summary>
    const float room = .8f;

    /// <summary>How often he looks where his prey is, and which part of his reach he uses, so that a step of the other does not end the fight.</summary>
    const float look = .25f, close = .75f;

    /// <summary>So near to each other enemies are one crowd, which he goes after when one of it has fallen.</summary>
    const float together = 4.5f;

    /// <summary>By himself he goes no farther for the next one.</summary>
    const float step = 1.5f;

    /// <summary>Whom something stops, and who is still led the same way after so many seconds, rides around it to a place so far ahead, or to a nearer one.</summary>
    const float atOnce = .15f, ahead = 7, least = 2;

    /// <summary>The same for whom it only turns aside, so that he still comes at least so far: mostly he is past it by then.</summary>
    const float aside = .7f, budged = .1f;

    /// <summary>No way around is so many times longer than straight on, and so much more: he would ride off where nobody leads him.</summary>
    const float longer = 1.6f, more = 2;

    /// <summary>So near before him a shore stops him. He stands there, whatever lies beyond the water.</summary>
    const float shore = 1;

    /// <summary>A finger that moves so far from where it pointed means another place.</summary>
    const float elsewhere = 3;

    readonly List<Vector2> corners = [];
    readonly List<Collider> found = [];
    (float Distance, double At) nearest;
    bool squeezes;
    int looked;

    /// <summary>Whom he goes after, from how near he can strike, and when he looks again where that one is.</summary>
    (UnitBattleInterface? Enemy, float Reach, double Look) prey;

    /// <summary>Where the one fell whom the player meant. Those around it are meant, too, and nobody farther away.</summary>
    Vector2? fell;

    /// <summary>Who comes to a crowd stops where he can strike the first of it. Who stands before it already means just the one whom he goes after.</summary>
    bool isComing;

    /// <summary>The golden place to which he was sent, and where it lay then: he stays with it, also when he has come there.</summary>
    (BossMark? Mark, Vector2 Place) golden;

    /// <summary>He is led, and this only goes around something.</summary>
    bool goesAround;

    /// <summary>Where he last got on in the direction in which he is led, and which that is. Along a bank he may ride for long without getting on.</summary>
    (Vector2 Place, double At) stood;
    Vector2 heading;

    /// <summary>The same in any direction.</summary>
    (Vector2 Place, double At) budges;

    /// <summary>Nobody leads him on it.</summary>
    public bool IsOwn => IsLeft && !goesAround;
    public bool IsLeft => corners.Count > 0;
    public Vector2 Goal => corners[^1];

    /// <summary>Whom he goes after, until that one has fallen.</summary>
    public UnitBattleInterface? Prey => BattleManager.IsDie(prey.Enemy) ? null : prey.Enemy;

    /// <summary>The same, if the player has pointed at that very one.</summary>
    public UnitBattleInterface? Named => fell == null ? Prey : null;

    /// <summary>He has ridden in where trees stand too close for a way back, so he bends the branches aside.</summary>
    public bool IsSqueezing => squeezes && IsLeft;

    /// <summary>The finger that leads him has moved there.</summary>
    public void PointAt(Vector2 place) { if (IsLeft && goesAround && Vector2.Distance(place, Goal) > elsewhere) Clear(); }

    void Clear() => corners.Clear();

    public void End()
    {
        Clear();
        (prey, fell, goesAround, isComing, golden) = (default, null, false, false, default);
    }

    public void Hunt(UnitBattleInterface enemy, UnitBattleInterface hero)
    {
        var reach = Siege.From(enemy, hero.GetStat(RPGStatType.AttackRange));
        (prey, golden) = ((enemy, reach * close, Time.Now + look), default);
        if (Vector2.Distance(enemy.UnitTransform.Position, hero.UnitTransform.Position) < reach) Clear();
        isComing = WeaponServiceInGame.CurrentWeapon is { IsMelee: true } && Beside(enemy.UnitTransform.Position, hero.UnitTransform.Position, prey.Reach) == null;
    }

    /// <summary>Which way he rides now: where he is led, straight to a finger that points there, and by the roads when something has stopped him; or else on his own way.</summary>
    public Vector2 Go(Vector2 hero, Vector2 led, bool isPointed)
    {
        if (led == Vector2.Zero)
        {
            stood = budges = (hero, Time.Now);
            if (goesAround) Clear();
            Chase(hero);
            if (golden.Mark is { } mark) KeepTo(mark, hero);
        }
        else Lead(hero, led, isPointed);
        return IsLeft ? Follow(hero) : led;
    }

    void Lead(Vector2 hero, Vector2 led, bool isPointed)
    {
        var isSteady = isPointed || Vector2.Dot(led.Direction(), heading) > .7f;
        (heading, prey, golden) = (led.Direction(), default, default);
        if (goesAround && isSteady && IsLeft) return;
        Clear();
        if (!isPointed && BehindFence(hero) is { } wanted)
        {
            goesAround = true;
            Plan(hero, wanted);
            return;
        }
        if (!isSteady || Vector2.Dot(hero - stood.Place, heading) > Near) stood = (hero, Time.Now);
        if (Vector2.Distance(hero, budges.Place) > budged || !isSteady) budges = (hero, Time.Now);
        // a finger means a place: he need not bump into what lies before it
        var isBlocked = isPointed && PathGrid.Current?.IsClear(hero, hero + led, throughDoors: true) == false;
        if (!isBlocked && Time.Now < Math.Min(stood.At + aside, budges.At + atOnce)) return;
        var isStill = Time.Now >= budges.At + atOnce;
        stood = (hero, Time.Now);
        if ((isPointed ? hero + led : Behind(hero) ?? Out(hero)) is not { } place) return;
        goesAround = true;
        Plan(hero, place);
        // around the other side he would ride away from where he is led: only out of a corner in which he stands
        if (!isPointed && !isStill && IsLeft && !HeroMove.IsForth(corners[0] - hero, heading)) Clear();
    }

    /// <summary>So near to a fence, or that far from what lies behind it, he turns to its gate; and so much longer that way may be.</summary>
    const float fence = .8f, sought = 12, gate = 10;

    /// <summary>The golden place, or the boss who sees stars, to which he is led although his fence lies between: to its gate he may have to ride back.</summary>
    Vector2? BehindFence(Vector2 hero)
    {
        if (!BattleManager.IsNight || PathGrid.Current is not { } ground || FenceLine.Before(hero, hero + heading * 2 * fence) == null) return null;
        var places = BossMark.Shown.Where(static mark => mark is { IsGoal: true, IsHidden: false }).Select(static mark => mark.Place)
            .Concat(BattleManager.bossList.Where(BossTrick.IsOpen).Select(static boss => boss.UnitTransform.Position));
        return places.Where(IsSought).Select(static place => (Vector2?)place).MinBy(place => Vector2.Distance(place!.Value, hero));

        bool IsSought(Vector2 place) => place - hero is var way && Vector2.Dot(way.Direction(), heading) > .7f && way.Length() is var far && far < sought
            && FenceLine.Before(hero, place) != null && ground.Length(ground.NearestFree(hero), ground.NearestFree(place)) < far + gate;
    }

    /// <summary>Behind what has stopped him, where a short way leads.</summary>
    Vector2? Behind(Vector2 hero)
    {
        if (PathGrid.Current is not { } ground) return null;
        // close to what has stopped him the ground counts as closed
        var from = ground.NearestFree(hero);
        for (var far = ahead; far >= least; far--)
            if (MapEdge.Inside(hero + heading * far, MapEdge.Wood + Near) is var place && ground.Length(from, place) < far * longer + more) return place;
        return null;
    }

    /// <summary>By which side a short way leads around what stops him: 1 is his left; 0 where there is none.</summary>
    public int Side(Vector2 hero)
    {
        if (IsLeft || Behind(hero) is not { } place) return 0;
        Plan(hero, place);
        var to = corners.ConvertAll(corner => corner - hero).Find(to => MathF.Abs(Aside(to)) > Near);
        Clear();
        return HeroMove.IsForth(to, heading) ? MathF.Sign(Aside(to)) : 0;

        float Aside(Vector2 to) => heading.X * to.Y - heading.Y * to.X;
    }

    /// <summary>Deep in a wood, where no short way leads on, it is the way home for whom it lies there.</summary>
    Vector2? Out(Vector2 hero) => !IsOpen(hero) && MapEdge.IsLand(hero + heading * shore) && ModeService.CenterPoint is var keep && Vector2.Dot((keep - hero).Direction(), heading) > .5f ? keep : null;

    /// <summary>After his prey, if he has one.</summary>
    void Chase(Vector2 hero)
    {
        if (prey.Enemy is not { } enemy) return;
        // to those whom the player has not named he goes neither hurt, nor from beside a boss who sees stars
        if (fell is { } crowd && Vector2.Distance(enemy.UnitTransform.Position, crowd) > together
            || (fell != null || BattleManager.IsDie(enemy)) && BattleManager.mainHero is { } rider && (BattleManager.IsInDanger(rider) || BossTrick.IsOpen(rider.GetTargetToAttack())))
        {
            End();
            return;
        }
        if (BattleManager.IsDie(enemy) && Beside(fell ??= enemy.UnitTransform.Position, hero, prey.Reach + step) is { } next) (enemy, prey) = (next, (next, prey.Reach, 0));
        // towards where that one fell he still rides: there are others
        var hasFallen = BattleManager.IsDie(enemy);
        var (at, reach) = (hasFallen && IsLeft ? Goal : enemy.UnitTransform.Position, prey.Reach);
        // beside a boss there may be a place meanwhile to which his trick sends him
        if (!hasFallen && BattleManager.IsBoss(enemy) && BossMark.Meant(at) is var feet && (feet != at || BossMark.GoalAt(at) != null) && !BossMark.Bars(hero, feet)) (at, reach) = (feet, Near);
        // whom he was told to strike he strikes from where he stands, until he no longer reaches him
        var isNear = Vector2.Distance(hero, at) < reach / (IsLeft || fell != null ? 1 : close) || isComing && !BossTrick.IsOpen(enemy) && Beside(at, hero, reach) != null;
        if (isNear) Clear();
        if (hasFallen && !IsLeft) prey = default;
        else if (!hasFallen && !isNear && Time.Now >= prey.Look)
        {
            prey.Look = Time.Now + look;
            Plan(hero, at);
        }
    }

    /// <summary>Nobody behind a fence or a gate: the player has not sent him there.</summary>
    static UnitBattleInterface? Beside(Vector2 fallen, Vector2 hero, float most)
    {
        var (next, nearest) = (default(UnitBattleInterface), together);
        foreach (var enemy in BattleManager.enemyList)
            if (HeroLure.CanBeHurt(enemy) && !BattleManager.IsBoss(enemy) && enemy.UnitTransform.Position is var place && Vector2.Distance(place, fallen) is var far && far < nearest
                && Vector2.Distance(place, hero) < most && PathGrid.Current?.IsClear(hero, place) != false) (next, nearest) = (enemy, far);
        return next;
    }

    /// <summary>There, or into the middle of the golden place that is meant.</summary>
    public void RideTo(Vector2 hero, Vector2 place)
    {
        place = BossMark.Meant(place);
        Plan(hero, place);
        golden = (BossMark.GoalAt(place), place);
    }

    /// <summary>It wanders, and he goes where it is now. One that is far from there all at once is another one.</summary>
    void KeepTo(BossMark mark, Vector2 hero)
    {
        if (Vector2.Distance(mark.Place, golden.Place) is > Near and var far && far < Near + mark.Radius && !mark.IsFollowing && BossMark.Shown.Contains(mark)) RideTo(hero, mark.Place);
    }

    public void Plan(Vector2 hero, Vector2 place)
    {
        (looked, golden) = (0, default);
        Look(hero, place);
    }

    void Look(Vector2 hero, Vector2 place)
    {
        if (PathGrid.Current is not { } ground) return;
        ground.Route(hero, ground.Reached(hero, place), corners);
        // those who come from beyond the map also walk below the trees at its edge
        for (var i = 0; i < corners.Count; i++) corners[i] = MapEdge.Inside(corners[i], MapEdge.Wood + Near);
        (squeezes, nearest) = (false, (float.MaxValue, Time.Now));
    }

    /// <summary>From where the hero stands; zero when the way has ended.</summary>
    public Vector2 Follow(Vector2 hero)
    {
        while (corners.Count > 1 && Vector2.Distance(corners[0], hero) is var left && (left < Near || left < turn && PathGrid.Current?.IsClear(hero, corners[1], throughDoors: true) == true))
        {
            corners.RemoveAt(0);
            nearest = (float.MaxValue, Time.Now);
        }
        var way = corners[0] - hero;
        var distance = way.Length();
        if (distance < nearest.Distance - .05f) nearest = (distance, Time.Now);
        if (distance > Near && Time.Now < nearest.At + Patience) return way;
        if (distance > Near && looked++ < looks)
        {
            Look(hero, Goal);
            return corners[0] - hero;
        }
        if (distance > Near && !squeezes && IsOpen(Goal))
        {
            (squeezes, nearest) = (true, (distance, Time.Now));
            return way;
        }
        Clear();
        return Vector2.Zero;
    }

    /// <summary>Neither in a wood or a pond, nor behind one that has no way in.</summary>
    bool IsOpen(Vector2 place) => Physics.OverlapCircle(place, room, 1 << GameConstant.Faction.Layer.Land, found) == 0 && PathGrid.Current?.IsEnclosed(place) == false;
}
