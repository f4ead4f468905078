namespace Lanternhold;

/// <summary>A place of a fund, with its gifts on both sides of the way. The template is "Prefabs/growth_view".</summary>
public sealed class GrowthView : Group
{
    internal const float rowHeight = 170;

    [Field(Required = true)] public Text clearWaveTxt = null!;
    [Field(Required = true)] public Panel place = null!;
    /// <summary>The way, and as much of it as is lit.</summary>
    [Field(Required = true)] public Image road = null!, way = null!;
    [Field(Required = true)] public GrowthSideView airDropView = null!, premiumView = null!;

    public override void OnCreate()
    {
        base.OnCreate();
        road.Shown = way.Shown = Pictures.White;
    }

    /// <param name="startPoint">From where on the place before is reached.</param>
    public void SetData(GrowthFund fund, GrowthFundContainer growth, int startPoint, Action claimAll)
    {
        var part = Lit(fund.GetProgress(), startPoint, fund.GetStartPoint(growth));
        way.Object.SetActive(part > 0);
        way.height = part * height;
        place.colours = part >= .5f ? "main=green" : "main=dark";
        clearWaveTxt.text = fund.GetLocalize(growth);
        airDropView.SetData(fund, growth, isPremium: false, claimAll);
        premiumView.SetData(fund, growth, isPremium: true, claimAll);
    }

    /// <summary>How much of the way through a row is lit: half of it leads to its place, the rest to the next one.</summary>
    public static float Lit(int progress, int before, int here) =>
        progress > here ? 1 : progress == here ? .5f : progress <= before ? 0 : (float)(progress - before) / (here - before) * .5f;
}

/// <summary>The gifts on one side of the way.</summary>
public sealed class GrowthSideView : Panel
{
    [Field(Required = true)] public RewardsRow rewards = null!;
    [Field(Required = true)] public Element glow = null!, claimed = null!, locked = null!;

    public void SetData(GrowthFund fund, GrowthFundContainer growth, bool isPremium, Action claimAll)
    {
        var (isReady, isClaimed) = (fund.CanClaim(growth, isPremium), fund.IsClaimed(growth, isPremium));
        rewards.Show([.. growth.GetRewards(isPremium)], (icon, _) => icon.SetCallBack(isReady ? claimAll : null));
        rewards.opacity = isReady ? 1 : isClaimed ? .45f : .75f;
        glow.Object.SetActive(isReady);
        claimed.Object.SetActive(isClaimed);
        locked.Object.SetActive(isPremium && !fund.GetIsPurchasePack());
    }
}
