namespace Lanternhold;

/// <param name="place">Its number in the country.</param>
public sealed record FishingHoleProperty(int place) : IModalProperty;

/// <summary>A fishing hole. An outing takes a minute from the first cast, and every fish counts.</summary>
public sealed class ScreenMiniGameFishing : ModalGeneric<FishingHoleProperty>
{
    /// <summary>The holes look like one of so many lakes.</summary>
    const int looks = 3;

    [Field(Required = true)] public AutumnLake lake = null!;
    [Field(Required = true)] public MiniGameFishingMainController main = null!;

    protected override void OnPrepareSet() => Hear(EventName.Ui.ToastRewardPopSuccess, shown => { if (shown == main.gameEnd) base.OnPressPop().Forget("Away from the water"); });

    protected override void OnPropertySet()
    {
        SoundManager.PlayMusic("event_mid_autumn_bgm", true);
        lake.Show(Property.place % looks + 1, [.. MiniGameFishingService.Fish.Select(static row => row.infoFish[0].idFish)], 0, static _ => true);
        main.Begin(Property.place);
    }

    protected override void OnFinishAnimation() => main.ShowNextStep();

    public override void OnDestroy()
    {
        main.Resume();
        SoundManager.Play(MusicType.main, true);
        base.OnDestroy();
    }

    public override Task OnPressPop() => main.GoBack() ? Task.CompletedTask : base.OnPressPop();
}
