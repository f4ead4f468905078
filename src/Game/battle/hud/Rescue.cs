namespace Lanternhold;

/// <summary>A house or the keep was being hit while the hero was elsewhere, and he came before it fell: as soon as nobody hits it any more, he reads above it that this was his ride.</summary>
public sealed class Rescue : BattleListener
{
    /// <summary>World units: so near to them he fights those who hit it.</summary>
    const float there = 6;

    /// <summary>Seconds from one look to the next, and where it is read.</summary>
    const float look = .25f, above = 2.6f;

    BuildingDataContainer? prey;
    bool hasCome;
    double next;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.Struck, Struck);
        Hear(EventName.GamePlay.FinishNight, () => prey = null);
    }

    /// <summary>The keep matters more.</summary>
    void Struck(TakeDamageBaseDelivery hit)
    {
        if (hit.defender is not BuildingDataContainer building || building == prey || !BattleManager.IsNight || hit.GetAttacker() is not { } guest || IsHeroAt(guest)) return;
        if (building == BattleManager.mainBuilding || prey == null && building.IsHelpless) (prey, hasCome) = (building, false);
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
        if (hasCome && !BattleManager.IsDie(prey)) Thank(prey);
        prey = null;
    }

    static void Thank(BuildingDataContainer saved)
    {
        SoundManager.PlaySoundGamePlay("building_repaired");
        HeapStrike.Praise(Texts.Get("battle", "in_time"), saved.UnitTransform.Position + new Vector2(0, above));
    }
}
