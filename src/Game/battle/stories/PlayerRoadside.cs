namespace Lanternhold;

/// <summary>What the road has brought in the saved battles, as it stood when their last days began.</summary>
[Kept(DataPlayerType.PlayerRoadside)]
public sealed class PlayerRoadside : PlayerRecord
{
    [Key("1")] public Dictionary<ModeType, RoadsideData> battles = [];

    /// <summary>There was only that of the campaign.</summary>
    protected internal override string OfOlder(string text) => text.StartsWith("{\"0\":", StringComparison.Ordinal) ? $"{{\"1\":{{\"{ModeType.Campaign}\":{text[5..]}}}" : text;
}

public sealed class RoadsideData
{
    /// <summary>On which somebody came, counted in won nights; 0 for none yet.</summary>
    public int day;

    /// <summary>What he talks about: a class of the land's stories.</summary>
    public int scene;

    /// <summary>What was taken.</summary>
    public StoryType taken;
    public PickStoryType pick;
    public int version;

    /// <summary>How much of it is used up: nights, or buildings that it has built.</summary>
    public int count;

    /// <summary>Buildings that it is for, by their numbers in the battle.</summary>
    public List<int> buildings = [];
}
