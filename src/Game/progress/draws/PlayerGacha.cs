namespace Lanternhold;

public sealed class PlayerGachaData : DataBase
{
    /// <summary>Today's free draw was taken.</summary>
    [Key("2")] public bool IsGachaFreeNormal;
    [Key("4")] public bool IsGachaFreePremium;

    /// <summary>Draws ever.</summary>
    [Key("7")] public int GachaNormalCount;
    [Key("8")] public int GachaPremiumCount;

    /// <summary>Golden draws since the last one with a certain good thing.</summary>
    [Key("9")] public int GachaGuaranteedPremiumCount;
}

/// <summary>How often the player drew items.</summary>
public class PlayerGacha : PlayerDaily<PlayerGachaData>
{
    public PlayerGacha() => type = DataPlayerType.PlayerGacha;

    protected override void OnNewDay() => dataBase.IsGachaFreeNormal = dataBase.IsGachaFreePremium = false;

    public bool IsGachaFree(GachaType type) => type == GachaType.Premium ? dataBase.IsGachaFreePremium : dataBase.IsGachaFreeNormal;

    public void SetIsGachaFree(GachaType type)
    {
        if (type == GachaType.Premium) dataBase.IsGachaFreePremium = true;
        else dataBase.IsGachaFreeNormal = true;
        Save();
    }

    /// <summary>Of both types.</summary>
    public int AllCount => dataBase.GachaNormalCount + dataBase.GachaPremiumCount;

    public int GetGachaCount(GachaType type) => type == GachaType.Premium ? dataBase.GachaPremiumCount : dataBase.GachaNormalCount;

    public void AddGachaCount(GachaType type)
    {
        if (type == GachaType.Normal) dataBase.GachaNormalCount++;
        else
        {
            dataBase.GachaPremiumCount++;
            dataBase.GachaGuaranteedPremiumCount++;
        }
        Save();
    }
}
