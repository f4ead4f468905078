namespace Lanternhold;

/// <summary>A chest above the bar, where it opens, with what is in it below. Before and after that a press names these things.</summary>
public sealed class QuestChest : Button
{
    [Field(Required = true)] public Image drawing = null!, glow = null!, check = null!;
    [Field(Required = true)] public Text point = null!;
    [Field(Required = true)] public Badge badge = null!;
    [Field(Required = true)] public Element rewards = null!;

    public void SetData(PlayerRecurringQuest quests, ChestQuestConfig chest)
    {
        var state = quests.GetChestState(chest);
        anchorMin = anchorMax = new((float)chest.chestPoint / quests.Chests[^1].chestPoint, 1);
        point.text = $"{chest.chestPoint}";
        drawing.faded = state == ChestState.Locked;
        drawing.Object.LocalScale = new(state == ChestState.Open ? 1.2f : 1);
        glow.Object.SetActive(state == ChestState.Open);
        check.Object.SetActive(state == ChestState.Claimed);
        badge.Count = state == ChestState.Open ? 1 : 0;
        rewards.opacity = state == ChestState.Claimed ? .5f : 1;
        rewards.Fill<SmallReward, Reward>("Prefabs/small_reward", chest.GetRewards(), (view, reward) => view.SetData(reward));
        Clicked = () =>
        {
            if (quests.Claim(chest)) return;
            var things = chest.GetRewards().Select(reward => $"{reward.GetResource().GetNameLocalize()} {U.FormatAmount(reward.resNumber)}");
            UILoader.ShowNotificationWithIcon(Texts.Get("quest", "chest", chest.chestPoint, string.Join(", ", things)), "chest");
        };
    }
}
