namespace Lanternhold;

/// <summary>By day a building that only waits for the keep says so while the hero stands there or the mouse rests on it, and before a boss the one that would spare the keep does all day: where its price would hang, one sees the keep and a lock. What that costs hangs at the keep.</summary>
public sealed class KeepFirst : Component
{
    /// <summary>How near he has to be, and seconds from one look to the next.</summary>
    const float near = 1.8f, look = .2f;

    /// <summary>Beside whose house it hangs now, and where.</summary>
    static (BuildingBaseUnitView House, Rect Area)? shown;

    SceneObject? sign;
    double next;

    /// <summary>Where the hero stood at the last look, at what the player pointed, and when something had last been built.</summary>
    (bool IsDay, Vector2? Hero, BuildingDataContainer? Pointed, double BuiltAt) known;

    static KeepFirst() => Host.AtEnd(static () => shown = null);

    /// <summary>The house whose sign lies there, and tells the same.</summary>
    public static BuildingBaseUnitView? At(Vector2 at) => shown is var (house, area) && area.Contains(at) ? house : null;

    public override void OnDisable() => shown = null;

    public override void OnFrame()
    {
        if (Time.Now < next) return;
        next = Time.Now + look;
        if ((IsDay, Hero, PointedBuilding.Now, BuildingPresses.BuiltAt) is var now && now == known) return;
        known = now;
        shown = null;
        sign?.SetActive(false);
        if (!known.IsDay || BuildingService.KeepToRaise == null || House is not { buildSlot: { } place } house) return;
        sign ??= Assets.Load<Template>("GamePlay/Misc/keep_first")!.Create(Object);
        sign.SetActive(true);
        sign.Position = place.slotForLevel.Object.Position;
        var plate = sign.GetBelow<PictureView>()!;
        shown = (house, Rect.Around(plate.Object.Position, plate.size * plate.Object.Scale / 2));
    }

    /// <summary>No one kind of building is taught.</summary>
    static bool IsDay => !BattleManager.IsNight && !BattleDay.IsTelling && NightAndDayManager.Instance is { isStartNight: false } && FirstBattle.Lesson == null;

    /// <summary>Where he is, unless something else can be paid there.</summary>
    static Vector2? Hero => BattleManager.buildSlotSeek != null ? null : BattleManager.mainHero?.UnitTransform.Position;

    static BuildingBaseUnitView? House
    {
        get
        {
            var (nearest, away) = (default(BuildingDataContainer), near);
            if (Hero is { } hero)
                foreach (var building in BuildingService.buildingDict.Values)
                    if (Vector2.Distance(building.UnitTransform.Position, hero) is var far && far < away && Waiting(building) != null) (nearest, away) = (building, far);
            return (nearest ?? Waiting(PointedBuilding.Now) ?? Waiting(Sparing))?.Unit.Object.Get<BuildingBaseUnitView>();
        }
    }

    static BuildingDataContainer? Waiting(BuildingDataContainer? building) => building is { Unit.Object.ActiveInHierarchy: true } && BuildingService.WaitsForKeep(building) ? building : null;

    /// <summary>Only the highest one does.</summary>
    static BuildingDataContainer? Sparing => Dreaded.Sparing is { } kind ? BossActs.Best(kind, early: true) as BuildingDataContainer : null;
}
