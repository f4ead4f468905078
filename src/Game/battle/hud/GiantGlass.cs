namespace Lanternhold;

/// <summary>Whoever of the hold is a giant is see-through while he stands before a boss, and so is he, and each soldier, over a mark of his: where that one looks, and what he is about to do, matters more.</summary>
public sealed class GiantGlass : BattleListener
{
    /// <summary>World units from his feet to the tip of his hat, which is half of some.</summary>
    const float giant = 2.6f;
    const float clear = .35f;

    /// <summary>So far beside a boss, and below his feet or above them, one hides him: the hero is seen before all others.</summary>
    static readonly Vector2 hides = new(2.2f, 4);

    bool wasAny;

    /// <summary>Where one has just fallen: the end of him is to be seen as well.</summary>
    Vector2? lies;

    public override void OnCreate() => Hear(EventName.GamePlay.EnemyBeforeDie, enemy => { if (BattleManager.IsBoss(enemy)) lies = enemy.UnitTransform.Position; });

    public override void OnFrame()
    {
        if (!BattleManager.IsNight) lies = null;
        var isAny = lies != null || BattleManager.enemyList.Exists(BattleManager.IsBoss);
        if (!isAny && !wasAny) return;
        wasAny = isAny;
        Look(BattleManager.mainHero);
        foreach (var troop in BattleManager.allyList) Look(troop);
    }

    void Look(UnitBattleInterface? one)
    {
        if (one?.Unit.Get<Animator>() is not { } figure) return;
        var (place, size, isGiant) = (one.UnitTransform.Position, one.GetStat(RPGStatType.ScaleUnit), figure.Top >= giant);
        figure.Clear = isGiant && Hides(place) || (isGiant || one != BattleManager.mainHero) && IsOnMark(place, size) ? clear : 1;
    }

    /// <summary>So wide is a figure beside its middle, for each time its size.</summary>
    const float half = .3f;

    /// <summary>Of one that is calm in the middle only that has to be seen.</summary>
    static bool IsOnMark(Vector2 feet, float size) => BossMark.Shown.Exists(mark =>
        mark.Place.AwayFrom(feet, feet + size * Vector2.UnitY) < (mark.Safe > 0 ? mark.Safe : mark.Radius) + half * size || mark.Safe == 0 && mark.Covers(feet, half * size));

    bool Hides(Vector2 place)
    {
        if (lies is { } bed && Vector2.Distance(bed, place) < hides.Y) return true;
        foreach (var enemy in BattleManager.enemyList)
            if (BattleManager.IsBoss(enemy) && enemy.UnitTransform.Position - place is var way && MathF.Abs(way.X) < hides.X && MathF.Abs(way.Y) < hides.Y) return true;
        return false;
    }
}
