namespace Lanternhold;

/// <summary>Pumpkin Night: the mine, and all around it.</summary>
sealed class PumpkinFeast : FeastFeature
{
    public PumpkinFeast() : base(GameEvent.EventType.Halloween, "pumpkin", FeatureType.Halloween) =>
        (Window, News) = (ModalKey.Halloween, HalloweenService.CountNews);
}

/// <summary>The mine itself: there is news while the player has pickaxes enough for a visit.</summary>
sealed class MineFeature : Feature
{
    public MineFeature()
    {
        (Window, News) = (ModalKey.HalloweenMining, HalloweenService.CountNews);
        Preview(() => new ScreenHalloweenMiningStatueUpgradeProperty(new() { startRarity = Rarity.Rare, listUpgradeStatus = [true, false, true, false] }));
    }

    public override FeatureType? Needs => FeatureType.Halloween;
    public override bool IsOn => EventService.IsActiveEvent(GameEvent.EventType.Halloween);
}

/// <summary>The window of the pumpkin nights, from which all its parts are reached.</summary>
public sealed class ScreenHalloween : ModalCommon
{
    protected override void OnPrepareSet()
    {
        HalloweenService.GrowPickaxes();
        SoundManager.PlayMusic("event_halloween_bgm", true);
    }

    public override void OnDestroy()
    {
        SoundManager.Play(MusicType.main, true);
        base.OnDestroy();
    }
}
