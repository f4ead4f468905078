namespace Lanternhold;

sealed class ShopFeature : Feature
{
    public ShopFeature() : base(FeatureType.Shop) => (Window, News) = (ModalKey.Shop, ShopService.CountNews);
}
