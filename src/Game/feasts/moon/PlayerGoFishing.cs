namespace Lanternhold;

/// <summary>A fish on a hook, or the heaviest of its kind that was landed.</summary>
public sealed class InfoFishSuccess
{
    public int id;
    public float kgMax;
    public FishRarity rarity;
}

/// <summary>A fish that has bitten and is neither landed nor lost, with all that it has with it.</summary>
public sealed class FishOnHook
{
    public int lake;
    public InfoFishSuccess fish = new();
    public List<Reward> rewards = [];
}

/// <summary>What somebody has landed stays with him from one feast to the next, and so do lakes and rods.</summary>
[Kept(DataPlayerType.PlayerGoFishing)]
public sealed class PlayerGoFishing : PlayerRecord
{
    /// <summary>All that he ever landed.</summary>
    [Key("2"), Range(0, 1e9)] public float totalKgFish;
    [Key("3"), Range(1, 100)] public int idLakeCurrent = 1;

    /// <summary>By lake.</summary>
    [Key("4")] public Dictionary<int, List<InfoFishSuccess>> dictIdFishingSuccessLake = [];
    [Key("5"), Range(1, 100)] public int idFishRodCurrent = 1;
    [Key("6")] public bool isWatchedDailyIAABoat;

    /// <summary>Lakes whose king was landed today.</summary>
    [Key("7")] public Dictionary<int, bool> dictCatchFishingKingSuccessLake = [];

    /// <summary>Lures of a cast that is not decided yet.</summary>
    [Key("8"), Range(0, 1e4)] public float numberFishingBreak;

    /// <summary>How many films of the captain he has ever seen.</summary>
    [Key("9"), Range(0, 1e6)] public int dailyIAABoatCount;

    /// <summary>The lure with which everybody begins was given.</summary>
    [Key("10")] public bool isFirstTimeOpenEvent;

    /// <summary>Lakes that he was told about.</summary>
    [Key("11")] public List<int> listLakeUnlock = [1];

    /// <summary>Lakes at which he looked today to see what bites.</summary>
    [Key("12")] public List<int> listLakeShowToDay = [];

    /// <summary>What has bitten in that cast.</summary>
    [Key("13")] public List<FishOnHook> onHook = [];

    /// <summary>How many lures he has chosen to throw at once.</summary>
    [Key("14"), Range(1, 1e4)] public int luresAtOnce = 1;

    public override void OnBegin() => EventManager.Listen(EventName.Feasts.Reset(GameEvent.EventType.MidAutumn), () =>
    {
        if (numberFishingBreak <= 0) return;
        // nobody decides it any more: its lures are worth what all others are that were left
        MoneyService.AddOne(MoneyType.MidAutumnFishingLure, numberFishingBreak);
        Player.Change<PlayerGoFishing>().numberFishingBreak = 0;
    });

    public override void OnNewDay()
    {
        isWatchedDailyIAABoat = false;
        dictCatchFishingKingSuccessLake.Clear();
        listLakeShowToDay.Clear();
    }

    public bool HasLanded(int lake, int fish) => dictIdFishingSuccessLake.GetValueOrDefault(lake)?.Exists(landed => landed.id == fish) == true;

    /// <summary>0 for one that he never landed.</summary>
    public float GetKgMaxFish(int fish) => dictIdFishingSuccessLake.Values.SelectMany(landed => landed).FirstOrDefault(landed => landed.id == fish)?.kgMax ?? 0;

    internal void CheckAddIdFishNew(int lake, InfoFishSuccess fish)
    {
        if (!dictIdFishingSuccessLake.TryGetValue(lake, out var landed)) dictIdFishingSuccessLake[lake] = landed = [];
        if (landed.Find(one => one.id == fish.id) is { } before) before.kgMax = Math.Max(before.kgMax, fish.kgMax);
        else landed.Add(new() { id = fish.id, kgMax = fish.kgMax, rarity = fish.rarity });
    }
}
