namespace Lanternhold;

/// <summary>
/// A crowd takes the keep's light, or is about to. Arrows and picture lead there, and no boss begins anything for some seconds. None begins in the middle of a trick: see <see cref="Audience"/>.
/// Whom the hero strikes there, and all around, look up and turn to him.
/// </summary>
public static class Siege
{
    /// <summary>Seconds from one look to the next, after the last bite until it is over, for which a boss waits, and before he does so again without a call; but for who stays before his shield only until the call was heard, by the player's clock.</summary>
    public const float Look = .25f;
    const float calm = 2.5f, turn = 8, pause = 15, heard = 2.5f;

    /// <summary>Which part of the keep's light they would take in a second: what is heavy for it before it is guarded still counts when it is.</summary>
    const float least = KeepThreat.Heavy / 3;

    /// <summary>World units: so near to one of them, or to the keep before they have come, the hero is there; so near to whom he strikes they look up, for so many seconds.</summary>
    const float there = 6, heap = 3.5f, minds = 3;

    /// <summary>While a boss is there he has to come so near for that: whom an arrow hits that was meant for somebody else goes on biting.</summary>
    const float draws = 4;

    static double began, until, waits = -pause, hears;

    static readonly Listeners battle = new() { { EventName.GamePlay.Struck, LookUp }, { EventName.GamePlay.CastleThreatened, static _ => Call() }, { EventName.GamePlay.FinishNight, Forget } };

    sealed class Service() : BattleService(static () => battle.Begin(EventGamePlayManager), static () =>
    {
        battle.End();
        Forget();
    });

    static void Forget() => (began, until, waits, hears, First, Next, IsMet) = (0, 0, -pause, 0, null, null, false);

    public static bool IsOn => Time.Now < until && !Audience.IsOn;

    /// <summary>The hero is wanted there, and nowhere else: no boss sees stars beside him, and no house holds one.</summary>
    public static bool Leads => IsOn && !BossTrick.HoldsHero && !Raid.IsForStar;

    /// <summary>One of them where it loses most light, as long as he is there: banner, arrows and the key of the keep all mean him.</summary>
    public static EnemyDataContainer? First { get; private set; }

    /// <summary>The hero has met one of them: no arrow leads him away from that one, wherever more are.</summary>
    public static bool IsMet { get; private set; }

    /// <summary>The first of the crowd of which the banner tells: the hero meets it outside.</summary>
    public static EnemyDataContainer? Next { get => BattleManager.IsDie(field) ? null : field; set; }

    /// <summary>To there the hero is led: to one of them, or to the keep, wherever they will come from.</summary>
    public static UnitBattleInterface? Goal => Next ?? First ?? BattleManager.mainBuilding;

    static bool IsHeroWithin(float far, Vector2 place) => !BattleManager.IsDie(BattleManager.mainHero) && Vector2.Distance(BattleManager.mainHero.UnitTransform.Position, place) < far;

    /// <summary>He has not come there yet.</summary>
    public static bool Awaits => IsOn && !IsHeroWithin(there, Goal!.UnitTransform.Position);

    /// <summary>The hero has just been called: whoever asked for something now would send him back.</summary>
    public static bool IsHeard => IsOn && SkillClock.Now < hears;

    /// <summary>Bosses wait.</summary>
    public static bool GivesTime => IsOn && Time.Now < waits;

    /// <summary>The hero has heard of it.</summary>
    public static bool IsKnown => Time.Now < until && Time.Now >= began + heard;

    /// <summary>Who walks past everybody to the keep bites it within so many seconds, unless a fence keeps him out. Its walls are so far from its middle.</summary>
    public static bool IsSoonThere(Vector2 keep, UnitBattleInterface guest) => guest.UnitId.Is(UnitTag.BaseDestroyer)
        && Vector2.Distance(guest.UnitTransform.Position, keep) < Walls + guest.GetStat(RPGStatType.AttackRange) + soon * guest.GetStat(RPGStatType.MoveSpeed) * EmptyRoad.Pace
        && FenceLine.Before(guest.UnitTransform.Position, keep) == null;
    public const float Walls = 2;
    const float soon = 5;

    /// <summary>The hero was sent there, and rides away from that boss: who asked for something now would be out of his sight before he has read it.</summary>
    public static bool LeadsFrom(Vector2 boss) => BattleManager.mainBuilding?.UnitTransform.Position is { } keep && BossTrick.Bound is { } goal
        && Vector2.Distance(goal, keep) < there && !IsHeroWithin(there, keep) && IsHeroWithin(Vector2.Distance(keep, boss), boss);

    /// <summary>No skill of a boss who is so far away is meant for who defends the keep: he could not see whose it is.</summary>
    public static bool Spares(UnitBattleInterface boss) => IsOn && !Awaits && !IsHeroWithin(afar, boss.UnitTransform.Position);
    const float afar = 9;

    /// <summary>The hero is called there.</summary>
    public static void Call() => (began, until, waits, hears) = (Time.Now, Time.Now + turn, Time.Now + turn, SkillClock.Now + heard);

    /// <summary>From time to time.</summary>
    /// <param name="worst">Who strikes it where it loses most.</param>
    public static void Watch(UnitBattleInterface keep, UnitBattleInterface? worst)
    {
        IsMet = false;
        if (Audience.IsOn)
        {
            (until, First) = (0, null);
            return;
        }
        var threat = 0f;
        if (First != null && (BattleManager.IsDie(First) || !IsAt(keep, First))) First = null;
        if (worst is EnemyDataContainer other && !BattleManager.IsBoss(other) && (First == null || Vector2.Dot(First.UnitTransform.Position - keep.UnitTransform.Position, other.UnitTransform.Position - keep.UnitTransform.Position) <= 0)) First = other;
        var (first, nearest) = (First, First == null ? float.MaxValue : 0);
        foreach (var guest in BattleManager.enemyList)
        {
            if (!IsAt(keep, guest)) continue;
            threat += KeepThreat.Of(guest);
            IsMet |= IsHeroWithin(draws, guest.UnitTransform.Position);
            if (Vector2.Distance(guest.UnitTransform.Position, keep.UnitTransform.Position) is var away && away < nearest) (first, nearest) = (guest, away);
        }
        First = first;
        if (threat < least) return;
        if (Time.Now >= until) (began, waits) = (Time.Now, Time.Now > waits + pause ? Time.Now + turn : waits);
        until = Math.Max(until, Time.Now + calm);
    }

    /// <summary>He bites it, or has just been called away from it.</summary>
    static bool IsAt(UnitBattleInterface keep, EnemyDataContainer guest) => !BattleManager.IsBoss(guest) && (guest.GetTargetToAttack() == keep
        || guest.Minds is { } by && by == BattleManager.mainHero && Vector2.Distance(guest.UnitTransform.Position, keep.UnitTransform.Position) < called);

    /// <summary>So far from it somebody has come whom the hero has called away.</summary>
    const float called = 10;

    /// <summary>From how near the hero strikes somebody to whom he is sent: one who bites the keep has to look up.</summary>
    public static float From(UnitBattleInterface? guest, float reach) =>
        guest is EnemyDataContainer biter && BattleManager.mainBuilding is { } keep && IsAt(keep, biter) && BattleManager.IsBossThere ? Math.Min(reach, draws) : reach;

    /// <summary>Whom the hero strikes at the keep turns to him, and so do all around, but for who has only come for the light.</summary>
    static void LookUp(TakeDamageBaseDelivery hit)
    {
        if (BattleManager.mainBuilding is not { } keep || BattleManager.mainHero is not { } hero || hit.GetAttacker() != hero || hit.defender is not EnemyDataContainer struck || !IsAt(keep, struck)) return;
        if (Vector2.Distance(hero.UnitTransform.Position, struck.UnitTransform.Position) > From(struck, float.MaxValue)) return;
        foreach (var guest in BattleManager.enemyList)
            if (Vector2.Distance(guest.UnitTransform.Position, struck.UnitTransform.Position) < heap && guest.Thirst == null && IsAt(keep, guest)) guest.Mind(hero, minds);
    }
}
