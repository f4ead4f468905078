namespace Lanternhold;

/// <summary>A family of packs below its name, with the time until it is new and gifts for handshakes. The template is "Prefabs/shelf_view".</summary>
public sealed class ShelfView : Column
{
    [Field(Required = true)] public Element head = null!, clock = null!, rows = null!, cells = null!, milestones = null!, gifts = null!;
    [Field(Required = true)] public Text title = null!, heading = null!, time = null!, handshakes = null!;
    [Field(Required = true)] public Button roll = null!;

    PackFamily? family;

    public void SetData(Shelf shelf)
    {
        family = shelf.Family;
        head.Object.SetActive(shelf.Name != "");
        if (shelf.Name != "") (title.text, heading.text) = (Texts.Get("shop", shelf.Name), Texts.Get("shop", $"{shelf.Name}_heading"));
        // what has a name of its own tells more of itself
        rows.Fill<PackView, PackTemplateConfig>("Prefabs/pack_row", [.. family.Packs.Where(pack => pack.localize != "")], (view, pack) => view.SetData(family, pack));
        cells.Fill<PackView, PackTemplateConfig>("Prefabs/pack_view", [.. family.Packs.Where(pack => pack.localize == "")], (view, pack) => view.SetData(family, pack));
        rows.Object.SetActive(family.Packs.Any(pack => pack.localize != ""));
        cells.Object.SetActive(family.Packs.Any(pack => pack.localize == ""));
        ShowRoll(family as RolledPackFamily);
        ShowMilestones(family);
        ShowTime();
    }

    void ShowRoll(RolledPackFamily? rolled)
    {
        roll.Object.SetActive(rolled != null);
        if (rolled == null) return;
        var (way, price) = (rolled.GetRoll(), rolled.GetRollPrice());
        var isPaid = way?.purchaseType == PurchaseType.Currency;
        (roll.coin, roll.price) = isPaid ? (price.ResourceKey, U.FormatAmount(price.number)) : ("", "");
        roll.icon = way?.purchaseType == PurchaseType.Ads ? "advert" : "";
        roll.colours = way == null || (isPaid && !MoneyService.IsEnoughMoney(price)) ? "main=grey" : "main=blue";
        roll.Clicked = rolled.Roll;
    }

    void ShowMilestones(PackFamily family)
    {
        milestones.Object.SetActive(family.Milestones.Count > 0);
        if (family.Milestones is not [.., var last]) return;
        handshakes.text = string.Format(Texts.Get("shop", "handshake_marks"), Math.Min(family.CountHandshakes(), last.mileStone), last.mileStone);
        gifts.Fill<MilestoneView, TotalPurchasedDWMConfig>("Prefabs/milestone_view", family.Milestones, (view, milestone) => view.SetData(family, milestone));
    }

    public void ShowTime()
    {
        var left = family?.Bought.GetRenews() switch
        {
            Renews.Daily => TimeService.TimeToTomorrow(),
            Renews.Weekly => Player.Get<PlayerTime>().GetWeeklyResetTime() + 1 - TimeService.GetCurrentTime(),
            Renews.Monthly => Player.Get<PlayerTime>().GetMonthlyResetTime() + 1 - TimeService.GetCurrentTime(),
            _ => 0,
        };
        clock.Object.SetActive(left > 0);
        clock.x = roll.Object.ActiveSelf ? -roll.width - 16 : 0;
        if (left > 0) time.text = string.Format(Texts.Get("shop", "new"), TimeUtils.ToTimeSpanString2(left));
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
