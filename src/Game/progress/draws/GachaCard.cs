namespace Lanternhold;

/// <summary>A thing that was drawn, as a card that is turned. The best one shines. The templates are "Prefabs/draw_card" and "Prefabs/draw_best".</summary>
public sealed class GachaCard : Group
{
    const float half = .09f;

    /// <summary>How a golden one trembles: turns to and fro, degrees at the end, and how much it grows.</summary>
    const int turns = 7;
    const float lean = 5, growth = .16f;

    /// <summary>There is room below it for how rare it is.</summary>
    [Field] public bool isLarge;

    [Field] public bool isBest;
    [Field(Required = true)] public Button card = null!;
    [Field(Required = true)] public Image drawing = null!, coin = null!, crest = null!, halo = null!, sign = null!;

    /// <summary>A pet shows itself.</summary>
    [Field] public Figure? figure;
    [Field(Required = true)] public Text title = null!, rarity = null!, number = null!;
    [Field(Required = true)] public Panel tag = null!, back = null!;
    [Field(Required = true)] public Element rays = null!, isNew = null!;

    /// <summary>Seconds for which a face that has just come up is only looked at.</summary>
    const float looks = 1.5f;

    Reward reward = new();
    bool isFirst;

    public bool IsTurned { get; private set; }

    /// <summary>Out of a golden draw, and worth it.</summary>
    public bool IsGolden { get; private set; }

    /// <summary>When its face was first seen.</summary>
    double shown;

    /// <summary>Lays it down, face down.</summary>
    public void SetData(Drawn thing, bool isGolden = false)
    {
        ((reward, isFirst, var turned), IsTurned) = (thing, false);
        Still();
        // nor is it seen through the back while the window comes in
        drawing.opacity = title.opacity = 0;
        // gold is a promise
        IsGolden = isGolden && reward.resRarity >= (int)Rarity.Epic;
        back.colours = IsGolden ? "main=gold,trim=crimson" : "main=violet,trim=gold";
        // who pressed its back wanted it turned, and no more, also when it turned by itself just before
        card.Clicked = () => { if (!FirstSight.IsNew(shown, looks)) ResourceInfo.Show(reward.GetResource(), isShowNumber: false); };
        card.colours = IconView.FrameColours(reward.resRarity);
        (drawing.picture, title.text) = (reward.GetResource().ResourceKey, reward.GetResource().GetNameLocalize());
        var isPet = reward.resType == ResourceType.Pet;
        sign.picture = isPet || reward.resType == ResourceType.PetFragment ? "egg" : "lamp";
        drawing.Object.SetActive(!isPet || figure == null);
        if (isPet) figure?.rig = $"unit-{reward.resId}";
        // three alike become a better one
        var alike = reward is { resType: ResourceType.Item, resNumber: 1 } ? Math.Min(3, ItemService.CountAlike(reward.resId, reward.resRarity)) : 0;
        coin.Object.SetActive(turned != null || alike > 1);
        coin.picture = turned?.GetResource().ResourceKey ?? "merge";
        number.text = turned != null ? $"+{turned.resNumber:0}" : reward.resNumber > 1 ? $"×{reward.resNumber:0}" : alike > 1 ? $"{alike}/3" : "";
        IconView.Crown(crest, reward.resRarity);
        (tag.colours, rarity.text) = (IconView.FrameColours(reward.resRarity), Texts.Get("rarity", $"rarity_{reward.resRarity}"));
        back.Object.SetActive(true);
        Shine(false);
    }

    public bool Shows(Resource thing) => (reward.resType, reward.resId, reward.resRarity) == (thing.type, thing.id, thing.rarity);

    /// <summary>What lay there is something better by now.</summary>
    public void Become(Resource grown)
    {
        SetData(new(new(grown.type, grown.id, 1, grown.rarity)));
        Reveal();
    }

    void Shine(bool isOn)
    {
        isNew.Object.SetActive(isOn && isFirst);
        // it would look over the back of its card
        figure?.Object.SetActive(isOn && reward.resType == ResourceType.Pet);
        tag.Object.SetActive(isOn && isLarge);
        rays.Object.SetActive(isOn && isBest && reward.resRarity >= (int)Rarity.Epic);
        halo.Object.SetActive(isOn && (isBest || reward.resRarity >= (int)Rarity.Legendary));
        halo.tint = Tint.Parse(reward.resRarity switch { 0 => "#80FFFFFF", 1 => "#A08CD0FF", 2 => "#C0D9A8FF", 5 => "#FF9FFBFF", _ => "#FFFFB52E" });
    }

    /// <summary>Something good wants to get out.</summary>
    public void Tremble(float seconds)
    {
        halo.Object.SetActive(true);
        halo.tint = Tint.Parse("#FFFFB52E");
        Tween.Run(card.Object, 0f, 1, seconds, way =>
        {
            halo.opacity = way;
            card.Object.LocalScale = new(1 + growth * way);
            card.Object.LocalRotation = lean * way * MathF.Sin(way * turns * MathF.Tau);
        }).On(Clock.Unscaled);
    }

    void Still()
    {
        Tween.KillAll(card.Object);
        (card.Object.LocalScale, card.Object.LocalRotation, halo.opacity) = (Vector2.One, 0, 1);
    }

    /// <summary>Turns it over.</summary>
    public void Turn()
    {
        if (IsTurned) return;
        IsTurned = true;
        card.Object.ScaleTo(new Vector2(0, 1), half).With(Ease.InQuad).On(Clock.Unscaled).Then(() =>
        {
            Reveal();
            card.Object.ScaleTo(Vector2.One, half).On(Clock.Unscaled).Then(() => { if (isBest) card.Object.Swell(1.08f, .3f).On(Clock.Unscaled); });
        });
    }

    /// <summary>Shows its face at once.</summary>
    public void Reveal()
    {
        (IsTurned, shown) = (true, Time.UnscaledNow);
        Still();
        drawing.opacity = title.opacity = 1;
        back.Object.SetActive(false);
        Shine(true);
    }
}
