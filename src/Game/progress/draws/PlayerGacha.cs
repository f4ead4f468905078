namespace Lanternhold;

/// <summary>How often the player drew items.</summary>
[Kept(DataPlayerType.PlayerGacha)]
public class PlayerGacha : PlayerRecord
{
    /// <summary>Today's free draw was taken.</summary>
    [Key("2")] public bool IsGachaFreeNormal;
    [Key("4")] public bool IsGachaFreePremium;

    /// <summary>Draws ever.</summary>
    [Key("7"), Range(0, 1e6)] public int GachaNormalCount;
    [Key("8"), Range(0, 1e6)] public int GachaPremiumCount;

    /// <summary>Golden draws since the last one with a certain good thing.</summary>
    [Key("9"), Range(0, 1e6)] public int GachaGuaranteedPremiumCount;

    /// <summary>Today's draws for a film.</summary>
    [Key("3"), Range(0, 1e6)] public int GachaWatchAdsNormalCount;
    [Key("5"), Range(0, 1e6)] public int GachaWatchAdsPremiumCount;

    [Key("12"), Range(1, 5)] public int TensAtOnce = 1;

    /// <summary>A golden one was paid with Glowstones.</summary>
    [Key("13")] public bool HasBought;

    public override void OnBegin()
    {
        MoneyService.OpenBoxes = GachaService.OpenBoxes;
        EventManager.Listen(EventName.WorldMap.PassedStage, () =>
        {
            if (!GachaService.IsWon || !IsGachaFreeNormal) return;
            IsGachaFreeNormal = false;
            Save();
        });
    }

    public override void OnNewDay()
    {
        IsGachaFreeNormal = IsGachaFreePremium = false;
        GachaWatchAdsNormalCount = GachaWatchAdsPremiumCount = 0;
    }

    public bool IsGachaFree(GachaType type) => type == GachaType.Premium ? IsGachaFreePremium : IsGachaFreeNormal;

    public void SetIsGachaFree(GachaType type)
    {
        if (type == GachaType.Premium) IsGachaFreePremium = true;
        else IsGachaFreeNormal = true;
        Save();
    }

    public void SetBought()
    {
        HasBought = true;
        Save();
    }

    public int GetWatchAdsCount(GachaType type) => type == GachaType.Premium ? GachaWatchAdsPremiumCount : GachaWatchAdsNormalCount;

    public void AddWatchAdsCount(GachaType type)
    {
        if (type == GachaType.Premium) GachaWatchAdsPremiumCount++;
        else GachaWatchAdsNormalCount++;
        Save();
    }

    /// <summary>Of both types.</summary>
    public int AllCount => GachaNormalCount + GachaPremiumCount;

    public int GetGachaCount(GachaType type) => type == GachaType.Premium ? GachaPremiumCount : GachaNormalCount;

    public void AddGachaCount(GachaType type, int count)
    {
        if (type == GachaType.Normal) GachaNormalCount += count;
        else
        {
            GachaPremiumCount += count;
            GachaGuaranteedPremiumCount += count;
        }
        Save();
    }
}

/// <summary>The same of draws that make lucky.</summary>
public abstract class PlayerGachaLevel : PlayerGacha
{
    /// <summary>Since the last level.</summary>
    [Key("10"), Range(0, 1e6)] public int Exp;

    /// <summary>From 1; 0 in a save of the time when luck was reckoned from the number of draws.</summary>
    [Key("11"), Range(0, 1000)] public int Level;

    protected abstract GachaLevelCollection Levels { get; }

    public override void OnNew() => OnLoad();

    public override void OnLoad()
    {
        if (Level == 0) (Level, Exp) = Levels.Grow(Levels.GetLevelMin(), 0, AllCount);
    }

    public void AddExp(int draws)
    {
        var before = Level;
        (Level, Exp) = Levels.Grow(Level, Exp, draws);
        Save();
        while (before < Level) OnLevel(Levels.Of(++before));
    }

    /// <summary>Each level that is reached, once.</summary>
    protected virtual void OnLevel(GachaLevelConfig level) { }
}
