namespace Lanternhold;

/// <summary>By day a building that only waits for the keep says so while the hero stands there: where its price would hang, he sees the keep, and that it has to grow.</summary>
public sealed class KeepFirst : Component
{
    /// <summary>How near he has to be, and seconds from one look to the next.</summary>
    const float near = 1.8f, look = .2f;

    SceneObject? sign;
    double next;

    public override void OnFrame()
    {
        if (Time.Now < next) return;
        next = Time.Now + look;
        var place = Place;
        if (place is { } at) (sign ??= Assets.Load<Template>("GamePlay/Misc/keep_first")?.Create(Object))?.Position = at;
        sign?.SetActive(place != null);
    }

    /// <summary>None where something else can be paid, or while one kind of building is taught.</summary>
    static Vector2? Place
    {
        get
        {
            if (BattleManager.IsNight || BattleDay.IsTelling || NightAndDayManager.Instance is not { isStartNight: false } || FirstBattle.Lesson != null || BattleManager.buildSlotSeek != null || BattleManager.mainHero is not { } hero) return null;
            float Away(BuildingDataContainer building) => Vector2.Distance(building.UnitTransform.Position, hero.UnitTransform.Position);
            return BuildingService.buildingDict.Values.Where(building => building.Unit.Object.ActiveInHierarchy && BuildingService.WaitsForKeep(building) && Away(building) < near)
                .MinBy(Away)?.Unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.slotForLevel.Object.Position;
        }
    }
}
