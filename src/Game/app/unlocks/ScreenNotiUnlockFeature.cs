namespace Lanternhold;

public sealed record NotiUnlockFeatureProperty(IReadOnlyList<FeatureType> features) : IModalProperty;

/// <summary>Something new is open. Each picture flies to its door at home, which opens then and jumps for joy. Who presses beside it goes on with what he wants.</summary>
public sealed class ScreenNotiUnlockFeature : ModalGeneric<NotiUnlockFeatureProperty>
{
    /// <summary>Above and below what is new.</summary>
    const float around = 250, single = 640, edges = 100;

    [Field(Required = true)] public Grid opened = null!;

    public override void OnEnable()
    {
        base.OnEnable();
        Presses.Beginning += GiveWay;
    }

    public override void OnDisable()
    {
        Presses.Beginning -= GiveWay;
        base.OnDisable();
    }

    /// <summary>Before that press finds out what it means. What he has not seen yet comes with his next visit.</summary>
    void GiveWay(Vector2 pixel)
    {
        if (UILoader.TopModal != this || panel!.OnWindow.Contains(pixel)) return;
        if (interactable) Learn();
        UILoader.RemoveAllModals();
        Tell().Forget("The door of something new");

        // doors come and go, but not below a finger
        static async Task Tell()
        {
            await Wait.Until(static () => Presses.Count == 0, SceneLoadAsync.WhileScene);
            EventManager.Emit(EventName.Feature.UnlockFeature);
            EventManager.Emit(EventName.Feature.PopUnlockFeature);
        }
    }

    void Learn() { foreach (var feature in Property.features) FeatureService.AddFeatureShowed(feature); }

    protected override void OnPropertySet()
    {
        SoundManager.PlayJingle("level_up").Forget("The tune of something new");
        var features = Property.features;
        var lines = (features.Count + opened.columns - 1) / opened.columns;
        panel!.height = around + lines * (opened.cellHeight + opened.gap) - opened.gap;
        // a single one has room for its words, and stays out of the way
        if (features.Count == 1) (panel.width, opened.cellWidth) = (single, single - edges);
        opened.Fill<UnlockedFeature, FeatureType>("Prefabs/unlocked_feature", features, static (view, feature) => view.SetData(feature));
    }

    public override async Task OnPressPop()
    {
        // they are on their way already
        if (!interactable) return;
        interactable = false;
        Learn();
        var views = opened.Object.GetAll<UnlockedFeature>().ToList();
        await Task.WhenAll(views.Select(static view => view.Fly()));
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
