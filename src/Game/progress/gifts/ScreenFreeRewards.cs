namespace Lanternhold;

/// <summary>The gifts of today: those for the time played, and those for films.</summary>
public sealed class ScreenFreeRewards : ModalCommon
{
    [Field(Required = true)] public Element played = null!, gifts = null!, door = null!;
    [Field(Required = true)] public Text words = null!;
    [Field(Required = true)] public Bar today = null!;
    [Field(Required = true)] public Button take = null!, watch = null!, atOnce = null!;

    /// <summary>How high the window is without what lies at the door.</summary>
    const float low = 546;
    /// <summary>How wide a button is that has another one beside it.</summary>
    const float beside = 550;

    int minutes;

    protected override void OnPrepareSet()
    {
        take.Clicked = () => { if (!PlayRewardService.ClaimAll()) UILoader.ShowNotification("shop", "nothing_to_claim"); };
        watch.Clicked = FreeRewardService.Watch;
        atOnce.Clicked = PlayRewardService.ClaimInstantly;
        UpdateOn(EventName.FreeRewards.WatchRewardSuccess, EventName.FreeRewards.PlayRewardAdsSuccess, EventName.Resources.UpdateResource);
        UpdateView();
    }

    protected override void UpdateView()
    {
        minutes = PlayRewardService.Minutes;
        var rows = PlayRewardService.Rows;
        played.Fill<PlayerRewardView, RowBaseRewardConfig>("Prefabs/play_reward", rows, (view, row) => view.SetData(row));
        var longest = rows is [.., var last] ? Math.Max(1, last.mileStone) : 1;
        (today.value, today.text) = ((float)minutes / longest, $"{Math.Min(minutes, longest)} / {longest} {Texts.Get("common", "minute")}");
        take.colours = PlayRewardService.CountNews() > 0 ? "main=orange" : "main=grey";
        atOnce.Object.SetActive(PlayRewardService.HasRest() && FeatureService.HasHandshakes);
        take.width = atOnce.Object.ActiveSelf ? beside : played.Parent!.width;

        var number = 0;
        gifts.Fill<FreeRewardsView, FreeRewardsData>("Prefabs/gift_view", FreeRewardService.Gifts, (view, gift) => view.SetData(gift, number++));
        var isThere = FreeRewardService.IsNotification();
        watch.Object.SetActive(isThere);
        (watch.text, watch.icon) = AdsService.Price;
        words.text = Texts.Get("gifts", !isThere ? "words_over" : AdsService.HasNoAds ? "words_free" : "words");
        door.Object.SetActive(WaysToPay.Has(PurchaseType.Ads));
        if (!door.Object.ActiveSelf) panel!.height = low;

        EventManager.Emit(EventName.Ui.CheckHomeNoti);
    }

    protected override void OnSecond()
    {
        if (minutes != PlayRewardService.Minutes) UpdateView();
    }
}

/// <summary>A gift: taken, next, or still to come. The template is "Prefabs/gift_view".</summary>
public class FreeRewardsView : Group
{
    [Field(Required = true)] public IconView icon = null!;
    [Field(Required = true)] public Element claimed = null!, next = null!;

    public void SetData(FreeRewardsData gift, int number) => Show(gift.Grown(), number < FreeRewardService.Next, number == FreeRewardService.Next, FreeRewardService.Watch);

    /// <summary>A press on one that can be had takes it; on another one it tells what that is.</summary>
    protected void Show(Reward reward, bool isClaimed, bool isReady, Action take)
    {
        icon.SetData(reward.GetResource());
        icon.SetCallBack(isReady ? take : null);
        claimed.Object.SetActive(isClaimed);
        next.Object.SetActive(isReady);
        opacity = isReady ? 1 : .62f;
    }
}

/// <summary>A gift for time played, with its minutes, or for a film. The template is "Prefabs/play_reward".</summary>
public sealed class PlayerRewardView : FreeRewardsView
{
    [Field(Required = true)] public Text mileStone = null!;
    [Field(Required = true)] public Element film = null!;

    public void SetData(RowBaseRewardConfig row)
    {
        var isFilm = PlayRewardService.IsFilm(row);
        Show(PlayRewardService.GetRewards(row)[0], PlayRewardService.IsDone(row), PlayRewardService.IsReady(row), isFilm ? () => PlayRewardService.Watch(row) : () => PlayRewardService.ClaimAll());
        film.Object.SetActive(isFilm && !AdsService.HasNoAds);
        mileStone.text = isFilm ? AdsService.HasNoAds ? AdsService.Price.Text : "" : $"{row.mileStone} {Texts.Get("common", "minute")}";
    }
}
