namespace Lanternhold;

/// <summary>
/// The one door through which rewards reach the player. Currencies are granted here; every other kind by the feature that keeps it,
/// which registers with <see cref="SetOwner"/>. A reward whose feature does not exist yet waits in the save until it does.
/// </summary>
public static partial class RewardsService
{
    /// <summary>What a copy of a pet is worth that the player has already.</summary>
    const int fragmentsPerPet = 5;

    readonly record struct Owner(Action<Reward, int> Grant, Func<int, bool>? Has, Func<int, bool>? Exists, Func<Reward, Reward[]?>? Turn);

    static readonly Dictionary<ResourceType, Owner> owners = [];

    /// <summary>What is kept back while several are handed over, to be shown together.</summary>
    static List<Reward>? heap;

    static RewardsService() => Host.AtEnd(() => { owners.Clear(); heap = null; });

    /// <summary>
    /// Says who grants rewards of a kind, best in <c>StartListening</c> of the module that keeps them:
    /// <paramref name="grant"/> gets the reward and how many units of it; <paramref name="has"/> tells whether the player owns the thing (pets),
    /// <paramref name="exists"/> whether there is such a thing at all, <paramref name="turn"/> what a reward turns into of which the player has no use for all.
    /// Pet fragments go to the owner of pets.
    /// </summary>
    public static void SetOwner(ResourceType type, Action<Reward, int> grant, Func<int, bool>? has = null, Func<int, bool>? exists = null, Func<Reward, Reward[]?>? turn = null) =>
        owners[type] = new(grant, has, exists, turn);

    public static bool CanGrant(Reward reward) =>
        reward.resType == ResourceType.MoneyType || (owners.TryGetValue(Kind(reward), out var owner) && owner.Exists?.Invoke(reward.resId) != false);

    static ResourceType Kind(Reward reward) => reward.resType == ResourceType.PetFragment ? ResourceType.Pet : reward.resType;

    /// <summary>
    /// Grants one reward, without showing it, and returns what the player got: the reward itself, or what it turned into;
    /// nothing when it has to wait for its feature. <paramref name="source"/>, <paramref name="sourceId"/> and <paramref name="guildId"/> name where it came from.
    /// </summary>
    public static List<Reward> RecievedAReward(Reward reward, PurchaseType purchaseType = PurchaseType.Free, string source = "", string sourceId = "",
        string guildId = "", bool isEmitEvent = true, bool tracking = true)
    {
        // the owners are there when the player's data is
        DataPlayer.InitNew();
        if (!CanGrant(reward))
        {
            Log.Info($"Nobody keeps a {reward.resType} yet: the reward waits");
            MoneyService.AddDailyReward(reward.GetCopy());
            return [];
        }
        if (owners.GetValueOrDefault(reward.resType).Turn?.Invoke(reward) is { } parts)
            return [.. parts.SelectMany(part => RecievedAReward(part, purchaseType, source, sourceId, guildId, isEmitEvent, tracking))];
        var granted = Grant(reward, purchaseType, isEmitEvent);
        Track(reward, purchaseType, source, sourceId, guildId, tracking);
        return granted;
    }

    /// <summary>Grants one reward and shows what the player got.</summary>
    public static List<Reward> RecieveReward(Reward reward, PurchaseType purchasedType = PurchaseType.Free, string source = "", string sourceId = "",
        object? sourceObject = null, bool isShowReward = true, string guildId = "") =>
        RecieveManyRewards([reward], purchasedType, source, sourceId, sourceObject, isShowReward, guildId);

    /// <summary>
    /// Grants rewards, shows them together and returns what the player got; what a reward turned into comes last.
    /// When the player closes the window, "ToastRewardPopSuccess" carries <paramref name="sourceObject"/>.
    /// </summary>
    public static List<Reward> RecieveManyRewards(IEnumerable<Reward>? rewards, PurchaseType purchasedType = PurchaseType.Free, string source = "",
        string sourceId = "", object? sourceObject = null, bool isShowPopup = true, string guildId = "")
    {
        var (same, turned) = (new List<Reward>(), new List<Reward>());
        foreach (var reward in rewards ?? [])
        {
            var granted = RecievedAReward(reward, purchasedType, source, sourceId, guildId);
            (granted is [var only] && only == reward ? same : turned).AddRange(granted);
        }
        same.AddRange(turned);
        if (isShowPopup && same.Count > 0) ShowToast(same, sourceObject);
        return same;
    }

    /// <summary>The same when a pet's level is taken back: pets return as fragments, one for one.</summary>
    public static List<Reward> RecieveManyRewardsRevertPet(IReadOnlyList<Reward> rewards, string source = "", string sourceId = "", object? sourceObject = null)
    {
        foreach (var reward in rewards) if (reward.resType == ResourceType.Pet) reward.resType = ResourceType.PetFragment;
        return RecieveManyRewards(rewards, PurchaseType.Free, source, sourceId, sourceObject);
    }

    /// <summary>Who sends a currency that the player has just got for the first time, and what it is good for; nothing for those that he knows, and for what a pack does for him: that has told it.</summary>
    public static string? Introduce(IEnumerable<Reward> granted) => granted.FirstOrDefault(static reward => reward is { resType: ResourceType.MoneyType, resId: not (int)MoneyType.Gold } && !MoneyService.IsBenefit((MoneyType)reward.resId)
            && Math.Max(MoneyService.GetTotal((MoneyType)reward.resId), MoneyService.GetMoney((MoneyType)reward.resId).number) == reward.resNumber && Texts.Find("money", $"description_money_{reward.resId}") != null) is { } first
        ? Texts.Get("common", "first_of_its_kind", first.GetResource().GetNameLocalize(), first.GetResource().GetDescriptionLocalize()) : null;

    /// <summary>Shows rewards that the player got.</summary>
    public static void ShowToast(IEnumerable<Reward> rewards, object? source = null, string why = "")
    {
        if (heap != null) heap.AddRange(rewards);
        else Notice.Open(ModalKey.Toast, new ToastRewardProperties([.. rewards], source, why));
    }

    /// <summary>Shows all that is handed over meanwhile in one window, or in a way of one's own: first what is a thing of its own, then what is counted.</summary>
    public static void ShowTogether(Action handOver, Action<List<Reward>>? show = null)
    {
        var all = heap = [];
        try { handOver(); }
        finally
        {
            heap = null;
            if (all.Count > 0) (show ?? (static rewards => ShowToast(rewards)))([.. FixDuplicateRewardsListMail(all)
                .OrderBy(IsCounted).ThenByDescending(static reward => IsCounted(reward) ? (int)MoneyService.Rarity(reward.resId) : reward.resRarity)]);
        }
    }

    static bool IsCounted(Reward reward) => reward.resType == ResourceType.MoneyType;

    static List<Reward> Grant(Reward reward, PurchaseType purchaseType, bool isEmitEvent)
    {
        var (id, number) = (reward.resId, reward.resNumber);
        var count = (int)number;
        switch (reward.resType)
        {
            case ResourceType.MoneyType:
                return GrantMoney(reward, (MoneyType)id, purchaseType, isEmitEvent);
            case ResourceType.Item:
                count = (int)MathF.Ceiling(number);
                break;
            case ResourceType.BuildingSet:
                count = 1;
                break;
            case ResourceType.Pet:
                return GrantPet(reward, count);
        }
        if (count < 1) return [];
        owners[Kind(reward)].Grant(reward, count);
        return [reward];
    }

    static List<Reward> GrantMoney(Reward reward, MoneyType money, PurchaseType purchaseType, bool isEmitEvent)
    {
        var count = (int)reward.resNumber;
        MoneyService.AddOneAsReward(money, reward.resNumber, isEmitEvent);
        MoneyService.SetEarnOrBuyMoney(money, reward.resNumber, purchaseType);
        MoneyService.playerMoney.ReportBalance(money);
        var rolled = money == MoneyType.RandomScrollItem ? MoneyService.RandomScrollItem(count, isEmitEvent)
            : MoneyService.RandomCurrencyList.Contains(money) ? MoneyService.RandomCurrency(count, isEmitEvent)
            : MoneyService.RandomScrollList.Contains(money) && MoneyService.OpenBoxes is { } open ? open(money, count)
            : [];
        return rolled.Count > 0 ? rolled : [reward];
    }

    /// <summary>The first copy of a new pet becomes the pet, every other one becomes fragments.</summary>
    static List<Reward> GrantPet(Reward reward, int count)
    {
        var owner = owners[ResourceType.Pet];
        var granted = new List<Reward>();
        if (count < 1) return granted;
        var units = 0;
        if (owner.Has?.Invoke(reward.resId) != true)
        {
            var pet = reward.GetCopy();
            pet.resNumber = units = 1;
            granted.Add(pet);
            count--;
        }
        if (count > 0)
        {
            var fragments = reward.GetCopy();
            (fragments.resType, fragments.resNumber) = (ResourceType.PetFragment, count * fragmentsPerPet);
            granted.Add(fragments);
            units += count * fragmentsPerPet;
        }
        owner.Grant(reward, units);
        return granted;
    }

    static void Track(Reward reward, PurchaseType purchaseType, string source, string sourceId, string guildId, bool tracking)
    {
        var bought = purchaseType == PurchaseType.IAP;
        if (!bought && !tracking) return;
        var money = reward.resType == ResourceType.MoneyType ? (MoneyType?)reward.resId : null;
        TrackingService.Send(bought ? "buy_resource" : "earn_resource",
            ("item_category", reward.resType.ToString()), ("item_name", money?.ToString() ?? ""), ("item_id", reward.resId),
            ("source", purchaseType == PurchaseType.Ads ? source + "_ads" : source), ("sourceId", sourceId), ("value", reward.resNumber),
            ("resRarity", reward.resRarity), ("resLevel", reward.resLevel),
            ("remain_value", money is { } held ? MoneyService.GetMoney(held).number : 0),
            (bought ? "total_bought_value" : "total_earn_value", money is { } counted ? MoneyService.GetEarnOrBuyMoney(counted, purchaseType) : 0),
            ("event_id", bought ? guildId : ""));
    }
}
