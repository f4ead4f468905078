namespace Lanternhold;

/// <summary>Whoever looks out at the price of a <see cref="BuildSlot"/>, with what his face says.</summary>
public sealed class SignGuest : Component
{
    /// <summary>He hangs on the price itself: from its middle to his nearer cheek, at its ends and below it.</summary>
    const float atEnd = .48f, underneath = .22f;

    /// <summary>How far from the middle of the keep, or of a house, he would look out of its wall.</summary>
    const float keep = 2.6f, house = .8f;

    /// <summary>Such parts of half his face his words take to each side, and he leans over at the most.</summary>
    const float words = 1.2f, leans = .6f;

    [Field(Required = true)] public PriceSign price = null!;
    [Field(Required = true)] public PictureView face = null!;

    /// <summary>So many degrees to each side a boss shakes his head as he comes, how fast, and for so many seconds: whoever has just heard what he dreads sees where that is.</summary>
    const float shakes = 28, fast = 14, shudders = 3;
    double came;

    /// <summary>That of the price.</summary>
    BuildingDataContainer? own;

    /// <summary>Where he hangs: to the side, or down.</summary>
    Vector2 hook;

    /// <summary>Who could look out, whether he is seen or not; 0 for nobody.</summary>
    public int Who { get; private set; }

    /// <summary>Half of his face, in world units.</summary>
    public float Cheek => face.Object.LocalScale.X * price.Small.X / 2;

    /// <summary>In pixels of the window; nothing when it is nobody.</summary>
    public Rect OnWindow => Object.ActiveInHierarchy && face.Picture is { } who ? Camera.ToWindow(face.Object.Position, who.Box.Size * face.Object.Scale.Y / 200) : default;

    public void Ask(BuildingDataContainer building)
    {
        own = building;
        // who has come so far finds out by himself, unless a boss has won
        Who = Dreaded.By(building) is var who && (!WorldMapService.IsMapOpen(world: 1, map: 2) || U.IsBoss(who) && Dreaded.HasLost) ? who : 0;
        if (Who != 0) face.Picture = Portrait.Of($"unit-{Who}", "main=straw");
    }

    Vector2 At(Vector2 hook) => price.Middle + hook * (new Vector2(atEnd, underneath) * price.Scale + new Vector2(Cheek));

    /// <summary>At the end of the price towards the keep, at the other one, or below it, since above it his words would lie on the number: on no other price, on none of those faces, not beyond the window, and not on the wall of another house.</summary>
    public void Hang(IEnumerable<SignGuest> others)
    {
        var side = new Vector2(MathF.CopySign(1, price.ToKeep), 0);
        hook = side;
        foreach (var way in (ReadOnlySpan<Vector2>)[side, -side, new(0, -1)])
        {
            var (at, cheek) = (At(way), Cheek);
            if (SignFaces.Picture is { Width: > 0 } picture && picture.Contains(price.Middle) && (at.X - cheek < picture.Left || at.X + cheek > picture.Right)
                || others.Any(other => Vector2.Distance(other.At(other.hook), at) < cheek + other.Cheek)
                || PressedThings.Signs.Any(other => other.price != price && Vector2.Abs(other.price.Middle - at) is var off && off.X < other.price.Rests.X + cheek * words && off.Y < other.price.Rests.Y + cheek)
                || BuildingService.buildingDict.Values.Any(one => one.IsBuilt && one != own && !one.Is(UnitTag.Wall)
                    && at + new Vector2(0, cheek) - one.UnitTransform.Position is { Y: > 0 and < 2 } off && MathF.Abs(off.X) < cheek + (one.Is(UnitTag.Castle) ? keep : house))) continue;
            hook = way;
            break;
        }
        Hang();
    }

    /// <summary>A face is known from afar, so it does not grow with the price.</summary>
    public void Hang()
    {
        var larger = price.Scale.X / price.Small.X;
        var half = face.Object.LocalScale.X / 2 / larger;
        Object.LocalScale = new(1 / larger);
        Object.LocalPosition = price.plate.Object.LocalPosition + hook * new Vector2(atEnd + half, underneath + half);
        // at the edge of the window he leans over the price
        var (at, whole) = (face.Object.Position.X, Cheek * words);
        var beyond = hook.X < 0 ? Camera.Min.X + whole - at : at + whole - Camera.Max.X;
        Object.LocalPosition.X -= hook.X * Math.Clamp(beyond, 0, Cheek * leans) / price.Object.Scale.X;
    }

    public override void OnEnable() => came = Time.UnscaledNow;

    public override void OnFrame()
    {
        Hang();
        var since = (float)(Time.UnscaledNow - came);
        face.Object.LocalRotation = U.IsBoss(Who) && since < shudders ? shakes * (1 - since / shudders) * MathF.Sin(since * fast) : 0;
    }
}
