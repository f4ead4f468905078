namespace Lanternhold;

/// <summary>
/// Where the prices of the hold lie in the picture of the day: each at the foot of its own house, and only so far aside as the others there need, whole in the window.
/// Each place of the map has such room from the first morning on, as if it could be paid, so that no price ever moves.
/// </summary>
sealed class PriceRoom
{
    /// <summary>Between two of them, and to the edge of the window.</summary>
    const float air = .08f;

    /// <summary>How much farther one would go rather than hide as much of another, or be cut.</summary>
    const float overPrice = 150;

    /// <summary>From the foot of its house, the nearest first, and never so far that it could be that of another; only a gate is low enough to have its price above it.</summary>
    static readonly (Vector2 Way, float Far)[] ways =
        [.. from x in Enumerable.Range(-10, 21) from y in Enumerable.Range(-10, 34) let way = new Vector2(x, y) / 10 orderby way.Length() select (way, way.Length())];
    const float overHouse = .4f;

    /// <summary>How much farther that of a gate would go rather than lie below the sheet on which one chooses.</summary>
    const float belowSheet = 5;

    (int Houses, Outlook Day) known;

    public void Lay(Outlook day)
    {
        if (known == (BuildingService.buildingDict.Count, day)) return;
        known = (BuildingService.buildingDict.Count, day);
        Settle(day);
    }

    static void Settle(Outlook day)
    {
        var window = Rect.Around(day.Middle, day.Reach);
        // upright the hold lies above it
        var sheet = Wide.IsNow ? day.OnLand(SheetPlace.Highest) : default;
        List<Rect> prices = [];
        // at the edge there is the least choice
        foreach (var (building, house) in BuildingService.buildingDict.Values.Where(static building => !building.Is(UnitTag.SmallWall))
            .Select(static building => (building, Slot: building.Unit?.Object.Get<BuildingBaseUnitView>()?.buildSlot!)).Where(static one => one.Slot != null)
            .OrderByDescending(one => MathF.Abs(one.Slot.Object.Position.X - day.Middle.X)))
        {
            var (price, isSeen, isGate) = (house.slotForLevel.price.AreaAt(day.PerUnit), window.Contains(house.Object.Position), building.Is(UnitTag.Gate));
            var best = (Way: Vector2.Zero, Cost: float.MaxValue);
            foreach (var (way, far) in ways)
            {
                if (far >= best.Cost) break;
                if (way.Y > overHouse && !isGate) continue;
                var area = Rect.Between(price.Min + way, price.Max + way).Grow(air);
                var cost = far + (prices.Sum(other => Size(area.Cut(other))) + (isSeen ? Size(area) - Size(area.Cut(window)) : 0)) * overPrice
                    + (isGate ? Size(area.Cut(sheet)) * belowSheet : 0);
                if (cost < best.Cost) best = (way, cost);
            }
            house.slotDefault.price.Hang(best.Way);
            house.slotForLevel.price.Hang(best.Way);
            prices.Add(Rect.Between(price.Min + best.Way, price.Max + best.Way));
        }
        // they hang on the prices
        SignFaces.Renew(window);
    }

    static float Size(Rect area) => area.Width * area.Height;
}
