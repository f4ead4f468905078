namespace Lanternhold;

/// <summary>
/// The runs of the feasts that the player has seen. When one is over, also while he was away, what he has left of its money becomes gold that waits at home,
/// and all that belongs to the feast begins anew, once: see <see cref="FeastRecord"/>.
/// </summary>
[Kept(DataPlayerType.PlayerFeasts)]
public sealed class PlayerFeasts : PlayerRecord
{
    public Dictionary<GameEvent.EventType, int> runs = [];

    /// <summary>What was last heard from a server that holds in place of the calendar, for the time in which it can't be reached.</summary>
    public Dictionary<GameEvent.EventType, EventDocument> written = [];

    /// <summary>The last feast whose money became gold, until the player has been told.</summary>
    public GameEvent.EventType? over;

    /// <summary>Tells of it, once; nothing when there is nothing to tell.</summary>
    public string TakeOver()
    {
        if (over is not { } feast) return "";
        over = null;
        Save();
        return Texts.Get("feast", "became_gold", EventService.GetName(feast));
    }

    public override void OnBegin() => EventManager.Listen(EventName.Time.ConnectTimeSuccess, Look);

    /// <summary>Looks whether a feast is over.</summary>
    public void Look()
    {
        foreach (var feast in EnumService.Values<GameEvent.EventType>())
        {
            if (EventService.GetNextId(feast) is not { } run) continue;
            var isFirst = !runs.TryGetValue(feast, out var seen);
            // with an earlier one to come, somebody has only set his clock back
            if (!isFirst && (seen == run || run < seen && !EventService.IsActiveEvent(feast))) continue;
            runs[feast] = run;
            Save();
            if (isFirst) continue;
            // what listens may still pay for what the player has reached
            EventManager.Emit(EventName.Feasts.Reset(feast));
            if (TakeLeftovers(EventService.Rows(feast).SelectMany(row => row.leftovers).ToList())) over = feast;
        }
    }

    /// <summary>Its money is good for nothing any more, in the purse or among what waits at home.</summary>
    static bool TakeLeftovers(List<LeftoverConfig> leftovers)
    {
        var gold = 0f;
        foreach (var left in leftovers)
        {
            gold += (MoneyService.GetMoney(left.money).number + MoneyService.TakeDailyReward(left.money)) * left.gold;
            MoneyService.SetOne(left.money, 0);
        }
        MoneyService.AddDailyReward(MoneyType.Gold, MathF.Floor(gold));
        return gold >= 1;
    }
}
