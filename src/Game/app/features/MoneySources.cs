namespace Lanternhold;

/// <summary>Where a currency comes from, for somebody who has too little of it: the text "from_ID" of money.csv, and the way there.</summary>
static class MoneySources
{
    static readonly MoneyType[]
        ofErrands = [MoneyType.NormalKeyItemKey, MoneyType.Chip, MoneyType.SkipTicket],
        // each place has its own, and what comes from everywhere has no way
        ofElsewhere = [MoneyType.Gold, MoneyType.Gem, MoneyType.DailyChallengeCoin, MoneyType.CardExchangePoint, MoneyType.GuildCoin];

    public static void Tell(MoneyType money, string missing)
    {
        if (Texts.Find("money", $"from_{(int)money}") is not { } from || SceneConstant.IsInAnyBattle)
        {
            UILoader.ShowNotification(missing);
            return;
        }
        if (Features.All.Where(static feature => feature.IsMet).Select(feature => feature.Sells?.Invoke(money)).FirstOrDefault(static ware => ware != null) is { } ware)
        {
            UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty(Texts.Get("money", $"money_{(int)money}"),
                $"{missing}\n{Texts.Get("money", "for_sale", ware.Name, U.FormatAmount(ware.Price!.number))}", ware.Take) { yesText = ware.Press, isHint = true }).Forget();
            return;
        }
        var isErrand = ofErrands.Contains(money);
        if (ofElsewhere.Contains(money) || isErrand && Features.Behind(ModalKey.Quest) is not { IsMet: true })
        {
            UILoader.ShowNotification($"{missing} {from}");
            return;
        }
        UILoader.ShowModal(ModalKey.Confirm, new ConfirmProperty(Texts.Get("money", $"money_{(int)money}"), $"{missing}\n{from}", () => Go(isErrand).Forget($"The way to {money}"))
        {
            yesText = Texts.Get("home", isErrand ? "errands" : "battle"), isHint = true,
        }).Forget();
    }

    static async Task Go(bool toErrands)
    {
        if (!toErrands) { await GoToService.QuestGoTo(QuestGoToType.GoCampaign); return; }
        UILoader.RemoveAllModals();
        await UILoader.ShowModal(ModalKey.Quest);
    }
}
