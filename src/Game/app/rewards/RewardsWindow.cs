using System.Numerics;

namespace Lanternhold;

/// <summary>A great moment: things that the player got, side by side. Many are smaller, so that all are seen; what has no room even so is scrolled.</summary>
public abstract class RewardsWindow<T> : ModalGeneric<T> where T : class
{
    const float highest = 1576, wideHighest = 976, wideWidest = 1780;

    /// <summary>The cell of one of many, and what is between them.</summary>
    static readonly Vector2 small = new(158, 190);
    const float smallGap = 14;

    [Field(Required = true)] public Grid rewardAnchor = null!;
    [Field(Required = true)] public ScrollView scroll = null!;
    [Field] public Text? why;

    protected override void OnPrepareSet() => scroll.Touch.Click = _ => btnBack!.Click();

    /// <param name="things">With their rarities.</param>
    protected void Show(IReadOnlyCollection<(Resource Thing, int Rarity)> things)
    {
        var most = Wide.IsNow ? wideHighest : highest;
        Fill("Prefabs/named_icon", things);
        if (Missing > most - panel!.height)
        {
            (rewardAnchor.cellWidth, rewardAnchor.cellHeight, rewardAnchor.gap) = (small.X, small.Y, smallGap);
            if (Wide.IsNow) panel.width = wideWidest;
            Fill("Prefabs/named_icon_small", things);
        }
        // upright there is room for more rows, else for two with all of their names
        panel.height = Math.Clamp(panel.height + Missing, panel.height, most);
    }

    /// <summary>So much higher than its place is what there is to show.</summary>
    float Missing => rewardAnchor.Box.Size.Y - scroll.Box.Size.Y;

    void Fill(string template, IEnumerable<(Resource Thing, int Rarity)> things)
    {
        foreach (var old in rewardAnchor.Object.Children.ToList()) old.Destroy();
        foreach (var (thing, rarity) in things)
        {
            if (Assets.Load<Template>(template)?.Create<NamedIcon>(rewardAnchor.Object) is not { } named) return;
            named.title.text = thing.GetNameLocalize();
            named.use.text = thing.type == ResourceType.MoneyType ? Texts.Find("money", $"use_{thing.id}") ?? "" : "";
            named.icon.SetData(thing, rarity: rarity);
            named.icon.SetCallBack(btnBack!.Click);
        }
    }
}

/// <summary>A thing with its name below, and what it is good for if that has to be said. The template is "Prefabs/named_icon".</summary>
public sealed class NamedIcon : Group
{
    [Field(Required = true)] public IconView icon = null!;
    [Field(Required = true)] public Text title = null!, use = null!;
}
