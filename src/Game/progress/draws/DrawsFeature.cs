namespace Lanternhold;

/// <summary>The chests in the attic.</summary>
sealed class DrawsFeature : Feature
{
    static readonly int[] drawn = [1001, 3002, 2004, 1002, 4003, 3005, 1000, 2001, 3001, 1002];

    public override string Name => Texts.Get("shop", "attic");

    public DrawsFeature()
    {
        (Window, News, Rest) = (ModalKey.Draws, static () => GachaService.Of(GachaMode.Item).CountWaiting(), static () => GachaService.Of(GachaMode.Item).CountRest());
        // of all sorts, whatever window they lie in
        (Pays, Collect, PaysInPieces) = (static () => GachaService.GetFree() != null, GachaService.TakeFree, true);
        Help = static () => GachaService.GetUnopened(GachaMode.Item);
        Parts = [FeatureType.GachaArtifact, FeatureType.GachaMount, FeatureType.GachaHero];
        Preview(() => ShowRateProperty.Of(GachaService.Of(GachaMode.Pet), GachaType.Premium));
        Preview(() => new GachaProperty([.. drawn.Select((id, i) => new Drawn(new(ResourceType.Item, id, 1, i * i / 18), i % 4 == 1))], GachaMode.Item, GachaType.Premium, 0));
    }
}
