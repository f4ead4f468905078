namespace Lanternhold;

/// <summary>
/// A place on the ground that says what can be built or improved here, and for how much silver. How it looks follows from what the player wants: <see cref="WishList"/>.
/// </summary>
public class BuildSlot : Component
{
    /// <summary>How much a sign grows that is chosen, and that of one where he wants no question.</summary>
    const float chosen = 1.25f, sure = 1.45f;

    /// <summary>So high is a price at the least, in units of the interface, so that it can be read from afar; and so many times as large at the most, since it is no wider than its plot.</summary>
    const float legible = 48, largest = 1.4f;

    /// <summary>What its sign says, for which level, and how sleepy the boss was then; nothing yet, which is not the same as nothing to pay.</summary>
    (int Price, int Level, float Yawns)? said;
    float size = 1;
    double lit;
    Vector2 signScale;
    Listeners? forecast;

    /// <summary>How much larger the price is than on a land that is seen from near, and a change of that which nobody sees.</summary>
    float larger = 1;
    const float unseen = .03f;

    /// <summary>Whoever looks out hangs on the price itself: from its middle to his nearer cheek, at its ends and below it.</summary>
    const float atEnd = .48f, underneath = .16f;

    /// <summary>How far from the middle of the keep, or of a house, he would look out of its wall.</summary>
    const float keep = 2.6f, house = .8f;

    /// <summary>Where he hangs: to the side, or down.</summary>
    Vector2 hook;

    /// <summary>Between it and the edge of the window.</summary>
    const float rim = .05f;

    [Field(Required = true)] public WordsView text = null!;

    /// <summary>Behind the price: green when the player can pay it.</summary>
    [Field(Required = true)] public PictureView plate = null!;

    /// <summary>Beside it: a house grows, or there is something to choose first.</summary>
    [Field(Required = true)] public PictureView more = null!;

    /// <summary>Grows while the hero stands here.</summary>
    [Field(Required = true)] public SceneObject sign = null!;

    /// <summary>Who looks out here is afraid of what it would be, or it would make the boss of the coming night sleepy, or his people: <see cref="Dreaded"/>, <see cref="ShyGuests"/>.</summary>
    [Field(Required = true)] public SceneObject guest = null!;
    [Field(Required = true)] public PictureView face = null!, mood = null!;
    [Field(Required = true)] public WordsView loss = null!;

    /// <summary>Light up while the hero stands here.</summary>
    [Field(Required = true)] public RangeView ring = null!;
    [Field(Required = true)] public BuildGains gains = null!;

    /// <summary>A press so near to that height above the ground means this place: more than a thumb's breadth, since beside it the hero would ride off.</summary>
    [Field] public float reach = 1.15f, middle;

    /// <summary>Where the hero stops who rides here, from the side on which he comes: he hides neither the price nor the plan, and they do not hide him.</summary>
    [Field] public Vector2 stand;

    /// <summary>So far beside the door its price hangs where there is room: before that somebody stands.</summary>
    [Field] public float offDoor;

    /// <summary>How far it hangs there, and to which side.</summary>
    float off;

    public Vector2 StandFor(Vector2 hero) => Object.Position + stand with { X = MathF.CopySign(stand.X, hero.X - Object.Position.X) };

    public BuildingDataContainer? data { get; private set; }

    /// <summary>The hero stands on it, also when he has been asked already.</summary>
    public bool IsHere { get; private set; }

    /// <summary>He stands here for long enough to have read what the lit price says, whatever leads him.</summary>
    public bool IsRead => IsHere && size > 1 && !FirstSight.IsNew(lit, SignRound.Seen);

    /// <summary>Of the next level, in silver.</summary>
    public int Price => data!.Price;

    /// <summary>The silver that lacks, without what is promised to others.</summary>
    public float Missing => Price - EconomyInGameService.coinInGamePlay - EconomyInGameService.CoinHeld + WishList.Promised(this);

    /// <summary>Silver can flow here, or does so already: there is enough of it, and nothing to choose.</summary>
    public bool CanPay => BuildingUpgradeView.Instance?.Sign == this || data is { Price: > 0 } building && Missing <= 0 && BuildingService.Choices(building) is [var only] && !BuildingService.IsLocked(building, only);

    Vector2 Centre => Object.Position + new Vector2(0, middle);

    /// <summary>How far a press is from the sign, as a part of how far it may be.</summary>
    public float DistanceTo(Vector2 press) => Math.Min(Vector2.Distance(press, Centre) / reach, Rect.Between(plate.Object.Position - Half, plate.Object.Position + Half).Contains(press) ? onPrice : float.PositiveInfinity);

    /// <summary>How near a press is that lies on the price itself, wherever on it.</summary>
    const float onPrice = .5f;

    /// <summary>Half of its price, in world units.</summary>
    public Vector2 Half => plate.size * plate.Object.Scale / 2;

    /// <summary>Of a rider, above his hooves and below his hat.</summary>
    const float saddle = .4f, chin = 1.4f;

    /// <summary>Its price lies on whoever stands there, or who looks out beside it: he has stopped at it.</summary>
    public bool Hides(Vector2 feet)
    {
        return IsOn(plate.Object.Position, Half) || guest.ActiveInHierarchy && IsOn(face.Object.Position, new(Cheek));

        bool IsOn(Vector2 middle, Vector2 half) => middle - feet is var off && MathF.Abs(off.X) < half.X && off.Y + half.Y > saddle && off.Y - half.Y < chin;
    }

    /// <summary>Where it can be pressed, in pixels of the window.</summary>
    public Rect OnWindow => Camera.ToWindow(Centre, new(reach));

    /// <summary>Its price, in pixels of the window.</summary>
    public Rect PriceOnWindow => Camera.ToWindow(plate.Object.Position, Half);

    /// <summary>Whoever looks out beside it, in pixels of the window; nothing when it is nobody.</summary>
    public Rect GuestOnWindow => guest.ActiveInHierarchy && face.Picture is { } who ? Camera.ToWindow(face.Object.Position, who.Box.Size * face.Object.Scale.Y / 200) : default;

    /// <summary>Who could look out, whether he is seen or not; 0 for nobody.</summary>
    public int Who { get; private set; }

    /// <summary>Where the price ends, and what it brings can be read.</summary>
    public float Below => plate.Object.Position.Y - Half.Y;

    public virtual void SetBuilding(BuildingDataContainer building) => data = building;

    /// <summary>Something can be done here now.</summary>
    public virtual bool CanShow() => CanShowUpgrade && data!.Level > 0;

    protected bool CanShowUpgrade => data is { MayGrow: true };

    public virtual bool SetActive()
    {
        Object.SetActive(CanShow());
        return Object.ActiveSelf;
    }

    public void SetDeActive() => Object.SetActive(false);

    public override void OnCreate() => signScale = sign.LocalScale;
    public override void OnEnable()
    {
        said = null;
        (forecast ??= new() { { EventName.GamePlay.IndicatorShow, () => said = null } }).Begin(EventGamePlayManager, WhileActive);
        Show(1);
    }

    public override void OnFrame()
    {
        // traits and gifts change it at any time
        if ((Price, data!.Level, ShyGuests.Taken) is var now && now != said)
        {
            (said, lit, off) = (now, Time.UnscaledNow, FindRoom());
            sign.LocalPosition.X = Aside;
            text.text = $"{Price}";
            var asks = BuildingService.Choices(data).Count > 1;
            more.picture = asks ? "question" : "up";
            more.Object.SetActive(asks || data.Level > 0);
            var sleepy = ShyGuests.Sleepy(data);
            Who = sleepy?.Who ?? Dreaded.By(data);
            if (Who != 0) (face.Picture, mood.picture, loss.text) = (Portrait.Of($"unit-{Who}", "main=straw"), sleepy != null ? "effect-sleep" : "effect-fear", sleepy?.Words ?? "");
            gains.Hide();
            SignFaces.Renew();
        }
        guest.SetActive(SignFaces.Has(this));
        sign.LocalPosition.X = Aside;
        var wish = WishList.Of(this);
        plate.colours = wish is { IsBought: true } ? "main=orange" : Missing <= 0 ? "main=green" : "main=slate";
        var next = wish is { State: WishState.Sure } ? sure : wish != null || SignRound.Lit == this || WishList.Next == null && IsMeant ? chosen : 1;
        if (next != size || MathF.Abs(Legible - larger) > unseen) Show(next);
        // its sheet says all that, and more
        var tells = size > 1 && UILoader.TopModal is not PickStraitManager;
        if (tells && !gains.Object.ActiveSelf) gains.Show(this);
        else if (!tells) gains.Hide();
    }

    /// <summary>Hangs whoever looks out at the end of the price towards the keep, at the other one, or below it: on no other price, on none of those faces, and not on the wall of another house.</summary>
    internal void HangFace(IEnumerable<BuildSlot> others)
    {
        var side = new Vector2(MathF.CopySign(1, ToKeep), 0);
        hook = side;
        foreach (var way in (ReadOnlySpan<Vector2>)[side, -side, new(0, -1)])
        {
            var (at, cheek) = (FaceAt(way), Cheek);
            if (others.Any(other => Vector2.Distance(other.FaceAt(other.hook), at) < cheek + other.Cheek)
                || PressedThings.Signs.Any(other => other != this && Vector2.Abs(other.plate.Object.Position - at) is var off && off.X < other.Rests.X + cheek && off.Y < other.Rests.Y + cheek)
                || BuildingService.buildingDict.Values.Any(one => one.Level > 0 && !one.Is(UnitTag.Wall) && at + new Vector2(0, cheek) - one.UnitTransform.Position is { Y: > 0 and < 2 } off && MathF.Abs(off.X) < cheek + (one.Is(UnitTag.Castle) ? keep : house))) continue;
            hook = way;
            break;
        }
        Hang();
    }

    /// <summary>Half of the price while the hero is elsewhere, and of the face, in world units.</summary>
    Vector2 Rests => plate.size * plate.Object.LocalScale * signScale * larger / 2;
    float Cheek => face.Object.LocalScale.X * signScale.X / 2;

    Vector2 FaceAt(Vector2 hook) => plate.Object.Position + hook * (new Vector2(atEnd, underneath) * signScale * larger + new Vector2(Cheek));

    /// <summary>A face is known from afar, so it does not grow with the price.</summary>
    void Hang()
    {
        var half = face.Object.LocalScale.X / 2 / larger;
        guest.LocalScale = new(1 / larger);
        guest.LocalPosition = plate.Object.LocalPosition + hook * new Vector2(atEnd + half, underneath + half);
    }

    /// <summary>The side on which the keep is.</summary>
    float ToKeep => (BattleManager.mainBuilding?.UnitTransform.Position.X ?? 0) - Object.Position.X - .1f;

    /// <summary>What a price takes, and any building with its own, from its foot to both sides, up and down.</summary>
    static readonly Vector2 taken = new(.8f, .4f);
    static readonly (Vector2 Min, Vector2 Max) lot = (new(-1, -1.2f), new(1, 1.8f));

    /// <summary>On the side of the keep or on the other one, between all that is built in the hold; else on the door.</summary>
    float FindRoom()
    {
        if (offDoor == 0) return 0;
        var others = BuildingService.buildingDict.Values.Where(one => one != data && !one.Is(UnitTag.Wall) && one.Unit.Object.ActiveInHierarchy)
            .Select(static one => Rect.Between(one.UnitTransform.Position + lot.Min, one.UnitTransform.Position + lot.Max)).ToList();
        foreach (var off in (ReadOnlySpan<float>)[MathF.CopySign(offDoor, ToKeep), -MathF.CopySign(offDoor, ToKeep)])
        {
            var middle = Object.Position + new Vector2(off, taken.Y / 2);
            var price = Rect.Between(middle - taken, middle + taken);
            if (!others.Exists(price.Overlaps) && others.Exists(one => one.Left <= price.Left) && others.Exists(one => one.Right >= price.Right)) return off;
        }
        return 0;
    }

    /// <summary>At the edge of the window a price grows inwards.</summary>
    float Aside
    {
        get
        {
            var (at, half) = (Object.Position.X + off, Half.X + rim);
            var most = half * (1 - 1 / (size * larger)) + rim;
            return Math.Clamp(Math.Clamp(at, Camera.Min.X + half, Math.Max(Camera.Min.X + half, Camera.Max.X - half)) - at, -most, most) + off;
        }
    }

    /// <summary>Of two at which the hero stands, one.</summary>
    bool IsMeant => IsHere && BattleManager.mainHero is { } hero && PressedThings.SignNear(hero.UnitTransform.Position) == this;

    void Show(float size)
    {
        if (this.size <= 1) lit = Time.UnscaledNow;
        (this.size, larger) = (size, Legible);
        ring.Enabled = size > 1;
        Hang();
        Grow(.2f);
    }

    float Legible => Math.Clamp(legible * Screen.Scale / (plate.size.Y * plate.Object.LocalScale.Y * signScale.Y * Camera.PixelsPerUnit), 1, largest);

    /// <summary>To its size now, whatever it was growing to.</summary>
    void Grow(float seconds)
    {
        Tween.KillAll(sign);
        sign.ScaleTo(signScale * size * larger, seconds).With(Ease.OutBack);
    }

    /// <summary>Draws the eye.</summary>
    public void Beckon(float swelling, float seconds)
    {
        sign.LocalScale = signScale * larger * swelling;
        Grow(seconds);
    }

    /// <summary>It has heard the press, and nothing more comes of it.</summary>
    public void Nod() => Beckon(sure, .3f);

    public override void OnDisable()
    {
        IsHere = false;
        SignFaces.Renew();
        if (BattleManager.buildSlotSeek == this) BattleManager.buildSlotSeek = null;
    }

    public override void OnTriggerLeave(Collider other) { if (other.IsHero()) OnDisable(); }

    public override void OnTriggerEnter(Collider other)
    {
        if (!other.IsHero()) return;
        IsHere = true;
        if (CanShow()) BattleManager.buildSlotSeek = this;
    }

    /// <summary>The hero has come, and the sheet asks. To be asked again, he has to come again, or the player presses.</summary>
    public void Ask()
    {
        BattleManager.buildSlotSeek = null;
        BuildingUpgradeView.Instance?.Hide();
        OnAsk();
        EventGamePlayManager.Emit(EventName.GamePlay.Paused);
        BattleManager.mainHero!.Observer.Idle();
        data!.Observer.Emit(UnitEventName.FinishHoldUpgrade);
    }

    protected virtual void OnAsk() { }

    /// <summary>Without a question, where there is none.</summary>
    public bool Build(bool isPaid = false)
    {
        if (!isPaid && !CanPay) return false;
        WishList.Fulfil(this);
        return BuildingService.Build(data!, BuildingService.Choices(data!)[0], isPaid) == BuildResult.Built;
    }
}
