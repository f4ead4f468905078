namespace Lanternhold;

/// <summary>A great moment: things that the player got, side by side. Of a heap the first are large, with their names, and the others small below them; what has no room even so is scrolled.</summary>
public abstract class RewardsWindow<T> : ModalGeneric<T> where T : class
{
    const float highest = 1576, wideHighest = 976, wideWidest = 1780;

    /// <summary>So many of a heap are large: a line in a wide window, two upright.</summary>
    const int wideLarge = 7, large = 8;

    /// <summary>The large ones, and the small ones.</summary>
    [Field(Required = true)] public Grid few = null!, rest = null!;
    [Field(Required = true)] public Element rewardAnchor = null!;
    [Field(Required = true)] public ScrollView scroll = null!;
    [Field] public Text? why;

    protected override void OnPrepareSet() => scroll.Touch.Click = _ => btnBack!.Click();

    /// <param name="things">With their rarities, the best first.</param>
    protected void Show(IReadOnlyCollection<(Resource Thing, int Rarity)> things)
    {
        var most = Wide.IsNow ? wideHighest : highest;
        Fill([.. things], []);
        if (Missing > most - panel!.height)
        {
            if (Wide.IsNow) panel.width = wideWidest;
            var first = Wide.IsNow ? wideLarge : large;
            Fill([.. things.Take(first)], [.. things.Skip(first)]);
        }
        // upright there is room for more rows, else for two with all of their names
        panel.height = Math.Clamp(panel.height + Missing, panel.height, most);
    }

    /// <summary>So much higher than its place is what there is to show.</summary>
    float Missing => rewardAnchor.Box.Size.Y - scroll.Box.Size.Y;

    void Fill(IReadOnlyList<(Resource Thing, int Rarity)> best, IReadOnlyList<(Resource Thing, int Rarity)> others)
    {
        few.Fill<NamedIcon, (Resource Thing, int Rarity)>("Prefabs/named_icon", best, (named, one) =>
        {
            named.title.text = one.Thing.GetNameLocalize();
            named.use.text = one.Thing.type == ResourceType.MoneyType ? Texts.Find("money", $"use_{one.Thing.id}") ?? "" : "";
            Set(named.icon, one);
        });
        rest.Fill<IconView, (Resource Thing, int Rarity)>("Prefabs/icon_view", others, (icon, one) =>
        {
            Set(icon, one);
            icon.FitInto(rest.cellWidth);
        });
        rest.Object.SetActive(others.Count > 0);
    }

    void Set(IconView icon, (Resource Thing, int Rarity) one)
    {
        icon.SetData(one.Thing, rarity: one.Rarity);
        icon.SetCallBack(btnBack!.Click);
    }
}

/// <summary>A thing with its name below, and what it is good for if that has to be said. The template is "Prefabs/named_icon".</summary>
public sealed class NamedIcon : Group
{
    [Field(Required = true)] public IconView icon = null!;
    [Field(Required = true)] public Text title = null!, use = null!;
}
