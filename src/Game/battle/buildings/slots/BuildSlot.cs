namespace Lanternhold;

/// <summary>
/// A place on the ground that says what can be built or improved here, and for how much silver. How it looks follows from what the player wants: <see cref="WishList"/>.
/// </summary>
public class BuildSlot : Component
{
    /// <summary>How much a sign grows that is chosen, and that of one where he wants no question.</summary>
    const float chosen = 1.25f, sure = 1.45f;

    /// <summary>What its sign says, for which level, and whether that is bought; nothing yet, which is not the same as nothing to pay.</summary>
    (int Price, int Level, bool IsBought)? said;
    bool repays;
    double lit;
    Listeners? forecast;

    [Field(Required = true)] public PriceSign price = null!;

    /// <summary>Who looks out here is afraid of what it would be: <see cref="Dreaded"/>.</summary>
    [Field(Required = true)] public SignGuest guest = null!;

    /// <summary>Light up while the hero stands here.</summary>
    [Field(Required = true)] public RangeView ring = null!;
    [Field(Required = true)] public BuildGains gains = null!;

    /// <summary>A press so near to that height above the ground means this place: more than a thumb's breadth, since beside it the hero would ride off.</summary>
    [Field] public float reach = 1.15f, middle;

    /// <summary>Where the hero stops who rides here, from the side on which he comes: he hides neither the price nor the plan, and they do not hide him.</summary>
    [Field] public Vector2 stand;

    public Vector2 StandFor(Vector2 hero) => Object.Position + stand with { X = MathF.CopySign(stand.X, hero.X - Object.Position.X) };

    public BuildingDataContainer? data { get; private set; }

    /// <summary>The hero stands on it, also when he has been asked already.</summary>
    public bool IsHere { get; private set; }

    /// <summary>He stands here for long enough to have read what the lit price says, whatever leads him.</summary>
    public bool IsRead => IsHere && price.Size > 1 && !FirstSight.IsNew(lit, SignRound.Seen);

    /// <summary>Of the next level, in silver.</summary>
    public int Price => data!.Price;

    /// <inheritdoc cref="BuildingService.Missing"/>
    public float Missing => BuildingService.Missing(data!);

    /// <summary>It still brings something: before the last night a mill brings nothing more.</summary>
    public bool Pays => BuildingService.Pays(data!);

    /// <summary>Silver can flow here, or does so already: there is enough of it, and nothing to choose.</summary>
    public bool CanPay => BuildingUpgradeView.Instance?.Sign == this || data is { } building && Missing <= 0 && Pays && BuildingService.Choices(building) is [var only] && !BuildingService.IsLocked(building, only);

    /// <summary>The silver is there, and well spent. Asked in each frame: what is known already comes first.</summary>
    bool IsGreen => data != null && Missing <= 0 && repays && Pays;

    /// <summary>On the last mornings what only brings silver, and no longer what it costs, shows its price to nobody but who comes there or points at it.</summary>
    public bool IsPriced => repays || ModeService.GetMaxWave() - ModeService.CurrentWave > mornings || IsHere || price.Size > 1 || PointedBuilding.Now == data || guest.Object.ActiveSelf;
    const int mornings = 2;

    Vector2 Centre => Object.Position + new Vector2(0, middle);

    /// <summary>How far a press is from the sign, as a part of how far it may be. Of what is too dear only the price itself is meant: beside it he rides, as he does below any price, where the ground is free.</summary>
    public float DistanceTo(Vector2 press)
    {
        var sign = price.Area;
        if (press.Y < sign.Min.Y - rim) return float.PositiveInfinity;
        var far = Missing > 0 ? float.PositiveInfinity : Vector2.Distance(press, Centre) / reach;
        return price.Object.ActiveSelf && sign.Grow(thumb).Contains(press) ? Math.Min(far, onPrice * Vector2.Distance(press, price.Middle)) : far;
    }

    /// <summary>Whoever presses a price means that, however near another sign is: it counts so little how far from its middle he does, and so near to its edge, or to its lower one.</summary>
    const float onPrice = .2f, thumb = .15f, rim = .05f;

    /// <summary>Of a rider, above his hooves and below his hat.</summary>
    const float saddle = .4f, chin = 1.4f;

    /// <summary>Its price lies on whoever stands there, or who looks out beside it: he has stopped at it.</summary>
    public bool Hides(Vector2 feet)
    {
        return IsOn(price.Middle, price.Half) || guest.Object.ActiveInHierarchy && IsOn(guest.face.Object.Position, new(guest.Cheek));

        bool IsOn(Vector2 middle, Vector2 half) => middle - feet is var off && MathF.Abs(off.X) < half.X && off.Y + half.Y > saddle && off.Y - half.Y < chin;
    }

    /// <summary>Where it can be pressed, in pixels of the window.</summary>
    public Rect OnWindow => Camera.ToWindow(Centre, new(reach));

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

    public override void OnEnable()
    {
        said = null;
        (forecast ??= new() { { EventName.GamePlay.IndicatorShow, () => said = null }, { EventName.GamePlay.Building.BuildOrUpgradeSuccess, AskAgain }, { EventName.GamePlay.Building.RiddleTold, AskAgain } }).Begin(EventGamePlayManager, WhileActive);
        Show(1);
    }

    /// <summary>Of each kind a boss dreads only the highest, and shows himself where the player knows that.</summary>
    void AskAgain()
    {
        guest.Ask(data!);
        SignFaces.Renew();
    }

    public override void OnFrame()
    {
        var wish = WishList.Of(this);
        // traits and gifts change it at any time
        if ((Price, data!.Level, IsBought: wish is { IsBought: true }) is var now && now != said)
        {
            (said, lit, repays) = (now, Time.UnscaledNow, BuildingService.Repays(data));
            price.Say(data, now.IsBought, repays);
            guest.Ask(data);
            gains.Hide();
            SignFaces.Renew();
        }
        guest.Object.SetActive(SignFaces.Has(this));
        price.plate.colours = wish is { IsBought: true } ? "main=orange" : !repays || !BuildingService.HelpsTonight(data) ? "main=brown" : IsGreen ? "main=green" : "main=slate";
        Show(wish is { State: WishState.Sure } ? sure : wish != null || SignRound.Lit == this || WishList.Next == null && IsMeant ? chosen : 1);
        price.Object.SetActive(IsPriced);
        // its sheet says all that, and more
        var tells = price.Size > 1 && UILoader.TopModal is not PickStraitManager;
        if (tells && !gains.Object.ActiveSelf) gains.Show(this);
        else if (!tells) gains.Hide();
    }

    /// <summary>Of two at which the hero stands, one.</summary>
    bool IsMeant => IsHere && BattleManager.mainHero is { } hero && PressedThings.SignNear(hero.UnitTransform.Position) == this;

    void Show(float size)
    {
        if (price.Size <= 1) lit = Time.UnscaledNow;
        ring.Enabled = size > 1;
        if (price.Grow(size, size > 1 || IsGreen)) guest.Hang();
    }

    /// <summary>It has heard the press, and nothing more comes of it.</summary>
    public void Nod() => price.Beckon(sure, .3f);

    /// <summary>Tells in passing what has become of it.</summary>
    public void Say(string words) => Say(words, price.Middle);
    public static void Say(string words, Vector2 at) => PoolService.Spawn<DmgTextController>("GamePlay/Misc/heap_words", at)?.InitData(Texts.Get("battle", words), Tint.White);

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

    /// <summary>Without a question, where there is none or it was answered.</summary>
    public bool Build(bool isPaid = false, TraitInfoContainer? form = null)
    {
        if (!isPaid && !(form == null ? CanPay : Missing <= 0)) return false;
        WishList.Fulfil(this);
        return BuildingService.Build(data!, form ?? BuildingService.Choices(data!)[0], isPaid) == BuildResult.Built;
    }
}
