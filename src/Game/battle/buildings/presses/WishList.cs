namespace Lanternhold;

/// <summary>How far a wish has come. What stands is no wish any more.</summary>
public enum WishState
{
    /// <summary>Its sheet asks: at once, or when keys have led the hero there.</summary>
    Asked,
    /// <summary>A finger lies on it: silver flows for as long as it does.</summary>
    Held,
    /// <summary>Silver flows until it stands.</summary>
    Bought,
    /// <summary>Pressed twice, or chosen on its sheet: it stands as soon as he is there. Where there is still something to choose he is asked then, and the next one waits.</summary>
    Sure,
}

/// <summary>One thing that the player wants of one building: its next level.</summary>
public sealed class Wish(BuildSlot sign)
{
    public BuildSlot Sign => sign;
    public WishState State { get; set { (field, Since) = (value, Time.UnscaledNow); } }

    /// <summary>What he has chosen on its sheet.</summary>
    public TraitInfoContainer? Form { get; set; }

    /// <summary>When it came so far.</summary>
    public double Since { get; private set; }

    /// <summary>Its silver is promised, and no finger is needed any more.</summary>
    public bool IsBought => State >= WishState.Bought;
}

/// <summary>
/// All that the player wants built, in the order in which the hero rides there: what he has bought, and last the one sign that he only asks or holds.
/// Who sends the hero elsewhere has it built at once: what is bought needs no second thought. The hero's way, the silver that is promised and the look of the signs follow from this.
/// </summary>
public static class WishList
{
    /// <summary>Seconds after which a finger has held on long enough, wherever the hero is: then letting go changes nothing.</summary>
    const float meant = .25f;

    /// <summary>For a ride from that far on the hero says that he comes, above his hat.</summary>
    const float far = 7, hat = 2.8f;

    static readonly List<Wish> all = [];

    /// <summary>The wish for which the hero was last sent somewhere, and the number of that order: a later one is not from here.</summary>
    static (Wish? Wish, int Order) sent;

    /// <summary>The hero has come riding, so where he stops he wants to build; if he was not led but sent to that ground, only what he can pay.</summary>
    static bool comes, isLed;

    static WishList() => Host.AtEnd(static () => { CallOff(); comes = false; });

    /// <summary>The one to which the hero rides, or that is being paid.</summary>
    public static Wish? Next => all.Count > 0 ? all[0] : null;

    public static Wish? Of(BuildSlot? sign)
    {
        foreach (var wish in all) if (wish.Sign == sign) return wish;
        return null;
    }

    /// <summary>It is bought, and will stand.</summary>
    public static bool Has(BuildingDataContainer building) => all.Exists(wish => wish.IsBought && wish.Sign.data == building);

    /// <summary>The silver in hand that is promised to nothing. What has flown into the next one is part of its price.</summary>
    public static float Left => EconomyInGameService.coinInGamePlay + (Next is { IsBought: true } ? EconomyInGameService.CoinHeld : 0) - Promised();

    /// <summary>The silver that is meant for those before it, or for all.</summary>
    public static float Promised(BuildingDataContainer? building = null)
    {
        var silver = 0;
        foreach (var wish in all)
        {
            if (wish.Sign.data == building) break;
            if (wish.IsBought) silver += wish.Sign.Price;
        }
        return silver;
    }

    public static void Want(BuildSlot sign, WishState state, TraitInfoContainer? form = null)
    {
        if (Of(sign) is not { } wish)
        {
            all.RemoveAll(static other => !other.IsBought);
            if (all.Count == 0) sent = (null, Joystick.Orders);
            all.Add(wish = new(sign));
        }
        if (state == WishState.Sure && wish.State != state) EventGamePlayManager.Emit(EventName.GamePlay.Building.Ordered, Coins(sign));
        (wish.State, wish.Form) = (state, form);
    }

    /// <summary>Where its silver lies while it waits for him.</summary>
    static Vector2[] Coins(BuildSlot sign) => [.. Enumerable.Repeat(sign.price.Middle, sign.Price)];

    /// <summary>It stands, or nothing can come of it.</summary>
    public static void Drop(BuildSlot sign) => all.RemoveAll(wish => wish.Sign == sign);

    /// <summary>The finger has gone from it and left nothing behind.</summary>
    public static void LetGo() => all.RemoveAll(static wish => wish.State == WishState.Held);

    public static void CallOff()
    {
        all.Clear();
        sent = default;
    }

    /// <summary>It is about to stand, and the press that wanted it has nothing more to say.</summary>
    public static void Fulfil(BuildSlot sign)
    {
        Drop(sign);
        BuildingPresses.UseUp(sign);
    }

    /// <summary>What the player has bought stands at once as he sends the hero elsewhere or calls the night, though the hero is still on his way or the silver still flows. Where he has yet to choose a form its silver comes back.</summary>
    public static void Finish()
    {
        if (Next is { IsBought: true }) BuildingUpgradeView.Instance?.Hide();
        while (Next is { IsBought: true } wish)
        {
            if (!wish.Sign.Build(form: wish.Form))
            {
                wish.Sign.Say("called_off");
                EventGamePlayManager.Emit(EventName.GamePlay.Building.CancelUpgradeBuilding, Coins(wish.Sign));
            }
            Drop(wish.Sign);
        }
        CallOff();
    }

    /// <summary>What can be asked now. Whoever presses a price reads it at once, also while the hero still rides to what was bought before, unless it is too dear beside that; it must not lie on him. Keys lead there first, and move nobody who stands there.</summary>
    static Wish? Asked => (Input.IsByKeys ? Next : all is [.., var last] ? last : null) is { State: WishState.Asked, Sign: var sign } wish
        && (Input.IsByKeys ? sign.IsHere && !Joystick.IsRiding : wish == Next ? !(sign.IsHere && Rider.Position is { } rider && sign.Hides(rider)) : sign.Missing <= 0) ? wish : null;

    /// <summary>Sends the hero on, and does what is wanted where he has arrived.</summary>
    public static void Step()
    {
        if (all.Count > 0) all.RemoveAll(static wish => !wish.Sign.IsActive);
        if (all.Count > 0 && all[^1] is { State: WishState.Held } held && held.Sign.CanPay && FirstSight.Since(held.Since) >= meant)
        {
            held.State = WishState.Bought;
            BuildingPresses.UseUp(held.Sign);
        }
        if (UILoader.TopModal is (null or PickStraitManager) && Asked is { } asked)
        {
            // the sheet before it still goes
            if (!UILoader.IsNoModalShowed()) return;
            Drop(asked.Sign);
            asked.Sign.Ask();
            return;
        }
        if (Joystick.IsLed)
        {
            // who presses while he leads him there lets go in a moment; and a finger that has only just gone down may mean a sign
            if (all.Count > 0 && !FirstSight.IsNew(all[^1].Since) && !BuildingPresses.IsTap) Finish();
            sent = (null, Joystick.Orders);
        }
        else if (all.Count > 0 && Joystick.Orders != sent.Order) Finish();
        // a sheet that asks is answered first
        else if (Next is { } next && next != sent.Wish && !BattleManager.isPickingTrait) Send(next);
        // who has looked at something else meanwhile, such as the small map, does not come any more
        if (UILoader.TopModal is not (null or PickStraitManager)) comes = false;
        if (!UILoader.IsNoModalShowed()) return;
        if (Joystick.IsRiding)
        {
            (comes, isLed) = (!Joystick.IsMakingRoom, Joystick.IsLed);
            return;
        }
        var stops = comes && !BuildingPresses.IsUsed;
        comes = false;
        if (Next is { } wish) Arrive(wish);
        // wherever he stops he sees what is good to build there, and for how much
        else if (stops && BattleManager.buildSlotSeek is BuildSlot { Pays: true } sign && (isLed || sign.Missing <= 0) && !SignRound.IsBought(sign)) Want(sign, WishState.Asked);
    }

    static void Send(Wish wish)
    {
        if (wish.IsBought && sent.Wish == null && Rider.Position is { } rider && Vector2.Distance(rider, wish.Sign.Object.Position) > far) BuildSlot.Say("on_my_way", rider + new Vector2(0, hat));
        Joystick.RideTo(wish.Sign.StandFor(Rider.Position ?? default));
        sent = (wish, Joystick.Orders);
    }

    /// <summary>He is there, or as near as any way leads.</summary>
    static void Arrive(Wish wish)
    {
        var sign = wish.Sign;
        if (wish.State == WishState.Sure && sign.Build(form: wish.Form) || wish.State != WishState.Asked && BuildingUpgradeView.Instance?.Hold(sign) == true) return;
        Drop(sign);
        if (wish.State == WishState.Held) BuildingPresses.UseUp(sign);
        sign.Ask();
    }
}
