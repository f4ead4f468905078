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

    public override void OnBegin() => MoneyService.OpenBoxes = GachaService.OpenBoxes;
    public override void OnNewDay() => IsGachaFreeNormal = IsGachaFreePremium = false;

    public bool IsGachaFree(GachaType type) => type == GachaType.Premium ? IsGachaFreePremium : IsGachaFreeNormal;

    public void SetIsGachaFree(GachaType type)
    {
        if (type == GachaType.Premium) IsGachaFreePremium = true;
        else IsGachaFreeNormal = true;
        Save();
    }

    /// <summary>Of both types.</summary>
    public int AllCount => GachaNormalCount + GachaPremiumCount;

    public int GetGachaCount(GachaType type) => type == GachaType.Premium ? GachaPremiumCount : GachaNormalCount;

    public void AddGachaCount(GachaType type)
    {
        if (type == GachaType.Normal) GachaNormalCount++;
        else
        {
            GachaPremiumCount++;
            GachaGuaranteedPremiumCount++;
        }
        Save();
    }
}
