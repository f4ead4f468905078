namespace Lanternhold;

/// <summary>
/// By night the hero rides at a canter through any crowd. On a longer way, with nobody to fight near him, he gallops: a road that is attacked behind his back is not lost before he is there. Whoever follows his call keeps up with him.
/// With little health left he gallops at once, whoever is near: he flees.
/// </summary>
sealed class NightGallop
{
    /// <summary>Parts of his speed that he gains. A canter is two thirds of a gallop: who is led notices no more than that, and a crowd is to hurt him, not to hold him.</summary>
    const float canter = .17f, gallop = .6f;

    /// <summary>Seconds that he rides before he gallops, and from one look around to the next. Whoever is so near ends it.</summary>
    const float starts = .3f, look = .15f, near = 6;

    readonly RPGStatModifier faster;
    double next;

    public NightGallop() => faster = new(RPGStatModType.BasePercent, source: this);

    /// <param name="rides">For how many seconds.</param>
    public void Ride(UnitBattleInterface hero, float rides)
    {
        var flees = rides > 0 && !BattleManager.IsDie(hero) && BattleManager.IsInDanger(hero);
        if (rides >= starts && Time.Now < next && !flees) return;
        next = Time.Now + look;
        var gains = rides == 0 || !BattleManager.IsNight ? 0 : flees || rides >= starts && !IsSomebodyNear(hero.UnitTransform.Position) ? gallop : canter;
        if (gains == faster.Value) return;
        faster.Value = gains;
        // each night he has new stats, which do not know it yet
        BattleManager.BonusStats(hero, RPGStatType.MoveSpeed, faster);
    }

    static bool IsSomebodyNear(Vector2 hero)
    {
        foreach (var enemy in BattleManager.enemyList)
            if (!BattleManager.IsDie(enemy) && Vector2.DistanceSquared(enemy.UnitTransform.Position, hero) < near * near) return true;
        return false;
    }
}
