namespace Lanternhold;

/// <summary>The price at a <see cref="BuildSlot"/>: large enough to be read from afar, whole in the window, and beside the door before which somebody stands.</summary>
public sealed class PriceSign : Component
{
    /// <summary>So high at the least, in units of the interface; and so many times as large at the most, since it is no wider than its plot.</summary>
    const float legible = 48, largest = 1.4f;

    /// <summary>A change of its size that nobody sees, and the room between it and the edge of the window.</summary>
    const float unseen = .03f, rim = .05f;

    [Field(Required = true)] public WordsView text = null!;

    /// <summary>Behind the price: green when the player can pay it.</summary>
    [Field(Required = true)] public PictureView plate = null!;

    /// <summary>Beside it: a house grows, or there is something to choose first.</summary>
    [Field(Required = true)] public PictureView more = null!;

    Vector2? made;

    /// <summary>How much larger it is than on a land that is seen from near.</summary>
    float larger = 1;

    /// <summary>How far it hangs beside the door, and to which side.</summary>
    float off;

    /// <summary>How much it has grown, because it is chosen.</summary>
    public float Size { get; private set; } = 1;

    /// <summary>As it is made, and on this land.</summary>
    public Vector2 Small => made ??= Object.LocalScale;
    public Vector2 Scale => Small * larger;

    public Vector2 Middle => plate.Object.Position;

    /// <summary>Half of it, in world units; and while the hero is elsewhere.</summary>
    public Vector2 Half => plate.size * plate.Object.Scale / 2;
    public Vector2 Rests => plate.size * plate.Object.LocalScale * Scale / 2;

    public Rect Area => Rect.Between(Middle - Half, Middle + Half);

    /// <summary>In pixels of the window.</summary>
    public Rect OnWindow => Camera.ToWindow(Middle, Half);

    public void Say(BuildingDataContainer building, float offDoor)
    {
        var asks = BuildingService.Choices(building).Count > 1;
        text.text = $"{building.Price}";
        more.picture = asks ? "question" : "up";
        more.Object.SetActive(asks || building.Level > 0);
        off = offDoor == 0 ? 0 : FindRoom(building, offDoor);
        StayWhole();
    }

    public override void OnEnable() => Settle(.2f);
    public override void OnFrame() => StayWhole();

    /// <summary>What a price takes, and any building with its own, from its foot to both sides, up and down.</summary>
    static readonly Vector2 taken = new(.8f, .4f);
    static readonly (Vector2 Min, Vector2 Max) lot = (new(-1, -1.2f), new(1, 1.8f));

    /// <summary>On the side of the keep or on the other one, between all that is built in the hold; else on the door.</summary>
    float FindRoom(BuildingDataContainer building, float offDoor)
    {
        var others = BuildingService.buildingDict.Values.Where(one => one != building && !one.Is(UnitTag.Wall) && one.Unit.Object.ActiveInHierarchy)
            .Select(static one => Rect.Between(one.UnitTransform.Position + lot.Min, one.UnitTransform.Position + lot.Max)).ToList();
        foreach (var off in (ReadOnlySpan<float>)[MathF.CopySign(offDoor, ToKeep), -MathF.CopySign(offDoor, ToKeep)])
        {
            var middle = Plot + new Vector2(off, taken.Y / 2);
            var price = Rect.Between(middle - taken, middle + taken);
            if (!others.Exists(price.Overlaps) && others.Exists(one => one.Left <= price.Left) && others.Exists(one => one.Right >= price.Right)) return off;
        }
        return 0;
    }

    Vector2 Plot => Object.Parent!.Position;

    /// <summary>The side on which the keep is.</summary>
    public float ToKeep => (BattleManager.mainBuilding?.UnitTransform.Position.X ?? 0) - Plot.X - .1f;

    /// <summary>At the edge of the window it grows inwards.</summary>
    void StayWhole()
    {
        var (at, half) = (Plot.X + off, Half.X + rim);
        var most = half * (1 - 1 / (Size * larger)) + rim;
        Object.LocalPosition.X = Math.Clamp(Math.Clamp(at, Camera.Min.X + half, Math.Max(Camera.Min.X + half, Camera.Max.X - half)) - at, -most, most) + off;
    }

    /// <summary>Says whether that changes anything.</summary>
    public bool Grow(float size)
    {
        var readable = Math.Clamp(legible * Screen.Scale / (plate.size.Y * plate.Object.LocalScale.Y * Small.Y * Camera.PixelsPerUnit), 1, largest);
        if (size == Size && MathF.Abs(readable - larger) <= unseen) return false;
        (Size, larger) = (size, readable);
        Settle(.2f);
        return true;
    }

    /// <summary>To its size now, whatever it was growing to.</summary>
    void Settle(float seconds)
    {
        Tween.KillAll(Object);
        Object.ScaleTo(Scale * Size, seconds).With(Ease.OutBack);
    }

    /// <summary>Draws the eye.</summary>
    public void Beckon(float swelling, float seconds)
    {
        Object.LocalScale = Scale * swelling;
        Settle(seconds);
    }
}
