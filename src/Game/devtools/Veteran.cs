namespace Lanternhold;

/// <summary>
/// Somebody at home who has won three maps and knows every door, with what he would have by then: <c>LANTERNHOLD_HOME=/tmp/rich ./play --scene Veteran --date 2026-10-20</c>
/// What he does is saved, so give him a home of his own.
/// </summary>
public static class Veteran
{
    const int stages = 15;

    /// <summary>What the small player of docs/balance.md has found out, and how far his things have grown, when he comes to 4-1.</summary>
    const int opened = 8, steps = 21, level = 15;

    /// <summary>What he wears, and what lies in the bag.</summary>
    static readonly int[] worn = [1007, 2003, 3001, 4028], bag = [1001, 1005, 1017, 1019, 2005, 2010, 2017, 2024, 3002, 4001];

    static readonly (Rarity Rarity, int Count)[] cards = [(Rarity.Common, 12), (Rarity.Rare, 14), (Rarity.Epic, 8), (Rarity.Unique, 2)];

    /// <summary>The first one rides beside him.</summary>
    static readonly (int Id, Rarity Rarity, int Level)[] helpers =
    [
        (60022, Rarity.Unique, 3), (60004, Rarity.Epic, 5), (60009, Rarity.Epic, 3), (60012, Rarity.Epic, 1), (60003, Rarity.Rare, 5), (60006, Rarity.Rare, 4), (60008, Rarity.Rare, 4), (60002, Rarity.Rare, 2), (60007, Rarity.Rare, 2),
    ];

    static readonly (MoneyType Money, float Amount)[] purse =
    [
        (MoneyType.Gold, 3000), (MoneyType.Gem, 250), (MoneyType.Stamina, 30), (MoneyType.NormalKeyItemKey, 3), (MoneyType.GoldenItemKey, 2), (MoneyType.GoldenCardKey, 2), (MoneyType.PetEgg, 2), (MoneyType.PetFood, 15),
        (MoneyType.ResearchPoint, 40), (MoneyType.WeaponScroll, 10), (MoneyType.ArtifactScroll, 10), (MoneyType.MountScroll, 10), (MoneyType.HeroScroll, 10),
        (MoneyType.AdventureTicket, 3), (MoneyType.DailyChallengeTicket, 3), (MoneyType.GuildBossTicket, 2), (MoneyType.Chip, 2), (MoneyType.PetPassiveStone, 10),
    ];

    /// <summary>Of all that only feasts know, whose numbers begin with that one: enough to try it.</summary>
    const float some = 50;
    const MoneyType firstOfFeasts = MoneyType.CandyCone;

    [Scene("Veteran", IsKept = true)]
    static void Begin()
    {
        DataPlayer.InitNew();
        TimeService.Ask().Forget();
        Player.Get<PlayerTime>().SetLastTimeOnline(TimeService.GetCurrentTime());
        Player.Get<PlayerTime>().SetFirstTimeOnline(TimeService.GetCurrentTime());
        foreach (var stage in WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: false).Take(stages)) WorldMapService.SetStagePlayingAfterWinning(stage);
        Workshop.OpenAll();
        Grow();
        foreach (var money in FeatureMoney.All.SelectMany(static feature => feature.Things).Where(static money => money >= firstOfFeasts && FeatureMoney.OwnerOf(money) != FeatureType.Pet)) MoneyService.SetOne(money, some);
        foreach (var (money, amount) in purse) MoneyService.SetOne(money, amount);
        Scenes.Load(SceneConstant.HomeScene).Forget("Coming home");
    }

    static void Grow()
    {
        Workshop.FinishResearch(BuildingResearchTreeService.Unlock, BuildingResearchTreeService.Unlock.Nodes.OrderBy(static node => node.stageOpen).Take(opened));
        // the first steps of all lines come before the second ones
        Workshop.FinishResearch(BuildingResearchTreeService.Upgrade, BuildingResearchTreeService.Upgrade.Nodes.OrderBy(static node => node.id % 1000).Take(steps));
        foreach (var id in bag) Player.Change<PlayerItem>().AddNewItem(id, Rarity.Rare);
        foreach (var id in worn)
        {
            ItemService.Equip(id, Rarity.Epic);
            Player.Change<PlayerItemLevel>().SetLevelSlot(ItemService.ItemTypeEnum(id), level - 1);
        }
        foreach (var (rarity, count) in cards)
            foreach (var card in CardService.GetAllCard().Where(card => card.rarity == rarity).Take(count)) Player.Change<PlayerCard>().AddCard(card.id, 1);
        foreach (var (id, rarity, grown) in helpers)
        {
            PetService.AddPet(id, rarity);
            PetService.GetPetData(id)!.level = grown;
        }
        PetService.EquipPet(PetService.GetPetData(helpers[0].Id)!);
    }
}
