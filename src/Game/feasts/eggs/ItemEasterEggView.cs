namespace Lanternhold;

/// <summary>A stone of the board: what lies on it, or the sign of what happens there. A taken one is grey and bare. The template is "Prefabs/egg_step".</summary>
public sealed class ItemEasterEggView : Group
{
    [Field(Required = true)] public Image highLight = null!, baseFace = null!, nodeIcon = null!;
    /// <summary>What can be taken: its drawing, and how much.</summary>
    [Field(Required = true)] public Element iconView = null!, x2Tag = null!;
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text value = null!, startText = null!;

    const string taken = "main=grey";

    EasterEggNodeType type;

    /// <param name="stone">What it is made of, and its colours where only a find lies.</param>
    public void SetData(EasterEggService hunt, int place, bool isOpen, string stone, string plain)
    {
        var node = hunt.GetNode(place);
        type = node.nodeType;
        // the start shows what a whole round brings
        var (isFind, reward) = (type is EasterEggNodeType.Reward or EasterEggNodeType.SpecialReward or EasterEggNodeType.StartPoint, hunt.GetReward(node).GetResource());
        (drawing.picture, value.text) = (reward.ResourceKey, U.FormatAmount(reward.number));
        nodeIcon.picture = $"Graphics/Icon{hunt.Feast}Node/node_{type.ToString().ToLowerInvariant()}";
        (baseFace.picture, baseFace.colours) = (stone, type switch
        {
            EasterEggNodeType.StartPoint => "main=green",
            EasterEggNodeType.LuckyWheel => "main=purple",
            EasterEggNodeType.RabbitCard => "main=teal",
            EasterEggNodeType.EventCard => "main=pink",
            EasterEggNodeType.SpecialReward => "main=gold",
            _ => plain,
        });
        iconView.Object.SetActive(isFind);
        nodeIcon.Object.SetActive(!isFind);
        startText.Object.SetActive(type == EasterEggNodeType.StartPoint);
        x2Tag.Object.SetActive(isOpen && hunt.IsMarked(place));
        if (!isOpen) OnClear();
    }

    public void SetHighlight(bool isOn) => highLight.Object.SetActive(isOn);

    /// <summary>The piece lands on it.</summary>
    public void OnWalkThrough() => Object.Swell(1.12f, .2f);

    /// <summary>Nothing lies there any more in this round. Whatever happens on a stone can happen again.</summary>
    public void OnClear()
    {
        if (type is not (EasterEggNodeType.Reward or EasterEggNodeType.EventCard)) return;
        baseFace.colours = taken;
        foreach (var part in (Element[])[iconView, nodeIcon, x2Tag]) part.Object.SetActive(false);
    }
}
