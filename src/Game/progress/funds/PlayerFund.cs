namespace Lanternhold;

/// <summary>What the player took of a fund. Each fund has a class of its own, one line, for its key in the save.</summary>
public abstract class PlayerFund : PlayerRecord
{
    /// <summary>The second row is his, as an older form of the save says it.</summary>
    [Key("0")] public bool isPurchasePack;

    /// <summary>The places whose gifts he has: of the row for everybody, and of the second one.</summary>
    [Key("1")] public Dictionary<int, bool> airdropDict = [];
    [Key("2")] public Dictionary<int, bool> premiumDict = [];

    /// <summary>The second row is his, by the group of places that it belongs to.</summary>
    [Key("3")] public Dictionary<int, bool> purchasedDict = [];

    public override void OnLoad()
    {
        if (isPurchasePack) purchasedDict[GrowthFund.group] = true;
    }

    /// <summary>The fund begins anew.</summary>
    public virtual void Reset()
    {
        isPurchasePack = false;
        airdropDict.Clear();
        premiumDict.Clear();
        purchasedDict.Clear();
        Save();
    }
}

/// <summary>A fund that belongs to one run of a feast.</summary>
public abstract class PlayerEventFund(GameEvent.EventType feast) : PlayerFund
{
    public override void OnBegin() => EventManager.Listen(EventName.Feasts.Reset(feast), () => GrowthFunds.All.OfType<EventFund>().First(fund => fund.Feast == feast).End());
}

[Kept(DataPlayerType.PlayerGrowthFund)] public sealed class PlayerGrowthFund : PlayerFund;
[Kept(DataPlayerType.PlayerGrowthFundHard)] public sealed class PlayerGrowthFundHard : PlayerFund;
[Kept(DataPlayerType.PlayerGrowthFundNightMare)] public sealed class PlayerGrowthFundNightMare : PlayerFund;
[Kept(DataPlayerType.PlayerGrowthFundNormalWorld2)] public sealed class PlayerGrowthFundNormalWorld2 : PlayerFund;
[Kept(DataPlayerType.PlayerGrowthFundHardWorld2)] public sealed class PlayerGrowthFundHardWorld2 : PlayerFund;
[Kept(DataPlayerType.PlayerGrowthFundNightMareWorld2)] public sealed class PlayerGrowthFundNightMareWorld2 : PlayerFund;
[Kept(DataPlayerType.PlayerGrowthFundNormalWorld3)] public sealed class PlayerGrowthFundNormalWorld3 : PlayerFund;
[Kept(DataPlayerType.PlayerGrowthFundHardWorld3)] public sealed class PlayerGrowthFundHardWorld3 : PlayerFund;
[Kept(DataPlayerType.PlayerGrowthFundNightMareWorld3)] public sealed class PlayerGrowthFundNightMareWorld3 : PlayerFund;
