namespace Lanternhold;

/// <summary>A great moment: things that the player got, side by side. More than fit are scrolled.</summary>
public abstract class RewardsWindow<T> : ModalGeneric<T> where T : class
{
    const float highest = 1576, wideHighest = 976;

    [Field(Required = true)] public Element rewardAnchor = null!;
    [Field(Required = true)] public ScrollView scroll = null!;
    [Field] public Text? why;

    protected override void OnPrepareSet() => scroll.Touch.Click = _ => btnBack!.Click();

    protected void Show(Resource thing, int rarity)
    {
        if (Assets.Load<Template>("Prefabs/named_icon")?.Create<NamedIcon>(rewardAnchor.Object) is not { } named) return;
        named.title.text = thing.GetNameLocalize();
        named.use.text = thing.type == ResourceType.MoneyType ? Texts.Find("money", $"use_{thing.id}") ?? "" : "";
        named.icon.SetData(thing, rarity: rarity);
        named.icon.SetCallBack(btnBack!.Click);
        // upright there is room for more rows, else for two with all of their names
        panel!.height = Math.Clamp(panel.height + rewardAnchor.Box.Size.Y - scroll.Box.Size.Y, panel.height, Wide.IsNow ? wideHighest : highest);
    }
}

/// <summary>A thing with its name below, and what it is good for if that has to be said. The template is "Prefabs/named_icon".</summary>
public sealed class NamedIcon : Group
{
    [Field(Required = true)] public IconView icon = null!;
    [Field(Required = true)] public Text title = null!, use = null!;
}
