using static Lanternhold.Whom;

namespace Lanternhold;

/// <summary>Staff Outing: troops are weaker, or nobody opens the places where they come from.</summary>
sealed class Mutator4() : DailyChallengeBase(4)
{
    int[] closed = [];

    internal override int NumbersAt(int tier) => tier is 1 or 3 ? 1 : 0;

    protected override void OnInit()
    {
        if (NumbersAt(Tier) > 0)
            foreach (var stat in (RPGStatType[])[RPGStatType.Attack, RPGStatType.Health]) LastingBonuses.Add(this, IsTroop, stat, new(RPGStatModType.BasePercent, a));
        UnitTag[] kinds = Tier switch { 2 => [UnitTag.Loft], 4 => [UnitTag.Loft, UnitTag.Barracks], 5 => [UnitTag.Loft, UnitTag.Barracks, UnitTag.Tower], _ => [] };
        closed = [.. kinds.SelectMany(UnitTags.All)];
        foreach (var kind in closed) BuildingService.AddLockBuildingId(kind);
    }

    protected override void OnRemove() { foreach (var kind in closed) BuildingService.RemoveLockBuildingId(kind); }
}

/// <summary>Wet Boots: the fallen take longer to come back; later some stay in bed until morning, and then nobody hears the hero's call.</summary>
sealed class Mutator9() : BonusMutator(9, IsBuilding, RPGStatModType.BasePercent, RPGStatType.SpawnTime)
{
    internal override int NumbersAt(int tier) => tier > 3 ? 2 : 1;

    protected override void Hear(Listeners battle) => battle.Add(EventName.GamePlay.TroopsDiePrepare, fall => fall.isSpawn &= !U.IsTrigger(b));

    protected override void OnInit()
    {
        base.OnInit();
        if (Tier == 5) EventGamePlayManager.Emit(EventName.GamePlay.DisableLure);
    }
}

/// <summary>Cheap Mortar: a tower that fell is weaker from then on, or stays a ruin. Without any tower the keep has less health.</summary>
sealed class Mutator10() : DailyChallengeBase(10)
{
    /// <summary>Something is left of a tower, however often it falls.</summary>
    const float Most = -.9f;

    readonly Dictionary<UnitBattleInterface, int> falls = [];
    Use cracks;

    internal override int NumbersAt(int tier) => tier == 4 ? 0 : 1;

    protected override void Hear(Listeners battle)
    {
        battle.Add(EventName.GamePlay.BuildingDie, Fall);
        battle.Add(EventName.GamePlay.FinishNight, () => cracks.End());
    }

    protected override void OnInit()
    {
        if (Tier < 4)
            foreach (var stat in (RPGStatType[])[RPGStatType.Attack, RPGStatType.AttackSpeed, RPGStatType.Health])
                LastingBonuses.Add(this, falls.ContainsKey, stat, RPGStatModType.BasePercent, tower => Math.Max(Most, a * falls[tower]));
        if (Tier == 5)
            LastingBonuses.Add(this, unit => unit.Is(UnitTag.Castle) && LastingBonuses.IsNight && IsWithoutTower, RPGStatType.Health, new(RPGStatModType.TotalPercent, a));
    }

    void Fall(UnitBattleInterface fallen)
    {
        if (fallen is not BuildingDataContainer tower || !tower.Is(UnitTag.Tower)) return;
        falls[tower] = falls.GetValueOrDefault(tower) + 1;
        if (Tier < 4) return;
        BuildingService.AddLockBuilding(tower);
        SoundManager.PlaySoundGamePlay("tower_for_good");
    }

    bool IsWithoutTower => !BuildingService.buildingDict.Values.Any(building => building.IsBuilt && building.Is(UnitTag.Tower) && !falls.ContainsKey(building));

    protected override void OnStartNight()
    {
        if (Tier == 5 && IsWithoutTower && BattleManager.mainBuilding is { } castle) cracks = Show(castle.UnitTransform.Position, castle.UnitTransform);
    }

    protected override void OnRemove()
    {
        cracks.End();
        foreach (var tower in falls.Keys.OfType<BuildingDataContainer>()) BuildingService.RemoveLockBuilding(tower);
    }
}
