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
public class PlayerGacha : DataPlayerBaseGeneric<PlayerGachaData>
{
    public PlayerGacha() => type = DataPlayerType.PlayerGacha;

    public override void StartListening() => EventManager.Listen(EventName.Time.ResetDailyFeature, Reset, replace: true);
    public override void StopListening() => EventManager.Stop(EventName.Time.ResetDailyFeature, Reset);

    void Reset()
    {
        dataBase.IsGachaFreeNormal = dataBase.IsGachaFreePremium = false;
        Save();
    }

    public bool IsGachaFree(GachaType type) => type == GachaType.Premium ? dataBase.IsGachaFreePremium : dataBase.IsGachaFreeNormal;

    public void SetIsGachaFree(GachaType type)
    {
        if (type == GachaType.Premium) dataBase.IsGachaFreePremium = true;
        else dataBase.IsGachaFreeNormal = true;
        Save();
    }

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
