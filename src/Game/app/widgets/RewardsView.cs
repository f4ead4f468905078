namespace Lanternhold;

/// <summary>What is said of a reward beside its amount.</summary>
public enum RewardShowType { none, claimed, bonus, first_clear }

/// <summary>Rewards side by side; a last line that is not full stands in the middle.</summary>
public sealed class RewardsView : Grid
{
    /// <summary>So wide is the template.</summary>
    const float full = 196;

    /// <summary>How wide one of a few is.</summary>
    float? usual;

    public RewardsView() => (cellWidth, cellHeight, gap, align, centreLast) = (full, full, 34, Anchor.Centre, true);

    public void InitOrUpdateView(IReadOnlyList<Reward> rewards, bool autoGetRarity = true) =>
        InitOrUpdateViewWithType([.. rewards.Select(reward => (reward, RewardShowType.none, false))], autoGetRarity);

    public void InitOrUpdateView(IReadOnlyList<(Reward Reward, bool IsClaimed)> rewards, bool autoGetRarity = true) =>
        InitOrUpdateViewWithType([.. rewards.Select(entry => (entry.Reward, RewardShowType.claimed, entry.IsClaimed))], autoGetRarity);

    /// <summary>The flag says whether the label of that type is on.</summary>
    public void InitOrUpdateViewWithType(IReadOnlyList<(Reward Reward, RewardShowType Type, bool IsOn)> rewards, bool autoGetRarity = true)
    {
        Object.SetActive(true);
        usual ??= cellWidth;
        // of a single line all are seen
        if (fit == Fit.None && height < 2 * usual) cellWidth = cellHeight = Math.Min(usual.Value, (Inside.Width - gap * (rewards.Count - 1)) / Math.Max(1, rewards.Count));
        this.Fill<IconView, (Reward Reward, RewardShowType Type, bool IsOn)>("Prefabs/icon_view", rewards, (icon, entry) =>
        {
            icon.SetData(entry.Reward.GetResource(), autoGetRarity: autoGetRarity);
            // it may have been one of many before
            icon.FitInto(cellWidth);
            icon.SetClaimLabel(entry.Type == RewardShowType.claimed && entry.IsOn);
            icon.SetBonusLabel(entry.Type == RewardShowType.bonus && entry.IsOn);
            icon.SetFirstLabel(entry.Type == RewardShowType.first_clear && entry.IsOn);
        });
    }
}
