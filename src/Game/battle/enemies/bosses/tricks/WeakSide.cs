namespace Lanternhold;

/// <summary>
/// Who sees stars doesn't watch one of his sides: from the golden place there each of the hero's blows counts twice. It lies a few steps from the hero, so who comes late, or doesn't want to ride, strikes at once.
/// Nobody hurts who stands there: he came for the boss, and doesn't see who bursts or bites behind him.
/// </summary>
sealed class WeakSide
{
    const string template = "GamePlay/VFX/VFX_ability/boss_weak";

    /// <summary>How far from his middle it lies, and how wide it is.</summary>
    const float aside = 2.1f;
    public const float Wide = .9f;

    /// <summary>In so many seconds the hero can be there, or as soon as he is with the boss.</summary>
    const float soon = 1.5f;

    readonly Listeners hero;
    BossMark? there;

    public WeakSide() => hero = new() { { UnitEventName.PreTakeDamage, hit => hit.isIgnoreAttack |= Counts > 1 } };

    public Vector2? Place => there?.Place;

    /// <summary>How much a blow of the hero's counts.</summary>
    public int Counts => there != null && BossTrick.HasReached(there.Place, Wide) ? 2 : 1;

    public void Open(Vector2 boss)
    {
        if (there != null || PlacesTrick.Beside(boss, aside, soon) is not { } place) return;
        there = BossMark.LayGoal(place, Wide, BossGuests.ever, template);
        if (BattleManager.mainHero is { } rider) hero.Begin(rider.Observer);
    }

    public void Close()
    {
        hero.End();
        there?.End();
        there = null;
    }
}
