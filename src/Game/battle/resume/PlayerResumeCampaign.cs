namespace Lanternhold;

/// <summary>A battle of the campaign that waits.</summary>
[Kept(DataPlayerType.PlayerResume)]
public sealed class PlayerResumeCampaign : SavedBattle
{
    /// <summary>Older saves have one of the Long Walk here.</summary>
    public override void OnBegin()
    {
        if (mode != ModeType.Adventure) return;
        Player.Change<PlayerResumeWalk>().Take(this);
        Clear();
    }
}

/// <summary>One of the Long Walk.</summary>
[Kept(DataPlayerType.PlayerResumeWalk)]
public sealed class PlayerResumeWalk : SavedBattle;

/// <summary>One with bad ideas.</summary>
[Kept(DataPlayerType.PlayerResumeIdea)]
public sealed class PlayerResumeIdea : SavedBattle;

/// <summary>A battle as it stood when its last day began. One of each kind can wait.</summary>
public abstract class SavedBattle : PlayerRecord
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

    /// <summary>Nights of this battle that a defeat has paid for.</summary>
    [Key("9")] public int paidNights;

    /// <summary>Favors, in the order in which they were picked.</summary>
    [Key("5")] public List<FavorResumeData> listFavors = [];

    [Key("10")] public ModeType mode;

    /// <summary>What the battle cost. Whoever gives it up before he has built anything gets it back.</summary>
    [Key("11"), Range(0, 1e6)] public float price;

    /// <summary>Where troops stand, by the numbers of their buildings.</summary>
    [Key("12")] public Dictionary<int, TroopPost> posts = [];

    /// <summary>All the silver that has come in.</summary>
    [Key("13"), Range(0, 1e9)] public float earned;

    /// <summary>What mills have grown, by their numbers.</summary>
    [Key("14")] public Dictionary<int, Garden> gardens = [];

    /// <summary>What cards have counted and not yet paid for, by their ids.</summary>
    [Key("15"), Range(0, 1e9)] public Dictionary<int, float> counted = [];

    /// <summary>The day on which the player was last asked whether it goes on; since he has played on, none.</summary>
    [Key("16")] public long askedOn;

    /// <summary>What is left of the luck of a rider who has lost much.</summary>
    [Key("17"), Range(0, 1)] public float luck;

    /// <summary>Which part more thieves come in its last night than its stage says.</summary>
    [Key("21"), Range(0, 10)] public float eager;

    /// <summary>When its last day began: home goes on with the newest.</summary>
    [Key("19")] public long playedAt;

    /// <summary>The favors that lie on the table, with the nights that were won then.</summary>
    [Key("18")] public List<FavorResumeData> offers = [];

    /// <summary>Guests who were put to bed.</summary>
    [Key("20"), Range(0, 1e9)] public int defeated;

    /// <summary>Its first day has not gone farther than that.</summary>
    public bool IsUntouched => currentStage != 0 && wave == 0 && !buildingDataDict.Values.Any(static building => building is { isMain: true, level: > 0 });

    // one on a stage that this version does not have is none
    public override void OnLoad() { if (currentStage != 0 && mode == ModeType.Campaign && WorldMapService.levelGamePlayCollection.Find(currentStage) == null) Clear(); }

    public void Clear()
    {
        Take((SavedBattle)Activator.CreateInstance(GetType())!);
        Save();
    }
}

/// <summary>A place that the troops of a building guard or hold.</summary>
public sealed class TroopPost
{
    public float x, y;
    /// <summary>They hold it, because the player wants it of them or of all.</summary>
    public bool isHold, isHoldOverall;
}

/// <summary>A favor that was picked in a battle, and what it keeps.</summary>
public sealed class FavorResumeData
{
    public int id;
    public Rarity rarity;

    /// <summary>Nights that were won when it was picked.</summary>
    public int wave;

    /// <summary>The figures on its card. Whatever the player gets later, it goes on saying them.</summary>
    public float[]? told;

    /// <summary>What it gives once is part of the battle. In a save from before that, it has yet to be given.</summary>
    public bool isGiven;

    /// <summary>Buildings that it has built or raised, where that is limited.</summary>
    public int built;

    /// <summary>Silver that it has paid so far.</summary>
    public float paid;

    /// <summary>Of that, what had come before the last night fell.</summary>
    public float paidBefore;
}
