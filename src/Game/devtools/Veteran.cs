namespace Lanternhold;

/// <summary>
/// Somebody at home who has won three maps and knows every door, with what he would have by then: <c>LANTERNHOLD_HOME=/tmp/rich ./play --scene Veteran --date 2026-10-20</c>
/// What he does is saved, so give him a home of his own.
/// </summary>
public static class Veteran
{
    const int stages = 15;

    /// <summary>What the small player of docs/balance.md has found out, how far his things have grown, and how often he has drawn cards and helpers, when he comes to 4-1.</summary>
    const int opened = 7, steps = 23, level = 18, draws = 35;

    /// <summary>What he wears, and what lies in the bag.</summary>
    static readonly (int Id, Rarity Rarity)[] worn = [(1007, Rarity.Epic), (2003, Rarity.Unique), (3001, Rarity.Epic), (4028, Rarity.Epic)];
    static readonly int[] bag = [1001, 1005, 1017, 1019, 2005, 2010, 2017, 2024, 3002, 4001];

    static readonly (Rarity Rarity, int Count)[] cards = [(Rarity.Common, 12), (Rarity.Rare, 14), (Rarity.Epic, 8), (Rarity.Unique, 2)];

    /// <summary>How many of them have a second star.</summary>
    const int starred = 12;

    /// <summary>The first two ride beside him.</summary>
    static readonly (int Id, Rarity Rarity, int Level)[] helpers =
    [
        (60014, Rarity.Unique, 1), (60016, Rarity.Unique, 1), (60004, Rarity.Epic, 5), (60009, Rarity.Epic, 3), (60012, Rarity.Epic, 1),
        (60003, Rarity.Rare, 5), (60006, Rarity.Rare, 4), (60008, Rarity.Rare, 4), (60002, Rarity.Rare, 2), (60007, Rarity.Rare, 2),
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
        // whoever comes back another day goes on with what he has
        if (WorldMapService.GetStageMaxReached() < Won[^1]) Live();
        // his days begin as everybody's do
        var app = new SceneObject("app");
        Scenes.Keep(app);
        app.Add<TimeManager>().StartCoroutine().Forget("The veteran's day");
        ScreenLoading.Register();
        ComeHome().Forget("Coming home");
    }

    static async Task ComeHome()
    {
        await CloudServicesUtility.Init();
        await Features.Start();
        await Scenes.Load(SceneConstant.HomeScene);
    }

    static List<int> Won => [.. WorldMapService.GetStageIdList(Difficulty.Easy, isCheckLimit: false).Take(stages)];

    /// <summary>The player has had that life.</summary>
    public static void Live()
    {
        Player.Get<PlayerTime>().SetLastTimeOnline(TimeService.GetCurrentTime());
        Player.Get<PlayerTime>().SetFirstTimeOnline(TimeService.GetCurrentTime());
        foreach (var stage in Won)
        {
            WorldMapService.SetStagePlayingAfterWinning(stage);
            foreach (var guest in WorldMapService.levelGamePlayCollection.Find(stage)!.dataRounds.SelectMany(static night => night.enemies)) WorldMapService.AddUnlockEnemyNew(guest.enemyId);
        }
        Workshop.OpenAll();
        Grow();
        foreach (var money in FeatureMoney.All.SelectMany(static feature => feature.Things).Where(static money => money >= firstOfFeasts && FeatureMoney.OwnerOf(money) != FeatureType.Pet)) MoneyService.SetOne(money, some);
        foreach (var (money, amount) in purse)
        {
            MoneyService.SetOne(money, amount);
            // he knows all of it
            MoneyService.SetEarnOrBuyMoney(money, amount, PurchaseType.Free);
        }
    }

    static void Grow()
    {
        Workshop.FinishResearch(BuildingResearchTreeService.Unlock, BuildingResearchTreeService.Unlock.Nodes.OrderBy(static node => node.stageOpen).Take(opened));
        // the first steps of all lines come before the second ones
        Workshop.FinishResearch(BuildingResearchTreeService.Upgrade, BuildingResearchTreeService.Upgrade.Nodes.OrderBy(static node => node.id % 1000).Take(steps));
        foreach (var id in bag) Player.Change<PlayerItem>().AddNewItem(id, Rarity.Rare);
        foreach (var (id, rarity) in worn)
        {
            ItemService.Equip(id, rarity);
            Player.Change<PlayerItemLevel>().SetLevelSlot(ItemService.ItemTypeEnum(id), level - 1);
        }
        foreach (var (rarity, count) in cards)
            foreach (var card in CardService.GetAllCard().Where(card => card.rarity == rarity).Take(count)) Player.Change<PlayerCard>().AddCard(card.id, 1);
        foreach (var card in Player.Change<PlayerCard>().dataList.Take(starred)) card.star = 2;
        foreach (var (id, rarity, grown) in helpers)
        {
            PetService.AddPet(id, rarity);
            PetService.GetPetData(id)!.level = grown;
        }
        Player.Change<PlayerGachaCard>().AddExp(draws);
        // opens the second place beside the hero
        Player.Change<PlayerGachaPet>().AddExp(draws);
        foreach (var (id, _, _) in helpers.Take(2)) PetService.EquipPet(PetService.GetPetData(id)!);
    }
}
