namespace Lanternhold;

/// <summary>Draws by what can be drawn: <c>GachaService.Of(GachaMode.Item).OnGacha(GachaType.Normal, GachaCountType.Gacha1)</c></summary>
public static class GachaService
{
    static readonly Dictionary<GachaMode, IGachaSystem> gachaDict = [];

    public static IGachaSystem Of(GachaMode mode) =>
        gachaDict.TryGetValue(mode, out var system) ? system : gachaDict[mode] = GachaFactory.Get(mode) ?? throw new ArgumentException($"Nobody draws a {mode}");

    static readonly (MoneyType First, GachaMode Mode, ItemType? Kind)[] boxes =
    [
        (MoneyType.RandomCardCommon, GachaMode.Card, null), (MoneyType.RandomEquipmentCommon, GachaMode.Item, null), (MoneyType.RandomWeaponCommon, GachaMode.Item, ItemType.Weapon),
        (MoneyType.RandomArtifactCommon, GachaMode.Item, ItemType.Artifact), (MoneyType.RandomMountCommon, GachaMode.Item, ItemType.Mount), (MoneyType.RandomHeroCommon, GachaMode.Item, ItemType.Hero),
    ];

    /// <summary>Gives the player what is in boxes: each holds one thing of its rarity. Nothing for boxes that can't be filled yet.</summary>
    public static List<Reward> OpenBoxes(MoneyType box, int count)
    {
        var (first, mode, kind) = Array.Find(boxes, row => box >= row.First && box <= row.First + (int)Rarity.Divine);
        if (first == default) return [];
        var rewards = new List<Reward>();
        for (var i = 0; i < count; i++) if (Of(mode).Pick((Rarity)(box - first), kind) is { } reward) rewards.Add(reward);
        return RewardsService.RecieveManyRewards(rewards, isShowPopup: false);
    }
}

sealed class GachaFactory : FactoryGeneric<GachaMode, IGachaSystem>;

/// <summary>A part of all draws, in percent, that brings things of a rarity.</summary>
public readonly record struct RateInfo(Rarity rarity, float rate);

/// <summary>How draws go, whatever is drawn. A member of the family says what there is, and where its chances and its counts are.</summary>
public abstract class IGachaSystem : DataWithOption<GachaMode>
{
    const string source = "shop_gacha";

    protected abstract GachaTypeCollection Config { get; }
    protected abstract PlayerGacha Counts { get; }

    /// <summary>Told after each draw.</summary>
    protected abstract Event News { get; }

    /// <summary>All that can come out now, and its weight beside others of the same rarity.</summary>
    protected abstract IReadOnlyList<(Reward Reward, float Weight)> GetRewards(Rarity rarity);

    /// <summary>Tells for the errands that so many were drawn.</summary>
    protected abstract void Report(GachaType type, int count);

    /// <summary>How many of a thing the player has.</summary>
    public abstract int CountOwned(int id);

    /// <summary>More of a thing would not make the player's one any better.</summary>
    public virtual bool IsFull(int id) => false;

    GachaTypeConfig Of(GachaType type) => Array.Find(Config.dataGroups, config => config.gachaType == type) ?? throw new InvalidDataException($"No chances for {type} draws");

    // ---- what it costs

    /// <summary>Today's free draw waits.</summary>
    public bool CanGachaFree(GachaType type, GachaCountType count) => Of(type).Of(count).canFree && !Counts.IsGachaFree(type);

    /// <summary>A key if the player has enough of them, else Glowstones.</summary>
    public Resource GetPrice(GachaType type, GachaCountType count)
    {
        var prices = Of(type).Of(count).prices;
        return (Array.Find(prices, price => MoneyService.IsEnoughMoney(price)) ?? prices[^1]).GetResource();
    }

    /// <summary>What single draws are paid with at first.</summary>
    public MoneyType GetKey(GachaType type) => (MoneyType)Of(type).Of(GachaCountType.Gacha1).prices[0].costId;

    /// <summary>How many draws wait that cost no Glowstones.</summary>
    public int CountWaiting() => Config.dataGroups.Sum(config => (CanGachaFree(config.gachaType, GachaCountType.Gacha1) ? 1 : 0) + Keys(config));

    static int Keys(GachaTypeConfig config) => config.Of(GachaCountType.Gacha1).prices is [var key, _, ..] ? (int)(MoneyService.GetMoney((MoneyType)key.costId).number / key.costNumber) : 0;

    // ---- how likely it is

    /// <summary>The draw level, from 0: who draws often draws better.</summary>
    public int Level => Config.levels.Count(needed => needed <= Counts.AllCount);

    /// <summary>Draws since the last draw level, and from there to the next; nothing at the highest.</summary>
    public (int Done, int Needed)? GetLevelProgress()
    {
        var before = Level == 0 ? 0 : Config.levels[Level - 1];
        return Level < Config.levels.Length ? (Counts.AllCount - before, Config.levels[Level] - before) : null;
    }

    /// <summary>A draw level raises only what can come out anyway.</summary>
    List<RarityWeight> GetRates(GachaContainer container) =>
        [.. container.rates.Select(row => row with { weight = row.weight + Level * Array.Find(Config.levelWeights, bonus => bonus.rarity == row.rarity).weight })];

    /// <summary>The chances of the next draw, as they are.</summary>
    public List<RateInfo> GetInfoList(GachaType type)
    {
        var rates = GetRates(Of(type).GetContainer(Counts.GetGachaCount(type) + 1));
        var all = rates.Sum(row => row.weight);
        return [.. rates.Select(row => new RateInfo(row.rarity, 100f * row.weight / all))];
    }

    /// <summary>Within how many draws something good is certain; 0 for never.</summary>
    public int GuaranteedCount(GachaType type) => Of(type).guaranteed.count is > 0 and var count ? Math.Max(1, count - Counts.GachaGuaranteedPremiumCount) : 0;

    // ---- drawing

    /// <summary>Draws, for nothing if today's free draw waits, and gives the player what came. Null when he can't pay; he is told what is missing.</summary>
    public List<Reward>? OnGacha(GachaType type, GachaCountType count)
    {
        var isFree = CanGachaFree(type, count);
        var price = GetPrice(type, count);
        if (!isFree && !MoneyService.IsEnoughMoney(price, showPopup: true)) return null;
        var sourceId = $"{source}_{type.ToString().ToLowerInvariant()}_{(isFree ? "free" : (int)count)}";
        var rewards = new List<Reward>();
        for (var i = 0; i < (int)count; i++) rewards.Add(isFree && Counts.GetGachaCount(type) == 0 && Of(type).firstTime is { } first ? First(type, first) : Draw(type));
        if (isFree) Counts.SetIsGachaFree(type);
        else MoneyService.SubOne(price, source, sourceId);
        RewardsService.RecieveManyRewards(rewards, isFree ? PurchaseType.Free : PurchaseType.Currency, source, sourceId, isShowPopup: false);
        Report(type, (int)count);
        EventManager.Emit(News);
        return rewards;
    }

    Reward First(GachaType type, Reward first)
    {
        Counts.AddGachaCount(type);
        return first.GetCopy();
    }

    Reward Draw(GachaType type)
    {
        Counts.AddGachaCount(type);
        var (config, isCertain) = (Of(type), false);
        if (config.guaranteed.count > 0 && Counts.GachaGuaranteedPremiumCount >= config.guaranteed.count)
        {
            isCertain = true;
            Counts.GachaGuaranteedPremiumCount -= config.guaranteed.count;
        }
        var rates = isCertain ? [.. config.guaranteed.rates] : GetRates(config.GetContainer(Counts.GetGachaCount(type)));
        var rarity = rates[U.GachaIndex([.. rates.Select(row => (float)row.weight)]).Index].rarity;
        return Pick(rarity)!;
    }

    /// <summary>One thing of a rarity by chance, of one kind of items if asked; null when there is none yet.</summary>
    public Reward? Pick(Rarity rarity, ItemType? kind = null)
    {
        var things = GetRewards(rarity).Where(thing => kind == null || ItemService.ItemTypeEnum(thing.Reward.resId) == kind).ToList();
        return things.Count == 0 ? null : things[U.GachaIndex([.. things.Select(thing => thing.Weight)]).Index].Reward;
    }
}
