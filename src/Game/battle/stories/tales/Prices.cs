using static Lanternhold.StoryType;
using static Lanternhold.Whom;

namespace Lanternhold;

sealed class Story8() : StoryBase(ReduceHouseUpgradeCost)
{
    public override bool IsOfUse => MayGrow(static house => house.Is(UnitTag.House));

    protected override void OnInit() =>
        LastingBonuses.Add(this, static unit => unit is BuildingDataContainer { IsBuilt: true } && unit.Is(UnitTag.House), RPGStatType.BuildingCost, new(RPGStatModType.BaseAdd, -1));
}

/// <summary>The first one that is built costs less, of each kind.</summary>
abstract class CheapFirst(StoryType type, params UnitTag[] kinds) : StoryBase(type)
{
    public override bool IsOfUse => Array.TrueForAll(kinds, static kind => Standing(building => building.Is(kind)).Count == 0 && MayGrow(building => building.Is(kind)));

    protected override void OnInit()
    {
        for (var place = 0; place < kinds.Length; place++)
        {
            var (kind, mark) = (kinds[place], 1 << place);
            if ((Saved.count & mark) != 0) continue;
            var less = new RPGStatModifier(RPGStatModType.BaseAdd, config.aStat);
            LastingBonuses.Add(this, unit => unit is BuildingDataContainer { Level: 0 } && unit.Is(kind), RPGStatType.BuildingCost, less);
            Hear(EventName.GamePlay.Building.IsBuildSuccess, built =>
            {
                if (!built.Is(kind)) return;
                less.Value = 0;
                Saved.count |= mark;
            });
        }
    }
}

sealed class Story11() : CheapFirst(StoryType.Story11, UnitTag.Barracks);
sealed class Story13() : CheapFirst(StoryType.Story13, UnitTag.Loft);
sealed class Story15() : CheapFirst(StoryType.Story15, UnitTag.Loft, UnitTag.Barracks);

/// <summary>Whoever waits pays less each morning, until he builds.</summary>
abstract class Patience(StoryType type, Func<UnitBattleInterface, bool> isMeant) : StoryBase(type)
{
    protected virtual float Less => -config.aStat;
    public override bool IsOfUse => MayGrow(isMeant);

    protected override void OnInit() => Hear(EventName.GamePlay.Building.BuildOrUpgradeSuccess, raised => { if (isMeant(raised)) raised.buildingData.discount = 0; });
    protected override void OnPick() => OnStartDay();
    protected override void OnStartDay() { foreach (var building in Standing(building => isMeant(building) && !building.IsHighest)) building.buildingData.discount += (int)Less; }
}

sealed class Story16() : Patience(StoryType.Story16, static hall => hall.Is(UnitTag.Barracks));
sealed class Story17() : Patience(StoryType.Story17, static loft => loft.Is(UnitTag.Loft));
sealed class Story18() : Patience(StoryType.Story18, IsHall) { protected override float Less => 1; }

/// <summary>A friend in the trade: what stands grows for less, and what does not is built for less, once.</summary>
abstract class Friend(StoryType type, UnitTag kind) : StoryBase(type)
{
    public override bool IsOfUse => MayGrow(building => building.Is(kind));

    protected override void OnPick() => Saved.buildings = [.. Standing(building => building.Is(kind)).Select(static building => building.UniqueId)];

    protected override void OnInit() => LastingBonuses.Add(this, unit => unit is BuildingDataContainer building && building.Is(kind) && (building.Level == 0 || Saved.buildings.Contains(building.UniqueId)),
        RPGStatType.BuildingCost, new(RPGStatModType.BaseAdd, config.aStat));
}

sealed class Story70() : Friend(ReduceBarrack, UnitTag.Barracks);
sealed class Story71() : Friend(ReduceAchery, UnitTag.Loft);
