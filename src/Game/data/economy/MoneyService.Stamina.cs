namespace Lanternhold;

/// <summary>Stamina grows by itself up to its maximum, while the game runs and while it is closed.</summary>
public static partial class MoneyService
{
    // times before this one are none: the player was never online
    const long firstValidTime = 10000;

    /// <summary>Runs from one tick to the next.</summary>
    public static ProgressThread? thread { get; private set; }

    /// <summary>The start-up has loaded what the player owns.</summary>
    public static bool IsInitData { get; set; }
    /// <summary>The time away was paid for in this run.</summary>
    public static bool IsAddStamina { get; private set; }

    static StaminaConfigData stamina =>
        Assets.Load<StaminaConfigCollection>()?.dataGroups ?? new();

    public static int GetStaminaMax() => stamina.maxStamina + (int)GetMoney(MoneyType.BonusMaxStamina).number;
    public static bool StaminaIsMax() => GetMoney(MoneyType.Stamina).number >= GetStaminaMax();
    /// <summary>What a campaign battle costs.</summary>
    public static int GetCampaignStamina() => stamina.campaignStamina;
    public static void AddMaxStamina() => SetOne(MoneyType.Stamina, GetStaminaMax());

    public static void StartThread() =>
        thread = ThreadService.Interval(thread, stamina.timeInterval, "stamina_thread", ThreadType.IgnoreTimeScale).Subscribe(AddStaminaPerTimeInterval).Start();

    /// <summary>One tick. The whole bonus counts, also past the maximum.</summary>
    public static void AddStaminaPerTimeInterval()
    {
        if (!StaminaIsMax()) AddOne(MoneyType.Stamina, stamina.staminaBonus);
        thread?.Restart();
    }

    /// <summary>One point for each tick that would have come between both times; once a run.</summary>
    public static void AddStaminaOffLine(long oldTime, long currentTime)
    {
        if (!IsInitData || IsAddStamina || StaminaIsMax() || oldTime < firstValidTime) return;
        var steps = currentTime / stamina.timeInterval - oldTime / stamina.timeInterval;
        if (GetMoney(MoneyType.Stamina).number + steps < GetStaminaMax()) AddOne(MoneyType.Stamina, steps);
        else AddMaxStamina();
        IsAddStamina = true;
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
