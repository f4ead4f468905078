namespace Lanternhold;

/// <summary>A house or the keep was being hit while the hero was elsewhere, and he came before it fell: as soon as nobody is left there, he reads above it that this was his ride.</summary>
public sealed class Rescue : BattleListener
{
    /// <summary>World units: so near to it he is there, and those who hit it are.</summary>
    const float there = 4.5f;

    /// <summary>Seconds from one look to the next, and where it is read.</summary>
    const float look = .25f, above = 2.6f;

    BuildingDataContainer? prey;
    bool isThere;
    double next;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.Struck, Struck);
        Hear(EventName.GamePlay.FinishNight, () => prey = null);
    }

    /// <summary>The keep matters more.</summary>
    void Struck(TakeDamageBaseDelivery hit)
    {
        if (hit.defender is not BuildingDataContainer building || building == prey || !BattleManager.IsNight || IsThere(BattleManager.mainHero, building)) return;
        if (building == BattleManager.mainBuilding || prey == null && (building.Is(UnitTag.House) || building.Is(UnitTag.Income))) (prey, isThere) = (building, false);
    }

    static bool IsThere(UnitBattleInterface? one, BuildingDataContainer building) => one != null && !BattleManager.IsDie(one) && Vector2.Distance(one.UnitTransform.Position, building.UnitTransform.Position) < there;

    public override void OnFrame()
    {
        if (prey == null || Time.Now < next) return;
        next = Time.Now + look;
        if (BattleManager.IsDie(prey)) prey = null;
        else if (IsBeaten(prey)) isThere |= IsThere(BattleManager.mainHero, prey);
        else
        {
            if (isThere) Thank(prey);
            prey = null;
        }
    }

    static bool IsBeaten(BuildingDataContainer building)
    {
        foreach (var enemy in BattleManager.enemyList) if (IsThere(enemy, building)) return true;
        return false;
    }

    static void Thank(BuildingDataContainer saved)
    {
        SoundManager.PlaySoundGamePlay("building_repaired");
        PoolService.Spawn<DmgTextController>("GamePlay/Misc/heap_words", saved.UnitTransform.Position + new Vector2(0, above))?.InitData(Texts.Get("battle", "in_time"), HeapStrike.Gold);
    }
}
