namespace Lanternhold;

/// <summary>
/// What would be an advert is a short film: a card with a joke, which ends in the reward. Who has seen enough of them gets the reward at once.
/// </summary>
public static class AdsService
{
    /// <summary>How many films there are: their texts are film_1, film_2 and so on.</summary>
    const int films = 12;
    /// <summary>They are counted under this key, and come in turn.</summary>
    internal const string film = "film";

    const string icon = "advert";

    public static bool HasSeenOne => Player.Get<PlayerCountItemAds>().GetNumber(film) > 0;

    /// <summary>He has no films any more, or not today.</summary>
    public static bool HasNoAds => MoneyService.GetMoney(MoneyType.RemoveAds).number > 0 || MoneyService.GetMoney(MoneyType.TrialRemoveAds).number > 0;

    /// <summary>It only has to be taken: nothing is paid for it, and nothing watched.</summary>
    public static bool IsFree(PurchaseType? way) => way == PurchaseType.Free || way == PurchaseType.Ads && HasNoAds && WaysToPay.Has(PurchaseType.Ads);

    /// <summary>What a button says that pays with a film, and its sign: who has no films any more reads that it is free.</summary>
    public static (string Text, string Icon) Price => HasNoAds ? (Texts.Get("shop", "free"), "") : (Texts.Get("shop", "film"), icon);

    /// <summary>On a button that says something else.</summary>
    public static string Icon => Price.Icon;

    /// <summary>Shows a film; <paramref name="onSuccess"/> hands over what it was watched for. Who leaves before the end gets <paramref name="onFailure"/>.</summary>
    public static void ShowRewardedVideo(string sourceId, Action onSuccess, Action? onFailure = null)
    {
        if (!WaysToPay.Has(PurchaseType.Ads)) return;
        if (HasNoAds) Watched();
        else UILoader.ShowModal(ModalKey.Advert, new AdvertProperty(Player.Get<PlayerCountItemAds>().GetNumber(film) % films + 1, Watched, onFailure)).Forget($"A film for {sourceId}");

        void Watched()
        {
            Player.Get<PlayerCountItemAds>().CountAds(film);
            PublisherService.NotifyListener(SubjectType.WatchAds);
            onSuccess();
        }
    }
}

/// <summary>How often adverts were watched, by what they were watched for.</summary>
[Kept(DataPlayerType.PlayerCountItemAds)]
public sealed class PlayerCountItemAds : PlayerRecord
{
    public List<ItemCountAds> itemCountAds = [];

    public int GetNumber(string key) => itemCountAds.Find(item => item.key == key)?.number ?? 0;

    public void CountAds(string key)
    {
        if (itemCountAds.Find(item => item.key == key) is not { } item) itemCountAds.Add(item = new() { key = key });
        item.number++;
        Save();
    }
}

public sealed class ItemCountAds
{
    public string key = "";
    public int number;
}
