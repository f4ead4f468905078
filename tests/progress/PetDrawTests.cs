namespace Lanternhold.Tests;

public sealed class PetDrawTests : OwnFolder
{
    static IGachaSystem Pets => GachaService.Of(GachaMode.Pet);

    static PetData Begin(int eggs = 0, int stones = 0, int pins = 0)
    {
        Host.Start();
        foreach (var (money, number) in new[] { (MoneyType.PetEgg, eggs), (MoneyType.PetPassiveStone, stones), (MoneyType.PetPassiveLockStone, pins) }) MoneyService.SetOne(money, number);
        Assert.Equal([new RateInfo(Rarity.Rare, 100, PetService.GetLocalizeSetName(60006))], Pets.GetInfoList(GachaType.Premium));
        Assert.Equal(60006, Pets.OnGachaFree(GachaType.Premium)!.drawn[0].reward.resId);
        return PetService.GetPetData(60006)!;
    }

    [Fact]
    public void Luck_with_eggs_opens_places_beside_the_hero()
    {
        Begin(eggs: 18);
        Assert.Equal((1, 3, 7), (PetService.GetBattleSlotCount(), GachaPetService.GetLevelUnlockSlot(1), GachaPetService.GetLevelUnlockSlot(2)));
        var drawn = Pets.OnGachaResource(GachaType.Premium, 20, Pets.GetPrice(GachaType.Premium, 20))!.drawn;
        // each is new, or became pieces; 21 draws are the third level
        Assert.All(drawn, one => Assert.Equal(one.isFirst ? null : ResourceType.PetFragment, one.turned?.resType));
        Assert.Equal(((3, 1), 2), (Pets.Luck, PetService.GetBattleSlotCount()));
        Assert.Equal(0, MoneyService.GetMoney(MoneyType.PetEgg).number);
        // helpers eat snacks: nobody is told to spend them on a trail
        var waiting = Pets.CountWaiting();
        MoneyService.SetOne((MoneyType)Pets.GetGachaKey(GachaType.Normal, 1).id, 400);
        Assert.Equal(waiting, Pets.CountWaiting());
    }

    [Fact]
    public void Plain_draws_bring_somebody_new_or_a_piece_of_somebody_known()
    {
        Begin();
        MoneyService.SetOne(MoneyType.Gem, 3000);
        foreach (var one in Pets.OnGachaResource(GachaType.Normal, 100, Pets.GetPrice(GachaType.Normal, 100))!.drawn)
            Assert.Equal((one.isFirst ? ResourceType.Pet : ResourceType.PetFragment, true), (one.reward.resType, PetService.GetPetData(one.reward.resId) != null));
    }

    [Fact]
    public void New_habits_cost_a_stone_and_a_pin_for_each_that_stays()
    {
        var pet = Begin(stones: 2, pins: 1);
        Assert.Equal([Rarity.Common, Rarity.Common], pet.passive.Select(passive => passive.rarity));
        Assert.True(PetPassiveService.SetLockPassive(60006, 0, true));
        Assert.False(PetPassiveService.SetLockPassive(60006, 1, true));
        var (kept, old) = (pet.passive[0], pet.passive[1]);
        var roll = PetPassiveService.OnGachaResource(60006)!;
        Assert.Same(kept, pet.passive[0]);
        // what is worth less comes only if the player wants it
        Assert.Equal(roll.isWorse, ReferenceEquals(old, pet.passive[1]));
        PetPassiveService.Take(roll);
        Assert.Same(roll.passives[1], pet.passive[1]);
        Assert.Equal((1, 0), (MoneyService.GetMoney(MoneyType.PetPassiveStone).number, MoneyService.GetMoney(MoneyType.PetPassiveLockStone).number));
        Assert.Null(PetPassiveService.OnGachaResource(60006));
        Assert.Equal((1, 1), (PetPassiveService.GetLevel(), PetPassiveService.GetExp()));
    }

    [Fact]
    public void Habits_that_are_worse_wait_for_an_answer_also_over_a_restart()
    {
        void Restart()
        {
            Host.End();
            Host.Start();
            Preferences.Open(folder);
        }
        string Learned() => string.Join(' ', PetService.GetPetData(60006)!.passive.Select(passive => passive.rarity));
        Restart();
        PetService.AddPet(60006, Rarity.Rare);
        MoneyService.SetOne(MoneyType.PetPassiveStone, 1);
        foreach (var (place, rarity) in new[] { (0, Rarity.Common), (1, Rarity.Divine) }) PetService.AddPassive(60006, place, PetPassiveService.GetRandomPassive(rarity));
        var rolled = PetPassiveService.OnGachaResource(60006)!.passives.Select(passive => passive.value[0]).ToArray();

        // the stone is gone, and so what it bought is still there
        Restart();
        Assert.Equal((0, "Common Divine"), (MoneyService.GetMoney(MoneyType.PetPassiveStone).number, Learned()));
        Assert.Equal(rolled, PetPassiveService.Asked!.passives.Select(passive => passive.value[0]));
        PetPassiveService.Leave();
        Assert.Equal((null, "Common Divine"), (PetPassiveService.Asked, Learned()));
    }

    [Fact]
    public void Training_brings_places_to_all_pets()
    {
        var pet = Begin(stones: 15);
        for (var i = 0; i < 15; i++) PetPassiveService.OnGachaResource(60006);
        Assert.Equal((3, 3), (PetPassiveService.GetLevel(), pet.passive.Count));
        Assert.Equal((3, 6), (PetPassiveService.GetUnlockLevel(3), PetPassiveService.GetUnlockLevel(4)));
    }
}
