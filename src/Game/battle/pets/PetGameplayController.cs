namespace Lanternhold;

/// <summary>
/// Leads the pets of the hero: they follow him, and by night they go for the Gloam around him. Whoever runs too far from him comes back;
/// while he lies on the ground they stay with him.
/// </summary>
public sealed class PetGameplayController : Component
{
    const float rangeToIdle = 2, rangeToFollow = 10, intervalSetTarget = .5f;

    /// <summary>Behind a hero who rides they run one after the other.</summary>
    const float apart = .55f;

    /// <summary>Where they stand around him, so that each of them is seen, and he as well.</summary>
    static readonly Vector2[] places = [new(-1.15f, -.25f), new(1.15f, -.35f), new(-.1f, -1.05f), new(-1.5f, .6f), new(1.5f, .5f)];
    static readonly Sight sight = new(GameConstant.Faction.Gloam);
    static readonly List<string> anybody = [];

    readonly List<PetDataContainer> listPetUnit = [];
    readonly List<UnitBattleInterface> listTargetInRange = [];
    double nextLook;

    public IReadOnlyList<PetDataContainer> Pets => listPetUnit;

    public override void OnCreate() => BattleDay.At(Nightfall.Boons, StartNight);

    public void Add(PetDataContainer? pet)
    {
        if (pet == null) return;
        pet.Beside = places[listPetUnit.Count % places.Length];
        pet.UnitTransform.Position += pet.Beside;
        listPetUnit.Add(pet);
        GiantGlass.Helpers.Add(pet);
    }

    public void Remove(PetDataContainer pet)
    {
        if (!listPetUnit.Remove(pet)) return;
        GiantGlass.Helpers.Remove(pet);
        pet.ResetAll();
    }

    public void RemoveAll()
    {
        BattleDay.Stop(Nightfall.Boons, StartNight);
        while (listPetUnit.Count > 0) Remove(listPetUnit[^1]);
    }

    void StartNight() { foreach (var pet in listPetUnit) pet.Ability.StartNight(); }

    public override void OnFrame()
    {
        if (BattleManager.mainHero is not { } hero) return;
        // by day he does not count as alive either
        var fights = !BattleManager.IsDie(hero);
        if (fights && Time.Now >= nextLook)
        {
            nextLook = Time.Now + intervalSetTarget;
            sight.Look(hero.UnitTransform.Position, rangeToFollow, anybody, listTargetInRange);
        }
        for (var i = 0; i < listPetUnit.Count; i++) Command(listPetUnit[i], hero, fights, rangeToIdle + (i - 1) * apart);
    }

    void Command(PetDataContainer pet, HeroDataContainer hero, bool fights, float rest)
    {
        if (!fights) pet.Ability.Stop();
        else if (pet.Ability.IsBusy) return;
        var away = Vector2.Distance(pet.UnitTransform.Position, hero.UnitTransform.Position);
        if (fights && !pet.StaysWithHero && away <= rangeToFollow && Nearest(pet) is { } far)
        {
            if (pet.GetTargetToAttack() is { } near) pet.Observer.Attack(near);
            else pet.Observer.Move(far);
        }
        // who runs already goes on to his place
        else if (away <= rest && pet.Status == UnitEventName.UnitStatus.Idle) pet.Observer.Idle();
        else pet.Observer.Move(hero);
    }

    UnitBattleInterface? Nearest(PetDataContainer pet)
    {
        var (nearest, least, from) = ((UnitBattleInterface?)null, float.MaxValue, pet.UnitTransform.Position);
        foreach (var one in listTargetInRange)
            if (!BattleManager.IsDie(one) && Vector2.DistanceSquared(from, one.UnitTransform.Position) is var away && away < least) (nearest, least) = (one, away);
        return nearest;
    }
}
