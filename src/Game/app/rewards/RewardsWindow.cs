namespace Lanternhold;

/// <summary>A great moment: things that the player got, side by side. More than fit are scrolled.</summary>
public abstract class RewardsWindow<T> : ModalGeneric<T> where T : class
{
    const float highest = 1264;

    [Field(Required = true)] public Element rewardAnchor = null!;
    [Field(Required = true)] public ScrollView scroll = null!;

    protected override void OnPrepareSet() => scroll.Touch.Click = _ => btnBack!.Click();

    protected void Show(Resource thing, int rarity)
    {
        if (Assets.Load<Template>("Prefabs/icon_view")?.Create<IconView>(rewardAnchor.Object) is not { } icon) return;
        icon.SetData(thing, rarity: rarity);
        icon.SetCallBack(btnBack!.Click);
        // upright there is room for more rows
        if (!Wide.IsNow) panel!.height = Math.Clamp(panel.height + rewardAnchor.Box.Size.Y - scroll.Box.Size.Y, panel.height, highest);
    }
}
