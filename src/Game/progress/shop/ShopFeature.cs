namespace Lanternhold;

sealed class ShopFeature : Feature
{
    public ShopFeature() : base(FeatureType.Shop)
    {
        (Window, News) = (ModalKey.Shop, ShopService.CountNews);
        // it is a shelf there
        Parts = [FeatureType.HeroShop];
        Preview(() => new ScreenBuyMultipleProperty(new(MoneyType.GoldenItemKey, 1), new(MoneyType.Gem, 50), 9, _ => { }));
    }

    public override Task AtStart()
    {
        LastingPacks.EndAll();
        return Task.CompletedTask;
    }

    public override void AtHome(SceneObject home)
    {
        Visitor.Come();
        home.Add<LastingPacksCheck>();
    }

    public override Task<bool> Ask() => ShopService.ShowAutoOffer();
}
