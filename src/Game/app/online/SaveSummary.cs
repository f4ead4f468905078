namespace Lanternhold;

/// <summary>What tells a player one of his saved games from another.</summary>
public sealed class SaveSummary
{
    [Key("0")] public string place = "";
    [Key("1")] public long power;
    [Key("2")] public int days;
    [Key("3")] public string device = "";

    /// <summary>In GMT.</summary>
    [Key("4")] public long time;

    /// <summary>Those who know more of the player add it here.</summary>
    public static event Action<SaveSummary>? Telling;

    static SaveSummary() => Host.AtEnd(() => Telling = null);

    public static SaveSummary OfNow()
    {
        var summary = new SaveSummary { days = Player.Get<PlayerTime>().GetDayLogin(), device = Environment.MachineName, time = TimeService.GetCurrentTimeGmt0() };
        Telling?.Invoke(summary);
        return summary;
    }
}
