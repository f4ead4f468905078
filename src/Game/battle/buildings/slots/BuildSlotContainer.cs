namespace Lanternhold;

/// <summary>The two build slots of a building: one on its empty plot, one beside it for all later levels. At most one of them shows.</summary>
public sealed class BuildSlotContainer : Component
{
    const float plot = 1;

    /// <summary>From the sign of the next level to where the hero stands beside its price, below or above it; and his middle, above his hooves.</summary>
    static readonly Vector2 aside = new(1.9f, -.2f), below = new(0, -3), rider = new(0, .95f);

    BuildingDataContainer? building;

    [Field(Required = true)] public BuildSlotDefault slotDefault = null!;
    [Field(Required = true)] public BuildSlot slotForLevel = null!;

    public void SetBuilding(BuildingDataContainer building)
    {
        this.building = building;
        slotDefault.SetBuilding(building);
        slotForLevel.SetBuilding(building);
    }

    public void SetActive()
    {
        // a castle of level 2 costs too much before there is a tower
        if (building == null || BattleDay.IsTelling || FirstBattle.IsEvening || ModeService.IsShowBattleResult
            || !FirstBattle.CanBuild(building) || building.Is(UnitTag.Castle) && building.Level > 0 && FirstBattle.IsBeforeNight) SetDeActive();
        else if (slotDefault.SetActive()) slotForLevel.SetDeActive();
        else slotForLevel.SetActive();
    }

    public void SetDeActive()
    {
        slotDefault.SetDeActive();
        slotForLevel.SetDeActive();
    }

    /// <summary>The hero rides out of what was just built around him, so that it can be seen, with its next price.</summary>
    public void StepAside()
    {
        if (!BattleManager.IsNight && WishList.Next == null && BattleManager.mainHero is { } hero && Vector2.Distance(hero.UnitTransform.Position, slotDefault.Object.Position) < plot)
            Joystick.RideTo(Aside(hero.UnitTransform.Position), makesRoom: true);
    }

    /// <summary>A place where he stands neither before another house nor on its price; that towards the keep, since out of the hold the picture would follow him while somebody aims at the next price.</summary>
    Vector2 Aside(Vector2 hero)
    {
        var (sign, keep) = (slotForLevel.Object.Position, BattleManager.mainBuilding?.UnitTransform.Position ?? hero);
        var ways = ((Vector2[])[aside, aside with { X = -aside.X }, below, -below]).Select(way => sign + way).OrderBy(place => (Vector2.Distance(place, keep), Vector2.Distance(place, hero))).ToList();
        return ways.FirstOrDefault(static place => PathGrid.Current?.IsFree(place) != false && PressedThings.BuildingAt(place + rider) == null && PressedThings.SignAt(place + rider) == null, ways[0]);
    }

    /// <summary>The one that shows, if any.</summary>
    public BuildSlot? Shown => slotDefault.IsActive ? slotDefault : slotForLevel.IsActive ? slotForLevel : null;

    /// <summary>The place to walk to.</summary>
    public SceneObject GetCurrentBuild() => slotDefault.SetActive() ? slotDefault.Object : slotForLevel.Object;
}
