namespace Lanternhold.Tests;

public sealed class PetTests
{
    static PetData Give(int id, Rarity rarity = Rarity.Rare, int count = 1)
    {
        RewardsService.RecieveManyRewards([new Reward(ResourceType.Pet, id, count, (int)rarity)], isShowPopup: false);
        return PetService.GetPetData(id)!;
    }

    static string Saved()
    {
        Host.Step();
        return Preferences.GetText("PlayerPet");
    }

    [Fact]
    public void The_first_copy_is_the_pet_and_others_are_pieces_of_it()
    {
        Host.Start();
        DataPlayer.InitNew();
        Assert.Equal("""{"0":{},"1":{"0":null},"2":[]}""", Saved());
        var (came, rarities) = (0, new List<float>());
        EventManager.Listen(EventName.Pet.AddPet, _ => came++);
        var granted = RewardsService.RecieveManyRewards([new Reward(ResourceType.Pet, 60001, 3, 1)], isShowPopup: false);
        Assert.Equal([(ResourceType.Pet, 1f), (ResourceType.PetFragment, 10)], granted.Select(reward => (reward.resType, reward.resNumber)));
        RewardsService.RecieveManyRewards([new Reward(ResourceType.PetFragment, 60001, 4, 2)], isShowPopup: false);
        var pet = PetService.GetPetData(60001)!;
        Assert.Equal((14, 1, Rarity.Rare, 2), (pet.number, pet.level, pet.rarity, came));
        // he comes with as many habits as all others have
        Assert.Equal(PetPassiveService.GetSlotNumber(), pet.passive.Count);
        Player.Change<PlayerPet>().petInventory[60001].passive.Clear();
        Assert.Equal("""{"0":{"60001":{"petId":60001,"rarity":1,"number":14,"level":1,"best":0,"passive":[]}},"1":{"0":null},"2":[60001]}""", Saved());
        Assert.Equal(("Quillow", "Eggshell of Quillow"), (granted[0].GetResource().GetNameLocalize(), granted[1].GetResource().GetNameLocalize()));
        // whom others only call is nobody's
        Assert.Equal((27, false), (PetService.GetAllId().Count(), PetService.Exists(61017)));
    }

    [Fact]
    public void A_pet_is_beside_the_hero_or_on_the_farm_and_only_once()
    {
        Host.Start();
        var pets = Enumerable.Range(60000, 7).Select(id => Give(id)).ToList();
        Player.Change<PlayerPet>().AddSlot(2);
        // the first to come found room
        Assert.Equal(pets[..5], PetService.GetAllPetsInFarm());
        Assert.False(PetService.AddToFarm(pets[5]));
        PetService.EquipPet(pets[0], 1);
        Assert.True(PetService.EquipPet(pets[1]) && PetService.EquipPet(pets[2]) && !PetService.EquipPet(pets[3]));
        PetService.EquipPet(pets[0], 2);
        Assert.Equal([pets[1], pets[0]], PetService.GetAllPetInBattle());
        Assert.Equal([pets[3], pets[4]], PetService.GetAllPetsInFarm());
        Assert.False(PetService.AddToFarm(pets[0]));
    }

    /// <summary>Places stay open when nobody is in them, and who is there is the one whom the player owns.</summary>
    [Theory]
    [InlineData("""{"0":{"60001":{"petId":60001,"rarity":1,"level":7}},"1":{"0":null,"1":{"petId":60001,"level":1},"2":null},"2":[60001,60002]}""", 3, 1)]
    [InlineData("""{"0":{"60001":{"level":7,"passive":null}},"1":{"0":{"petId":60001},"1":{"petId":60001},"5":{"petId":60009}},"2":null}""", 3, 0)]
    [InlineData("""{"0":{"60001":{"level":7}},"1":{}}""", 1, -1)]
    public void Saved_places_fit_together(string text, int places, int place)
    {
        Host.Start();
        Preferences.Set("PlayerPet", text);
        DataPlayer.InitNew();
        var pet = PetService.GetPetData(60001)!;
        Assert.Equal((places, place, 60001), (PetService.GetBattleSlotCount(), PetService.GetBattleSlotId(pet), pet.petId));
        Assert.All(PetService.GetAllPetInBattle(), other => Assert.Same(pet, other));
        Assert.DoesNotContain(PetService.GetAllPetsInFarm(), PetService.IsInBattle);
        Assert.Empty(pet.passive);
    }

    [Fact]
    public void One_habit_always_stays_open_and_locked_ones_stay()
    {
        Host.Start();
        var pet = Give(60001);
        pet.passive.Clear();
        for (var i = 0; i < 3; i++) PetService.AddPassive(60001, 9, new() { passiveId = i + 1, value = [.01f] });
        Assert.True(PetService.SetLockPassive(60001, 0, true, slots: 3) && PetService.SetLockPassive(60001, 1, true, slots: 3));
        Assert.False(PetService.SetLockPassive(60001, 2, true, slots: 3));
        for (var i = 0; i < 3; i++) PetService.AddPassive(60001, i, new() { passiveId = 8 });
        Assert.Equal([1, 2, 8], pet.passive.Select(passive => passive.passiveId));
    }

    static float Money(MoneyType money) => MoneyService.GetMoney(money).number;

    [Fact]
    public void A_press_feeds_a_pet_once_and_a_held_one_until_it_ends()
    {
        Host.Start();
        var pet = Give(60001, count: 20);
        foreach (var money in (MoneyType[])[MoneyType.Gold, MoneyType.PetFood]) MoneyService.SetOne(money, 50_000);
        UILoader.ShowModal(ModalKey.PetList).Forget();
        Host.Run(1);
        var feed = Assert.Single(Scenes.FindAll<PetStatView>()).btnUpgrade;
        foreach (var (held, least, most) in (ReadOnlySpan<(float, int, int)>)[(.1f, 2, 2), (Presses.HoldTime + .5f, 4, 6)])
        {
            Input.Push(new(InputKind.PointerDown, feed.OnWindow.Centre));
            Host.Run(held);
            Input.Push(new(InputKind.PointerUp, feed.OnWindow.Centre));
            Host.Run(1);
            Assert.InRange(pet.level, least, most);
        }
        // who goes on pressing when the shells are used up is not led away; who presses again later is
        pet.number = PetLevelUpgradeService.GetNextLevelRequireConfig(pet)!.fragmentRequire;
        for (var i = 0; i < 4; i++) Press(.2f);
        Assert.True(UILoader.IsCurrentModal(ModalKey.PetList));
        Host.Run(4);
        Press(1);
        Assert.True(UILoader.IsCurrentModal(ModalKey.GachaPet));

        void Press(float rest)
        {
            Input.Push(new(InputKind.PointerDown, feed.OnWindow.Centre));
            Host.Run(.05f);
            Input.Push(new(InputKind.PointerUp, feed.OnWindow.Centre));
            Host.Run(rest);
        }
    }

    /// <summary>What the levels took comes back to the last crumb, and what they gave the hero goes.</summary>
    [Fact]
    public void A_pet_that_starts_over_gives_back_all_that_it_ate()
    {
        Host.Start();
        var pet = Give(60001);
        var power = HeroStatViewService.GetHeroPower();
        Assert.False(PetLevelUpgradeService.UpgradePet(pet));
        foreach (var money in (MoneyType[])[MoneyType.Gold, MoneyType.PetFood]) MoneyService.SetOne(money, 5000);
        // for the first steps snacks are enough
        while (PetLevelUpgradeService.UpgradePet(pet)) { }
        Assert.Equal(3, pet.level);
        Give(60001, count: 2);
        while (PetLevelUpgradeService.UpgradePet(pet)) { }
        Assert.Equal((8, 0), (pet.level, pet.number));
        Assert.True(Money(MoneyType.PetFood) < 5000);
        // also from home it makes the hero stronger
        Assert.True(HeroStatViewService.GetHeroPower() > power);
        PetLevelUpgradeService.Reverse(pet);
        Assert.Equal((1, 10, 5000, 5000, power), (pet.level, pet.number, Money(MoneyType.Gold), Money(MoneyType.PetFood), HeroStatViewService.GetHeroPower()));
        PetLevelUpgradeService.Reverse(pet);
        Assert.Equal(10, pet.number);
    }

    [Fact]
    public void Pets_give_more_together()
    {
        Host.Start();
        foreach (var id in (int[])[60000, 60001]) Give(id).level = 12;
        Give(60002).level = 4;
        Player.Change<PlayerPet>();
        Assert.Equal([(RPGStatType.Attack, .02f), (RPGStatType.Health, .02f)], PetService.GetPetUpgradeEffectStatModifierDelivery().Groups.Select(group => (group.Type, group.Modifiers.Sum(modifier => modifier.Value))));
        // a habit counts while its pet fights
        PetService.AddPassive(60001, 0, new() { passiveId = 2, value = [.01f] });
        Assert.Empty(PetService.GetPetPassiveStatModifierDelivery().Groups);
        PetService.EquipPet(PetService.GetPetData(60001)!);
        Assert.Equal(RPGStatType.Health, Assert.Single(PetService.GetPetPassiveStatModifierDelivery().Groups).Type);
    }

    /// <summary>Of the levels 5 to 35, four are seen: which is the first, and how far the bar is.</summary>
    [Theory]
    [InlineData(3, 0, 0)]
    [InlineData(12, 0, 1.4f / 3)]
    [InlineData(22, 3, .4f / 3)]
    [InlineData(40, 3, 1)]
    public void The_next_level_that_brings_something_is_always_in_sight(int level, int start, float part) =>
        Assert.Equal((start, part), PetUpgradeEffectViewList.GetWindow([5, 10, 15, 20, 25, 30, 35], level, 4));

    [Fact]
    public void Who_comes_along_stands_before_who_is_better()
    {
        Host.Start();
        var (fighter, divine, old) = (Give(60001), Give(60026, Rarity.Divine), Give(60002));
        old.level = 9;
        PetService.EquipPet(fighter);
        Assert.Equal([fighter, divine, old], PetListService.GetListAllPetData(null, SortPetType.Default));
        Assert.Equal([old, fighter, divine], PetListService.GetListAllPetData(null, SortPetType.Level));
        Assert.Equal([divine, fighter, old], PetListService.GetListAllPetData(null, SortPetType.Rarity));
        Assert.Equal([divine], PetListService.GetListAllPetData(Rarity.Divine, SortPetType.Level));
    }

    [Fact]
    public void What_a_skill_does_is_told_in_its_numbers()
    {
        Host.Start();
        foreach (var id in PetService.GetAllId())
            for (var level = 1; level <= 5; level++) Assert.DoesNotMatch(@"\{|#pet|>0<|  ", PetListService.GetLocalizePetSkillDes(id, level));
    }

    static long Errand(int id) => Player.Get<PlayerAchievement>() is var list ? list.GetProgress(list.Quests.First(quest => quest.id == id)) : 0;

    /// <summary>"Helpers, Rare or better: 5", and "Raise helpers: 10".</summary>
    [Fact]
    public void Neither_eggshells_nor_the_same_level_again_count_for_an_errand()
    {
        Home.Begin();
        RewardsService.RecieveManyRewards([new Reward(ResourceType.Pet, 60001, 1, 1)], isShowPopup: false);
        for (var i = 0; i < 4; i++) RewardsService.RecieveManyRewards([new Reward(ResourceType.PetFragment, 60001, 5, 1)], isShowPopup: false);
        foreach (var money in (MoneyType[])[MoneyType.Gold, MoneyType.PetFood]) MoneyService.SetOne(money, 5000);
        var pet = PetService.GetPetData(60001)!;
        for (var time = 0; time < 2; time++)
        {
            while (pet.level < 4) Assert.True(PetLevelUpgradeService.UpgradePet(pet));
            PetLevelUpgradeService.Reverse(pet);
        }
        Assert.Equal((1, 3), (Errand(1311), Errand(1266)));
    }

    [Fact]
    public void Who_lacks_only_eggshells_is_led_to_the_eggs()
    {
        Home.Begin();
        Home.OpenAll();
        PetService.AddPet(60003, Rarity.Rare);
        MoneyService.SetOne(MoneyType.Gold, 1e6f);
        MoneyService.SetOne(MoneyType.PetFood, 1e4f);
        var pet = PetService.GetPetData(60003)!;
        (pet.level, pet.number) = (6, 0);
        UILoader.ShowModal(ModalKey.PetList).Forget();
        Host.Run(2);
        ((ScreenPetList)UILoader.TopModal!).petStatView.btnUpgrade.Press();
        Host.Run(2);
        var there = UILoader.IsShowModal(ModalKey.GachaPet);
        Host.End();
        Assert.True(there);
    }
}
