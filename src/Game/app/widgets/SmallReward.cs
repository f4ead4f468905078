namespace Lanternhold;

/// <summary>A reward in a line: its drawing, and how much. Pressed or pointed at, it says what it is.</summary>
public sealed class SmallReward : Group
{
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text number = null!;

    /// <summary>How long a press is answered.</summary>
    const float answer = 3;

    Resource? shown;

    public override bool Explains => true;

    public override void OnCreate()
    {
        base.OnCreate();
        Object.Add<Tooltip>().Tell = Tell;
        Touch.Click += _ => { var (title, text) = Tell(); TooltipView.Show(this, title, text, answer); };
    }

    (string, string) Tell() => shown is { } thing ? (thing.GetNameLocalize(), thing.GetDeedLocalize()) : ("", "");

    public void SetData(Reward reward)
    {
        shown = reward.GetResource();
        (drawing.picture, number.text) = (shown.ResourceKey, U.FormatAmount(reward.resNumber));
    }
}
