namespace Lanternhold;

// What the hero does to those whom nobody else stops: no number of the day counts that.
public sealed partial class RoadGuard
{
    /// <summary>The hero puts each of them to bed with so many blows, however hard they are, of which one counts in so many seconds; so many of a heap with one cast of his skill at once.</summary>
    const int blowsToBed = 14, ofHeap = 2;
    const float blow = .5f, oneCast = 3;
    int struck;
    double cast = double.MinValue;

    /// <summary>Where the hero rides is a choice like those of the day, so it counts that he is there, and not what he wears.</summary>
    void Strike(TakeDamageBaseDelivery hit)
    {
        if (!hit.isBlow || hit.defender is not EnemyDataContainer guest || hit.GetAttacker() is not { } hero || hero != BattleManager.mainHero || !thieves.TryGetValue(guest, out var thief) || !BattleManager.IsKept) return;
        var isSkill = hit.attackType == AttackType.Active;
        if (Time.Now < thief.next && !isSkill) return;
        thief.next = Time.Now + blow;
        if (isSkill && Time.Now > cast + oneCast) (cast, struck) = (Time.Now, 0);
        thief.awake -= isSkill && struck++ < ofHeap ? blowsToBed : 1;
        if (thief.awake <= Help(hero, 0)) full.Add(guest);
    }

    /// <summary>Whoever meets the hero stops before him for so many seconds, but no more than so many at a time: all others get past.</summary>
    const int most = 3;
    const float meets = 2.4f, stops = 3;
    int held;

    bool IsInHisWay(EnemyDataContainer guest, Thief thief)
    {
        if (held == most || Time.Now > thief.passes || BattleManager.mainHero is not { isDie: false } hero || Vector2.Distance(guest.UnitTransform.Position, hero.UnitTransform.Position) > meets) return false;
        if (thief.passes == double.PositiveInfinity) thief.passes = Time.Now + stops;
        held++;
        return true;
    }
}
