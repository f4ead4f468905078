namespace Lanternhold;

/// <summary>The pets that the player brings along into a battle, and what all of his pets give the hero.</summary>
public static class PetGameplayService
{
    internal sealed class Service() : BattleService(Init, Destroy, Beginning.Buildings);

    /// <summary>Leads those of the hero; none outside of a battle.</summary>
    public static PetGameplayController? HeroPetGameplayController { get; private set; }

    static readonly List<PetPassiveBonus> habits = [];

    static PetGameplayService() => Host.AtEnd(Destroy);

    static void Init()
    {
        if (BattleManager.mainHero is not { } hero) return;
        var leader = HeroPetGameplayController = new SceneObject("pets").Add<PetGameplayController>();
        foreach (var (stat, bonuses) in PetService.GetPetUpgradeEffectStatModifierDelivery().Groups)
            foreach (var bonus in bonuses) LastingBonuses.Add(leader, hero, stat, bonus);
        foreach (var pet in PetService.GetAllPetInBattle())
        {
            leader.Add(SpawnPet(pet.petId, hero.UnitTransform.Position, pet.level));
            foreach (var passive in pet.passive)
                if (PetPassiveCollection.Of(passive) is { petPassiveBonusType: not PetPassiveBonusType.None } config) habits.Add(new(pet, passive, config));
        }
        foreach (var habit in habits) habit.Begin(hero);
        if (leader.Pets.Count > 0) PublisherService.NotifyListener(SubjectType.GoCampaignWithPet);
    }

    static void Destroy()
    {
        foreach (var habit in habits) habit.Remove();
        habits.Clear();
        HeroPetGameplayController?.RemoveAll();
        HeroPetGameplayController = null;
    }

    /// <summary>A pet beside nobody yet; none when it has no template, which the log says.</summary>
    public static PetDataContainer? SpawnPet(int petId, Vector2 place, int level) =>
        Spawner.SpawnUnit<Pet>(petId, place) is { } body ? new PetDataContainer(body, level) : null;
}
