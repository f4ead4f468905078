namespace Lanternhold;

/// <summary>
/// A crowd takes the keep's light, or is about to. Whoever rides there, or fights there, has time for it: for some seconds no boss begins anything new, or drinks.
/// Whom the hero strikes there, and all around, look up and turn to him. Arrows and picture lead there meanwhile, unless a trick is on.
/// </summary>
static class Siege
{
    /// <summary>Seconds from one look to the next, and after the last bite or the call until it is over; for which a boss waits in all, and before he does so again.</summary>
    public const float Look = .25f;
    const float calm = 2.5f, call = 8, waits = 12, pause = 15;

    /// <summary>Seconds of the player's for which a boss lets the call be heard.</summary>
    const float heard = 2.5f;

    /// <summary>Which part of the keep's light they would take in a second: what is heavy for it before it is guarded still counts when it is.</summary>
    const float least = KeepThreat.Heavy / 3;

    /// <summary>World units: so near to one of them, or to the keep before they have come, the hero is there, and so much nearer he comes from one look to the next; so near to whom he strikes they look up, for so many seconds.</summary>
    const float there = 6, comes = .3f, heap = 3.5f, minds = 3;

    /// <summary>While a boss is there he has to come so near for that: whom an arrow hits that was meant for somebody else goes on biting.</summary>
    const float draws = 4;

    static double until, hears, rests;
    static float far, waited;

    static readonly Listeners battle = new() { { EventName.GamePlay.Struck, LookUp }, { EventName.GamePlay.CastleThreatened, static _ => Call() }, { EventName.GamePlay.FinishNight, Forget } };

    sealed class Service() : BattleService(static () => battle.Begin(EventGamePlayManager), static () =>
    {
        battle.End();
        Forget();
    });

    static void Forget() => (until, near, hears, rests, far, waited, isFollowed, isNearing, First) = (0, 0, 0, 0, 0, 0, false, false, null);

    public static bool IsOn => Time.Now < until;

    /// <summary>The hero is wanted there, and nowhere else: no boss asks for anything, sees stars beside him, or only waits to be put to bed.</summary>
    public static bool Leads => IsOn && !BossTrick.HoldsHero && !IsOver;

    /// <summary>A boss has got his last answer: nobody takes light any more, and nobody is called away from what he says at last.</summary>
    public static bool IsOver => BattleManager.enemyList.Exists(static one => BattleManager.IsBoss(one) && one.Unit.Get<BossActs>() is { IsBeaten: true });

    /// <summary>One of them, as long as he is there.</summary>
    public static EnemyDataContainer? First { get; private set; }

    /// <summary>To there the hero is led: to one of them, or to the keep, wherever they will come from.</summary>
    public static UnitBattleInterface? Goal => First ?? BattleManager.mainBuilding;

    /// <summary>He is on his way there, or there.</summary>
    static bool isFollowed;

    /// <summary>He is on his way.</summary>
    static bool isNearing;

    /// <summary>He has not come there yet.</summary>
    public static bool Awaits => IsOn && far >= there;

    /// <summary>The hero has just been called: whoever asked for something now would send him back.</summary>
    public static bool IsHeard => IsOn && SkillClock.Now < hears;

    /// <summary>Bosses wait.</summary>
    public static bool GivesTime => IsOn && isFollowed && Time.Now >= rests;

    /// <summary>Who walks past everybody to the keep bites it within so many seconds, unless a fence keeps him out. Its walls are so far from its middle.</summary>
    public static bool IsSoonThere(Vector2 keep, UnitBattleInterface guest) => guest.UnitId.Is(UnitTag.BaseDestroyer)
        && Vector2.Distance(guest.UnitTransform.Position, keep) < Walls + guest.GetStat(RPGStatType.AttackRange) + soon * guest.GetStat(RPGStatType.MoveSpeed) * EmptyRoad.Pace
        && FenceLine.Before(guest.UnitTransform.Position, keep) == null;
    public const float Walls = 2;
    const float soon = 5;

    /// <summary>The hero rides there, and away from that boss: sent to the keep, or called and led. Who asked for something now would be out of his sight before he has read it.</summary>
    public static bool LeadsFrom(Vector2 boss)
    {
        if (BattleManager.mainBuilding?.UnitTransform.Position is not { } keep || BattleManager.mainHero is not { } rider || BattleManager.IsDie(rider) || rider.UnitTransform.Position is var hero && Vector2.Distance(hero, keep) < there) return false;
        return Vector2.Distance(keep, boss) > Vector2.Distance(hero, boss) && (IsOn && isNearing || BossTrick.Bound is { } goal && Vector2.Distance(goal, keep) < there);
    }

    /// <summary>Such ones are there, or soon will be: who would send the hero to and fro leaves him to them, as long as that takes.</summary>
    public static bool IsNear => Time.Now < near;
    static double near;

    /// <summary>No skill of a boss who is so far away is meant for who defends the keep: he could not see whose it is.</summary>
    public static bool Spares(UnitBattleInterface boss) => IsOn && isFollowed && BattleManager.mainHero is { } hero && Vector2.Distance(hero.UnitTransform.Position, boss.UnitTransform.Position) > afar;
    const float afar = 9;

    /// <summary>The hero is called there.</summary>
    public static void Call() => (until, hears) = (Time.Now + call, SkillClock.Now + heard);

    /// <summary>From time to time.</summary>
    public static void Watch(UnitBattleInterface keep)
    {
        var (threat, coming) = (0f, 0f);
        if (First != null && (BattleManager.IsDie(First) || !IsAt(keep, First))) First = null;
        var (next, nearest) = (First, First == null ? float.MaxValue : 0);
        foreach (var guest in BattleManager.enemyList)
        {
            if (!IsAt(keep, guest))
            {
                if (IsSoonThere(keep.UnitTransform.Position, guest)) coming += KeepThreat.Of(guest);
                continue;
            }
            threat += KeepThreat.Of(guest);
            if (Vector2.Distance(guest.UnitTransform.Position, keep.UnitTransform.Position) is var away && away < nearest) (next, nearest) = (guest, away);
        }
        First = next;
        if (threat >= least) until = Math.Max(until, Time.Now + calm);
        if (threat + coming >= least) near = Time.Now + calm;
        var before = far;
        far = BattleManager.IsDie(BattleManager.mainHero) ? float.MaxValue : Vector2.Distance(BattleManager.mainHero.UnitTransform.Position, Goal!.UnitTransform.Position);
        isNearing = far < before - comes;
        isFollowed = SkillClock.Now < hears || far < there || isNearing;
        if (!IsOn) waited = 0;
        if (GivesTime && (waited += Look) >= waits) (waited, rests) = (0, Time.Now + pause);
    }

    /// <summary>He bites it, or has just been called away from it.</summary>
    static bool IsAt(UnitBattleInterface keep, EnemyDataContainer guest) => !BattleManager.IsBoss(guest) && (guest.GetTargetToAttack() == keep
        || guest.Minds is { } by && by == BattleManager.mainHero && Vector2.Distance(guest.UnitTransform.Position, keep.UnitTransform.Position) < called);

    /// <summary>So far from it somebody has come whom the hero has called away.</summary>
    const float called = 10;

    /// <summary>From how near the hero strikes somebody to whom he is sent: one who bites the keep has to look up.</summary>
    public static float From(UnitBattleInterface? guest, float reach) =>
        guest is EnemyDataContainer biter && BattleManager.mainBuilding is { } keep && IsAt(keep, biter) && BattleManager.enemyList.Exists(BattleManager.IsBoss) ? Math.Min(reach, draws) : reach;

    static void LookUp(TakeDamageBaseDelivery hit)
    {
        if (BattleManager.mainBuilding is not { } keep || BattleManager.mainHero is not { } hero || hit.GetAttacker() != hero || hit.defender is not EnemyDataContainer struck || !IsAt(keep, struck)) return;
        if (Vector2.Distance(hero.UnitTransform.Position, struck.UnitTransform.Position) > From(struck, float.MaxValue)) return;
        foreach (var guest in BattleManager.enemyList)
            if (Vector2.Distance(guest.UnitTransform.Position, struck.UnitTransform.Position) < heap && IsAt(keep, guest)) guest.Mind(hero, minds);
    }
}
