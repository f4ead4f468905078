namespace Lanternhold;

/// <summary>
/// Who sees stars doesn't watch one of his sides: from the golden place there each of the hero's blows counts twice. It lies a few steps from the hero, so who comes late, or doesn't want to ride, strikes at once.
/// </summary>
sealed class WeakSide
{
    const string template = "GamePlay/VFX/VFX_ability/boss_weak";

    /// <summary>How far from his middle it lies, and how wide it is.</summary>
    const float aside = 2.1f, wide = .9f;

    BossMark? there;

    /// <summary>How much a blow of the hero's counts.</summary>
    public int Counts => there != null && BossTrick.HasReached(there.Place, wide) ? 2 : 1;

    public void Open(Vector2 boss)
    {
        if (there == null && PlacesTrick.Beside(boss, aside) is { } place) there = BossMark.LayGoal(place, wide, BossGuests.ever, template);
    }

    public void Close()
    {
        there?.End();
        there = null;
    }
}
