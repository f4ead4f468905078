namespace Lanternhold;

/// <summary>By day a building that only waits for the keep says so while the hero stands there: where its price would hang, he sees the keep, that it has to grow, and for how much silver.</summary>
public sealed class KeepFirst : Component
{
    /// <summary>How near he has to be, and seconds from one look to the next.</summary>
    const float near = 1.8f, look = .2f;

    SceneObject? sign;
    double next;

    /// <summary>Where the hero stood at the last look, and when something had last been built.</summary>
    (Vector2? Hero, double BuiltAt) known;

    public override void OnFrame()
    {
        if (Time.Now < next) return;
        next = Time.Now + look;
        if ((Hero, BuildingPresses.BuiltAt) is var now && now == known) return;
        known = now;
        var (keep, place) = (BuildingService.KeepToRaise, known.Hero is { } hero ? Place(hero) : null);
        if (keep == null || place is not { } at)
        {
            sign?.SetActive(false);
            return;
        }
        if ((sign ??= Assets.Load<Template>("GamePlay/Misc/keep_first")?.Create(Object)) is not { } shown) return;
        shown.SetActive(true);
        shown.Position = at;
        shown.GetBelow<WordsView>()!.text = $"{keep.Price}";
    }

    /// <summary>Where he is, unless something else can be paid there, or one kind of building is taught.</summary>
    static Vector2? Hero => BattleManager.IsNight || BattleDay.IsTelling || NightAndDayManager.Instance is not { isStartNight: false } || FirstBattle.Lesson != null || BattleManager.buildSlotSeek != null
        ? null : BattleManager.mainHero?.UnitTransform.Position;

    static Vector2? Place(Vector2 hero)
    {
        var (nearest, away) = (default(BuildingDataContainer), near);
        foreach (var building in BuildingService.buildingDict.Values)
            if (Vector2.Distance(building.UnitTransform.Position, hero) is var far && far < away && building.Unit.Object.ActiveInHierarchy && BuildingService.WaitsForKeep(building)) (nearest, away) = (building, far);
        return nearest?.Unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.slotForLevel.Object.Position;
    }
}
