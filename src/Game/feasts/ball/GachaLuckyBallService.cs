namespace Lanternhold;

public enum LuckyBallRarity { Common, Uncommon, Rare, Epic, Legendary, Special }

/// <summary>What one turn of the machine's handle has brought. All of it is the player's already.</summary>
/// <param name="Ranks">Of the balls, in the order in which they fell.</param>
/// <param name="Game">The small game that a special ball opens; nothing without one.</param>
public sealed record GachaLuckyBallResultData(List<Reward> Rewards, List<LuckyBallRarity> Ranks, string Game) : IModalProperty
{
    /// <summary>The best first.</summary>
    public List<LuckyBallRarity> GetListShowRarity() => [.. Ranks.OrderDescending()];
}

/// <summary>
/// The machine of the helpers' feast. Each ball is drawn twice: its rank, then what is in it. The more balls somebody has had, the better the ranks; after
/// thirty a Legendary one comes for certain. Special balls are small games.
/// </summary>
public static class GachaLuckyBallService
{
    const string source = "lucky_ball";

    /// <summary>So many balls at once.</summary>
    public const int Many = 10;

    /// <summary>What stands for a small game among the rewards, and the window of that.</summary>
    static readonly Dictionary<int, string> games = new()
    {
        [(int)MoneyType.LuckyBallMiniGamePetCard] = "screen_mini_game_pet_card",
        [(int)MoneyType.LuckyBallMiniGameBreakEgg] = "screen_break_egg_event_pet",
        [(int)MoneyType.LuckyBallMiniGameSlotMachine] = "screen_slot_machine_event_pet",
    };

    static PlayerGachaLuckyBall Record => Player.Get<PlayerGachaLuckyBall>();
    static GachaLuckyBallCommonConfig Common => Assets.Load<GachaLuckyBallCommonCollection>()?.dataGroups ?? new();
    static GachaLuckyBallConfig[] Levels => Assets.Load<GachaLuckyBallCollection>()?.dataGroups ?? [];

    /// <summary>Whoever has seen the machine often enough gets his balls at once.</summary>
    public static bool isSkipAnimation { get => Record.isHurried; set => Player.Change<PlayerGachaLuckyBall>().isHurried = value; }

    // ---- the machine's level

    /// <summary>From 1 up.</summary>
    public static int GetGachaLevel() => Math.Max(1, Levels.TakeWhile(static level => level.expToUnlock <= Record.gachaExp).Count());
    public static int GetGachaLevelMax() => Levels.Length;
    public static bool IsMaxLevel() => GetGachaLevel() >= GetGachaLevelMax();

    /// <summary>How far it is within its level, and how long that is.</summary>
    public static (int Exp, int Of) GetViewGachaExp()
    {
        var level = GetGachaLevel();
        return IsMaxLevel() ? (0, 0) : (Record.gachaExp - Levels[level - 1].expToUnlock, Levels[level].expToUnlock - Levels[level - 1].expToUnlock);
    }

    public static GachaLuckyBallConfig GetGachaConfigByLevel(int level) => Levels[Math.Clamp(level - 1, 0, Levels.Length - 1)];

    /// <summary>The first level whose machine has balls of that rank.</summary>
    public static int GetLevelUnlockBall(LuckyBallRarity rank) =>
        Array.FindIndex(Levels, level => Array.Exists(level.gachaRarityConfigs, ball => ball.luckyBallRarity == rank && ball.rarityGachaWeight > 0)) is >= 0 and var found ? found + 1 : Levels.Length;

    /// <summary>Balls until the certain one.</summary>
    public static int GetViewGuaranteeCount() => Math.Max(0, Common.guaranteedCount - Record.gachaGuaranteedCount);

    // ---- the balls

    public static Resource GetGachaKey(int count = 1) => new(MoneyType.LuckyBallGachaChip, count);

    public static int CountNews() => EventService.IsRunning(GameEvent.EventType.LuckyBall) && MoneyService.IsEnoughMoney(GetGachaKey()) ? 1 : 0;

    /// <summary>Pays, draws and hands over in one step. Nothing for whoever can't pay, or when the feast is over.</summary>
    public static GachaLuckyBallResultData? Gacha(int count)
    {
        if (!EventService.IsRunning(GameEvent.EventType.LuckyBall) || !MoneyService.SubOne(GetGachaKey(count), source, "draw")) return null;
        var (won, ranks, specials, record) = (new List<Reward>(), new List<LuckyBallRarity>(), new List<int>(), Player.Change<PlayerGachaLuckyBall>());
        var isFull = false;
        for (var ball = 0; ball < count; ball++)
        {
            record.gachaCount++;
            record.gachaGuaranteedCount++;
            var drawn = Certain() ?? Draw(isFull);
            // of many balls only so many are special; the next one is drawn again, and no other can be
            if (drawn is var (_, special) && IsGame(special) && count > 1 && specials.Count >= Common.maxSpecialBallGachaMultiple) drawn = Draw(isFull = true);
            record.gachaExp += Common.expPerGacha;
            if (drawn is not var (rank, reward)) continue;
            ranks.Add(rank);
            if (IsGame(reward)) specials.Add(reward.resId);
            else won.AddRange(RewardsService.RecievedAReward(reward.GetCopy(), PurchaseType.Currency, source, "draw", isEmitEvent: false));
        }
        RewardsService.RecievedAReward(GetPoints(count), PurchaseType.Free, source, "done_round", isEmitEvent: false);
        // it waits for the player, whatever comes between
        if (specials is [var first, ..]) record.waitingGame = first;
        PublisherService.NotifyListener(SubjectType.GachaLuckyBall);
        return new([.. RewardsService.FixDuplicateRewards(won)], ranks, WaitingGame);
    }

    /// <summary>What the feast's fund gets for so many balls.</summary>
    public static Reward GetPoints(int count) => new(MoneyType.LuckyBallGrowthFundPoint, count * Common.growthFundPointPerGacha);

    static bool IsGame(Reward reward) => reward.resType == ResourceType.MoneyType && games.ContainsKey(reward.resId);

    static (LuckyBallRarity, Reward)? Certain()
    {
        if (Record.gachaGuaranteedCount < Common.guaranteedCount) return null;
        if (Array.Find(GetGachaConfigByLevel(GetGachaLevel()).gachaRarityConfigs, static ball => ball.luckyBallRarity == Common.guaranteedRarity) is not { } best || Draw(best) is not { } reward) return null;
        Player.Change<PlayerGachaLuckyBall>().gachaGuaranteedCount -= Common.guaranteedCount;
        return (Common.guaranteedRarity, reward);
    }

    static (LuckyBallRarity, Reward)? Draw(bool withoutSpecial)
    {
        var balls = Array.FindAll(GetGachaConfigByLevel(GetGachaLevel()).gachaRarityConfigs, ball => !withoutSpecial || ball.luckyBallRarity != LuckyBallRarity.Special);
        return U.Pick(balls, static ball => ball.rarityGachaWeight) is { } ball && Draw(ball) is { } reward ? (ball.luckyBallRarity, reward) : null;
    }

    static Reward? Draw(GachaLuckyBallRarityConfig ball) => U.Pick(ball.gachaRewardConfigs, static one => one.weight)?.reward;

    // ---- the small game of a special ball

    /// <summary>The window of the small game that the player still has to play; empty for none.</summary>
    public static string WaitingGame => games.GetValueOrDefault(Record.waitingGame, "");

    /// <summary>Called in the step that hands over its prize, or in which he goes without.</summary>
    public static void EndGame() { if (Record.waitingGame != 0) Player.Change<PlayerGachaLuckyBall>().waitingGame = 0; }

    internal static GachaLuckyBallResultData Sample() => new([new(MoneyType.Gem, 40), new(MoneyType.LuckyBallSilverTicket, 25)], [LuckyBallRarity.Legendary, LuckyBallRarity.Common, LuckyBallRarity.Rare], "");
}

/// <summary>The machine remembers the player from one feast to the next.</summary>
[Kept(DataPlayerType.PlayerGachaLuckyBall)]
public sealed class PlayerGachaLuckyBall : PlayerRecord
{
    [Key("2")] public int gachaCount;

    /// <summary>Balls since the last certain one.</summary>
    [Key("3"), Range(0, 1e6)] public int gachaGuaranteedCount;
    [Key("4"), Range(0, 1e9)] public int gachaExp;

    /// <summary>A small game that was won and not played yet.</summary>
    [Key("5")] public int waitingGame;

    /// <summary>He gets his balls at once.</summary>
    [Key("6")] public bool isHurried;
}

[Content("Collection/events/lucky_ball/gacha_lucky_ball_config")]
public sealed class GachaLuckyBallCollection { public GachaLuckyBallConfig[] dataGroups = []; }

/// <summary>A level of the machine.</summary>
public sealed class GachaLuckyBallConfig
{
    public int expToUnlock;
    public GachaLuckyBallRarityConfig[] gachaRarityConfigs = [];
}

public sealed class GachaLuckyBallRarityConfig
{
    public LuckyBallRarity luckyBallRarity;
    public int rarityGachaWeight;
    public BallContent[] gachaRewardConfigs = [];
}

public sealed class BallContent { public Reward reward = new(); public int weight; }

[Content("Collection/events/lucky_ball/gacha_lucky_ball_common_config")]
public sealed class GachaLuckyBallCommonCollection { public GachaLuckyBallCommonConfig dataGroups = new(); }

public sealed class GachaLuckyBallCommonConfig
{
    public int expPerGacha, guaranteedCount, maxSpecialBallGachaMultiple, growthFundPointPerGacha;
    public LuckyBallRarity guaranteedRarity;
}
