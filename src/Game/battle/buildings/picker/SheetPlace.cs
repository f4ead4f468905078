namespace Lanternhold;

/// <summary>
/// Where the sheet of a building lies. In an upright window always below, and the picture makes room for it. In a wide one close beside the building,
/// as a hand is there already, and where it hides as little as possible of what else can be built.
/// </summary>
static class SheetPlace
{
    /// <summary>Room for the button of the night below it, for its ribbon above, and beside it.</summary>
    const float night = 180, tab = 60, side = 24;

    /// <summary>Its height where there is nothing to choose.</summary>
    public const float Single = 516;

    /// <summary>How much of an upright picture such a one leaves free above it.</summary>
    public static float Above => (Ui.Size.Y - night - Single - tab) * Screen.Scale / Camera.Window.Height;

    /// <summary>How many units it rather goes aside than to hide its own building or the hero who stands there, something fixed such as the purse, who comes, another sign, the keep with its lantern, or a house.</summary>
    const float own = 9999, control = 1500, sign = 450, keep = 400, house = 60;

    /// <summary>How small it may become in a wide window, in which steps, and how far it rather goes aside for each.</summary>
    const float least = .6f, smaller = .05f, shrinks = 100;

    /// <summary>How large it is at the most there. In a small window it is larger, so that it can be read.</summary>
    static float Largest => Math.Clamp(.44f / Screen.Scale, .7f, 1);

    /// <summary>From one place to the next, and how much farther it may be away from the keep than towards it.</summary>
    const float step = 24, outside = 100;

    /// <summary>Where its button lies: a share of its height, and as high as the sign if that can be.</summary>
    const float button = .7f;

    /// <summary>So much of its ribbon is seen above it.</summary>
    const float ribbon = 36;

    /// <summary>Half of a sign, and of a house above the ground, in units of the world.</summary>
    static readonly Vector2 signSize = new(1, .55f), houseSize = new(.9f, .9f), keepSize = new(1.8f, 2.3f);

    /// <summary>So much farther away it may be where the last one lay: whoever builds much finds its button without looking.</summary>
    const float known = 500;
    static (Vector2 At, float Scale)? last;

    static readonly List<(Rect Area, float Weight)> things = [];

    static SheetPlace() => Host.AtEnd(static () => last = null);

    /// <summary>Where the camera comes to rest, since it still follows the hero. What makes room for the sheet does not count.</summary>
    static Vector2 View => CameraFollow.Instance is { Goal: { } goal } camera ? goal + new Vector2(0, camera.lifted) : Camera.Position;

    static Vector2 ToWindow(Vector2 place) => Camera.ToWindow(place - View + Camera.Position) / Screen.Scale;

    /// <summary>Puts it there, in the window as it is now.</summary>
    public static void Lay(Element sheet, BuildingDataContainer building)
    {
        var (at, scale) = Wide.IsNow ? Beside(building, new(sheet.width, sheet.height)) : (new(0, -night), 1);
        (sheet.anchor, sheet.x, sheet.y, sheet.Object.LocalScale) = (Wide.IsNow ? Anchor.TopLeft : Anchor.Bottom, at.X, at.Y, new(scale));
    }

    /// <summary>By how many units of the world the picture of an upright window has to rise for a sheet of that height below who stands there.</summary>
    public static float Lift(Vector2 stands, float height) => Wide.IsNow ? 0 : Math.Max(0, ToWindow(stands).Y - (Ui.Size.Y - night - height - tab)) * Screen.Scale / Camera.PixelsPerUnit;

    /// <summary>Its upper left corner and its scale in a wide window.</summary>
    static (Vector2 At, float Scale) Beside(BuildingDataContainer building, Vector2 size)
    {
        Collect(building);
        var (best, found) = (float.MaxValue, (At: default(Vector2), Scale: Largest));
        for (var (scale, extra) = (Largest, 0f); scale > least - .01f; (scale, extra) = (scale - smaller, extra + shrinks))
        {
            var (sheet, room) = (size * scale, Ui.Size - new Vector2(side, night));
            for (var y = tab; y <= Math.Max(tab, room.Y - sheet.Y); y += step)
                for (var x = side; x <= Math.Max(side, room.X - sheet.X); x += step)
                    if (Cost(building, new(x, y, sheet.X, sheet.Y)) + extra - (last == (new Vector2(x, y), scale) ? known : 0) is var cost && cost < best) (best, found) = (cost, (new(x, y), scale));
        }
        last = found;
        return found;
    }

    /// <summary>All that stands on the map or will, so that the place of a sheet can be learned.</summary>
    static void Collect(BuildingDataContainer building)
    {
        things.Clear();
        foreach (var other in BuildingService.buildingDict.Values)
        {
            var (at, isKeep, isOwn) = (other.UnitTransform.Position, other == BattleManager.mainBuilding, other == building);
            if (isOwn || other.Unit.Object is { ActiveInHierarchy: true } there && there.Get<BuildingBaseUnitView>()?.buildSlot?.Shown != null) Add(at + new Vector2(0, -signSize.Y), signSize, isOwn ? own : sign);
            if (isOwn || !other.Is(UnitTag.Wall)) Add(at + new Vector2(0, (isKeep ? keepSize : houseSize).Y), isKeep ? keepSize : houseSize, isOwn ? own : isKeep ? keep : house);
        }
        // whoever buys wants to see for whom
        foreach (var area in Places.Fixed.Concat(Places.Of(Floats.Forecast))) things.Add((area, control));
        if (BattleManager.mainHero is { } hero) Add(hero.UnitTransform.Position + new Vector2(0, houseSize.Y), houseSize, own);
    }

    static void Add(Vector2 centre, Vector2 half, float weight) => things.Add((Rect.Between(ToWindow(centre + half with { X = -half.X }), ToWindow(centre + half with { Y = -half.Y })), weight));

    static float Cost(BuildingDataContainer building, Rect sheet)
    {
        var stands = ToWindow(building.UnitTransform.Position);
        var isRight = sheet.Centre.X > stands.X;
        var cost = MathF.Abs(sheet.Top + sheet.Height * button - stands.Y) + MathF.Abs((isRight ? sheet.Left : sheet.Right) - stands.X);
        // rather on the side where nothing stands
        if (isRight != building.UnitTransform.Position.X >= (BattleManager.mainBuilding?.UnitTransform.Position.X ?? 0)) cost += outside;
        var all = Rect.Between(sheet.Min - new Vector2(0, ribbon), sheet.Max);
        foreach (var (area, weight) in things) if (area.Overlaps(all)) cost += weight;
        return cost;
    }
}
