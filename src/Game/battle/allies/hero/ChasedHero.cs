namespace Lanternhold;

/// <summary>A crowd follows the hero, and he has lost much to it far from his towers: once a battle he reads that they help, and arrows lead to the nearest until it reaches him.</summary>
static class ChasedHero
{
    /// <summary>So many strike him, and less than that is left of his health.</summary>
    const int crowd = 4;
    const float weak = .75f;

    /// <summary>Seconds for which they lead there.</summary>
    const float lasts = 8;

    static bool isTold;
    static double until;
    static UnitBattleInterface? tower;

    static readonly Listeners battle = new() { { EventName.GamePlay.BuildingHurt, Explain } };

    internal sealed class Service() : BattleService(Begin, battle.End);

    static void Begin()
    {
        (isTold, until, tower) = (false, 0, null);
        battle.Begin(EventGamePlayManager);
    }

    /// <summary>Who has come for him alone hacks at the towers among which he stays: once a battle that is read there.</summary>
    static void Explain(TakeDamageBaseDelivery hit)
    {
        if (hit.GetAttacker() is { } by && by.Is(UnitTag.Slayer) && hit.defender.Is(UnitTag.Tower) && hit.defender.UnitTransform.Position is var at && Camera.Sees(at)) GoneAtOnce.Say("want_you", at, BossTrick.advice);
    }

    /// <summary>He reads what helps, and not how little is left of his health.</summary>
    public static bool IsLed => tower != null;

    /// <summary>Where he is led, unless he has to get out of something.</summary>
    public static UnitBattleInterface? Refuge(UnitBattleInterface hero)
    {
        if (BossMark.Shown.Count > 0) return null;
        if (!isTold && IsChased(hero) && Nearest(hero) is { } nearest && !Reaches(nearest, hero))
        {
            (isTold, until, tower) = (true, Time.Now + lasts, nearest);
            BossWords.Cry(Texts.Get("battle", "to_towers"), static () => IsLed);
        }
        if (tower == null) return null;
        if (Time.Now > until || BattleManager.IsDie(tower) || Reaches(tower, hero)) tower = null;
        return tower;
    }

    static bool IsChased(UnitBattleInterface hero) => hero.CurrentHealth <= weak * hero.MaxHealth && !BattleManager.IsBossThere && IsSurrounded(hero);

    /// <summary>He has enough to do where he is.</summary>
    public static bool IsSurrounded(UnitBattleInterface hero)
    {
        var strike = 0;
        foreach (var guest in BattleManager.enemyList) if (guest.GetTargetToAttack() == hero) strike++;
        return strike >= crowd;
    }

    static UnitBattleInterface? Nearest(UnitBattleInterface hero) =>
        BattleManager.buildings.Where(static one => one is UnitContainer { IsStanding: true } && one.Is(UnitTag.Tower)).MinBy(one => Away(one, hero));

    static bool Reaches(UnitBattleInterface tower, UnitBattleInterface hero) => Away(tower, hero) < tower.GetStat(RPGStatType.AttackRange);
    static float Away(UnitBattleInterface one, UnitBattleInterface hero) => Vector2.Distance(one.UnitTransform.Position, hero.UnitTransform.Position);
}
