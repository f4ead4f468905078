namespace Lanternhold;

/// <summary>What can be chosen where a pack has a wish in it.</summary>
[Content("Collection/events/halloween/select_item_config")]
public sealed class SelectItemCollection { public SelectItemConfig[] dataGroups = []; }

public sealed class SelectItemConfig
{
    /// <summary>The money that stands for the wish.</summary>
    public MoneyType moneyType;
    public Reward[] rewards = [];
}

[Kept(DataPlayerType.PlayerHalloweenShopIap)]
public sealed class PlayerHalloweenShopIap() : PlayerFeastPack(GameEvent.EventType.Halloween)
{
    /// <summary>What the player has chosen for each pack.</summary>
    [Key("5")] public Dictionary<int, Reward> chosen = [];

    public override void Reset()
    {
        chosen.Clear();
        base.Reset();
    }
}

/// <summary>Packs with a wish in them: the player says first what it shall be.</summary>
sealed class Wishes() : PackFamily("halloween_shop_iap", OfferType.HalloweenShopIap, () => PackFamilies.Load<PackGroupConfig>("HalloweenShopIapCollection"), Player.Get<PlayerHalloweenShopIap>)
{
    static Reward[] GetListItemSelect(Reward reward) =>
        reward.resType == ResourceType.MoneyType && Array.Find(Assets.Load<SelectItemCollection>()!.dataGroups, row => (int)row.moneyType == reward.resId) is { } row ? row.rewards : [];

    public override Reward[] GetShown(PackTemplateConfig pack) => base.GetRewards(pack);

    public override Reward[] GetRewards(PackTemplateConfig pack) => [.. base.GetRewards(pack).Select(reward =>
        GetListItemSelect(reward).Length > 0 && Player.Get<PlayerHalloweenShopIap>().chosen.TryGetValue(pack.id, out var wish) ? wish.GetCopy() : reward)];

    public override void Purchase(PackTemplateConfig pack)
    {
        var choices = base.GetRewards(pack).Select(GetListItemSelect).FirstOrDefault(choices => choices.Length > 0, []);
        if (GetWay(pack) == null) return;
        if (choices.Length == 0) base.Purchase(pack);
        else UILoader.ShowModal(ModalKey.HalloweenSelectItem, new HalloweenSelectItemProperties(choices, Player.Get<PlayerHalloweenShopIap>().chosen.GetValueOrDefault(pack.id), wish =>
        {
            Player.Change<PlayerHalloweenShopIap>().chosen[pack.id] = wish.GetCopy();
            base.Purchase(pack);
        })).Forget($"A wish for {Source}_{pack.id}");
    }
}

public sealed record HalloweenSelectItemProperties(IReadOnlyList<Reward> choices, Reward? before, Action<Reward> choose) : IModalProperty;

/// <summary>One of several things is the wish.</summary>
public sealed class ScreenHalloweenSelectItem : ModalGeneric<HalloweenSelectItemProperties>
{
    [Field(Required = true)] public IconView viewResources = null!;
    [Field(Required = true)] public Grid rewardAnchor = null!;
    [Field(Required = true)] public Button btnIap = null!;

    protected override void OnPropertySet()
    {
        Choose(Property.choices.FirstOrDefault(choice => choice.resId == Property.before?.resId) ?? Property.choices[0]);
    }

    void Choose(Reward wish)
    {
        viewResources.SetData(wish.GetResource(), rarity: wish.resRarity);
        rewardAnchor.Fill<IconView, Reward>("Prefabs/icon_view", Property.choices, (view, choice) =>
        {
            view.SetData(choice.GetResource(), rarity: choice.resRarity);
            view.IsRinged = choice == wish;
            view.SetCallBack(() => Choose(choice));
        });
        btnIap.Clicked = () => Confirm(wish).Forget("A wish");
    }

    async Task Confirm(Reward wish)
    {
        if (Leaves) return;
        await OnPressPop();
        Property.choose(wish);
    }
}
