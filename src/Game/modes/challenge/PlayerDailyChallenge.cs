namespace Lanternhold;

/// <summary>What the player remembers of his bad ideas; points, places and tickets are the backend's.</summary>
[Kept(DataPlayerType.PlayerDailyChallenge)]
public sealed class PlayerDailyChallenge : PlayerRecord
{
    /// <summary>The season that his shops belong to.</summary>
    [Key("0")] public int id;

    /// <summary>Whose things these shops have; 0 before the backend has said so.</summary>
    [Key("7")] public int hero;

    /// <summary>The last day on which he has tried one.</summary>
    [Key("8")] public long triedOn;

    /// <summary>How bad each idea was in his last battle, by their ids. One that waits goes on with them.</summary>
    [Key("10")] public Dictionary<int, Rarity> ideas = [];

    /// <summary>He was told how the ranking goes.</summary>
    [Key("3")] public int tutHowToRankingShowTime;

    /// <summary>The most that he ever reached: what is above it is reported to the achievements.</summary>
    [Key("4")] public int maxReachedRank;
    [Key("5")] public int maxReachedOnePlayPoint;
    [Key("6")] public int numberReachedTopOne;

    // who has the pack for a week may skip battles there, too
    public override void OnBegin()
    {
        EventManager.Listen(new Event("PurchasedDailyChallengeWeeklyPack"), static () => KeptCalls.Keep("buy_weekly_pack").Forget("The weekly pack"));
        foreach (var (id, tier) in ideas.OrderBy(static idea => idea.Key)) DailyChallengeMutatorService.AddMutator(id, tier);
    }

    /// <summary>Reports only what is more than ever before, so that achievements show the most.</summary>
    static void Reach(ref int most, int reached, SubjectType deed)
    {
        if (reached <= most) return;
        var more = reached - most;
        most = reached;
        Player.Change<PlayerDailyChallenge>();
        PublisherService.NotifyListener(deed, more, QuestLocation.DailyChallengeAchievement);
    }

    public void CheckAchievementReachTier(int tier) => Reach(ref maxReachedRank, tier, SubjectType.DailyChallengeReachTier);
    public void CheckAchievementReachMaxOnePlayPoint(int points) => Reach(ref maxReachedOnePlayPoint, points, SubjectType.DailyChallengePointInOnePlay);
    public void CheckAchievementReachTop(int seasons) => Reach(ref numberReachedTopOne, seasons, SubjectType.DailyChallengeReachTopOne);
}
