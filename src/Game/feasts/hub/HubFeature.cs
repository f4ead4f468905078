namespace Lanternhold;

/// <summary>
/// What all feasts share has no door; it has windows to look at. Errands and gifts of a feast are handed over with all else that waits at home,
/// or when the player comes to it: then he has something to play with.
/// </summary>
sealed class HubFeature : Feature
{
    /// <summary>So many kinds of things are told in passing.</summary>
    const int told = 3;

    public HubFeature()
    {
        (Pays, Collect) = (HasGifts, TakeAll);
        Preview(() => new ChancesProperty("In the hat", [(new(MoneyType.Gem, 40), 38), (new(MoneyType.Gold, 500), 600), (new(MoneyType.GoldenItemKey, 1), 10), (new(MoneyType.Stamina, 5), 352)]));
    }

    public override string Name => Texts.Get("feast", "feast");

    public override bool IsOn => FeastFeature.Now != null;

    static IEnumerable<PlayerBaseQuest> Errands => QuestService.All.Where(static list => list.Line is { Feast: not null, IsOpen: true });
    static IEnumerable<EventFund> Funds => GrowthFunds.All.OfType<EventFund>().Where(static fund => fund.IsThere);
    static IEnumerable<Action> Free => PackFamilies.All.Where(static family => family.Feast is { } feast && feast == FeastFeature.Now?.Feast).SelectMany(static family => family.Free);

    public override void AtHome(SceneObject home) => home.Add<FeastWelcome>();

    static bool HasGifts() => Errands.Any(static list => list.CountWaiting() > 0) || Funds.Any(static fund => fund.CountNews() > 0) || Free.Any();

    static void TakeAll()
    {
        foreach (var list in Errands) list.ClaimAll();
        foreach (var fund in Funds) fund.ClaimAll();
        foreach (var take in Free.ToList()) take();
    }

    internal static void Welcome()
    {
        foreach (var list in Errands) PublisherService.NotifyListener(SubjectType.Login, 1, list.Location);
        Give(static gifts =>
        {
            if (gifts.Count > told) RewardsService.ShowToast(gifts, why: Texts.Get("feast", "todays_gifts"));
            else Tell(gifts);
        });
    }

    /// <summary>He is back from one of its parts, and may have earned something there. He has just closed a window, and needs no second one.</summary>
    internal static void WelcomeBack() { if (FeastFeature.Now is { } feast && UILoader.TopModal?.Object.Name == feast.Window && HasGifts()) Give(Tell); }

    static void Give(Action<List<Reward>> show)
    {
        RewardsService.ShowTogether(TakeAll, show);
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
    }

    static void Tell(List<Reward> gifts)
    {
        var words = string.Join(", ", gifts.Take(told).Select(static gift => $"+{U.FormatAmount(gift.resNumber)} {gift.GetResource().GetNameLocalize()}"));
        UILoader.ShowNotificationWithIcon(gifts.Count > told ? $"{words}. {Texts.Get("common", "more_finds", gifts.Count - told)}" : words, gifts[0].GetResource().ResourceKey);
    }
}

/// <summary>Whoever comes to the window of the feast, from home or from one of its parts, is given what waits there for him.</summary>
sealed class FeastWelcome : Component
{
    public override void OnCreate() => new Listeners { { EventName.Feasts.Entered, HubFeature.Welcome }, { EventName.Ui.PopModalHomeCheck, HubFeature.WelcomeBack } }.Begin(EventManager, WhileAlive);
}
