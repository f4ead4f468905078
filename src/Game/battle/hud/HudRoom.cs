namespace Lanternhold;

/// <summary>
/// What lies fixed on the battle: banners, bars and buttons. The picture of the day leaves no sign below it. Nothing that floats covers any of it, nor signs with their words,
/// strangers, the keep with its lantern, the hero, bosses, and houses that are being hit; other houses only where there is no other room.
/// </summary>
public sealed class HudRoom : BattleListener
{
    /// <summary>Half of the keep, a house, a piece of a fence, a rider, a boss with his lamps and a crowd, in world units.</summary>
    static readonly Vector2 keep = new(1.3f, 2.45f), house = new(.8f, .9f), fence = new(.6f, .45f), rider = new(.7f, .95f), boss = new(2, BossTally.High / 2 + .2f), guests = new(1.2f, 1.2f);

    [Field(Required = true)] public List<Element> parts = [];

    /// <summary>Words beside a button: nothing floats over them, and they cover no sign.</summary>
    [Field] public List<Element> labels = [];

    /// <summary>By night the keep's lantern, which all the fight is about, is seen through these, and what stands on them is still read.</summary>
    [Field] public List<Element> panes = [];
    float glass = 1;

    /// <summary>How much is left of a pane over it, and how quickly that changes.</summary>
    const float through = .3f, hurry = 5;

    static readonly List<Element> others = [];

    /// <summary>Of more than so many who fight every second one is enough, and so on: they stand side by side.</summary>
    const int crowd = 60;

    /// <summary>Seconds from one look for new buildings to the next.</summary>
    const float look = 1;

    readonly List<BuildingDataContainer> buildings = [];
    double next;

    /// <summary>When each house was hit last, and the seconds for which one looks there.</summary>
    readonly Dictionary<UnitBattleInterface, double> hit = [];
    const float recent = 2.5f;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.BuildingHurt, blow => { if (!blow.defender.Is(UnitTag.Wall)) hit[blow.defender] = Time.Now; });
        Hear(EventName.GamePlay.FinishNight, hit.Clear);
    }

    bool IsHit(BuildingDataContainer house) => hit.TryGetValue(house, out var struck) && Time.Now < struck + recent;

    static HudRoom() => Host.AtEnd(others.Clear);

    /// <summary>Something else lies over the battle from now on.</summary>
    public static void Add(Element part)
    {
        others.RemoveAll(static other => !other.Exists());
        others.Add(part);
    }

    /// <summary>How much else that is.</summary>
    public static int Extras => others.Count;

    public override void OnEnable() => Places.Asked += Tell;
    public override void OnDisable() => Places.Asked -= Tell;

    static bool IsSeen(Element part) => part.Exists() && part.IsActive && part.opacity > 0;

    /// <summary>A button that only shows itself when it is of use keeps its place meanwhile: what lay there would have to go each time.</summary>
    static bool IsKept(Element part) => IsSeen(part) || part is Button && part.Exists() && part.IsActive;

    /// <summary>How much of a wide window the buttons along its right side take, in pixels.</summary>
    public float Buttons
    {
        get
        {
            var taken = 0f;
            foreach (var part in parts) if (part is Button or Toggle && IsSeen(part) && part.OnWindow is var area && area.Centre.X > Screen.Size.X * side) taken = Math.Max(taken, Screen.Size.X - area.Left);
            return taken;
        }
    }
    const float side = .75f;

    /// <summary>How much of its lower left corner the stick takes, to the right and upwards.</summary>
    public float Stick
    {
        get
        {
            var taken = 0f;
            foreach (var part in parts) if (IsSeen(part) && part.OnWindow is var area && area.Centre.X < Screen.Size.X * (1 - side) && area.Centre.Y > Screen.Size.Y * side) taken = Math.Max(taken, area.Right);
            return taken;
        }
    }

    /// <summary>How much of its upper left corner is read, to the right and downwards.</summary>
    public Vector2 Corner
    {
        get
        {
            var taken = Vector2.Zero;
            foreach (var part in parts) Take(part);
            foreach (var part in others) Take(part);
            return taken;

            void Take(Element part) { if (IsSeen(part) && part.OnWindow is var area && area.Right < Screen.Size.X / 2 && area.Centre.Y < Screen.Size.Y * (1 - side)) taken = Vector2.Max(taken, area.Max); }
        }
    }

    /// <summary>How much is read at the upper edge beside its middle: the bar of a boss, or an alarm.</summary>
    public float Bar
    {
        get
        {
            var (taken, right) = (0f, Screen.Size.X - Buttons);
            foreach (var part in parts) if (IsSeen(part) && part.OnWindow is var area && area.Centre.X > Screen.Size.X / 2 && area.Centre.X < right && area.Centre.Y < Screen.Size.Y * (1 - side)) taken = Math.Max(taken, area.Bottom);
            return taken;
        }
    }

    /// <summary>Where they are by day, also buttons that come later.</summary>
    public void CollectKept(List<Rect> areas)
    {
        areas.Clear();
        foreach (var part in parts) if (IsSeen(part) || part is Button or Toggle) areas.Add(part.OnWindowOnceShown);
        foreach (var words in labels) areas.Add(words.OnWindowOnceShown);
    }

    /// <summary>With what lies there only at times.</summary>
    public void CollectAll(List<Rect> areas)
    {
        CollectKept(areas);
        foreach (var part in others) if (part.Exists()) areas.Add(part.OnWindowOnceShown);
    }

    /// <summary>Where that of the mouse's wheel lies in a wide window, also before somebody has moved one.</summary>
    public IEnumerable<Rect> Wheel => parts.Where(static part => part is WheelSign && Wide.IsNow).Select(static part => part.OnWindowOnceShown);

    /// <summary>Where they are, in pixels of the window.</summary>
    public void Collect(List<Rect> areas)
    {
        areas.Clear();
        foreach (var part in parts) if (IsSeen(part)) areas.Add(part.OnWindow);
        foreach (var part in others) if (IsSeen(part)) areas.Add(part.OnWindow);
        foreach (var words in labels) if (words.Object.ActiveInHierarchy && words.Parent is { } button && IsSeen(button)) areas.Add(words.OnWindow);
    }

    /// <summary>How many pixels something has to lie lower to come out from below all of these.</summary>
    internal static float Hides<T>(List<T> parts, Rect area) where T : Element
    {
        var lower = 0f;
        foreach (var part in parts) if (IsSeen(part) && part.OnWindow is var over && over.Overlaps(area with { Y = area.Y + lower })) lower = over.Bottom - area.Top;
        return lower;
    }

    public override void OnLateFrame()
    {
        foreach (var part in parts) if (part is Button or Toggle && IsSeen(part)) SeenButtons.Look(part);
        if (BattleManager.mainBuilding is not { } keep) return;
        var lamp = Camera.ToWindow(keep.UnitTransform.Position + BuildingCastleView.Lantern.Middle, BuildingCastleView.Lantern.Half);
        var isBelow = false;
        if (BattleManager.IsNight) foreach (var pane in panes) isBelow |= pane.IsActive && pane.OnWindow.Overlaps(lamp);
        glass = Math.Clamp(glass + Time.UnscaledDelta * (isBelow ? -hurry : hurry), through, 1);
        foreach (var pane in panes)
            if (pane is Panel panel) panel.tint = Tint.White.Fade(glass);
            else pane.opacity = glass;
    }

    void Tell()
    {
        // the small map lies over the battle and has controls of its own
        if (Get<HoldContainer>() is not { canvas.opacity: 0 }) TellControls();
        foreach (var stranger in HeroStop.All) Keep(stranger.Object.Position, rider);
        TellBuildings();
        if (BattleManager.IsNight) TellNight();
        DmgTextController.Tell();
        // with the ground before its gate
        if (BattleManager.mainBuilding is { } castle) Keep(castle.UnitTransform.Position - new Vector2(0, .5f), keep);
        TellBosses();
        if (BattleManager.mainHero is not { } hero) return;
        // with his hat, and however large he has grown
        var half = rider * Math.Max(1, (hero.Unit.Get<Animator>()?.Top ?? 0) / (2 * rider.Y));
        Places.Ride(hero.UnitTransform.Position + new Vector2(0, half.Y), half, isRiding: BattleManager.IsNight || Joystick.IsRiding);
    }

    static void Keep(Vector2 feet, Vector2 half) => Places.Keep(feet + new Vector2(0, half.Y), half);

    void TellControls()
    {
        foreach (var part in parts)
        {
            if (IsKept(part)) Places.Keep(part.OnWindow);
            if (Wide.IsNow && part is Button or Toggle or WheelSign && part.Exists() && part.IsActive && part.OnWindow is var area && area.Centre.X > Screen.Size.X * side) Places.Side = Math.Max(Places.Side, Screen.Size.X - area.Left);
        }
        foreach (var part in others) if (IsSeen(part)) Places.Keep(part.OnWindow);
        foreach (var words in labels) if (words.Parent is { } button && IsKept(button)) Places.Keep(words.OnWindow);
    }

    void TellBuildings()
    {
        if (Time.UnscaledNow >= next || buildings.Count != BuildingService.buildingDict.Count)
        {
            next = Time.UnscaledNow + look;
            buildings.Clear();
            foreach (var building in BuildingService.buildingDict.Values) buildings.Add(building);
        }
        foreach (var building in buildings)
        {
            var at = building.UnitTransform.Position;
            if (building.Unit is not { Object.ActiveInHierarchy: true } unit) continue;
            if (unit.Object.Get<BuildingBaseUnitView>()?.buildSlot?.Shown is { } slot)
            {
                if (slot.price.Object.ActiveSelf) Places.Keep(slot.price.OnWindow);
                if (slot.gains.Object.ActiveSelf) Places.Keep(slot.gains.panel.Object.Position, slot.gains.Half);
            }
            if (building.Is(UnitTag.Wall) && !building.Is(UnitTag.Gate)) Places.MindFence(at + new Vector2(0, fence.Y), fence);
            else if (IsHit(building)) Keep(at, house);
            // a mark that went aside by night for each roof below it would never stand still
            else if (BattleManager.IsNight) Places.Pass(at + new Vector2(0, house.Y), house);
            else Places.Mind(at + new Vector2(0, house.Y), house);
        }
    }

    /// <summary>The ways of all who come, and who fights.</summary>
    static void TellNight()
    {
        if (BattleManager.mainBuilding is { } goal)
            foreach (var cluster in EnemyIndicatorService.ListCluster)
                for (var part = 0f; part < 1; part += .05f) Places.Pass(Vector2.Lerp(goal.UnitTransform.Position, cluster.centerPosition, part), guests);
        TellFight(BattleManager.enemyList);
        TellFight(BattleManager.allyList);

        static void TellFight<T>(List<T> side) where T : UnitBattleInterface
        {
            for (var i = 0; i < side.Count; i += 1 + side.Count / crowd) Places.Fight(side[i].UnitTransform.Position + new Vector2(0, rider.Y), rider);
        }
    }

    static void TellBosses()
    {
        foreach (var enemy in BattleManager.enemyList) if (U.IsBoss(enemy.UnitId)) Keep(enemy.UnitTransform.Position, boss);
        // where a boss sends the hero, what that is good for, and what a blow costs
        foreach (var mark in BossMark.Shown)
        {
            if ((mark.IsGoal ? mark.Radius : mark.Safe) is > 0 and var inside) Places.Keep(mark.Place, new(inside));
            foreach (var sign in mark.Signs) Places.Keep(sign);
        }
    }
}
