namespace Lanternhold;

/// <summary>
/// Whom the hero can hit: everybody in a circle around him, known as soon as they enter it, nearest first. He holds the post where the player has put him:
/// to a fight just outside of that circle he leaps up with his blow, or answers from where he stands; and he returns when it is over.
/// </summary>
public sealed class HeroDetectToAttack : ICharacterAttackTarget
{
    const float Least = 2;

    [Field(Required = true)] public CircleCollider area = null!;

    /// <summary>World units that he leaps from his post to a fight, and which part of his reach he then uses: who fights moves about. With what flies he helps so much farther off instead.</summary>
    const float leap = 1.5f, close = .75f, farther = 2.5f;

    /// <summary>Where the player has put him, where he goes by himself, and where he was seen last.</summary>
    Vector2 post, step, stood;
    const float carried = .5f;

    /// <summary>He came there hurt, or was led away from who is nearest: he was to get out of a fight, and does not go back to it by himself.</summary>
    bool hasFled;

    /// <summary>From there he was sent to where he is; nothing while nobody sends him.</summary>
    Vector2? left;

    /// <summary>A shorter way back is no flight.</summary>
    const float back = .6f;

    Listeners? game;
    float time;
    UnitBattleInterface? beyond;

    protected override float Radius => MathF.Max(Least, unit?.GetStat(RPGStatType.AttackRange) ?? 0);
    protected override bool IsLost(UnitBattleInterface target) => BattleManager.IsDie(target);

    public override void OnCreate()
    {
        intervalTimeRefresh = Rng.Game.Range(0.2f, 0.3f);
        for (var layer = 0; layer < 32; layer++)
            Physics.SetContact(Object.Layer, layer, layer is GameConstant.Faction.Layer.Enemy or GameConstant.Faction.Layer.Fly);
    }

    public override void OnInit()
    {
        area.Enabled = false;
        (game ??= new()
        {
            { EventName.GamePlay.StartNight, UpdateRadius }, { EventName.GamePlay.LoseInNight, LoseInNight },
            { EventName.GamePlay.FinishNight, LoseInNight },
        }).Begin(Buses.EventGamePlayManager);
    }

    public override void RemoveUnit()
    {
        game?.End();
        LoseInNight();
    }

    public void UpdateRadius() => (area.radius, area.Enabled, post, left, hasFled) = (Radius, true, Object.Position, null, false);

    void LoseInNight()
    {
        (area.Enabled, beyond, urges, isAnyWrecked) = (false, null, 0, false);
        ClearTarget();
    }

    public override void OnTriggerEnter(Collider other)
    {
        if (IsTargetValid(other.Tag) && other.Unit() is { } found && !BattleManager.IsDie(found)) AddTarget(found);
    }

    public override void OnTriggerLeave(Collider other)
    {
        if (other.Unit() is { } gone) RemoveTarget(gone);
    }

    public override void OnFrame()
    {
        if (Joystick.Goal == step && BossMark.Bars(Object.Position, step)) Joystick.StepTo(Object.Position);
        if (IsPut) (left, post) = (left ?? Object.Position, Object.Position);
        else if (left is { } from) (left, hasFled) = (null, !BattleManager.IsDie(unit) && (BattleManager.IsInDanger(unit) || IsLedAway(from)));
        stood = Object.Position;
        time += Time.Delta;
        if (time <= intervalTimeRefresh || !area.Enabled) return;
        time = 0;
        // his reach may have grown
        area.radius = Radius;
        UpdateTargets();
        Arrange();
        var isFree = !IsOrdered && !BattleManager.IsDie(unit);
        beyond = isFree ? Fight() : null;
        var now = (seekTargets.Exists(TakesLight) ? 1 : 0) + (IsOpen(beyond) || seekTargets.Exists(IsOpen) ? 2 : 0) + (seekTargets.Exists(IsShielded) ? 4 : 0);
        if ((now & ~urges) != 0) urged = Joystick.Orders;
        (urges, isAnyWrecked) = (now, seekTargets.Exists(TearsDown));
        if (!isFree || HasTarget && GetTarget() != beyond || (beyond == null ? post : Beside(beyond)) is not { } place || !IsStep(place)) return;
        Joystick.StepTo(place);
        step = Joystick.Goal ?? default;
        // close to a house he may not come nearer to it
        if (beyond == null) post = step;
    }

    bool IsLedAway(Vector2 from) => BattleManager.enemyList.MinBy(DistanceTo)?.UnitTransform.Position is { } nearest && Vector2.Distance(nearest, Object.Position) > Vector2.Distance(nearest, from) + back;

    static bool IsMelee => WeaponServiceInGame.CurrentWeapon is { IsMelee: true };

    /// <summary>From where he reaches that one, if he is to go there: with a weapon that reaches far he stands, and out of his gate nobody draws him. Who sees stars is nobody to flee from.</summary>
    Vector2? Beside(UnitBattleInterface enemy) => enemy.UnitTransform.Position is var at
        && (hasFled && !BossTrick.IsOpen(enemy) || BattleManager.IsInDanger(unit) || !IsMelee || FenceLine.Before(Object.Position, at) != null || !IsThisSide(Object.Position, at)) ? null
        : post + (at + (Object.Position - at).Direction() * (Radius * close) - post).UpTo(leap);

    /// <summary>Half of what the keep hides of whoever is behind it.</summary>
    const float behind = 1.2f;

    /// <summary>The keep does not lie between: around it he rides only where he is sent.</summary>
    internal static bool IsThisSide(Vector2 hero, Vector2 enemy) => BattleManager.mainBuilding is not { } keep || keep.UnitTransform.Position.AwayFrom(hero, enemy) > behind;

    /// <summary>Into nothing that a boss has drawn, also not into gold, which is the player's choice, nor out of where he is to stand, and around no more than a house: close to it, his own place and that of who beats it count as closed ground.</summary>
    bool IsStep(Vector2 place) => !CandleTrick.IsStealthy && Vector2.Distance(place, Object.Position) > HeroWay.Near && !BossMark.Keeps(Object.Position, place) && !(BossTrick.IsAnyPlaying && BossMark.IsAhead(place))
        && PathGrid.Current is { } ground && ground.Length(ground.NearestFree(Object.Position), ground.NearestFree(place)) < 2 * leap;

    /// <summary>The player leads him, or has sent him somewhere.</summary>
    bool IsOrdered => Joystick.IsLed || Joystick.IsOnTheWay && Joystick.Goal != step;

    /// <summary>The same for good, or something else has just carried him off: so far goes nobody from one picture to the next.</summary>
    bool IsPut => IsOrdered && !Joystick.ComesBack || Vector2.Distance(stood, Object.Position) > carried;

    /// <summary>Whom he can reach from near his post: a boss who sees stars, whomever else he could strike; or else the nearest one who strikes somebody.</summary>
    UnitBattleInterface? Fight()
    {
        var (found, nearest) = (default(UnitBattleInterface), Radius + (IsMelee ? leap : farther));
        if (BattleManager.enemyList.Find(IsOpen) is { } open && Far(open) < nearest && !seekTargets.Contains(open)) return open;
        if (HasTarget) return null;
        foreach (var enemy in BattleManager.enemyList)
            if (Far(enemy) is var far && far < nearest && enemy.GetTargetToAttack() != null && HeroLure.CanBeHurt(enemy) && !BattleManager.IsBoss(enemy)) (found, nearest) = (enemy, far);
        return found;

        float Far(UnitBattleInterface enemy) => Math.Max(DistanceTo(enemy), Vector2.Distance(enemy.UnitTransform.Position, post));
    }

    /// <summary>So many guests so near to him are a crowd.</summary>
    const int crowd = 3;
    const float beside = 3.5f;

    /// <summary>The hero stands in a crowd, and that one is farther off: who has ridden there means the crowd.</summary>
    static bool IsPastCrowd(UnitBattleInterface one)
    {
        var (hero, many) = (BattleManager.mainHero!.UnitTransform.Position, 0);
        if (Vector2.Distance(one.UnitTransform.Position, hero) < beside) return false;
        foreach (var guest in BattleManager.enemyList)
            if (!BattleManager.IsDie(guest) && !BattleManager.IsBoss(guest) && Vector2.Distance(guest.UnitTransform.Position, hero) < beside) many++;
        return many >= crowd;
    }

    /// <summary>A boss sees stars, and he is the one to go for.</summary>
    static bool IsOpen(UnitBattleInterface? one) => BossTrick.IsOpen(one) && !IsPastCrowd(one!);

    /// <summary>Whom his blows and his skill strike first, however near others are: each line comes before all that follow. Only a boss behind his shield is on none.</summary>
    static readonly Func<HeroDetectToAttack, UnitBattleInterface, bool>[] order =
    [
        static (_, one) => IsSkillFor(one),
        static (he, one) => one == Joystick.Named && (he.urged != Joystick.Orders || TakesLight(one)),
        static (_, one) => BossTrick.IsOpen(one) && one.Unit.Get<BossTrick>() is { Counts: > 1 },
        static (he, one) => TakesLight(one) && !he.IsBehindOpen(one),
        static (_, one) => IsOpen(one),
        static (_, one) => one == Joystick.Named && !IsShielded(one),
        static (_, one) => one is EnemyDataContainer { IsWanted: true },
        static (he, one) => !BattleManager.IsBoss(one) && he.isAnyWrecked,
        static (_, one) => !IsShielded(one),
    ];

    /// <summary>While his skill lasts it is meant for a boss who sees stars, and for nobody beside him.</summary>
    static bool IsSkillFor(UnitBattleInterface one) => BossTrick.IsOpen(one) && WeaponServiceInGame.CurrentWeapon?.active is { isInDuration: true };

    /// <summary>Which of them are in his reach: who takes light, who sees stars, a shield. For each that is new he leaves whom the last order before it has named.</summary>
    int urges, urged;

    static bool TakesLight(UnitBattleInterface one) => !BattleManager.IsBoss(one) && one.GetTargetToAttack() is { } prey && prey == BattleManager.mainBuilding;

    /// <summary>As long as one of them does that, no boss comes before them.</summary>
    bool isAnyWrecked;
    static bool TearsDown(UnitBattleInterface one) => !BattleManager.IsBoss(one) && one.GetTargetToAttack()?.IsTown() == true;

    /// <summary>A boss who sees stars is in his reach, and nearer than that one: nobody turns his back on him for somebody far off.</summary>
    bool IsBehindOpen(UnitBattleInterface one)
    {
        foreach (var boss in seekTargets) if (IsOpen(boss) && DistanceTo(boss) < DistanceTo(one)) return true;
        return false;
    }

    static bool IsShielded(UnitBattleInterface one) => BattleManager.IsBoss(one) && one.Unit.Get<BossActs>() is { IsGuarded: true };

    public override int Rank(UnitBattleInterface one)
    {
        var line = 0;
        while (line < order.Length && !order[line](this, one)) line++;
        return line;
    }

    public override UnitBattleInterface? GetTarget()
    {
        var (found, first) = (default(UnitBattleInterface), int.MaxValue);
        foreach (var one in seekTargets) Look(one);
        if (!IsOrdered) Look(beyond);
        return found;

        void Look(UnitBattleInterface? one) { if (!BattleManager.IsDie(one) && Rank(one) is var rank && rank < first) (found, first) = (one, rank); }
    }

    /// <summary>In his order; all of them for a number below 0. Who is meant alone gets whatever would fly to several.</summary>
    public override List<UnitBattleInterface> GetTargetList(int count)
    {
        UpdateTargets();
        if (seekTargets.Find(IsSkillFor) is { } boss) return [.. Enumerable.Repeat(boss, count is < 0 or int.MaxValue ? 1 : count)];
        return [.. seekTargets.OrderBy(Rank).Take(count < 0 ? int.MaxValue : count)];
    }
}
