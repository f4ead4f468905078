namespace Lanternhold;

/// <summary>
/// Where the camera looks by day. The picture holds still while the hero is in its middle, so that a sign stays where somebody aims; around the keep it always shows the same.
/// It follows who rides on, and leaves room where a button would hide a sign.
/// </summary>
sealed class StillView(List<Element> buttons)
{
    /// <summary>From the keep to the middle of the hold at most: its door, where the hero begins, stays in the picture.</summary>
    static readonly Vector2 low = new(-2, -3), high = new(2, 1.2f);

    /// <summary>What lies farther from the keep is no part of the hold, and so much changes nothing.</summary>
    const float hamlet = 10, little = 1;

    /// <summary>The middle of the picture: shares of half of it to the sides, up and down. Who was in it has left it a little farther out.</summary>
    const float aside = .5f, up = .5f, down = .62f, farther = 1.12f;

    /// <summary>An upright window is as narrow as the hold.</summary>
    const float asideUpright = .82f;

    /// <summary>Units that it looks ahead of a rider, how quickly it turns there, and seconds until somebody counts as standing.</summary>
    const float toRide = 3, turn = 1.6f, rest = .4f;

    /// <summary>Half of a sign, and how far the picture moves for one at most; how quickly, and seconds until it looks for them again.</summary>
    const float sign = .8f, most = 4, hurry = 4, look = 1;

    Vector2 at, ahead, stood, room, hold = high with { X = 0 };
    bool isThere, follows;
    double moved, next;
    int grown = -1;

    /// <summary>The middle of the picture for a hero who is there.</summary>
    public Vector2 Look(Vector2 hero)
    {
        var ride = hero - stood;
        stood = hero;
        if (ride.LengthSquared() > 1e-6f) moved = Time.Now;
        var home = (BattleManager.mainBuilding?.UnitTransform.Position ?? hero) + hold;
        if (IsInMiddle(hero, home, 1)) (at, follows) = (home, false);
        else if (!isThere) at = hero;
        else if (follows)
        {
            // nothing turns below a finger that steers
            if (!Joystick.IsPointing && Time.Now == moved) ahead += (ride.Direction() * toRide - ahead) * Math.Min(1, Time.Delta * turn);
            at += (hero + ahead - at) * Math.Min(1, Time.Delta * hurry);
            follows = Time.Now < moved + rest;
        }
        else if (!IsInMiddle(hero, at, farther)) (follows, ahead) = (true, Vector2.Zero);
        if (Time.Now >= next || !isThere)
        {
            next = Time.Now + look;
            // the keep opens the places for everything else
            if (BattleManager.mainBuilding is { Level: var level } && level != grown)
            {
                grown = level;
                if (Middle() is var middle && Vector2.Distance(middle, hold) > little) hold = middle;
            }
            room = Room(MapEdge.InSight(at));
        }
        isThere = true;
        return at + room;
    }

    /// <summary>A night looks elsewhere.</summary>
    public void Forget() => isThere = follows = false;

    static bool IsInMiddle(Vector2 hero, Vector2 middle, float part)
    {
        var from = (hero - middle) / (Camera.Half * part);
        return MathF.Abs(from.X) < (Camera.Aspect > 1 ? aside : asideUpright) && from.Y is > -down and < up;
    }

    /// <summary>Of all that stands or can be built around the keep, as seen from there.</summary>
    static Vector2 Middle()
    {
        if (BattleManager.mainBuilding is not { } keep) return Vector2.Zero;
        var (least, most) = (Vector2.Zero, Vector2.Zero);
        foreach (var building in BuildingService.buildingDict.Values)
            if (building.Unit is { Object.ActiveInHierarchy: true } && building.UnitTransform.Position - keep.UnitTransform.Position is var place && place.Length() < hamlet)
                (least, most) = (Vector2.Min(least, place), Vector2.Max(most, place));
        // houses are higher than their places
        return Vector2.Clamp((least + most) / 2 + new Vector2(0, 1), low, high);
    }

    /// <summary>How far it moves so that no sign lies below a button: up from those in the middle, away from those at the sides.</summary>
    Vector2 Room(Vector2 view)
    {
        var moves = Vector2.Zero;
        foreach (var building in BuildingService.buildingDict.Values)
        {
            if (building.Unit is not { Object.ActiveInHierarchy: true } unit || unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.Shown is not { } slot) continue;
            foreach (var button in buttons)
            {
                if (!button.IsActive) continue;
                var (area, perUnit) = (button.OnWindow, Camera.PixelsPerUnit);
                var (from, to) = ((area.Min - Screen.Size / 2) / perUnit, (area.Max - Screen.Size / 2) / perUnit);
                // in the picture y is downwards
                var place = (slot.sign.Position - view - moves) * new Vector2(1, -1);
                if (place.X < from.X - sign || place.X > to.X + sign || place.Y < from.Y - sign || place.Y > to.Y + sign) continue;
                if (MathF.Abs(from.X + to.X) < Camera.Half.X / 2) moves.Y -= place.Y - from.Y + sign;
                else moves.X += place.X > 0 ? place.X - from.X + sign : place.X - to.X - sign;
            }
        }
        return Vector2.Clamp(moves, new(-most), new(most));
    }
}
