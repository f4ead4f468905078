namespace Lanternhold.Tools;

/// <summary>What a player does between his battles, with the same calls as the windows: he takes what waits, draws, and grows.</summary>
static class Home
{
    static readonly GachaType[] kinds = [GachaType.Normal, GachaType.Premium];

    static readonly DateTime begin = new(2026, 1, 1);

    /// <summary>Seconds since he began.</summary>
    public static double Clock;

    /// <summary>He comes home at that time.</summary>
    public static void Open(DateTime time)
    {
        Clock = (time - begin).TotalSeconds;
        Open();
    }

    /// <summary>Whose save it is, and what time; before anything else of a run.</summary>
    public static void Open(string folder)
    {
        Preferences.Open(folder);
        Open();
    }

    public static void Open()
    {
        TimeService.Source = () => Task.FromResult<DateTime?>(begin.AddSeconds(Clock + Time.RealNow));
        TimeService.Ask().Forget();
        Player.Change<PlayerTime>().SetLastTimeOnline(TimeService.GetCurrentTime());
    }

    /// <summary>A visit of so many seconds; the first steps of research take no longer, and he stays for them.</summary>
    /// <param name="played">Seconds of play today.</param>
    public static void Visit(string folder, Manner manner, float seconds, double played = 0, Action? look = null)
    {
        Host.Start((ulong)Clock);
        Open(folder);
        Player.Change<PlayerTime>().timeStampOnlineADay = (long)played;
        Scenes.Register(SceneConstant.HomeScene, static () => { });
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(.1f);
        for (var end = Clock + seconds; Clock < end; Clock += 15)
        {
            TimeService.Ask().Forget();
            Host.Step();
            TakeAll();
            DrawAll();
            Wear();
            Spend(manner);
        }
        look?.Invoke();
        Host.End();
    }

    /// <summary>Seconds until a battle shows its result.</summary>
    const int patience = 10;

    /// <summary>The stage whose last day he will try once more; after that he begins the battle anew.</summary>
    static int again;

    /// <summary>A battle with all that he has, and what it pays: its result hands that over.</summary>
    public static Played Fight(string folder, int stage, Strength own, ulong seed)
    {
        var isAgain = stage == again;
        var purse = (0d, 0f);
        var battle = SmallPlayer.Play(stage, own, seed, before: () =>
        {
            Open(folder);
            if (!isAgain) ResumeCampaignService.ClearData();
            purse = Purse;
        }, after: isWon =>
        {
            for (var wait = 0; wait < patience && UILoader.TopModal is not BattleResult; wait++) Host.Run(1);
            FeatureService.CheckUnlockFeature(stage, isWon ? Condition.Win : Condition.Play);
            Count("battles", purse);
        });
        again = battle.Won || isAgain ? 0 : stage;
        return battle;
    }

    static bool Has(FeatureType feature) => FeatureService.IsUnlockFeature(feature);

    /// <summary>Gold that he has earned, in battles and at home.</summary>
    public static float Earned => MoneyService.GetEarnOrBuyMoney(MoneyType.Gold, PurchaseType.Free);

    /// <summary>Gold that errands, gifts and rent have brought, since somebody asked last.</summary>
    public static float Taken;

    /// <summary>What came in, by where it came from: its worth in Glowstones, and how much gold was in it.</summary>
    public static readonly Dictionary<string, (double Worth, double Gold)> Income = [];

    /// <summary>All that ever came in.</summary>
    static (double Worth, float Gold) Purse => (Earnings.All, Earned);

    static void From(string source, Action take)
    {
        var before = Purse;
        take();
        Count(source, before);
    }

    static void Count(string source, (double Worth, float Gold) before)
    {
        var (sum, now) = (Income.GetValueOrDefault(source), Purse);
        Income[source] = (sum.Worth + now.Worth - before.Worth, sum.Gold + now.Gold - before.Gold);
    }

    static void TakeAll()
    {
        var before = Earned;
        Player.Get<PlayerDailyQuest>().Fill();
        if (Has(FeatureType.Quest)) From("errands", QuestService.ClaimAll);
        if (Has(FeatureType.FreeReward)) From("gifts", static () => PlayRewardService.ClaimAll());
        if (Has(FeatureType.IdleReward)) From("rent", static () =>
        {
            IdleRewardService.Begin();
            while (IdleRewardService.CanUpgrade() && IdleRewardService.UpgradeIdleRewardLevel()) { }
            IdleRewardService.Claim();
            if (IdleRewardService.GetQuickWay() == PurchaseType.Free) IdleRewardService.QuickClaim();
        });
        From("wheel", static () => { while (Has(FeatureType.LuckyWheel) && LuckyWheelService.Chips > 0 && LuckyWheelService.Spin() != null) { } });
        if (Has(FeatureType.Shop)) From("shop", ShopService.TakeFree);
        if (Shakes && FeatureService.HasHandshakes) Shake();
        From("funds", static () => { foreach (var fund in GrowthFunds.Lasting) fund.ClaimAll(); });
        From("finds", static () =>
        {
            HomeGatheringSpotService.CheckSpawn();
            HomeGatheringSpotService.ClaimProgressAuto();
            foreach (var find in HomeGatheringSpotService.GetProgressPlayerDataList().Where(static find => find.IsIdle).Take(HomeGatheringSpotService.GetNumberFreeGatheringTeam()).ToList())
                HomeGatheringSpotService.StartProgress(find.spawnPointId);
            RoadsideFinds.Lay();
            foreach (var find in Player.Get<PlayerHomeGatheringSpot>().roadside.ToList()) RoadsideFinds.Take(find);
        });
        Taken += Earned - before;
    }

    /// <summary>Whether he shakes hands with Pim as often as he may.</summary>
    public static bool Shakes;

    static readonly HashSet<string> told = [];

    /// <summary>Each time on what is worth the most.</summary>
    static void Shake()
    {
        // he has been asked before
        Player.Change<PlayerShop>().purchaseIap |= 1;
        for (var left = ShopPurchase.Left; left > 0; left--)
            if (PackFamilies.All.Where(static family => family.Shelf != "title" && family.IsOffered).SelectMany(static family => family.Wares, static (family, pack) => (Family: family, Pack: pack))
                .Where(static ware => ware.Family.GetWay(ware.Pack) is { purchaseType: PurchaseType.IAP } && ware.Family.GetLock(ware.Pack) == null && ShopPurchase.CanShake(ware.Pack.packAndroid))
                .OrderByDescending(static ware => Worth.Of(ware.Family.GetRewards(ware.Pack))).FirstOrDefault() is { Pack: not null } best)
            {
                // what is no gift is counted nowhere else
                var (sum, gifts) = (Income.GetValueOrDefault("handshakes"), best.Family.GetRewards(best.Pack));
                Income["handshakes"] = (sum.Worth + Worth.Of(gifts), sum.Gold + gifts.Where(static gift => gift is { resType: ResourceType.MoneyType, resId: 0 }).Sum(static gift => gift.resNumber));
                if (told.Add(best.Pack.packAndroid)) Console.Error.WriteLine($"shakes hands on {best.Pack.packAndroid}: {Worth.Of(gifts):0}");
                best.Family.Purchase(best.Pack);
            }
    }

    /// <summary>Free draws, those for a film, for keys, and golden ones for Glowstones, in turn.</summary>
    static void DrawAll()
    {
        var open = new (GachaMode Mode, FeatureType Feature, PlayerGacha Counts)[]
        {
            (GachaMode.Item, FeatureType.ItemEquipment, Player.Get<PlayerGacha>()), (GachaMode.Card, FeatureType.CardEquipment, Player.Get<PlayerGachaCard>()), (GachaMode.Pet, FeatureType.Pet, Player.Get<PlayerGachaPet>()),
        }.Where(static row => Has(row.Feature)).ToList();
        foreach (var draws in open.Select(static row => GachaService.Of(row.Mode)))
            foreach (var kind in kinds)
            {
                draws.OnGachaFree(kind);
                // he has seen the film
                MoneyService.SetOne(MoneyType.TrialRemoveAds, 1);
                while (draws.GetAds(kind).Left > 0) draws.OnGachaAds(kind, static _ => { });
                MoneyService.SetOne(MoneyType.TrialRemoveAds, 0);
                // snacks are for those who are hungry
                while (draws.GetGachaKey(kind, 1) is var key && MoneyService.GetMoney((MoneyType)key.id).number >= key.number * (key.id == (int)MoneyType.PetFood ? 5 : 1) && draws.OnGachaResource(kind, 1, key) != null) { }
            }
        while (open.Count > 0 && GachaService.Of(open.MinBy(static row => row.Counts.GachaPremiumCount).Mode) is var next
            && next.GetGachaGem(GachaType.Premium, 1) is var price && MoneyService.IsEnoughMoney(price) && next.OnGachaResource(GachaType.Premium, 1, price) != null) { }
    }

    /// <summary>Merges what is alike, lets what he wears eat the rest, and puts on what is best.</summary>
    static void Wear()
    {
        while (ItemFusionService.GetMerges().Count > 0) ItemFusionService.MergeAll();
        foreach (var better in ItemService.GetBetter().ToList()) ItemService.Equip(better);
        while (ItemFusionService.GetHungry().FirstOrDefault(static item => item.isEquipInventory) is { } worn)
        {
            ItemFusionService.EquipFusion(ItemFusionService.Main, worn);
            foreach (var food in ItemFusionService.GetFoodItemWithFusion(worn).OrderBy(static food => ItemService.GetStatItem(food)).Take(ItemFusionService.Foods).ToList())
                ItemFusionService.EquipFusion(ItemFusionService.GetItemTypeEquipInfusion(), food);
            if (ItemFusionService.FusionSuccess() == null) break;
        }
        CardService.UpgradeAllCard();
        foreach (var rarity in Enum.GetValues<Rarity>()) while (CardCollectionRewardService.ClaimCardCollectionReward(rarity)) { }
        if (!PetService.IsUnlockPet()) return;
        var best = PetService.GetAllPets().OrderByDescending(static pet => Assets.Load<PetStatCollection>()?.GetData(pet.petId)?.GetPower(pet.level)).Take(PetService.GetBattleSlotCount()).ToList();
        for (var place = 0; place < best.Count; place++) if (!PetService.IsInBattle(best[place]))
            PetService.EquipPet(best[place], Enumerable.Range(0, best.Count).First(at => PetService.GetPetEquiped(at) is not { } other || !best.Contains(other)));
        while (PetService.GetAllPetInBattle().Find(PetPassiveService.IsAbleToRerollPassive) is { } pet && PetPassiveService.OnGachaResource(pet.petId) != null) { }
    }

    /// <summary>Always the cheapest thing that makes him stronger; who is clumsy takes the first that has a badge. What is left buys keys and eggs at the market.</summary>
    static void Spend(Manner manner)
    {
        BuildingResearchTreeService.RefreshData();
        for (var bought = true; bought;)
        {
            bought = PetService.IsUnlockPet() && PetService.GetAllPets().OrderByDescending(PetService.IsInBattle).FirstOrDefault(PetLevelUpgradeService.CheckIsAbleUpgrade) is { } pet && PetLevelUpgradeService.UpgradePet(pet);
            var worn = ItemService.GetAllEquips().Where(ItemService.CanUpgrade).MinBy(item => ItemService.GetResourceUpgrade(item)[0].number);
            var node = BuildingResearchTreeService.Unlock.Nodes.FirstOrDefault(BuildingResearchTreeService.IsReady)
                ?? BuildingResearchTreeService.Upgrade.Nodes.Where(BuildingResearchTreeService.IsReady).MinBy(node => BuildingResearchTreeService.GetCostRequire(node)[0].costNumber);
            if (BuildingResearchTreeService.GetAvailableTeamId() < 0) node = null;
            if (worn != null && (node == null || manner == Manner.Clumsy || ItemService.GetResourceUpgrade(worn)[0].number <= BuildingResearchTreeService.GetCostRequire(node)[0].costNumber)) bought |= ItemService.UpgradeToNextStop(worn);
            else if (node != null) bought |= BuildingResearchTreeService.StartResearch(node);
        }
        if (Has(FeatureType.Shop)) foreach (var pack in PackFamilies.Market.Wares.Where(static pack => pack.GetResource() is { id: (int)MoneyType.Gold } price && MoneyService.IsEnoughMoney(price)).ToList()) PackFamilies.Market.Purchase(pack);
    }
}
