using static Lanternhold.StoryType;

namespace Lanternhold;

/// <summary>So many buildings for the whole battle build themselves, or grow, each as soon as it can.</summary>
abstract class FreeWorks(StoryType type, Func<BuildingDataContainer, bool> isMeant, int limit = 0) : StoryBase(type)
{
    protected override int Counted => limit;

    /// <summary>Those that can be built or raised now.</summary>
    protected virtual List<BuildingDataContainer> Next => Standing(building => building.Level == 1 && isMeant(building) && !building.IsHighest);

    public override bool IsOfUse => Next.Count > 0 || BuildingService.PlacesToCome().Any(isMeant);

    protected override void OnInit() => Hear(EventName.GamePlay.Building.BuildOrUpgradeSuccess, () => Soon().Forget($"The works of {this}"));
    protected override void OnPick() => Soon().Forget($"The works of {this}");
    protected override void OnStartDay() => Build();

    /// <summary>When what was just built stands, and has opened its places.</summary>
    async Task Soon()
    {
        await Wait.Frames(2, SceneLoadAsync.WhileScene);
        Build();
    }

    void Build()
    {
        while (Saved.count < config.aStat && !BattleManager.IsNight && Next is [var next, ..])
        {
            Saved.count++;
            Raise(next);
        }
    }
}

sealed class Story7() : FreeWorks(RandomHouseUpgrade, static house => house.Is(UnitTag.House));
sealed class Story10() : FreeWorks(UpgradeRandomTower, Story9.IsMeant);
sealed class Story12() : FreeWorks(StoryType.Story12, static hall => hall.Is(UnitTag.Barracks));
sealed class Story14() : FreeWorks(StoryType.Story14, static loft => loft.Is(UnitTag.Loft));

sealed class Story9() : FreeWorks(BuildRandomTower, IsMeant, limit: 1)
{
    public static bool IsMeant(BuildingDataContainer tower) => tower.UnitId == 34001;
    protected override List<BuildingDataContainer> Next => Plots(IsMeant);
}
