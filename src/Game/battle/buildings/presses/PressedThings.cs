namespace Lanternhold;

/// <summary>What lies on the map where it is pressed.</summary>
public static class PressedThings
{
    /// <summary>Of a house, and the least height: a plot shows what can stand there.</summary>
    const float halfWidth = .65f, plot = 1.7f;

    /// <summary>From this part of that width on a press means the ground beside it.</summary>
    const float edge = .65f;

    /// <summary>So near to the keep a press on the ground leads past it, neither to its door nor to what it asks.</summary>
    const float besideKeep = 4;

    /// <summary>From this part of its height on only the lamp of the keep reaches up.</summary>
    const float body = .6f;

    static IEnumerable<BuildingBaseUnitView> Shown => BuildingService.buildingDict.Values
        .Where(static building => building.Unit is { Object.ActiveInHierarchy: true })
        .Select(static building => building.Unit.Object.Get<BuildingBaseUnitView>()).OfType<BuildingBaseUnitView>().Where(static view => !view.IsPreviewed);

    /// <summary>Whether a sign stands at this pixel of the window.</summary>
    public static bool IsSign(Vector2 pixel) => SignAt(Camera.ToWorld(pixel)) != null;

    public static BuildSlot? SignAt(Vector2 at, float reach = 1) => Shown.Select(static view => view.buildSlot?.Shown).Where(sign => sign?.DistanceTo(at) <= reach).MinBy(sign => sign!.DistanceTo(at));

    /// <summary>By day a price lies there, also when it is night by now.</summary>
    public static bool HasPrice(Vector2 at) => Shown.Any(view => view.buildSlot is { } signs && (view.unitBattleInterface is { IsBuilt: true } ? signs.slotForLevel : signs.slotDefault).price.Area.Contains(at));

    /// <summary>A sign, or that of a house.</summary>
    public static BuildSlot? SignOf(Vector2 at) => SignAt(at) ?? HouseAt(at)?.buildSlot?.Shown;
    public static bool CanBuyAt(Vector2 at) => SignOf(at) != null;

    /// <summary>The sign that a rider means: the one at which he stands, or below whose price, else the one beside him, or the nearest that he sees and can pay. He is where one sees him, not where his hooves are.</summary>
    public static BuildSlot? SignNear(Vector2 hero)
    {
        const float near = 6, beside = 2, saddle = .5f;
        var rider = hero + new Vector2(0, saddle);
        return SignsForKeys.Where(sign => sign.IsHere || Far(sign) < (sign.Missing <= 0 ? near : beside)).MinBy(sign => (!sign.IsHere, !sign.Hides(hero), Far(sign)));

        float Far(BuildSlot sign) => Vector2.Distance(sign.Object.Position, rider);
    }

    /// <summary>All signs that are seen on the map.</summary>
    public static IEnumerable<BuildSlot> Signs => Shown.Select(static view => view.buildSlot?.Shown).OfType<BuildSlot>().Distinct();

    /// <summary>To those that are still good for something keys lead, and no others.</summary>
    public static IEnumerable<BuildSlot> SignsForKeys => Signs.Where(static sign => sign is { Pays: true, IsPriced: true });

    public static IncomeView? LabelAt(Vector2 at) => Shown.OfType<BuildingIncomeView>().Select(static view => view.incomeView).FirstOrDefault(label => label?.IsAt(at) == true);

    /// <summary>Who flees means the ground, whoever stands there: he strikes on his way, too.</summary>
    public static UnitBattleInterface? EnemyAt(Vector2 at) => BattleManager.IsNight && BattleManager.mainHero is { } hero && !LeadsOut(at, hero) ? SeenEnemies.At(at) ?? RobberAt(at, hero) : null;

    /// <summary>He is hurt, and it leads to the keep, or to where less strikes at him than here.</summary>
    static bool LeadsOut(Vector2 at, UnitBattleInterface hero) => SeenEnemies.IsHurt(hero) && (IsBesideKeep(at) || Danger(at) < Danger(hero.UnitTransform.Position));

    static float Danger(Vector2 place) => BattleManager.enemyList.Sum(enemy => SeenEnemies.IsClose(enemy, place) ? enemy.GetStat(RPGStatType.Attack) : 0);

    static bool IsBesideKeep(Vector2 at) => BattleManager.mainBuilding is { } keep && Vector2.Distance(at, keep.UnitTransform.Position) < besideKeep;

    /// <summary>Who beats the house that is pressed; not whom he reaches from where he stands. Whoever knocks at a gate stands on its other side.</summary>
    static UnitBattleInterface? RobberAt(Vector2 at, UnitBattleInterface hero) => BuildingAt(at)?.unitBattleInterface is not BuildingDataContainer house || house.Is(UnitTag.Wall) ? null
        : BattleManager.enemyList.Where(enemy => enemy.GetTargetToAttack() == house && !BattleManager.IsDie(enemy) && !BattleManager.IsBoss(enemy) && !SeenEnemies.IsReached(enemy, hero)).MinBy(enemy => Vector2.Distance(enemy.UnitTransform.Position, at));

    /// <summary>Of two that overlap the one in front, and before them whose lock lies there.</summary>
    public static BuildingBaseUnitView? BuildingAt(Vector2 at) => KeepFirst.At(at) ?? Shown.Where(view => IsOn(view, at)).MinBy(static view => view.Object.Position.Y);

    /// <summary>The one that is meant there: behind the lamp of the keep it is the ground.</summary>
    public static BuildingBaseUnitView? HouseAt(Vector2 at) => BuildingAt(at) is { } house && !IsBehind(house, at) ? house : null;

    static bool IsBehind(BuildingBaseUnitView? house, Vector2 at) => house is BuildingCastleView { unitBattleInterface.IsBuilt: true } && at.Y - house.Object.Position.Y > house.levelView.animator.Top * body;

    static float HalfOf(BuildingBaseUnitView view) => halfWidth * view.levelView.size;

    static bool IsOn(BuildingBaseUnitView view, Vector2 at)
    {
        var from = at - view.Object.Position;
        var (half, top) = (HalfOf(view), view.unitBattleInterface is { IsBuilt: true } ? view.levelView.animator.Top : Math.Max(plot * view.levelView.size, view.levelView.animator.Top));
        // beside the tower of the keep one sees the ground behind its walls
        if (view is BuildingCastleView { unitBattleInterface.IsBuilt: true } && !view.levelView.animator.IsAt(at)) return false;
        return view.unitBattleInterface != null && MathF.Abs(from.X) < half && from.Y > -.2f && from.Y < top;
    }

    /// <summary>Where somebody rides who presses there, past a house if one stands in the way.</summary>
    public static (Vector2 Place, bool IsBesideKeep) GroundAt(Vector2 at, BuildingBaseUnitView? house)
    {
        if (IsBehind(house, at))
        {
            for (var step = 0; step < 16 && PathGrid.Current?.IsFree(at) == false; step++) at.Y += PathGrid.Current.CellSize;
            house = null;
        }
        // beyond a fence is beyond it, also where its boards are seen
        if (FenceLine.Side(at) is not 0 and var beyond)
        {
            for (var step = 0; step < 8 && PathGrid.Current?.IsFree(at) == false; step++) at.Y += beyond * PathGrid.Current.CellSize;
            house = null;
        }
        var isBesideKeep = house == null && IsBesideKeep(at);
        var isAtEdge = house != null && MathF.Abs(at.X - house.Object.Position.X) > edge * HalfOf(house);
        // not down to what lies beyond the next fence
        if ((house == null || isAtEdge) && PathGrid.Current is { } ground) at = ground.NearestFree(at);
        // by day to its door, by night to that side of it
        else if (house != null && PathGrid.Current?.IsFree(at) == false) at = new(BattleManager.IsNight ? at.X : house.Object.Position.X, house.Object.Position.Y);
        for (var step = 0; step < 8 && PathGrid.Current?.IsFree(at) == false; step++) at.Y -= PathGrid.Current.CellSize;
        return (at, isBesideKeep);
    }

    /// <summary>Also a finger that is held leads him around a house, and to the door of one on which it lies; by night as near to it as he can ride, since something may call him there, and only the keep stands for its door.</summary>
    public static Vector2 Aim(Vector2 at) => GroundAt(at, BuildingAt(at) is { } house && (!BattleManager.IsNight || house is BuildingCastleView) ? house : null).Place;
}
