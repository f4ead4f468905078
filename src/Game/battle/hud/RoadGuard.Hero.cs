namespace Lanternhold;

// What the hero does to those whom nobody else stops: the day counts only what anybody does who rides.
public sealed partial class RoadGuard
{
    /// <summary>The hero puts each of them to bed with so many blows, however hard they are, of which one counts in so many seconds, and so many times as much on who takes light or bites a house already; the first whom a cast of his skill meets sleeps at once.</summary>
    internal const int blowsToBed = 14, busy = 3;
    const float blow = .7f, oneCast = 3;
    double cast = double.MinValue;

    /// <summary>Where the hero rides is a choice like those of the day, so it counts that he is there, and not what he wears. A tick says whom he has put to bed.</summary>
    void Strike(TakeDamageBaseDelivery hit)
    {
        if (!hit.isBlow || hit.defender is not EnemyDataContainer guest || hit.GetAttacker() is not { } hero || hero != BattleManager.mainHero || !thieves.TryGetValue(guest, out var thief) || !BattleManager.IsKept || full.Contains(guest)) return;
        var isCast = hit.attackType == AttackType.Active && Time.Now > cast + oneCast;
        if (isCast) cast = Time.Now;
        else if (Time.Now < thief.next) return;
        thief.next = Time.Now + blow;
        thief.awake -= isCast ? blowsToBed : thief.isThere ? busy : 1;
        if (thief.awake > Help(hero, 0)) return;
        full.Add(guest);
        EventGamePlayManager.Emit(EventName.GamePlay.ThiefRidden, guest);
        BossTrick.Tick(guest.UnitTransform.Position);
    }

    /// <summary>Which part of the light he keeps from them in a usual night of his, and how much more for each blow that a card spares him.</summary>
    public static float Ridden => Habit + Eased(BattleManager.mainHero);
    static float Eased(UnitBattleInterface? hero) => hero == null ? 0 : sooner * Help(hero, 0);
    const float sooner = .03f;

    /// <summary>
    /// Kept, in hundredths: what the last nights have shown that he keeps from them, the latest half of it. So the day's figures are true for who rides well, and for who doesn't.
    /// Who was never seen keeps as much as most do. Where little was at stake a night says nothing.
    /// </summary>
    static float Habit => Preferences.GetInt(habit, usual) / 100f;
    const string habit = "light_kept_riding";
    const int usual = 30, least = 10, best = 65;
    const float enough = .1f;

    /// <summary>What they would have taken tonight from who only watches.</summary>
    float atStake;

    void Learn()
    {
        if (atStake < enough || thieves.Count == 0) return;
        var kept = 1 - thieves.Values.Sum(static thief => thief.light) / atStake - Eased(BattleManager.mainHero);
        Preferences.Set(habit, Math.Clamp((int)MathF.Round((Preferences.GetInt(habit, usual) + 100 * kept) / 2), least, best));
        atStake = 0;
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
