namespace Lanternhold;

/// <summary>The stars on all cards of a rarity, and the next gift for them; a press takes it. The template is "Prefabs/card_gift".</summary>
public sealed class CardCollectionQuestView : Panel
{
    [Field(Required = true)] public Panel tag = null!;
    [Field(Required = true)] public Text questTxt = null!;
    [Field(Required = true)] public Bar progress = null!;
    [Field(Required = true)] public Element rewards = null!, star = null!, check = null!;
    [Field(Required = true)] public Button claim = null!;

    Rarity rarity;

    public override void OnCreate()
    {
        base.OnCreate();
        claim.Clicked = () => CardCollectionRewardService.ClaimCardCollectionReward(rarity);
    }

    /// <param name="isHead">It stands above the cards of its rarity, and says how many of them there are.</param>
    public void SetData(Rarity rarity, bool isHead = false)
    {
        this.rarity = rarity;
        if (CardCollectionRewardService.GetNext(rarity) is not { } next) return;
        tag.colours = IconView.FrameColours((int)rarity);
        questTxt.text = Texts.Get("card", $"quest_collection_card_{(next.Needed == 1 ? "one" : "rarity")}_{(int)rarity}", next.Needed);
        var all = CardService.GetAllCard().Where(card => card.rarity == rarity).ToList();
        if (isHead) questTxt.text += $"  ({all.Count(card => CardService.GetCard(card.id) != null)}/{all.Count})";
        (progress.value, progress.text) = (next.Progress, $"{next.Stars}/{next.Needed}");
        rewards.Fill<SmallReward, Reward>("Prefabs/small_reward", next.Rewards, static (view, reward) => view.SetData(reward));
        foreach (var element in (Element[])[progress, star]) element.Object.SetActive(!next.CanTake);
        claim.Object.SetActive(next.CanTake);
        check.Object.SetActive(next.IsTaken);
    }
}
