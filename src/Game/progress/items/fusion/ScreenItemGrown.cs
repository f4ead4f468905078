namespace Lanternhold;

/// <summary>What three were, and what they have become.</summary>
public sealed record ItemGrownProperty(ItemResource before, ItemResource grown) : IModalProperty;

/// <summary>Three alike become one, then it says what it is and does. What the hero does not wear yet can be put on here, and he is seen with it.</summary>
public sealed class ScreenItemGrown : ModalGeneric<ItemGrownProperty>
{
    [Field(Required = true)] public IconView main = null!, food1 = null!, food2 = null!, result = null!;
    [Field(Required = true)] public Element glow = null!, told = null!;
    [Field(Required = true)] public Figure hero = null!;
    [Field(Required = true)] public Text name = null!, rarity = null!, words = null!;
    [Field(Required = true)] public Panel tag = null!;
    [Field(Required = true)] public Button wear = null!;

    /// <summary>Until then the window moves.</summary>
    const float comes = .35f;

    readonly FusionShow show = new();

    ItemResource Grown => Property.grown;

    protected override void OnPropertySet()
    {
        foreach (var one in (IconView[])[main, food1, food2]) one.SetData(Property.before);
        result.SetData(Grown);
        // they are only to be looked at
        foreach (var one in (IconView[])[main, food1, food2, result]) one.interactable = false;
        (name.text, rarity.text, tag.colours) = (ItemService.GetNameLocalize(Grown.id), Texts.Get("rarity", $"rarity_{Grown.rarity}"), IconView.FrameColours(Grown.rarity));
        var help = ItemFeature.Worth(Grown) > ItemFeature.Worth(ItemService.GetEquip(ItemService.ItemTypeEnum(Grown.id))) ? ItemFeature.PutOn(Grown, isTold: true) : null;
        // beside what he wears, else beside what it was
        var gain = help?.Words ?? ItemFeature.DescribeGain(Grown, ItemFeature.Worth(Property.before), ItemFeature.Worth(Grown));
        // it stands on the night, not on paper
        words.text = $"{gain}\n{ItemService.GetWeaponConfig(Grown.id)?.GetItemPerkConfig((Rarity)Grown.rarity)?.GetLocalize(Grown.id)}".Replace(ColorUtils.Green, ColorUtils.GreenSoft);
        wear.Object.SetActive(help != null);
        wear.text = help?.Press ?? "";
        wear.Clicked = () =>
        {
            help!.Take();
            wear.Object.SetActive(false);
            Ride();
        };
        told.Object.SetActive(false);
        Show().Forget("Three become one");
    }

    async Task Show()
    {
        await Wait.Seconds(comes, Clock.Unscaled, WhileAlive);
        await show.Play(main, [food1, food2], result, glow);
        if (!this.Exists()) return;
        foreach (var one in (IconView[])[main, food1, food2]) one.Object.SetActive(false);
        told.Object.SetActive(true);
        told.opacity = 0;
        told.FadeTo(1, .2f).On(Clock.Unscaled);
        if (Grown.isEquipInventory) Ride();
    }

    /// <summary>The hero as he is with it.</summary>
    void Ride()
    {
        hero.rig = ItemService.GetHero();
        hero.Object.SetActive(true);
        hero.Object.Swell(1.15f, .4f).On(Clock.Unscaled);
        result.Object.SetActive(false);
    }

    /// <summary>The way back, too, first shows what came of it.</summary>
    public override Task OnPressPop()
    {
        if (!show.IsRunning) return base.OnPressPop();
        show.Skip();
        return Task.CompletedTask;
    }
}
