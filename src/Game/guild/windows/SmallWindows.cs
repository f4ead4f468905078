namespace Lanternhold;

/// <summary>A coin for the milk tin.</summary>
public sealed class ScreenDonateGuild : ModalCommon
{
    [Field(Required = true)] public Text donateCountLeft = null!;
    [Field(Required = true)] public Button donate = null!, again = null!;
    [Field(Required = true)] public RewardsView rewardsView = null!;

    /// <summary>Coins that nobody has answered yet. Each press counts, however quickly it comes.</summary>
    int given;

    protected override void OnPrepareSet()
    {
        donate.Clicked = again.Clicked = Give;
        UpdateOn(EventName.Guild.RefreshData);
        UpdateView();
    }

    protected override void UpdateView()
    {
        var (left, price) = (GuildService.DonationsLeft, GuildService.DonationPrice);
        rewardsView.InitOrUpdateView(GuildService.GetGuildDonateReward());
        donateCountLeft.text = $"{Texts.Get("common", "donate_time")}: {left - given}";
        // they stand side by side: whoever presses once more for nothing never pays for that
        (donate.interactable, again.interactable) = (left > 0 && price.number == 0, left > 0 && price.number > 0);
        donate.colours = donate.interactable ? "main=orange" : "main=grey";
        again.ShowPrice(GuildService.FurtherDonationPrice, again.interactable ? "main=blue" : "main=grey");
    }

    /// <summary>So many ways to thank him are known.</summary>
    const int answers = 3;

    void Give()
    {
        // only one a day is free: the next one has a price that he has to see first
        if (given >= (GuildService.DonationPrice.number == 0 ? 1 : GuildService.DonationsLeft)) return;
        Count(given + 1);
        if (given == 1) Send().Forget("Coins for the tin");
    }

    async Task Send()
    {
        var isHeard = false;
        try
        {
            while (given > 0 && await GuildService.Donation()) Count(given - 1);
            isHeard = given == 0;
        }
        finally { Count(0); }
        if (isHeard) await Thank();
    }

    void Count(int open)
    {
        given = open;
        if (this.Exists()) UpdateView();
    }

    static async Task Thank()
    {
        SoundManager.Play("circle_gift");
        if (GuildService.currentGuild is not { } guild) return;
        // what he got is looked at first
        await Wait.Until(static () => !UILoader.IsShowModal(ModalKey.Toast));
        // somebody has seen it, rather one who is awake
        var others = (await GuildService.GetMembersInGuild(guild.GuildId)).Where(static member => member.MemberId != GuildService.currentGuildMemberData?.MemberId).ToList();
        if (others.Count > 0) UILoader.ShowNotification(Texts.Get("guild", $"thanks_{Rng.Game.Range(0, answers)}", GuildService.Name(others[Rng.Game.Range(0, Math.Max(1, others.Count(static member => member.IsOnline)))].MemberName)));
    }
}

/// <summary>A new sign for the circle.</summary>
public sealed class ScreenRenameGuild : ModalCommon
{
    [Field(Required = true)] public InputField inputFieldName = null!;
    [Field(Required = true)] public Element freeText = null!;
    [Field(Required = true)] public Button rename = null!;

    protected override void OnPrepareSet()
    {
        var price = GuildService.RenamePrice;
        freeText.Object.SetActive(price.number == 0);
        if (price.number > 0) rename.ShowPrice(price);
        rename.Clicked = () => Rename().Forget("A new name");
    }

    async Task Rename() { if (await GuildService.RenameGuild(inputFieldName.text) && this.Exists()) await OnPressPop(); }
}

/// <summary>The stall: all that the shop has for those who belong to a circle.</summary>
public sealed class ScreenGuildShop : ModalCommon
{
    [Field(Required = true)] public Element shelves = null!;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Resources.UpdateResource, EventName.Shop.PackPurchased, EventName.Guild.RefreshData);
        UpdateView();
    }

    protected override void UpdateView() => shelves.Fill<ShelfView, PackFamily>("Prefabs/shelf_view",
        [.. PackFamilies.All.Where(static family => family.Shelf == PackFamilies.GuildExchange.Shelf && family.IsOffered)], static (view, family) => view.SetData(new(family == PackFamilies.GuildExchange ? family.Shelf : "", family)));

    protected override void OnSecond() => shelves.Object.GetBelow<ShelfView>()?.ShowTime();
}
