namespace Lanternhold;

/// <summary>A family of packs below its name, with the time until it is new and gifts for handshakes. The template is "Prefabs/shelf_view".</summary>
public sealed class ShelfView : Column
{
    /// <summary>The one thing for which he saves: it stands first, with how far he has come.</summary>
    [Field(Required = true)] public PackView prize = null!;
    [Field(Required = true)] public Element head = null!, clock = null!, rows = null!, cells = null!, milestones = null!, gifts = null!;
    [Field(Required = true)] public Text title = null!, heading = null!, time = null!, handshakes = null!;
    [Field(Required = true)] public Button roll = null!, together = null!, rest = null!;

    /// <summary>Less room is not worth a sentence beside the name.</summary>
    const float shortest = 200;

    /// <summary>Room for the mark on the right.</summary>
    const float folding = 76;

    /// <summary>Opens and closes it, where a page shows names alone; the mark points to what is open.</summary>
    [Field(Required = true)] public Button fold = null!;
    [Field(Required = true)] public Element mark = null!;

    PackFamily? family;

    /// <summary>Its wares, as they stood when it was first seen.</summary>
    List<PackTemplateConfig> seen = [];
    int? dearest;
    /// <summary>So many of them were within his reach then.</summary>
    int near;

    internal bool Shows(PackFamily one) => family == one;

    /// <summary>What stood there has left.</summary>
    internal bool IsGone => family is { IsGone: true };

    /// <summary>A window that is only being made has no size yet.</summary>
    public override void OnStart()
    {
        base.OnStart();
        ShowTime();
    }

    public override void OnDestroy()
    {
        Screen.Resized -= ShowTime;
        base.OnDestroy();
    }

    /// <summary>Shows a shelf with all of its family, or with some of it.</summary>
    /// <param name="turn">Opens and closes it; nothing where it is always open.</param>
    /// <param name="more">Shows all that he can't have yet, too; nothing where it is seen at once.</param>
    public void SetData(Shelf shelf, IReadOnlyList<PackTemplateConfig>? some = null, bool isOpen = true, Action? turn = null, Action? more = null)
    {
        // after its parts have taken their places
        if (this.family == null) Screen.Resized += ShowTime;
        if (this.family != shelf.Family) (seen, dearest) = ([], shelf.Family.Prize?.id);
        var family = this.family = shelf.Family;
        ShowFold(isOpen, turn);
        var wares = !isOpen ? [] : some ?? (family.IsInOrder ? family.OnShelf : Settle(family));
        var first = wares.FirstOrDefault(pack => pack.id == dearest);
        if (more != null) wares = [.. wares.Take(near)];
        rest.Object.SetActive(isOpen && more != null);
        rest.Clicked = more;
        prize.Object.SetActive(first != null);
        if (first != null) prize.SetData(family, first);
        head.Object.SetActive(shelf.Name != "");
        if (shelf.Name != "") (title.text, heading.text) = (Texts.Get("shop", shelf.Name), GetHeading(shelf, isOpen));
        // what has a name of its own tells more of itself
        Fill<PackTemplateConfig>(rows, "Prefabs/pack_row", [.. wares.Where(pack => pack.localize != "")]);
        Fill<PackTemplateConfig>(cells, "Prefabs/pack_view", [.. wares.Where(pack => pack.localize == "" && pack != first)]);
        ShowRoll(isOpen ? family as RolledPackFamily : null);
        ShowTogether(isOpen ? family.Together : null);
        ShowMilestones(family, isOpen);
        ShowTime();

        void Fill<T>(Element place, string template, List<T> packs) where T : PackTemplateConfig
        {
            place.Fill<PackView, T>(template, packs, (view, pack) => view.SetData(family, pack));
            place.Object.SetActive(packs.Count > 0);
        }
    }

    /// <summary>A closed one says what in it he needs just now. Where money is asked for that stands in no purse above, it says how much he has.</summary>
    static string GetHeading(Shelf shelf, bool isOpen)
    {
        if (!isOpen && shelf.Family.Needs.FirstOrDefault(static need => need.Missing > 0) is ({ } thing, var missing)) return Usefulness.Tell(thing, missing);
        var words = Texts.Get("shop", $"{shelf.Name}_heading");
        return shelf.Family.OwnMoney is { } money ? Texts.Get("shop", "shelf_money", words, U.FormatAmount(MoneyService.GetMoney(money).number)) : words;
    }

    void ShowFold(bool isOpen, Action? turn)
    {
        fold.Object.SetActive(turn != null);
        fold.Clicked = turn;
        mark.Object.LocalRotation = isOpen ? -90 : 0;
    }

    /// <summary>What he can pay stands first, and of that what he needs; what is sold last. A stall with money of its own goes by its prices, so that a thing is where it was when he had more. While somebody looks all keep their places, also what is no longer there since he has it: his next press must not buy what has moved below his finger.</summary>
    List<PackTemplateConfig> Settle(PackFamily family)
    {
        var wares = family.OnShelf;
        var taken = seen.Where(pack => !wares.Any(one => one.id == pack.id) && family.GetWay(pack) == null).Take(Math.Max(0, seen.Count - wares.Count));
        if (seen.Count == 0) near = wares.Count(family.CanHave);
        return seen = [.. wares.Concat(taken).OrderBy(pack => seen.FindIndex(one => one.id == pack.id) is >= 0 and var place ? place : seen.Count)
            .ThenBy(pack => family.GetWay(pack) is not { } way ? 3 : !family.CanHave(pack) ? 2 : way.purchaseType != PurchaseType.Currency ? 1 : 0)
            .ThenBy(pack => family.OwnMoney != null ? pack.currencyNumber : Usefulness.GetNeed(pack) == null ? 1 : 0)];
    }

    void ShowTogether(ShelfDeal? deal)
    {
        together.Object.SetActive(deal != null);
        if (deal == null) return;
        // the button turned the cards a moment ago, and the next press on it is to cost nothing
        (together.text, together.Clicked) = (deal.Text, deal.Price == null ? deal.Do
            : () => UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty(deal.Text, $"{U.FormatAmount(deal.Price.number)} {deal.Price.GetNameLocalize()}", deal.Do)).Forget("Whether to buy all"));
        together.ShowPrice(deal.Price);
    }

    void ShowRoll(RolledPackFamily? rolled)
    {
        roll.Object.SetActive(rolled != null);
        if (rolled == null) return;
        var way = rolled.GetRoll();
        roll.ShowPrice(way?.purchaseType == PurchaseType.Currency ? rolled.GetRollPrice() : null, way == null ? "main=grey" : "main=blue");
        roll.icon = way?.purchaseType switch { PurchaseType.Ads => AdsService.Icon, PurchaseType.IAP => "mitten", _ => "" };
        roll.Object.SetActive(way != null || rolled is not SupriseDeals);
        roll.Clicked = rolled.Roll;
    }

    void ShowMilestones(PackFamily family, bool isOpen)
    {
        milestones.Object.SetActive(isOpen && family.Milestones.Count > 0);
        if (!isOpen || family.Milestones is not [.., var last]) return;
        handshakes.text = Texts.Get("shop", "handshake_marks", Math.Min(family.CountHandshakes(), last.mileStone), last.mileStone);
        gifts.Fill<MilestoneView, TotalPurchasedDWMConfig>("Prefabs/milestone_view", family.Milestones, (view, milestone) => view.SetData(family, milestone));
    }

    public void ShowTime()
    {
        var leaves = family?.GetEndTime() is > 0;
        var left = leaves ? family!.GetEndTime() - TimeService.GetCurrentTime() : family?.GetTimeToRenew() ?? 0;
        var right = (roll.Object.ActiveSelf ? roll.width + 16 : 0) + (fold.Object.ActiveSelf ? folding : 0);
        // the cards have no room for both
        clock.Object.SetActive(left > 0 && !(family is SupriseDeals && roll.Object.ActiveSelf));
        (roll.x, clock.x) = (fold.Object.ActiveSelf ? -folding : 0, -right);
        heading.width = head.Box.Width - heading.x - 14 - right - (clock.Object.ActiveSelf ? clock.width : 0);
        heading.Object.SetActive(heading.width >= shortest);
        if (left > 0) time.text = Texts.Get("shop", leaves ? "leaves" : "new", TimeUtils.Shorten(left));
    }
}

/// <summary>A gift for so many handshakes: a press takes it, or says what is missing.</summary>
public sealed class MilestoneView : Button
{
    [Field(Required = true)] public Text number = null!;
    [Field(Required = true)] public Element rewards = null!, glow = null!, check = null!;
    [Field(Required = true)] public Badge badge = null!;

    public void SetData(PackFamily family, TotalPurchasedDWMConfig milestone)
    {
        var isClaimed = family.Bought.GetClaimedReward(milestone.mileStone);
        var isReady = family.IsReached(milestone) && !isClaimed;
        number.text = $"{milestone.mileStone}";
        rewards.Fill<SmallReward, Reward>("Prefabs/small_reward", milestone.GetRewards(), (view, reward) => view.SetData(reward));
        rewards.opacity = isClaimed ? .5f : 1;
        glow.Object.SetActive(isReady);
        check.Object.SetActive(isClaimed);
        badge.Count = isReady ? 1 : 0;
        Clicked = () => family.Claim(milestone);
    }
}
