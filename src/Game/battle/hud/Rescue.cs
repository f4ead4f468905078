namespace Lanternhold;

/// <summary>
/// A house or the keep was being hit while the hero was elsewhere, half of it was gone, and somebody came before it fell: as soon as nobody hits it any more, one reads above it that this was his ride,
/// or which building of this day has saved it.
/// </summary>
public sealed class Rescue : BattleListener
{
    /// <summary>World units: so near to them he fights those who hit it.</summary>
    const float there = 6;

    /// <summary>Seconds from one look to the next, and where it is read.</summary>
    const float look = .25f, above = 2.6f;

    /// <summary>So much of its health is still no danger, and so often a night one hears of it.</summary>
    const float half = .5f;
    const int often = 2;

    BuildingDataContainer? prey;
    bool hasCome;
    double next;

    /// <summary>Who hit it last, and what has put to bed such a one; and how often that was said tonight.</summary>
    UnitBattleInterface? hitter, saver;
    int told;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.Struck, Struck);
        Hear(EventName.GamePlay.LastHit, last => { if (last.Defender == hitter && last.Attacker is { } by) saver = BattleManager.HomeOf(by); });
        Hear(EventName.GamePlay.FinishNight, () => (prey, hitter, told) = (null, null, 0));
    }

    /// <summary>The keep matters more.</summary>
    void Struck(TakeDamageBaseDelivery hit)
    {
        if (hit.defender is not BuildingDataContainer building || !BattleManager.IsNight || hit.GetAttacker() is not { } guest) return;
        if (building == prey) hitter = guest;
        else if (!IsHeroAt(guest) && (building == BattleManager.mainBuilding || prey == null && building.IsHelpless)) (prey, hitter, saver, hasCome) = (building, guest, null, false);
    }

    static bool IsHeroAt(UnitBattleInterface guest) => BattleManager.mainHero is { } hero && !BattleManager.IsDie(hero) && Vector2.Distance(hero.UnitTransform.Position, guest.UnitTransform.Position) < there;

    public override void OnFrame()
    {
        if (prey == null || Time.Now < next) return;
        next = Time.Now + look;
        var isBeaten = false;
        foreach (var guest in BattleManager.enemyList)
            if (!BattleManager.IsDie(guest) && guest.GetTargetToAttack() == prey) (isBeaten, hasCome) = (true, hasCome || IsHeroAt(guest));
        if (isBeaten && !BattleManager.IsDie(prey)) return;
        if (!BattleManager.IsDie(prey) && prey.CurrentHealth < half * prey.MaxHealth)
        {
            if (hasCome) Thank(prey, Texts.Get("battle", "in_time"));
            else if (saver is BuildingDataContainer own && own != prey && NewToday.Has(own) && told++ < often)
                Thank(prey, Texts.Get("battle", "saved_by", Texts.Get("building", $"building_name_{own.UnitId}")));
        }
        (prey, hitter) = (null, null);
    }

    static void Thank(BuildingDataContainer saved, string words)
    {
        SoundManager.PlaySoundGamePlay("building_repaired");
        HeapStrike.Praise(words, saved.UnitTransform.Position + new Vector2(0, above));
    }
}
