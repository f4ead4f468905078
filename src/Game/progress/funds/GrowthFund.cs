namespace Lanternhold;

/// <summary>
/// A way along which gifts lie, one row of them for everybody and a second one for a handshake. A fund is a row of <see cref="GrowthFunds"/>;
/// a member says what counts as progress. Its texts are "fund_NAME" and "fund_NAME_des" in shop.csv.
/// </summary>
public abstract class GrowthFund(string name, string config, string catalogue, Func<PlayerFund> taken)
{
    /// <summary>The group of places that all funds use.</summary>
    internal const int group = 0;

    static readonly MoneyType[] headline = [MoneyType.Gem, MoneyType.GoldenCardKey, MoneyType.GoldenItemKey, MoneyType.RandomScrollItem];

    protected PlayerFund Taken => taken();

    public string Name => name;
    string Source => $"shop_growth_fund_{name}";

    /// <summary>The places of the way, the nearest first.</summary>
    public GrowthFundContainer[] Growths => Array.Find(Assets.Load<GrowthFundCollection>(config)?.dataGroups ?? [], row => row.group == group)?.growths ?? [];

    /// <summary>The player can go along it now.</summary>
    public virtual bool IsThere => Growths.Length > 0;

    /// <summary>When it begins anew; 0 for one that stays.</summary>
    public virtual long FinishTime => 0;

    /// <summary>How far the player is, and from where on a place is reached.</summary>
    public abstract int GetProgress();
    public abstract int GetStartPoint(GrowthFundContainer growth);

    /// <summary>What a place is called.</summary>
    public abstract string GetLocalize(GrowthFundContainer growth);

    public bool IsReached(GrowthFundContainer growth) => GetProgress() >= GetStartPoint(growth);

    /// <summary>The first place whose gift for everybody was not taken yet; the last one, and "max", when all were.</summary>
    public GrowthFundContainer? GetCurrentGrowthFundConfig(out bool isMax)
    {
        var next = Array.Find(Growths, growth => !IsClaimed(growth, isPremium: false));
        isMax = next == null && Growths.Length > 0;
        return next ?? Growths.LastOrDefault();
    }

    // ---- the second row

    public bool GetIsPurchasePack() => Taken.purchasedDict.GetValueOrDefault(group);

    internal string Product => Array.Find(Assets.Load<GrowthFundShopPurchaseCollection>(catalogue)?.dataGroups ?? [], row => row.id == group)?.packageName ?? "";

    /// <summary>Asks for the handshake that it takes.</summary>
    public void Purchase() => ShopPurchase.Buy(Product, OpenSecondRow);

    /// <summary>The second row is the player's, whoever gave it to him.</summary>
    public void OpenSecondRow()
    {
        if (!GetIsPurchasePack()) OnPurchased();
        EventManager.Emit(EventName.Funds.PurchaseGrowthPack);
    }

    protected virtual void OnPurchased()
    {
        Taken.purchasedDict[group] = true;
        Taken.Save();
    }

    // ---- gifts

    public bool IsClaimed(GrowthFundContainer growth, bool isPremium) => (isPremium ? Taken.premiumDict : Taken.airdropDict).GetValueOrDefault(growth.id);

    /// <summary>The gifts of a row at a place can be had now.</summary>
    public bool CanClaim(GrowthFundContainer growth, bool isPremium) => IsReached(growth) && !IsClaimed(growth, isPremium) && (!isPremium || GetIsPurchasePack()) && growth.GetRewards(isPremium).Any();

    /// <summary>The gifts that wait.</summary>
    public int CountNews() => IsThere ? Growths.Sum(growth => (CanClaim(growth, false) ? 1 : 0) + (CanClaim(growth, true) ? 1 : 0)) : 0;

    /// <summary>Hands over all that waits; false when nothing does.</summary>
    public bool ClaimAll()
    {
        var rewards = Take();
        if (rewards.Count == 0) return false;
        RewardsService.RecieveManyRewards(rewards, PurchaseType.Free, Source, $"{Source}_claim_all", this);
        EventManager.Emit(EventName.Funds.ClaimAllGrowth);
        return true;
    }

    /// <summary>Notes all gifts that wait as taken; whoever calls this hands them over in the same step.</summary>
    protected List<Reward> Take()
    {
        var rewards = new List<Reward>();
        foreach (var growth in Growths)
            foreach (var isPremium in (bool[])[false, true])
            {
                if (!CanClaim(growth, isPremium)) continue;
                rewards.AddRange(growth.GetRewards(isPremium));
                (isPremium ? Taken.premiumDict : Taken.airdropDict)[growth.id] = true;
                Taken.Save();
            }
        return RewardsService.FixDuplicateRewardsListMail(rewards);
    }

    /// <summary>The finest things that lie along the whole way.</summary>
    public List<Reward> GetTotalRewardList() => RewardsService.FixDuplicateRewardsList(Growths.SelectMany(growth => growth.rewards).Select(reward => reward.GetReward()).Where(IsNamed));

    protected virtual bool IsNamed(Reward reward) => reward.resType == ResourceType.MoneyType && headline.Contains((MoneyType)reward.resId);
}

/// <summary>A fund along the stages of a world, at one difficulty.</summary>
public sealed class CampaignFund(string name, int world, Difficulty difficulty, string config, string catalogue, Func<PlayerFund> taken) : GrowthFund(name, config, catalogue, taken)
{
    public override bool IsThere => base.IsThere && WorldMapService.IsOpen(world) && WorldMapService.IsUnlockDifficulty(world, difficulty);

    /// <summary>The farthest stage that was won at this difficulty; 0 for none.</summary>
    int Farthest => difficulty switch
    {
        Difficulty.Hard => WorldMapService.playerWorldMap.stageHardMax,
        Difficulty.Nightmare => WorldMapService.playerWorldMap.stageNightMareMax,
        _ => WorldMapService.GetStageMaxReached(),
    };

    public override int GetProgress() => WorldMapService.WorldId(Farthest).CompareTo(world) switch { 0 => WorldMapCollection.All.GetMileStone(Farthest), > 0 => int.MaxValue, _ => 0 };
    public override int GetStartPoint(GrowthFundContainer growth) => WorldMapCollection.All.GetMileStone(growth.mileStone);
    public override string GetLocalize(GrowthFundContainer growth) => WorldMapService.GetFullLocalizeWithoutDiff(growth.mileStone);
}

/// <summary>A fund that points fill.</summary>
public class PointFund(string name, MoneyType points, string config, string catalogue, Func<PlayerFund> taken) : GrowthFund(name, config, catalogue, taken)
{
    public MoneyType Points => points;

    public override int GetProgress() => (int)MoneyService.GetMoney(points).number;
    public override int GetStartPoint(GrowthFundContainer growth) => growth.mileStone;
    public override string GetLocalize(GrowthFundContainer growth) => U.FormatAmount(growth.mileStone);
}

/// <summary>A fund of a feast. It is there while the feast is, and begins anew with the next one.</summary>
public sealed class EventFund(string name, GameEvent.EventType feast, MoneyType points, string config, string catalogue, Func<PlayerEventFund> taken) : PointFund(name, points, config, catalogue, taken)
{
    public GameEvent.EventType Feast => feast;

    public override bool IsThere => base.IsThere && EventService.IsActiveEvent(feast);
    public override long FinishTime => EventService.GetCloseTime(feast);

    protected override bool IsNamed(Reward reward) => true;

    /// <summary>The feast is over: what the player has reached but not taken waits for him at home.</summary>
    internal void End()
    {
        MoneyService.AddDailyReward(Take());
        MoneyService.SetOne(Points, 0);
        taken().Reset();
    }
}
