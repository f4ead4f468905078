namespace Lanternhold;

/// <summary>Rewards side by side, in two lines where that makes them larger: many of them are smaller, but their amounts can still be read.</summary>
public sealed class RewardsRow : Grid
{
    const float cell = 196, most = .745f, letters = 37, countTime = .4f;

    /// <summary>Width and height that all of them have together.</summary>
    [Field] public float room = 800, high = 146;

    /// <summary>Says what those are that have no amount, where they lie in one line.</summary>
    [Field] public Text? names;

    IEnumerable<IconView> Icons => Object.GetAll<IconView>();

    public RewardsRow() => (cellWidth, cellHeight, centreLast) = (cell, cell, true);

    public void Show(IReadOnlyList<Reward> rewards, Action<IconView, int>? mark = null)
    {
        var number = 0;
        this.Fill<IconView, Reward>("Prefabs/icon_view", rewards, (icon, reward) =>
        {
            icon.SetData(reward.GetResource(), rarity: reward.resRarity);
            mark?.Invoke(icon, number++);
        });
        var half = (rewards.Count + 1) / 2;
        var (one, two) = (Size(rewards.Count, 1), Size(half, 2));
        columns = Math.Max(1, two > one ? half : rewards.Count);
        var size = Math.Max(one, two);
        Object.LocalScale = new(size);
        foreach (var icon in Icons) icon.SetLetters(letters / size);
        if (names != null) names.text = columns < rewards.Count ? "" : string.Join(", ", Icons.Where(static icon => icon.value.text == "").Select(static icon => icon.Resource!.GetNameLocalize()));
    }

    float Size(int across, int lines) => Math.Min(most, Math.Min((room + gap) / (across * (cell + gap)), (high + gap) / (lines * (cell + gap))));

    /// <summary>So much more came of what is shown.</summary>
    public void Raise(IEnumerable<Reward> more)
    {
        foreach (var reward in more)
            if (Icons.FirstOrDefault(icon => icon.Resource is { } shown && (shown.type, shown.id) == (reward.resType, reward.resId)) is { Resource: { } there } icon)
                icon.SetData(new(there.type, there.id, there.number + reward.resNumber, there.level, there.rarity));
    }

    /// <summary>Lets all amounts run up from nothing.</summary>
    public void CountUp()
    {
        foreach (var icon in Icons)
            if (icon is { Resource.number: > 1 and var whole, value.text: not "" })
                Tween.Run(icon, 0f, whole, countTime, number => icon.value.text = U.FormatAmount(MathF.Round(number))).On(Clock.Unscaled);
    }
}
