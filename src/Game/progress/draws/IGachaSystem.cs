namespace Lanternhold;

/// <summary>How draws go, whatever is drawn. A member of the family says what there is, and keeps its counts.</summary>
public abstract class IGachaSystem : DataWithOption<GachaMode>
{
    const string source = "shop_gacha", free = "free", film = "ads";

    protected abstract PlayerGacha Counts { get; }

    /// <summary>Told after each draw.</summary>
    protected abstract Event News { get; }

    /// <summary>All that there is now, and its weight beside others of the same rarity.</summary>
    protected abstract IReadOnlyList<(Reward Reward, float Weight)> GetRewards(Rarity rarity);

    /// <summary>Tells for the errands that so many were drawn. A film counts for fewer of them.</summary>
    protected abstract void Report(GachaType type, int count, bool isFilm);

    /// <summary>The player has it.</summary>
    protected abstract bool IsOwned(int id);

    /// <summary>More of a thing would not make the player's one any better.</summary>
    public virtual bool IsFull(int id) => false;

    /// <summary>What comes most often of all, if anything does.</summary>
    public virtual Resource? Favourite => null;

    /// <summary>The levels of luck, for draws that have them.</summary>
    public virtual GachaLevelCollection? Levels => null;

    /// <summary>How many tens are drawn at once, as the player last chose.</summary>
    public int MultipleTime
    {
        get => Counts.TensAtOnce;
        set
        {
            Counts.TensAtOnce = value;
            Counts.Save();
        }
    }

    string Kind => type.ToString().ToLowerInvariant();
    protected virtual string TypeConfig => $"gacha_{Kind}_type_config";

    static T Load<T>(string name) where T : class => Assets.Load<T>($"Collection/gacha/{name}") ?? throw new InvalidDataException($"Nothing can be drawn without {name}");
    GachaTypeSubConfig Price(GachaType type, GachaCountType count = GachaCountType.Gacha1) => Load<GachaTypeCollection>(TypeConfig).Of(type, count);
    protected GachaContainer GetContainer(GachaType type, int count) => Load<GachaCollection>($"gacha_{Kind}_{type.ToString().ToLowerInvariant()}_config").GetContainer(count);
    GachaGuaranteedConfig Guaranteed => Load<GachaGuaranteedCollection>($"gacha_guaranteed_{Kind}_premium_config").dataGroups;

    // ---- what it costs

    /// <summary>Today's free draw was taken.</summary>
    public bool IsGachaFree(GachaType type) => Counts.IsGachaFree(type);

    /// <summary>Today's free draw waits.</summary>
    public bool IsNotifiCanGachaFree(GachaType type) => Price(type).canFree && !IsGachaFree(type);

    /// <summary>How many draws there are each day for a film, and how many of them are left.</summary>
    public (int Left, int All) GetAds(GachaType type) =>
        WaysToPay.Has(PurchaseType.Ads) && Price(type).adsCount is var all ? (Math.Max(0, all - Counts.GetWatchAdsCount(type)), all) : default;

    /// <summary>What so many draws cost in Glowstones; tens are cheaper.</summary>
    public Resource GetGachaGem(GachaType type, int draws) => GetPrice(type, draws, 0);

    /// <summary>The same in keys.</summary>
    public Resource GetGachaKey(GachaType type, int draws) => GetPrice(type, draws, 1);

    Resource GetPrice(GachaType type, int draws, int way)
    {
        var size = draws % 10 == 0 ? GachaCountType.Gacha10 : GachaCountType.Gacha1;
        var price = Price(type, size).prices[way].GetResource();
        price.number *= draws / (int)size;
        return price;
    }

    /// <summary>Keys if the player has enough of them, else Glowstones.</summary>
    public Resource GetPrice(GachaType type, int draws) => GetGachaKey(type, draws) is var key && MoneyService.IsEnoughMoney(key) ? key : GetGachaGem(type, draws);

    /// <summary>Draws that keys wait for. What is good for other things too, and pays by the dozen, waits for nothing.</summary>
    public int CountKeys(GachaType type) => GetGachaKey(type, 1) is { number: 1 } key ? (int)MoneyService.GetMoney((MoneyType)key.id).number : 0;

    /// <summary>Draws that they pay at once: ten, or as many as there are keys.</summary>
    public int CountPaid(GachaType type) => CountKeys(type) is > 0 and var keys ? MoneyService.IsEnoughMoney(GetGachaKey(type, 10)) ? 10 : keys : 0;

    /// <summary>It can be opened for nothing: the free one is there, or one for a film that nobody has to watch any more.</summary>
    bool IsGift(GachaType type) => IsNotifiCanGachaFree(type) || AdsService.IsFree(PurchaseType.Ads) && GetAds(type).Left > 0;

    /// <summary>In how many ways chests can be opened that cost the player nothing else. Ten keys are one: a number that never goes away is no news.</summary>
    public int CountWaiting() => Enum.GetValues<GachaType>().Sum(type => new[] { IsGift(type), CountKeys(type) > 0 }.Count(static way => way));

    /// <summary>The draws that cost nothing, and that nobody has to open by hand, but for the very first one.</summary>
    public List<GachaType> GetGifts() => GachaService.IsWon && Counts.AllCount == 0 ? [] : [.. Enum.GetValues<GachaType>().Where(IsGift)];

    /// <summary>The same without these gifts.</summary>
    public int CountRest() => CountWaiting() - GetGifts().Count;

    // ---- how likely it is

    /// <summary>The level of luck, from 1, and the way to the next one; nothing for draws that have none.</summary>
    public (int Level, int Exp) Luck => Counts is PlayerGachaLevel luck ? (luck.Level, luck.Exp) : default;

    /// <summary>The chances of the next draw, as they are; those at another level of luck if asked.</summary>
    public List<RateInfo> GetInfoList(GachaType type, int? level = null) =>
        GetRates(IsCertain(type, 1) ? GetPool(Guaranteed.configs, 0) : GetPool(Next(type).gachaConfigs, level ?? Luck.Level));

    /// <summary>The usual chances, which may begin only after the next draw.</summary>
    public List<RateInfo> GetLevelRateInfoList(GachaType type, int level) => GetRates(GetPool(Usual(type).gachaConfigs, level));

    /// <summary>The next draw has chances of its own.</summary>
    public bool IsNextSpecial(GachaType type) => IsCertain(type, 1) || Next(type) != Usual(type);

    GachaContainer Next(GachaType type) => GetContainer(type, !IsNotifiCanGachaFree(type) && IsFirstBought(type, GetPrice(type, 1)) ? 1 : Counts.GetGachaCount(type) + 1);
    GachaContainer Usual(GachaType type) => GetContainer(type, int.MaxValue);

    static List<RateInfo> GetRates(List<(Reward Reward, float Weight)> pool)
    {
        var all = pool.Sum(thing => thing.Weight);
        return [.. pool.GroupBy(thing => thing.Reward.resRarity).Select(group =>
            new RateInfo((Rarity)group.Key, 100 * group.Sum(thing => thing.Weight) / all, pool.Count == 1 ? pool[0].Reward.GetResource().GetNameLocalize() : ""))];
    }

    /// <summary>Within how many draws something good is certain, and how many it is at most; nothing where it never is.</summary>
    public (int Left, int All) GuaranteedCount(GachaType type) =>
        type == GachaType.Premium && Guaranteed.guaranteedCount is var all ? (Math.Max(1, all - Counts.GachaGuaranteedPremiumCount), all) : default;

    /// <summary>How good the next one is in any case, where that is better than usual; else how soon something good is certain.</summary>
    public string GetPromise(GachaType type) => GetNextPromise(type) is { Length: > 0 } next ? next : GuaranteedCount(type).Left is > 0 and var left ? Texts.Get("gacha", "gacha_guaranteed", left) : "";

    public string GetNextPromise(GachaType type) =>
        GetInfoList(type).Min(static line => line.rarity) is var least && least > GetLevelRateInfoList(type, Luck.Level).Min(static line => line.rarity) ? Texts.Get("gacha", "certain", RateInfoView.Name(least)) : "";

    /// <summary>One of so many more draws is a certain one.</summary>
    bool IsCertain(GachaType type, int more) => type == GachaType.Premium && Counts.GachaGuaranteedPremiumCount + more >= Guaranteed.guaranteedCount;

    /// <summary>All that can come out, with whole numbers as weights. Luck adds to each thing.</summary>
    List<(Reward Reward, float Weight)> GetPool(GachaConfig[] configs, int level)
    {
        var pool = new List<(Reward, float)>();
        foreach (var config in configs)
        {
            if (config.firstTime) continue;
            var (reward, rarity) = (config.reward, (Rarity)config.reward.resRarity);
            var bonus = Levels?.GetBonusWeight(rarity, level) ?? 0;
            var things = reward.resId != 0 ? [(reward, 1)] : GetRewards(rarity);
            var (all, before, given) = (things.Sum(thing => thing.Weight), 0f, 0f);
            foreach (var (thing, share) in things)
            {
                // together they weigh what their rarity does, to the last gram
                before += share;
                var weight = MathF.Round(config.weight * (before / all)) - given;
                given += weight;
                pool.Add((thing, weight + bonus));
            }
        }
        return pool;
    }

    // ---- drawing

    /// <summary>Today's free draw; null when it was taken.</summary>
    public GachaProperty? OnGachaFree(GachaType type)
    {
        if (!IsNotifiCanGachaFree(type)) return null;
        var gifts = Counts.GetGachaCount(type) > 0 ? [] : GetContainer(type, 0).gachaConfigs.Where(config => config.firstTime).Select(config => config.reward.GetCopy()).ToList();
        Counts.SetIsGachaFree(type);
        if (gifts.Count > 0) Counts.AddGachaCount(type, 1);
        return HandOver(gifts.Count > 0 ? gifts : Draw(type, 1), type, 1, free);
    }

    /// <summary>One of <see cref="GetGifts"/>; null when it was taken.</summary>
    public GachaProperty? OpenGift(GachaType type)
    {
        if (!IsGift(type)) return null;
        var opened = OnGachaFree(type);
        if (opened == null) OnGachaAds(type, one => opened = one);
        return opened;
    }

    /// <summary>One draw for a film, as often as the day allows.</summary>
    public void OnGachaAds(GachaType type, Action<GachaProperty> show)
    {
        if (GetAds(type).Left > 0) AdsService.ShowRewardedVideo(SourceId(type, film), () =>
        {
            Counts.AddWatchAdsCount(type);
            show(HandOver(Draw(type, 1), type, 1, film));
        });
    }

    /// <summary>One draw or tens of them, for Glowstones or for keys. Null when the player can't pay; he is told what is missing.</summary>
    public GachaProperty? OnGachaResource(GachaType type, int draws, Resource price)
    {
        if (!MoneyService.IsEnoughMoney(price, showPopup: true)) return null;
        var way = draws == 1 ? "1" : "10";
        var isFirstBought = IsFirstBought(type, price);
        MoneyService.SubOne(price, source, SourceId(type, way));
        if (isFirstBought) Counts.SetBought();
        return HandOver(Draw(type, draws, isFirstBought), type, draws, way, price);
    }

    static string SourceId(GachaType type, string way) => $"{source}_{type.ToString().ToLowerInvariant()}_{way}";

    /// <summary>Gives the player what came, before he sees it.</summary>
    GachaProperty HandOver(List<Reward> rewards, GachaType type, int draws, string way, Resource? price = null)
    {
        var oldPower = HeroStatViewService.GetHeroPower();
        var drawn = new List<Drawn>();
        foreach (var reward in rewards)
        {
            var isFirst = !IsOwned(reward.resId);
            // the first piece of a pet is the pet
            if (isFirst && reward.resType == ResourceType.PetFragment) reward.resType = ResourceType.Pet;
            var got = RewardsService.RecievedAReward(reward, way == free ? PurchaseType.Free : PurchaseType.Currency, source, SourceId(type, way));
            drawn.Add(new(reward, isFirst, got.Find(other => other.resType != reward.resType)));
        }
        (Counts as PlayerGachaLevel)?.AddExp(draws);
        Report(type, draws, way == film);
        EventManager.Emit(News);
        return new(drawn, this.type, type, oldPower, price);
    }

    /// <summary>Drawn in this step, and not handed over yet: the player has it all the same.</summary>
    protected IReadOnlyList<Reward> Coming { get; private set; } = [];

    /// <summary>What comes next depends on what has just come.</summary>
    protected virtual bool IsMindful => false;

    /// <summary>Somebody pays for it with what he has saved, and never has before: it is as good as his very first one.</summary>
    protected virtual bool IsFirstBought(GachaType type, Resource price) => false;

    /// <summary>What is drawn in this step has chances of its own.</summary>
    protected bool IsSpecial { get; private set; }

    /// <summary>So many draws bring one certain thing at most, and it comes first.</summary>
    protected virtual int CertainEach(int draws) => draws;

    /// <summary>Draws and counts it, but gives nothing to the player yet.</summary>
    /// <param name="isLikeFirst">The first of them has the chances of the very first one.</param>
    public List<Reward> Draw(GachaType type, int draws, bool isLikeFirst = false)
    {
        var (rewards, pools) = (new List<Reward>(), new Dictionary<GachaConfig[], List<(Reward, float)>>());
        Coming = rewards;
        for (var some = CertainEach(draws); rewards.Count < draws;)
        {
            var before = Counts.GetGachaCount(type);
            Counts.AddGachaCount(type, some);
            var (isMindful, isCertain) = (IsMindful, IsCertain(type, 0));
            if (isCertain) Counts.GachaGuaranteedPremiumCount -= Guaranteed.guaranteedCount;
            for (var i = 0; i < some; i++)
            {
                var container = GetContainer(type, isLikeFirst && rewards.Count == 0 ? 1 : before + i + 1);
                IsSpecial = container != Usual(type);
                rewards.Add(Pick(isCertain && i == 0 ? Pool(Guaranteed.configs, 0) : Pool(container.gachaConfigs, Luck.Level)));
            }
            if (isMindful) pools.Clear();
        }
        (Coming, IsSpecial) = ([], false);
        return rewards;

        List<(Reward, float)> Pool(GachaConfig[] configs, int level) => pools.TryGetValue(configs, out var pool) ? pool : pools[configs] = GetPool(configs, level);
    }

    static Reward Pick(IReadOnlyList<(Reward Reward, float Weight)> pool) => pool[U.GachaIndex([.. pool.Select(thing => thing.Weight)]).Index].Reward.GetCopy();

    /// <summary>One thing of a rarity by chance, of one kind of items if asked; null when there is none yet.</summary>
    public Reward? Pick(Rarity rarity, ItemType? kind = null, Func<Reward, bool>? isOfUse = null) =>
        GetContents(rarity, kind).Where(thing => isOfUse?.Invoke(thing.Reward) != false).ToList() is { Count: > 0 } things ? Pick(things) : null;

    /// <summary>What may be in a box.</summary>
    protected virtual IReadOnlyList<(Reward Reward, float Weight)> GetContents(Rarity rarity, ItemType? kind) => GetRewards(rarity);
}
