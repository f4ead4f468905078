namespace Lanternhold;

/// <summary>Tells what errands can ask for of items.</summary>
static class ItemDeeds
{
    /// <summary>An item has come, or has a new rarity.</summary>
    public static void OnRarity(ItemResource item, QuestLocation line = QuestLocation.All) =>
        PublisherService.NotifyListener(IsHero(item) ? SubjectType.HeroReachRarity : SubjectType.EquipmentReachRarity, 1, line, item.rarity);

    public static void OnUpgrade(ItemResource item)
    {
        PublisherService.NotifyListener(ItemService.ItemTypeEnum(item.id) switch
        {
            ItemType.Weapon => SubjectType.UpgradeWeapon,
            ItemType.Artifact => SubjectType.UpgradeArtifact,
            ItemType.Mount => SubjectType.UpgradeMount,
            _ => SubjectType.UpgradeHero,
        });
        // players count levels from 1
        PublisherService.NotifyListener(IsHero(item) ? SubjectType.UpgradeHeroReachLevel : SubjectType.UpgradeEquipmentReachLevel, 1, QuestLocation.All, ItemService.Level(item) + 1);
    }

    /// <summary>The hero wears something else, or something better: how many things he wears of each rarity or a better one.</summary>
    public static void OnWear(QuestLocation line = QuestLocation.All)
    {
        var rarities = ItemService.GetAllEquips().Select(item => item.rarity).ToList();
        foreach (var rarity in rarities.Distinct())
            PublisherService.NotifyListener(SubjectType.AllEquipmentReachRarity, 1, line, rarities.Count(other => other >= rarity), rarity);
    }

    static bool IsHero(ItemResource item) => ItemService.ItemTypeEnum(item.id) == ItemType.Hero;
}
