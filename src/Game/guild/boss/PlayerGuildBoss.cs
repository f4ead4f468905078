namespace Lanternhold;

/// <summary>How far the player has come with the boss of his circle, and what he took for it today.</summary>
[Kept(DataPlayerType.PlayerGuildBoss)]
public sealed class PlayerGuildBoss : PlayerRecord
{
    [Key("0")] public List<int> listClaimedDailyReward = [];

    [Key("2"), Range(0, (int)GuildBossDifficulty.Apocalypse)] public int difficultyUnlocked;

    /// <summary>The day of GMT on which gifts were taken: on another one they can be had anew.</summary>
    [Key("3")] public long claimedOn;

    /// <summary>A fight was paid for and has not come to its end.</summary>
    [Key("4")] public bool isFighting;

    /// <summary>The circle in which he knows himself to be; 0 for none.</summary>
    [Key("5")] public int circle;

    /// <summary>The day of GMT on which the free milk was given along with all else that is free.</summary>
    [Key("6")] public long gaveOn;

    /// <summary>The game ended in the middle of a fight: the next one is paid for. Only one in a row, or bad fights would be ended so.</summary>
    [Key("7")] public bool isOwed;

    static long Today => TimeService.GetCurrentDayGmt0();

    public bool IsClaimedDailyReward(int id) => claimedOn == Today && listClaimedDailyReward.Contains(id);

    public void ClaimDailyReward(IEnumerable<int> ids)
    {
        if (claimedOn != Today) listClaimedDailyReward.Clear();
        claimedOn = Today;
        listClaimedDailyReward.AddRange(ids);
        Save();
    }

    /// <summary>One fight opens one step, whatever it came to; one below the last step opens none.</summary>
    public bool SetUnlockDifficulty(GuildBossDifficulty beaten)
    {
        if ((int)beaten < difficultyUnlocked || beaten == GuildBossDifficulty.Apocalypse) return false;
        difficultyUnlocked++;
        Save();
        return true;
    }
}
