namespace Lanternhold;

/// <summary>A house or the keep was being hit while the hero was elsewhere, and he came before it fell: as soon as nobody is left there, he reads above it that this was his ride.</summary>
public sealed class Rescue : BattleListener
{
    /// <summary>World units: who was farther off has ridden there; so near to it he is, and so near to it are those who hit it.</summary>
    const float away = 7, there = 5, upon = 4.5f;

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

    void Struck(TakeDamageBaseDelivery hit)
    {
        if (prey == null && hit.defender is BuildingDataContainer building && (building == BattleManager.mainBuilding || building.Is(UnitTag.House) || building.Is(UnitTag.Income))
            && BattleManager.IsNight && !IsHeroWithin(building, away)) (prey, isThere) = (building, false);
    }

    static bool IsHeroWithin(UnitBattleInterface building, float distance) => BattleManager.mainHero is { } hero && !BattleManager.IsDie(hero) && IsNear(hero, building, distance);
    static bool IsNear(UnitBattleInterface one, UnitBattleInterface other, float distance) => Vector2.Distance(one.UnitTransform.Position, other.UnitTransform.Position) < distance;

    public override void OnFrame()
    {
        if (prey == null || Time.Now < next) return;
        next = Time.Now + look;
        if (BattleManager.IsDie(prey)) prey = null;
        else if (BattleManager.enemyList.Exists(enemy => !BattleManager.IsDie(enemy) && IsNear(enemy, prey, upon))) isThere |= IsHeroWithin(prey, there);
        else
        {
            if (isThere) Thank(prey);
            prey = null;
        }
    }

    static void Thank(BuildingDataContainer saved)
    {
        SoundManager.PlaySoundGamePlay("building_repaired");
        PoolService.Spawn<DmgTextController>("GamePlay/Misc/heap_words", saved.UnitTransform.Position + new Vector2(0, above))?.InitData(Texts.Get("battle", "in_time"), HeapStrike.Gold);
    }
}
