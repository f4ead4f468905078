namespace Lanternhold;

/// <param name="place">Its number in the country.</param>
public sealed record FishingHoleProperty(int place) : IModalProperty;

/// <summary>A fishing hole. An outing takes a minute from the first cast, and every fish counts.</summary>
public sealed class ScreenMiniGameFishing : ModalGeneric<FishingHoleProperty>
{
    /// <summary>Which lake the holes of each map look like.</summary>
    static readonly int[] looks = [1, 2, 1, 3, 2, 3];

    [Field(Required = true)] public AutumnLake lake = null!;
    [Field(Required = true)] public MiniGameFishingMainController main = null!;

    /// <summary>By the water they are for rod and line.</summary>
    public override bool TakesKeys => main.goFishing.IsActive;

    protected override void OnPropertySet()
    {
        lake.Show(looks[(MiniGameCampainService.GetMap(Property.place) - 1) % looks.Length], [.. MiniGameFishingService.Fish.Select(static row => row.infoFish[0].idFish)], 0, static _ => true);
        main.goFishing.visuals.ShowRod(1);
        main.Begin(Property.place);
    }

    protected override void OnFinishAnimation() => main.ShowNextStep();

    public override void OnDestroy()
    {
        main.Resume();
        base.OnDestroy();
    }

    public override Task OnPressPop() => main.GoBack() ? Task.CompletedTask : base.OnPressPop();
}
