namespace Lanternhold;

public sealed record NotiUnlockFeatureProperty(FeatureType featureType) : IModalProperty;

/// <summary>Something new is open. Its picture flies to its door at home, which opens then and jumps for joy.</summary>
public sealed class ScreenNotiUnlockFeature : ModalGeneric<NotiUnlockFeatureProperty>
{
    const float flight = .5f, jump = 1.4f, landing = .4f;

    [Field(Required = true)] public Image picture = null!;
    [Field(Required = true)] public Text nameText = null!, words = null!;

    protected override void OnPropertySet()
    {
        picture.picture = FeatureService.GetIcon(Property.featureType);
        nameText.text = FeatureService.GetName(Property.featureType);
        words.text = FeatureService.GetDescription(Property.featureType);
    }

    public override async Task OnPressPop()
    {
        // it is on its way already
        if (!interactable) return;
        var feature = Property.featureType;
        var door = Scenes.FindAll<FeatureDoor>().Find(door => door.feature == feature);
        if (door != null)
        {
            interactable = false;
            var way = picture.FromWindow(door.drawing.OnWindow.Centre) - picture.FromWindow(picture.OnWindow.Centre);
            picture.Object.MoveLocalTo(way, flight).With(Ease.InQuad).On(Clock.Unscaled);
            picture.Object.ScaleTo(.4f, flight).On(Clock.Unscaled);
            await Wait.Seconds(flight, Clock.Unscaled, WhileAlive);
        }
        FeatureService.AddFeatureShowed(feature);
        await base.OnPressPop();
        EventManager.Emit(EventName.Feature.UnlockFeature);
        if (door.Exists()) door.Object.Swell(jump, landing);
        EventManager.Emit(EventName.Feature.PopUnlockFeature);
    }
}
