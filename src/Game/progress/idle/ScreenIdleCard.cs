
namespace Lanternhold;

/// <summary>The Landlord's Card: what it brings, and how long the player's own is still good.</summary>
public sealed class ScreenIdleCard : ModalCommon
{
    [Field(Required = true)] public Text boosts = null!, time = null!;
    [Field(Required = true)] public Button buy = null!;

    protected override void OnPrepareSet()
    {
        var longer = (int)(IdleCard.Config.numberBonusMaxIdle * IdleCard.Config.timePerBonusMaxIdle / TimeUtils.Hour);
        boosts.text = string.Join('\n',
            Texts.Get("idle", "card_more", IdleCard.GetNumber(MoneyType.BonusIdleTax) * 100),
            Texts.Get("shop", "ic_max_time_increase", longer),
            Texts.Get("shop", "ic_x_ticket_daily", IdleCard.GetNumber(MoneyType.SkipTicket)),
            Texts.Get("idle", "card_twice"));
        buy.Clicked = IdleCard.Purchase;
        OnSecond();
    }

    protected override void OnSecond()
    {
        buy.Object.SetActive(IdleCard.IsOffered);
        time.text = IdleCard.TimeLeft is > 0 and var left ? Texts.Get("idle", "card_time", TimeUtils.ToTimeSpanString3(left)) : Texts.Get("shop", "idle_card_des");
    }
}
