namespace Lanternhold;

/// <summary>How a story ended, and what it has brought and cost: all of that has happened already.</summary>
public sealed record ScreenHomeHiddenRewardQuestResultProperty(string stringDes, string stringDesDetail, IReadOnlyList<Reward> rewardLoseArr, IReadOnlyList<Reward> rewardGainArr, bool isNegativeResult) : IModalProperty;

/// <summary>Tells how a story ended.</summary>
public sealed class ScreenHomeHiddenRewardQuestResult : ModalGeneric<ScreenHomeHiddenRewardQuestResultProperty>
{
    [Field(Required = true)] public Text textDes = null!, textDesDetail = null!;
    [Field(Required = true)] public Element containerTextDetail = null!, containerReward = null!, bgGain = null!, bgLose = null!;
    [Field(Required = true)] public Grid rewardView = null!;
    [Field(Required = true)] public Button buttonConfirm = null!;

    protected override void OnPrepareSet() => buttonConfirm.Clicked = () => OnPressPop().Forget();

    protected override void OnPropertySet()
    {
        (textDes.text, textDesDetail.text) = (Property.stringDes, Property.stringDesDetail);
        containerTextDetail.Object.SetActive(Property.stringDesDetail != "");
        bgLose.Object.SetActive(Property.isNegativeResult);
        bgGain.Object.SetActive(!Property.isNegativeResult && Property.rewardGainArr.Count > 0);
        List<Reward> all = [.. Property.rewardLoseArr.Select(static reward => new Reward(reward.GetResource()) { resNumber = -reward.resNumber }), .. Property.rewardGainArr];
        containerReward.Object.SetActive(all.Count > 0);
        rewardView.Fill<NamedIcon, Reward>("Prefabs/named_icon", all, (named, reward) =>
        {
            named.icon.SetData(reward.GetResource(), rarity: reward.resRarity);
            named.SetData(reward.GetResource(), isTold: true, rewardView.cellWidth, rewardView.cellHeight);
            named.use.Use("small");
        });
        SoundManager.Play(Property.isNegativeResult ? "story_ends_badly" : "story_ends_well");
    }

    /// <summary>The story behind it closes as well.</summary>
    public override async Task OnPressPop()
    {
        if (Leaves) return;
        await base.OnPressPop();
        EventManager.Emit(EventName.HomeMap.PopSuccessDialogResult);
    }
}
