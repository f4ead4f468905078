namespace Lanternhold.Tests;

public sealed class MemberInfoTests
{
    static Dictionary<StatProviderType, object> Read(MemberInfoProperty member) => new()
    {
        [StatProviderType.Item] = ResourceDecodeHelper.DecodeItemsDict(member.ItemCode),
        [StatProviderType.Pet] = ResourceDecodeHelper.DecodePetOnlineDataDelivery(member.PetCode)!,
    };

    /// <summary>Somebody who has all cards, three pets of which two fight, and something good in each place.</summary>
    static void GiveMuch()
    {
        foreach (var id in (int[])[1008, 2008, 3009, 4011]) ItemService.Equip(id, (Rarity)(id / 1000));
        ItemService.GetEquip(ItemType.Weapon)!.upgradeRarityDict = new() { [1] = 2 };
        foreach (var kind in ItemService.Places) Player.Get<PlayerItemLevel>().SetLevelSlot(kind, 10 * (int)kind);
        RewardsService.RecieveManyRewards([.. CardService.GetAllCard().Select(card => new Reward(ResourceType.Card, card.id, 40))], isShowPopup: false);
        CardService.UpgradeAllCard();
        CardService.Equip(0, 50001);
        CardService.Equip(2, 50012);
        Player.Get<PlayerPet>().AddSlot(2);
        foreach (var id in PetService.GetAllId().Take(3)) PetService.AddPet(id, Rarity.Epic);
        foreach (var (pet, slot) in PetService.GetAllPets().Take(2).Zip([0, 2]))
        {
            pet.level = 12 + slot;
            Player.Change<PlayerPet>().EquipPet(pet, slot);
        }
    }

    [Fact]
    public void Others_see_what_the_player_has()
    {
        Host.Start();
        GiveMuch();
        var (own, member) = (HeroStatViewService.GetHeroStatDelivery(), MemberInfoProperty.GetOwn());
        Assert.Equal(HeroStatViewService.GetHeroPower(), member.Power);

        var items = ResourceDecodeHelper.DecodeItemsDict(member.ItemCode);
        Assert.Equal(ItemService.GetAllEquips().Select(item => (item.id, item.rarity, item.GetUpgradeCount(), ItemService.Level(item))), items.Values.Select(item => (item.id, item.rarity, item.GetUpgradeCount(), item.level)));
        Assert.Equal(CardService.GetCardEquipDictionary().Select(place => (place.Key, place.Value, CardService.GetCard(place.Value)!.star)),
            ResourceDecodeHelper.DecodeCards(member.CardCode).Select(place => (place.Key, place.Value.id, place.Value.star)));
        Assert.Equal(Player.Get<PlayerPet>().petInBattle.Select(place => (place.Key, place.Value?.petId, place.Value?.rarity, place.Value?.level)),
            ResourceDecodeHelper.DecodePetOnlineDataDelivery(member.PetCode)!.dictPetInBattle.Select(place => (place.Key, place.Value?.petId, place.Value?.rarity, place.Value?.level)));

        var seen = HeroStatViewService.GetOnlineStatDelivery(Read(member));
        Assert.Equal(own.powerFromStat, seen.powerFromStat);
        Assert.Equal(EnumService.Values<RPGStatType>().Select(stat => (stat, U.FormatStat(own.statCollection.GetValue(stat)))),
            EnumService.Values<RPGStatType>().Select(stat => (stat, U.FormatStat(seen.statCollection.GetValue(stat)))));
    }

    [Theory]
    [InlineData("")]
    [InlineData(null)]
    [InlineData("nonsense;|,-|-|--,,;;")]
    // things that are nowhere known, twice the same place, and more than there can be
    [InlineData("1-9999-1-3-1-0,1-1008-1-2147483647-2147483647-2147483647,1-1009-1-0-0-0,1-5001-1-0-0-0,0-1008-1-1-1-1,1-2008-NaN-1-1-0")]
    [InlineData("0-50012-0-2147483647,0-50013-0-1,2147483647-50012-0-1,1-99999-0-1,2-50012-0")]
    [InlineData("0,60005-2147483647-2147483647;0,60002-1-1;1,99999-1-1;2,60002-1-1;7,60002-1-1;|0,1-NaN,3-1E+38,77-1;999,1-1;|1,0-Infinity,0--1E+38;")]
    public void Whatever_comes_from_outside_the_window_opens_and_shows_what_can_be_read(string? code)
    {
        Home.Begin();
        foreach (var text in (string?[])[code, string.Concat(Enumerable.Repeat($"{code},", 100_000))])
        {
            UILoader.ShowModal(ModalKey.MemberInfo, new MemberInfoProperty("<color=#FF0000>Somebody whose name does not end", long.MaxValue, text, text, text)).Forget();
            Host.Run(1);
            var window = Assert.IsType<ScreenMemberInfo>(UILoader.TopModal);
            Assert.Empty(WindowTests.Look("screen_member_info", window.Object));
            foreach (var button in window.Object.GetAll<Button>().Where(button => button is ItemEquipmentView or CardEquipmentView))
            {
                button.Click();
                Host.Run(1);
                if (UILoader.TopModal != window) UILoader.PopModal().Forget();
                Host.Run(1);
            }
            UILoader.RemoveAllModals();
            Host.Run(.1f);
        }
    }
}
