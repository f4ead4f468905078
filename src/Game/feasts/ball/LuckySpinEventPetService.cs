namespace Lanternhold;

/// <summary>
/// The round chest: it is turned, and it pays. Each hundredth turn lands on its purple field for certain; who has won that often enough has another chest from
/// then on. Beside it stand small ones that open after so many turns.
/// </summary>
public static class LuckySpinEventPetService
{
    const string source = "lucky_spin_event_pet";

    /// <summary>So many turns bring the purple field.</summary>
    const int certain = 100;

    public const int Many = 10;

    static PlayerLuckySpinEventPet Record => Player.Get<PlayerLuckySpinEventPet>();
    static PlayerLuckySpinChest Beside => Player.Get<PlayerLuckySpinChest>();
    static LuckySpinEventPetConfig[] Groups => Assets.Load<LuckySpinEventPetCollection>()?.dataGroups ?? [];

    public static LuckySpinEventPetSubConfig[] Prizes => Groups.Length == 0 ? [] : Groups[Math.Min(Record.groupId, Groups.Length - 1)].luckySpinEventPetConfigs;
    public static LuckySpinChestRewardConfig[] Chests => Assets.Load<LuckySpinChestRewardCollection>()?.dataGroups ?? [];

    public static Resource GetPrice(int count = 1) => new(MoneyType.LuckySpinGachaChip, count);

    /// <summary>Turns until the purple field.</summary>
    public static int TurnsToSpecial => certain - Record.spinCount;

    /// <summary>So often what lies on the purple field of the first chest can still be won; 0 for the second one, where it never ends.</summary>
    public static int SpecialsLeft => Record.groupId == 0 && Prizes is [.., var special] ? Math.Max(0, special.countLimit - Record.specialCount) : 0;

    /// <summary>Turns of this feast.</summary>
    public static int Turns => Beside.spinCount;

    /// <summary>Pays for turns and hands over what they bring; the first one is where the chest stops. Nothing for whoever can't pay.</summary>
    public static (int Index, List<Reward> Won)? Spin(int count)
    {
        var prizes = Prizes;
        if (!EventService.IsRunning(GameEvent.EventType.LuckyBall) || prizes.Sum(static prize => (int)prize.baseRate) == 0
            || !MoneyService.SubOne(GetPrice(count), source, "spin")) return null;
        var (first, won, record) = (-1, new List<Reward>(), Player.Change<PlayerLuckySpinEventPet>());
        for (var turn = 0; turn < count; turn++)
        {
            Player.Change<PlayerLuckySpinChest>().spinCount++;
            var index = U.PickIndex(prizes.Select(static prize => prize.baseRate));
            if (++record.spinCount >= certain) (record.spinCount, index) = (0, prizes.Length - 1);
            if (index == prizes.Length - 1 && record.groupId == 0) record.specialCount++;
            if (first < 0) first = index;
            won.AddRange(RewardsService.RecievedAReward(prizes[index].rewards[0].GetCopy(), PurchaseType.Currency, source, "spin", isEmitEvent: false));
        }
        if (record.groupId == 0 && Groups.Length > 1 && record.specialCount >= prizes[^1].countLimit) record.groupId = 1;
        return (first, [.. RewardsService.FixDuplicateRewards(won)]);
    }

    // ---- the small chests

    public static bool IsClaimed(LuckySpinChestRewardConfig chest) => Beside.listClaimedDailyReward.Contains(chest.id);
    public static bool CanClaim(LuckySpinChestRewardConfig chest) => !IsClaimed(chest) && Turns >= chest.rewardRequired;

    /// <summary>Takes what is in all that are open.</summary>
    public static void ClaimAll()
    {
        var open = Array.FindAll(Chests, CanClaim);
        if (open.Length == 0) return;
        Player.Change<PlayerLuckySpinChest>().listClaimedDailyReward.AddRange(open.Select(static chest => chest.id));
        RewardsService.RecieveManyRewards(RewardsService.FixDuplicateRewards(open.SelectMany(static chest => chest.rewards).Select(static reward => reward.GetCopy())), PurchaseType.Free, source, "chest");
    }

    public static int CountNews() => EventService.IsRunning(GameEvent.EventType.LuckyBall) ? Chests.Count(CanClaim) + (MoneyService.IsEnoughMoney(GetPrice()) ? 1 : 0) : 0;
}

[Kept(DataPlayerType.PlayerLuckySpinEventPet)]
public sealed class PlayerLuckySpinEventPet() : FeastRecord(GameEvent.EventType.LuckyBall)
{
    [Key("0"), Range(0, 1)] public int groupId;

    /// <summary>Turns since the last certain one.</summary>
    [Key("1"), Range(0, 100)] public int spinCount;

    /// <summary>How often he won what is on the purple field of the first chest.</summary>
    [Key("2")] public int specialCount;
}

[Kept(DataPlayerType.PlayerLuckySpinChest)]
public sealed class PlayerLuckySpinChest() : FeastRecord(GameEvent.EventType.LuckyBall)
{
    [Key("0")] public List<int> listClaimedDailyReward = [];
    [Key("1")] public int spinCount;

    protected override void OnOver()
    {
        foreach (var reward in LuckySpinEventPetService.Chests.Where(LuckySpinEventPetService.CanClaim).SelectMany(static chest => chest.rewards)) MoneyService.AddDailyReward(reward.GetCopy());
    }
}

[Content("Collection/events/lucky_ball/lucky_spin_event_pet_config")]
public sealed class LuckySpinEventPetCollection { public LuckySpinEventPetConfig[] dataGroups = []; }

public sealed class LuckySpinEventPetConfig
{
    public int group;
    public LuckySpinEventPetSubConfig[] luckySpinEventPetConfigs = [];
}

/// <summary>A field of the chest; the last one is the special one.</summary>
public sealed class LuckySpinEventPetSubConfig
{
    public int id;
    public Reward[] rewards = [];
    public float baseRate;

    /// <summary>So often the special field of the first chest can be won; then comes the second one.</summary>
    public int countLimit;
}

[Content("Collection/events/lucky_ball/lucky_spin_chest_reward_config")]
public sealed class LuckySpinChestRewardCollection { public LuckySpinChestRewardConfig[] dataGroups = []; }

public sealed class LuckySpinChestRewardConfig
{
    public int id;
    public long rewardRequired;
    public Reward[] rewards = [];
}
