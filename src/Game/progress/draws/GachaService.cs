namespace Lanternhold;

/// <summary>Draws by what can be drawn: <c>GachaService.Of(GachaMode.Item).OnGachaFree(GachaType.Normal)</c></summary>
public static class GachaService
{
    static readonly Dictionary<GachaMode, IGachaSystem> gachaDict = [];

    static GachaService() => Host.AtEnd(gachaDict.Clear);

    public static IGachaSystem Of(GachaMode mode) =>
        gachaDict.TryGetValue(mode, out var system) ? system : gachaDict[mode] = GachaFactory.Get(mode) ?? throw new ArgumentException($"Nobody draws a {mode}");

    /// <summary>Until the player has met Pim in his shop, each battle that he wins brings another free plain draw of each sort.</summary>
    public static bool IsWon => !FeatureService.IsShowedFeature(FeatureType.Shop);

    /// <summary>All that can be drawn so far.</summary>
    public static IEnumerable<GachaMode> Modes => new[] { GachaMode.Item, GachaMode.Card, GachaMode.Pet }.Where(static mode => mode switch
    {
        GachaMode.Card => FeatureService.IsUnlockFeature(FeatureType.CardEquipment),
        GachaMode.Pet => FeatureService.IsUnlockFeature(FeatureType.Pet),
        _ => true,
    });

    /// <summary>The next draw that costs nothing; nothing when there is none.</summary>
    public static (IGachaSystem System, GachaType Type)? GetFree()
    {
        foreach (var mode in Modes) if (Of(mode).GetGifts() is [var type, ..]) return (Of(mode), type);
        return null;
    }

    /// <summary>Opens all that costs nothing, and shows together what was in it.</summary>
    public static void TakeFree() => HeroStatViewService.ChangeStatAndNotifyPower(static () =>
    {
        var drawn = new List<Drawn>();
        while (GetFree() is var (system, type)) drawn.AddRange(system.OpenGift(type)!.drawn);
        RewardsService.ShowToast(drawn.Select(static one => one.turned ?? one.reward));
    });

    /// <summary>As much as can be opened at once with the keys for one kind of chest: for that which the player is at, or else for the next one.</summary>
    public static (IGachaSystem System, GachaType Type, int Draws)? GetPaid(IGachaSystem now, GachaType type) =>
        Modes.Select(Of).SelectMany(static _ => Enum.GetValues<GachaType>(), static (system, type) => (System: system, Type: type, Draws: system.CountPaid(type)))
            .Where(static kind => kind.Draws > 0).OrderByDescending(kind => kind.System == now).ThenByDescending(kind => kind.Type == type).Cast<(IGachaSystem, GachaType, int)?>().FirstOrDefault();

    /// <summary>What a kind of chest, egg or pack is called.</summary>
    public static string GetName(GachaMode mode, GachaType type, int draws = 1) => $"{Texts.Get("gacha", $"name_{mode}_{type}".ToLowerInvariant())}{(draws > 1 ? $" ×{draws}" : "")}";

    /// <summary>What the player has keys for, and has not opened.</summary>
    public static QuickHelp? GetUnopened(GachaMode mode)
    {
        var (system, type) = (Of(mode), GachaType.Premium);
        return system.CountPaid(type) is not (> 0 and var draws) ? null
            : new(system.GetGachaKey(type, 1).ResourceKey, GetName(mode, type, draws), Texts.Get("gacha", "unopened"), Texts.Get("common", "open"),
                // there may be more keys by then
                () => Gacha1Controller.Show(system.CountPaid(type) is > 0 and var all ? system.OnGachaResource(type, all, system.GetGachaKey(type, all)) : null), Gain: unopened);
    }

    /// <summary>Comes before all that only grows: nobody knows yet what is in there.</summary>
    const float unopened = 100;

    static readonly (MoneyType First, GachaMode Mode, ItemType? Kind)[] boxes =
    [
        (MoneyType.RandomCardCommon, GachaMode.Card, null), (MoneyType.RandomPetCommon, GachaMode.Pet, null), (MoneyType.RandomEquipmentCommon, GachaMode.Item, null), (MoneyType.RandomWeaponCommon, GachaMode.Item, ItemType.Weapon),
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
