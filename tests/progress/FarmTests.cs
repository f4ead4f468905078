namespace Lanternhold.Tests;

public sealed class FarmTests
{
    static PetFarmController Open()
    {
        Host.Start();
        DataPlayer.InitNew();
        foreach (var id in (int[])[60001, 60002, 60003]) PetService.AddPet(id, Rarity.Rare);
        Player.Change<PlayerPet>().AddSlot(1);
        PetService.EquipPet(PetService.GetPetData(60001)!, 0);
        UILoader.ShowModal(ModalKey.PetFarm).Forget();
        Host.Run(1);
        return UILoader.TopModal!.Object.GetBelow<PetFarmController>()!;
    }

    static PetInFarm Pet(PetFarmController farm, int id) => farm.Pets.Single(pet => pet.petData.petId == id);

    static void Drag(PetFarmController farm, PetInFarm pet, Vector2 to)
    {
        // nobody stands in the way
        foreach (var other in farm.Pets) if (other.currentSlot == null && other != pet) other.Appear(farm.patrolGround.Box.Min);
        if (pet.currentSlot == null) pet.Appear(farm.patrolGround.Box.Max);
        var (from, way) = (pet.Body.Box.Centre, to - pet.Body.At);
        Vector2 At(Vector2 at) => Vector2.Transform(at, farm.ToWindow);
        Input.Push(new(InputKind.PointerDown, At(from)));
        Host.Step();
        for (var part = 1; part <= 4; part++)
        {
            Input.Push(new(InputKind.PointerMove, At(from + way * part / 4)));
            Host.Step();
        }
        Input.Push(new(InputKind.PointerUp, At(from + way)));
        // whoever had to go needs a moment
        Host.Run(6);
    }

    static string Places() => string.Join(" ", Enumerable.Range(0, 2).Select(slot => PetService.GetPetEquiped(slot)?.petId % 10 ?? 0).Append(-1).Concat(PetService.GetAllPetsInFarm().Select(pet => pet.petId % 10))).Replace("-1", "|");

    /// <summary>1 fights in the first of two places, a third one is closed; 2 and 3 are on the farm, which is full with three more.</summary>
    [Theory]
    [InlineData(60002, 1, false, "1 2 | 3")]
    [InlineData(60002, 0, false, "2 0 | 1 3")]
    [InlineData(60001, 1, false, "0 1 | 2 3")]
    [InlineData(60001, -1, false, "0 0 | 1 2 3")]
    [InlineData(60001, 0, false, "1 0 | 2 3")]
    [InlineData(60002, 2, false, "1 0 | 2 3")]
    [InlineData(60001, 2, false, "1 0 | 2 3")]
    [InlineData(60002, -1, false, "1 0 | 2 3")]
    [InlineData(60001, -1, true, "0 0 | 1 3 4 5 6")]
    [InlineData(60002, 0, true, "2 0 | 1 3 4 5 6")]
    public void A_pet_takes_the_place_where_it_is_set_down(int id, int slot, bool isFull, string places)
    {
        var farm = Open();
        if (isFull) foreach (var other in (int[])[60004, 60005, 60006]) PetService.AddPet(other, Rarity.Rare);
        Host.Run(.1f);
        var ground = farm.patrolGround.Box;
        Drag(farm, Pet(farm, id), slot < 0 ? ground.Centre : farm.petSlots.Single(stand => stand.slotId == slot).Top);
        Assert.Equal(places, Places());
        Assert.Equal(places.Count("123456".Contains), farm.Pets.Count);
        Assert.All(farm.Pets, pet => Assert.True(pet.currentSlot is { } stand ? PetService.GetPetEquiped(stand.slotId) == pet.petData && pet.Body.At == stand.Top : ground.Grow(1).Contains(pet.Body.At)));
    }

    [Fact]
    public void Two_who_fight_change_places_and_the_hero_keeps_both()
    {
        var farm = Open();
        PetService.EquipPet(PetService.GetPetData(60002)!, 1);
        Drag(farm, Pet(farm, 60002), farm.petSlots.Single(stand => stand.slotId == 0).Top);
        Assert.Equal("2 1 | 3", Places());
    }

    /// <summary>Minutes of walks, naps, meals and quarrels, while the window is turned.</summary>
    [Fact]
    public void Nobody_leaves_the_yard_by_himself_and_they_have_much_to_say()
    {
        var (farm, said) = (Open(), new HashSet<string>());
        for (var turn = 0; turn < 10; turn++)
        {
            Screen.Resize(turn % 2 == 0 ? new(1920, 1080) : new(1080, 1920));
            Host.Run(20);
            var ground = farm.patrolGround.Box.Grow(160);
            Assert.All(farm.Pets, pet => Assert.True(pet.currentSlot != null || ground.Contains(pet.Body.At), $"{pet.petData.petId} is at {pet.Body.At}, beyond {ground}"));
            said.Add(farm.chatting.line.text);
        }
        Assert.InRange(said.Count, 4, 10);
        Screen.Resize(new(1080, 1920));
    }
}
