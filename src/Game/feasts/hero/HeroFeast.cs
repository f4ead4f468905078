namespace Lanternhold;

/// <summary>A hero passes by for a week. What is in his suitcase can be had, piece by piece.</summary>
sealed class HeroFeast : FeastFeature
{
    public HeroFeast() : base(GameEvent.EventType.HeroPack, "hero") => (Window, News) = (ModalKey.HeroPack, PackFamilies.Heroes.CountNews);

    public override FeatureType? Needs => FeatureType.HeroShop;
}

/// <summary>The suitcase, and how the player's hero would look in all of it.</summary>
public sealed class ScreenHeroPack : ScreenFeastStall
{
    [Field(Required = true)] public Figure hero = null!;

    protected override void UpdateView()
    {
        base.UpdateView();
        hero.rig = ItemService.GetHero(PackFamilies.Heroes.Packs.SelectMany(pack => pack.Rewards).Where(reward => reward.resType == ResourceType.Item).Select(reward => new ItemResource(ResourceType.Item, reward.resId, 1, 0, 0, reward.resRarity)));
    }
}

public static partial class ModalKey { public const string HeroPack = "screen_hero_pack"; }
