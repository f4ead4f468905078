namespace Lanternhold;

/// <summary>A reward in a line: its drawing, and how much.</summary>
public sealed class SmallReward : Group
{
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text number = null!;

    public void SetData(Reward reward) => (drawing.picture, number.text) = (reward.GetResource().ResourceKey, U.FormatAmount(reward.resNumber));
}
