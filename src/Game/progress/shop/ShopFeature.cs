namespace Lanternhold;

sealed class ShopFeature : Feature
{
    public ShopFeature() : base(FeatureType.Shop)
    {
        (Window, News) = (ModalKey.Shop, ShopService.CountNews);
        (Pays, Collect, PaysInPieces) = (static () => ShopService.Free.Any(), ShopService.TakeFree, true);
        // handshakes cost nothing, either, but the player chooses what they are for, and they are gone with the day
        (Rest, CallsEachDay) = (static () => FeatureService.HasHandshakes && ShopPurchase.Left > 0 ? 1 : 0, true);
        Ways = [new(QuestGoToType.Shop), new(QuestGoToType.DailyDeal), new(GoToType.Shop)];
        (Help, Sells) = (GoldOffers.GetBest, GoldOffers.Find);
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

/// <summary>Something for every day of somebody's first weeks. Its door is there until all of it was given.</summary>
sealed class NewcomerFeature : Feature
{
    public NewcomerFeature()
    {
        // they stand in the shop, too, and are taken with all that is free there
        (Window, News, Rest) = (ModalKey.NewStarterPack, static () => StarterBundle.All.Sum(static bundle => bundle.CountNews()), static () => 0);
        Door = new(HomeSide.Treats, "tea-plenty", "home", "newcomer") { IsThere = static () => FeatureService.IsUnlockFeature(FeatureType.Shop)
            && FeatureService.IsUnlockFeature(FeatureType.LuckyWheel) && StarterBundle.All.Any(bundle => bundle.IsOffered) };
    }
}

/// <summary>Oda has brought tea, and nobody has shaken her hand yet.</summary>
sealed class TeaCaller : HomeMapUnits
{
    public override IEnumerable<HomeMapUnit> GetUnits(SpawnPointContainer points) =>
        Features.Behind(ModalKey.NewStarterPack)?.Door?.IsThere?.Invoke() == true && StarterBundle.All.FirstOrDefault(static bundle => bundle.IsUnbegun) is { } next
            ? [new("guide-oda", default, static () => UILoader.ShowModal(ModalKey.NewStarterPack).Forget()) { Calls = true, Title = next.GetName(next.Packs[0]) }] : [];
}

/// <summary>Two more of an item that was just merged, for some days.</summary>
sealed class ChainFeature : Feature
{
    public ChainFeature()
    {
        Window = ModalKey.ChainedPack;
        Door = new(HomeSide.Treats, "merge", "home", "siblings") { IsThere = () => FeatureService.IsUnlockFeature(FeatureType.Shop) && PackFamilies.Chained.IsOffered };
    }
}
