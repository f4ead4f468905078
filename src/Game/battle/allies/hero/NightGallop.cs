namespace Lanternhold;

/// <summary>
/// By night the hero rides as fast as he fights. On a longer way, with nobody to fight near him, he gallops: a road that is attacked behind his back is not lost before he is there. Whoever follows his call keeps up with him.
/// With little health left he gallops at once, whoever is near: he flees.
/// </summary>
sealed class NightGallop
{
    /// <summary>Seconds that he rides before that, and from one look around to the next. Whoever is so near ends it.</summary>
    const float starts = .3f, look = .15f, near = 6;

    readonly RPGStatModifier faster;
    double next;
    bool isOn;

    public NightGallop() => faster = new(RPGStatModType.BasePercent, .6f, this);

    /// <param name="rides">For how many seconds.</param>
    public void Ride(UnitBattleInterface hero, float rides)
    {
        var flees = rides > 0 && !BattleManager.IsDie(hero) && BattleManager.IsInDanger(hero);
        if (rides >= starts && Time.Now < next && !flees) return;
        next = Time.Now + look;
        var isFree = BattleManager.IsNight && (flees || rides >= starts && !HeroLure.IsFollowed && !IsSomebodyNear(hero.UnitTransform.Position));
        if (isFree == isOn) return;
        isOn = isFree;
        if (isOn) BattleManager.BonusStats(hero, RPGStatType.MoveSpeed, faster); else BattleManager.RemoveStat(hero, RPGStatType.MoveSpeed, faster);
    }

    static bool IsSomebodyNear(Vector2 hero)
    {
        foreach (var enemy in BattleManager.enemyList)
            if (!BattleManager.IsDie(enemy) && Vector2.DistanceSquared(enemy.UnitTransform.Position, hero) < near * near) return true;
        return false;
    }
}
