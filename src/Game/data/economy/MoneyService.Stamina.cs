namespace Lanternhold;

/// <summary>
/// Stamina grows by itself up to its maximum, at fixed times of the clock of GMT, whether the game runs, is closed or the machine sleeps:
/// nothing that has begun is lost. <see cref="PlayerTime"/> tells how the clock went on.
/// </summary>
public static partial class MoneyService
{
    // times before this one are none: the player was never online
    const long firstValidTime = 10000;

    static StaminaConfigData stamina =>
        Assets.Load<StaminaConfigCollection>()?.dataGroups ?? new();

    public static int GetStaminaMax() => stamina.maxStamina + (int)GetMoney(MoneyType.BonusMaxStamina).number;
    public static bool StaminaIsMax() => GetMoney(MoneyType.Stamina).number >= GetStaminaMax();
    /// <summary>What a campaign battle costs.</summary>
    public static int GetCampaignStamina() => stamina.campaignStamina;

    /// <summary>Fills it up. Who has more keeps that.</summary>
    public static void AddMaxStamina()
    {
        if (!StaminaIsMax()) SetOne(MoneyType.Stamina, GetStaminaMax());
    }

    /// <summary>Seconds until the next point comes.</summary>
    public static long TimeToStamina() => stamina.timeInterval - Math.Max(0, TimeService.GetCurrentTimeGmt0()) % stamina.timeInterval;

    /// <summary>Seconds until the player has so much of it; 0 when he has.</summary>
    public static long TimeToStamina(float wanted) => wanted - GetMoney(MoneyType.Stamina).number is > 0 and var missing
        ? TimeToStamina() + ((long)MathF.Ceiling(missing / stamina.staminaBonus) - 1) * stamina.timeInterval : 0;

    /// <summary>Gives what came between both times.</summary>
    public static void GrowStamina(long oldTime, long currentTime)
    {
        var steps = currentTime / stamina.timeInterval - oldTime / stamina.timeInterval;
        if (oldTime < firstValidTime || steps < 1 || StaminaIsMax()) return;
        AddOne(MoneyType.Stamina, Math.Min(steps * stamina.staminaBonus, GetStaminaMax() - GetMoney(MoneyType.Stamina).number));
    }

    /// <summary>One adventure ticket for each day that began between both times, up to the maximum. True when some were given.</summary>
    public static bool AddTicketAdventureOffLine(long oldTime, long currentTime, int maxTickets)
    {
        var tickets = GetMoney(MoneyType.AdventureTicket).number;
        var days = currentTime / TimeUtils.Day - oldTime / TimeUtils.Day;
        if (oldTime < firstValidTime || days < 1 || tickets >= maxTickets) return false;
        SetOne(MoneyType.AdventureTicket, Math.Min(tickets + days, maxTickets));
        return true;
    }

    /// <summary>What a new season of the adventure begins with.</summary>
    public static void ClearAdventureResource()
    {
        SetOne(MoneyType.AdventureTicket, 3);
        SetOne(MoneyType.X2RewardAdventure, 0);
        SetOne(MoneyType.X2SpeedGateAdventure, 0);
    }
}
