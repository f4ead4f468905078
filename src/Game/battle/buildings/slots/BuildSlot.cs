namespace Lanternhold;

/// <summary>
/// A place on the ground that says what can be built or improved here, and for how much silver. The hero steps on it to do so.
/// </summary>
public class BuildSlot : Component
{
    /// <summary>The player has pressed it, so it answers even if he cannot pay.</summary>
    static BuildSlot? wanted;

    /// <summary>Seconds for which a sign that has just built takes no other press.</summary>
    const float Twice = .5f;

    /// <summary>How much a sign grows that is chosen, and that of one where he wants no question.</summary>
    const float chosen = 1.25f, sure = 1.45f;

    /// <summary>When something was last built by a press.</summary>
    static double builtAt = double.MinValue;

    /// <summary>That press, until the player sends the hero elsewhere.</summary>
    static int order;

    static BuildSlot() => Host.AtEnd(static () => (wanted, builtAt) = (null, double.MinValue));

    int price = -1;
    bool isComing, isLit;

    /// <summary>The player has pressed it again before the hero was there, so he wants no question.</summary>
    bool isSure;
    Vector2 signScale;

    [Field(Required = true)] public WordsView text = null!;

    /// <summary>Behind the price: green when the player can pay it.</summary>
    [Field(Required = true)] public PictureView plate = null!;

    /// <summary>Grows while the hero stands here.</summary>
    [Field(Required = true)] public SceneObject sign = null!;

    /// <summary>Light up while the hero stands here.</summary>
    [Field(Required = true)] public RangeView ring = null!;
    [Field(Required = true)] public BuildGains gains = null!;

    /// <summary>A press so near to that height above the ground means this place: more than a thumb's breadth, since beside it the hero would ride off.</summary>
    [Field] public float reach = 1.15f, middle;

    public BuildingDataContainer? data { get; private set; }

    /// <summary>The hero stands on it, also when he has been asked already.</summary>
    public bool IsHere { get; private set; }

    public virtual void SetBuilding(BuildingDataContainer building) => data = building;

    /// <summary>Something can be done here now.</summary>
    public virtual bool CanShow() => CanShowUpgrade && data!.Level > 0;

    protected bool CanShowUpgrade => data != null
        && data.MayGrow;

    public virtual bool SetActive()
    {
        var isActive = CanShow();
        if (isActive) UpdateText();
        Object.SetActive(isActive);
        return isActive;
    }

    public void SetDeActive() => Object.SetActive(false);

    public void UpdateText()
    {
        var now = Price;
        if (now == price) return;
        price = now;
        text.text = now.ToString();
    }

    public override void OnFrame()
    {
        // traits and gifts change it at any time
        UpdateText();
        plate.colours = BuildOrders.IsBought(this) ? "main=orange" : EconomyInGameService.coinInGamePlay + EconomyInGameService.CoinHeld - BuildOrders.Promised(this) >= price ? "main=green" : "main=slate";
        if (isLit && !IsHere && !IsMeant && !BuildOrders.Has(this)) Light(false);
        // he is led elsewhere: where he stops later he is asked
        if (wanted == this && Joystick.IsLed) (wanted, isSure) = (null, false);
        if (!IsHere || !UILoader.IsNoModalShowed()) return;
        if (Joystick.IsRiding) { isComing = !Joystick.IsMakingRoom; return; }
        // the finger that has just built a step does not ask for the next
        if (BuildingPresses.IsUsed) { isComing = false; return; }
        if (BuildingPresses.Sign == this)
        {
            if (!BuildingPresses.IsHeld) return;
            if (isSure && BuildAtOnce() || BuildingUpgradeView.Instance?.Hold(this) == true)
            {
                // what is being built does not ask for the level after it
                isComing = false;
                return;
            }
        }
        if (BattleManager.buildSlotSeek != this) return;
        // who only rides past, or looks for his place of the night, is not stopped for what he cannot have
        if (isComing && (wanted == this || EconomyInGameService.coinInGamePlay >= price)) CheckBuild(BattleManager.mainHero!);
        isComing = false;
    }

    /// <summary>The player lets the hero stop here: he wants to build. To ask again, the hero has to come again.</summary>
    void CheckBuild(UnitBattleInterface hero)
    {
        (BattleManager.buildSlotSeek, wanted) = (null, null);
        if (isSure && order == Joystick.Orders && FirstBattle.Lesson == null && BuildAtOnce()) return;
        OnAsk();
        // the sheet says all that, and more
        gains.Hide();
        EventGamePlayManager.Emit(EventName.GamePlay.Paused);
        hero.Observer.Idle();
        data!.Observer.Emit(UnitEventName.FinishHoldUpgrade);
    }

    protected virtual void OnAsk() { }

    /// <summary>What a second press means. Only where there is nothing to choose, and silver enough.</summary>
    bool BuildAtOnce()
    {
        isSure = false;
        if (!BuildingUpgradeView.CanPay(this) || BuildingService.Build(data!, BuildingService.Choices(data!)[0]) != BuildResult.Built) return false;
        Ui.Sound?.Invoke("sfx_ui_buy");
        BuildingPresses.UseUp(this);
        return true;
    }

    public override void OnCreate() => signScale = sign.LocalScale;
    public override void OnEnable() => Light(false);

    public override void OnDisable()
    {
        IsHere = false;
        if (BattleManager.buildSlotSeek == this) BattleManager.buildSlotSeek = null;
        if (wanted == this) wanted = null;
    }

    Vector2 Centre => Object.Position + new Vector2(0, middle);

    /// <summary>How far a press is from the sign, as a part of how far it may be.</summary>
    public float DistanceTo(Vector2 press) => Vector2.Distance(press, Centre) / reach;

    /// <summary>Where it can be pressed, in pixels of the window.</summary>
    public Rect OnWindow => Rect.Between(Camera.ToWindow(Centre + new Vector2(-reach, reach)), Camera.ToWindow(Centre + new Vector2(reach, -reach)));

    /// <summary>The hero is on his way here.</summary>
    public bool IsMeant => order == Joystick.Orders && (wanted == this || BuildingPresses.Sign == this);

    /// <summary>Of the next level, in silver.</summary>
    public int Price => data!.Price;

    /// <summary>A press there may only mean the way, so it is asked about and seen before it costs anything.</summary>
    public static bool IsOnRoad(BuildingDataContainer building) => building.Is(UnitTag.Gate) && FirstBattle.Lesson == null;

    /// <summary>People ride through it.</summary>
    public static bool IsPassage(BuildingDataContainer building) => building.Level > 0 && IsOnRoad(building);

    /// <summary>A press brings the hero here; if he is here already, it asks. A second one, also while he rides or it asks, is the answer.</summary>
    public void Press() => Press(isAnswer: true);

    void Press(bool isAnswer)
    {
        var now = Time.UnscaledNow;
        if (BuildOrders.IsBought(this)) return;
        isSure = isAnswer && wanted == this && (IsMeant || BuildOrders.Has(this)) && !IsOnRoad(data!);
        if (BuildOrders.Next != null)
        {
            wanted = this;
            if (isSure && FirstBattle.Lesson == null && BuildingUpgradeView.CanPay(this)) BuildOrders.Add(this);
            else BuildOrders.AskLater(this);
            Light(true);
            return;
        }
        if (IsHere && CanShow())
        {
            // his last steps would take him away from the question
            Joystick.Stay();
            order = Joystick.Orders;
            if (now < builtAt + Twice) return;
            if (UILoader.TopModal is PickStraitManager question) { if (isAnswer) question.Answer(data!); }
            else if (UILoader.IsNoModalShowed()) CheckBuild(BattleManager.mainHero!);
            return;
        }
        wanted = this;
        Call();
        if (isSure && FirstBattle.Lesson == null && BuildingUpgradeView.CanPay(this)) BuildOrders.Add(this);
    }

    /// <summary>The same as the first press: it never buys.</summary>
    public void Ask() => Press(isAnswer: false);

    /// <summary>Something was built by a press, and the next one may have been meant for that, too.</summary>
    public static void HasBuilt() => builtAt = Time.UnscaledNow;

    /// <summary>The hero rides to a sign, and will be asked there.</summary>
    public static bool IsAnyMeant => wanted is { IsMeant: true } && Joystick.IsOnTheWay;

    /// <summary>What the player has bought stands before the night falls, though the hero is still on his way or the silver still flows.</summary>
    public static void Finish()
    {
        if (BuildOrders.Next != null) BuildingUpgradeView.Instance?.Hide();
        while (BuildOrders.Next is { } sign)
        {
            sign.BuildAtOnce();
            BuildOrders.Remove(sign);
        }
        BuildOrders.CallOff();
    }

    /// <summary>Sends the hero here. That the sign was meant is seen before he comes.</summary>
    public void Call()
    {
        Joystick.RideTo(Object.Position);
        order = Joystick.Orders;
        if (!IsHere && CanShow()) Light(true);
    }

    public override void OnTriggerEnter(Collider other)
    {
        if (!other.IsHero()) return;
        IsHere = true;
        if (!CanShow()) return;
        (BattleManager.buildSlotSeek, isComing) = (this, Joystick.IsRiding && !Joystick.IsMakingRoom);
        UpdateText();
        Light(true);
    }

    public override void OnTriggerLeave(Collider other)
    {
        if (!other.IsHero()) return;
        IsHere = false;
        if (BattleManager.buildSlotSeek == this) BattleManager.buildSlotSeek = null;
        if (!BuildOrders.Has(this)) Light(false);
    }

    /// <summary>Draws the eye.</summary>
    public void Beckon(float size, float seconds)
    {
        sign.LocalScale = signScale * size;
        sign.ScaleTo(signScale * (isLit ? chosen : 1), seconds).With(Ease.OutBack);
    }

    void Light(bool on)
    {
        isLit = on;
        ring.Enabled = on;
        if (on) gains.Show(data!); else gains.Hide();
        if (on) sign.ScaleTo(signScale * (isSure && wanted == this ? sure : chosen), .2f).With(Ease.OutBack);
        else sign.LocalScale = signScale;
    }
}

/// <summary>The same on an empty plot; it also shows what will stand there.</summary>
public sealed class BuildSlotDefault : BuildSlot
{
    [Field(Required = true)] public PictureView icon = null!;

    public override void SetBuilding(BuildingDataContainer building)
    {
        base.SetBuilding(building);
        icon.picture = $"{BuildingService.GetIconBuildingPath()}{building.UnitId}_0";
    }

    public override bool CanShow() => CanShowUpgrade && data!.Level == 0;

    // while the player thinks about it, the building itself stands there as a preview
    protected override void OnAsk() => icon.Enabled = false;

    public override bool SetActive()
    {
        icon.Enabled = true;
        return base.SetActive();
    }
}
