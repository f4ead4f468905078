namespace Lanternhold;

/// <summary>Rewards side by side: many of them are smaller, but their amounts can still be read.</summary>
public sealed class RewardsRow : Row
{
    const float most = .745f, label = 28, countTime = .4f;

    /// <summary>Width that all of them have together.</summary>
    [Field] public float room = 800;

    IEnumerable<IconView> Icons => Object.GetAll<IconView>();

    public void Show(IReadOnlyList<Reward> rewards, Action<IconView, int>? mark = null)
    {
        var number = 0;
        this.Fill<IconView, Reward>("Prefabs/icon_view", rewards, (icon, reward) =>
        {
            icon.SetData(reward.GetResource(), rarity: reward.resRarity);
            mark?.Invoke(icon, number++);
        });
        var size = Math.Min(most, (room + gap) / (rewards.Count * (196 + gap)));
        Object.LocalScale = new(size);
        foreach (var icon in Icons) icon.value.size = label * most / size;
    }

    /// <summary>Lets all amounts run up from nothing.</summary>
    public void CountUp()
    {
        foreach (var icon in Icons)
            if (icon is { Resource.number: > 1 and var whole, value.text: not "" })
                Tween.Run(icon, 0f, whole, countTime, number => icon.value.text = U.FormatAmount(MathF.Round(number))).On(Clock.Unscaled);
    }
}
