namespace Lanternhold;

public sealed record NotiUnlockFeatureProperty(IReadOnlyList<FeatureType> features) : IModalProperty;

/// <summary>Something new is open. Each picture flies to its door at home, which opens then and jumps for joy.</summary>
public sealed class ScreenNotiUnlockFeature : ModalGeneric<NotiUnlockFeatureProperty>
{
    /// <summary>Above and below what is new.</summary>
    const float around = 280;

    [Field(Required = true)] public Grid opened = null!;

    protected override void OnPropertySet()
    {
        SoundManager.PlayJingle("level_up").Forget("The tune of something new");
        var features = Property.features;
        var lines = (features.Count + opened.columns - 1) / opened.columns;
        panel!.height = around + lines * (opened.cellHeight + opened.gap) - opened.gap;
        // a single one has room for its words
        if (features.Count == 1) opened.cellWidth *= 2;
        opened.Fill<UnlockedFeature, FeatureType>("Prefabs/unlocked_feature", features, static (view, feature) => view.SetData(feature));
    }

    public override async Task OnPressPop()
    {
        // they are on their way already
        if (!interactable) return;
        interactable = false;
        var views = opened.Object.GetAll<UnlockedFeature>().ToList();
        await Task.WhenAll(views.Select(static view => view.Fly()));
        foreach (var feature in Property.features) FeatureService.AddFeatureShowed(feature);
        await base.OnPressPop();
        EventManager.Emit(EventName.Feature.UnlockFeature);
        foreach (var view in views) view.Land();
        EventManager.Emit(EventName.Feature.PopUnlockFeature);
    }
}

/// <summary>One of the things that are new.</summary>
public sealed class UnlockedFeature : Group
{
    const float flight = .35f, jump = 1.4f, landing = .4f;

    FeatureType feature;
    FeatureDoor? door;

    [Field(Required = true)] public Image tile = null!, picture = null!;
    [Field(Required = true)] public Text nameText = null!, words = null!;

    public void SetData(FeatureType feature)
    {
        this.feature = feature;
        picture.picture = FeatureService.GetIcon(feature);
        nameText.text = FeatureService.GetName(feature);
        words.text = FeatureService.GetDescription(feature);
    }

    /// <summary>To its door, if it has one here.</summary>
    public Task Fly()
    {
        door = FeatureDoor.To(feature);
        if (door == null) return Task.CompletedTask;
        var way = tile.FromWindow(door.drawing.OnWindow.Centre) - tile.FromWindow(tile.OnWindow.Centre);
        tile.Object.MoveLocalTo(way, flight).With(Ease.InQuad).On(Clock.Unscaled);
        tile.Object.ScaleTo(.4f, flight).On(Clock.Unscaled);
        return Wait.Seconds(flight, Clock.Unscaled, WhileAlive);
    }

    /// <summary>The door is open now; one at the sides of home comes only with it.</summary>
    public void Land() => (door ?? FeatureDoor.To(feature))?.Object.Swell(jump, landing);
}
