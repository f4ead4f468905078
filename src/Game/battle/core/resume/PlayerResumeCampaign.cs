namespace Lanternhold;

/// <summary>A battle of the campaign as it stood when its last day began.</summary>
public sealed class ResumeCampaignData : DataBase
{
    [Key("1")] public int wave;
    [Key("2")] public float currentCoin;

    /// <summary>By the buildings' numbers in the battle.</summary>
    [Key("3")] public Dictionary<int, BuildingData> buildingDataDict = [];

    /// <summary>Traits picked in this battle, by the same numbers.</summary>
    [Key("4")] public Dictionary<int, List<TraitInfoContainer>> traitResumes = [];

    /// <summary>How many times the price was paid, for as many times the rewards.</summary>
    [Key("6")] public int rewardRate;
    [Key("7")] public Dictionary<string, DealDamageStatistic> damageStatistics = [];

    /// <summary>0 when no battle waits.</summary>
    [Key("8")] public int currentStage;
}

public sealed class PlayerResumeCampaign : DataPlayerBaseGeneric<ResumeCampaignData>
{
    public PlayerResumeCampaign() => type = DataPlayerType.PlayerResume;

    protected override void Validate()
    {
        dataBase.buildingDataDict ??= [];
        dataBase.traitResumes ??= [];
        dataBase.damageStatistics ??= [];
    }

    public void ClearData()
    {
        dataBase = new();
        Save();
    }
}
