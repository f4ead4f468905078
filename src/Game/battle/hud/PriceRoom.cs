namespace Lanternhold;

/// <summary>
/// Where the prices of the hold hang in the picture of the day: each as near to its own house as it can, whole in the window, and clear of houses, of who stands at a door, and of all others.
/// Each has its room as if it could be paid, so that none moves when silver comes or goes.
/// </summary>
sealed class PriceRoom
{
    /// <summary>Between two of them, and to the edge of the window.</summary>
    const float air = .08f;

    /// <summary>How much farther one would go rather than hide as much of another price or of a house, or be cut.</summary>
    const float overPrice = 150, overHouse = 6;

    /// <summary>And rather than hang so much nearer to another house than to its own; and how much worse its place has to be before it leaves that for another.</summary>
    const float astray = 5, stays = 1.5f;

    /// <summary>From its own place, the nearest first, so that most of them need no look: rather down than to the side, where another house may be.</summary>
    static readonly (Vector2 Way, float Far)[] ways = [.. (from x in Enumerable.Range(-10, 21) from y in Enumerable.Range(0, 7) select new Vector2(x, -y) / 5 into way select (way, Far: (way * new Vector2(1.1f, 1)).Length())).OrderBy(static way => way.Far)];

    /// <summary>Of a house on a plot of size 1, from its foot, and of the squad before its door.</summary>
    static readonly (Vector2 Min, Vector2 Max) walls = (new(-.6f, 0), new(.6f, 1.4f)), squad = (new(-1, -1.2f), new(1, 0));

    (int Signs, Outlook Day) known;

    /// <summary>Only when a sign or the picture has changed.</summary>
    public void Lay(Outlook day)
    {
        if (known == (SignFaces.Changes, day)) return;
        Settle(day, isSame: known.Day == day);
        known = (SignFaces.Changes, day);
    }

    /// <param name="isSame">It is the picture in which they hang already.</param>
    static void Settle(Outlook day, bool isSame)
    {
        var window = Rect.Between(day.Middle - day.Reach, day.Middle + day.Reach);
        List<Rect> prices = [], houses = [];
        List<Vector2> feet = [];
        foreach (var building in BuildingService.buildingDict.Values)
        {
            if (building.Is(UnitTag.Wall) || building.Unit is not { Object.ActiveInHierarchy: true } unit || unit.Object.Get<BuildingBaseUnitView>()?.levelView.size is not { } size) continue;
            var foot = unit.Object.Position;
            feet.Add(foot);
            houses.Add(Rect.Between(foot + walls.Min * size, foot + walls.Max * size));
            if (building is { Level: > 0 } && building.Is(UnitTag.Barracks)) houses.Add(Rect.Between(foot + squad.Min, foot + squad.Max));
        }
        // what hangs below its own house comes first, and at the edge there is the least choice
        foreach (var sign in PressedThings.Signs.OrderBy(static sign => sign.offDoor).ThenByDescending(sign => MathF.Abs(sign.Object.Position.X - day.Middle.X)))
        {
            var (price, isSeen) = (sign.price.AreaAt(day.PerUnit), window.Contains(sign.Object.Position));
            var (side, own) = (MathF.CopySign(sign.offDoor, sign.price.ToKeep), sign.data!.Unit!.Object.Position);
            var best = (Way: Vector2.Zero, Cost: float.MaxValue);
            foreach (var door in sign.offDoor == 0 ? (ReadOnlySpan<float>)[0] : [side, -side])
                foreach (var (way, far) in ways)
                {
                    var at = way + new Vector2(door, 0);
                    var now = isSame && at == sign.price.Way ? far - stays : far;
                    if (now >= best.Cost) continue;
                    var area = Rect.Between(price.Min + at, price.Max + at).Grow(air);
                    var lost = Vector2.Distance(own, area.Centre) - feet.Append(own).Min(foot => Vector2.Distance(foot, area.Centre));
                    var cost = now + lost * astray + prices.Sum(other => Size(area.Cut(other))) * overPrice + houses.Sum(house => Size(area.Cut(house))) * overHouse + (isSeen ? (Size(area) - Size(area.Cut(window))) * overPrice : 0);
                    if (cost < best.Cost) best = (at, cost);
                }
            sign.price.Hang(best.Way);
            prices.Add(Rect.Between(price.Min + best.Way, price.Max + best.Way));
        }
        // they hang on the prices
        SignFaces.Renew(window);
    }

    static float Size(Rect area) => area.Width * area.Height;
}
