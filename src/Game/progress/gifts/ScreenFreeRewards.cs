namespace Lanternhold;

/// <summary>The gifts of today in their order.</summary>
public sealed class ScreenFreeRewards : ModalCommon
{
    [Field(Required = true)] public Element gifts = null!;
    [Field(Required = true)] public Text words = null!;
    [Field(Required = true)] public Button take = null!;

    protected override void OnPrepareSet()
    {
        take.Clicked = () => FreeRewardService.Take();
        UpdateOn(EventName.FreeRewards.WatchRewardSuccess, EventName.Time.ResetDailyFeature);
        UpdateView();
    }

    protected override void UpdateView()
    {
        var number = 0;
        gifts.Fill<FreeRewardsView, FreeRewardsData>("Prefabs/gift_view", FreeRewardService.Gifts, (view, gift) => view.SetData(gift, number++));
        OnSecond();
        EventManager.Emit(EventName.Ui.CheckHomeNoti);
    }

    protected override void OnSecond()
    {
        var (left, isOver) = (FreeRewardService.TimeLeft, FreeRewardService.Next >= FreeRewardService.Gifts.Length);
        take.text = Texts.Get("gifts", isOver ? "over" : left > 0 ? "wrapping" : "take");
        take.price = left > 0 ? TimeUtils.ToTimeSpanString2(left) : "";
        take.colours = isOver || left > 0 ? "main=grey" : "main=orange";
        words.text = Texts.Get("gifts", isOver ? "words_over" : "words");
    }
}

/// <summary>A gift: taken, next, or still to come. The template is "Prefabs/gift_view".</summary>
public sealed class FreeRewardsView : Group
{
    [Field(Required = true)] public IconView icon = null!;
    [Field(Required = true)] public Element claimed = null!, next = null!;

    public void SetData(FreeRewardsData gift, int number)
    {
        icon.SetData(gift.reward.Grown().GetResource());
        claimed.Object.SetActive(number < FreeRewardService.Next);
        next.Object.SetActive(number == FreeRewardService.Next);
        opacity = number == FreeRewardService.Next ? 1 : .62f;
    }
}
