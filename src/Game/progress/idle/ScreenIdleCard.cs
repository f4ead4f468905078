using System.Globalization;

namespace Lanternhold;

/// <summary>The Landlord's Card: what it brings, and how long the player's own is still good.</summary>
public sealed class ScreenIdleCard : ModalCommon
{
    [Field(Required = true)] public Text boosts = null!, time = null!;
    [Field(Required = true)] public PackView pack = null!;

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Shop.PackPurchased);
        UpdateView();
    }

    protected override void UpdateView()
    {
        var family = PackFamilies.IdleCard;
        pack.Object.SetActive(family.Packs.Count > 0);
        if (family.Packs is [var card, ..])
        {
            pack.SetData(family, card);
            float Of(MoneyType money) => card.rewards.Where(row => row.reward.resId == (int)money).Sum(row => row.reward.resNumber);
            var config = IdleCard.Config;
            boosts.text = string.Join('\n', string.Format(CultureInfo.InvariantCulture, Texts.Get("idle", "card_more"), Of(MoneyType.BonusIdleTax) * 100),
                string.Format(Texts.Get("shop", "ic_max_time_increase"), (int)(config.numberBonusMaxIdle * config.timePerBonusMaxIdle / TimeUtils.Hour)),
                string.Format(Texts.Get("shop", "ic_x_ticket_daily"), Of(MoneyType.SkipTicket)), Texts.Get("idle", "card_twice"));
        }
        OnSecond();
    }

    protected override void OnSecond()
    {
        var left = IdleCard.TimeLeft;
        time.text = left > 0 ? string.Format(Texts.Get("idle", "card_time"), TimeUtils.ToTimeSpanString3(left)) : Texts.Get("shop", "idle_card_des");
    }
}
