namespace Lanternhold;

/// <summary>A press on the battle: what lay there when it began, and what the player was doing. Only says how things are; what it means says <see cref="PressMeaning"/>.</summary>
public readonly struct Pressed
{
    /// <summary>Who holds on means the sign itself, which is that part of where it can be pressed, or its house; beside them he leads the hero past.</summary>
    const float itself = .75f;

    public How How { get; init; }
    public Vector2 At { get; }

    /// <summary>Where it can be built: of the sign that lies there, or else of the house.</summary>
    public BuildSlot? Sign { get; }

    /// <summary>How far that was wanted before.</summary>
    public WishState? Had { get; }

    /// <summary>Not the sign is pressed, but its house.</summary>
    public bool IsHouse { get; }
    public bool IsBuilt => IsHouse && Sign!.data!.IsBuilt;
    public bool IsGate => IsHouse && Sign!.data!.Is(UnitTag.Gate);

    /// <summary>Near enough for a tap, but not on it; or on the fence of its gate.</summary>
    public bool IsBeside { get; }

    public IncomeView? Label { get; }
    public BuildingBaseUnitView? House { get; }

    /// <summary>The night was over already, but he could not know.</summary>
    public bool IsOfTheNight { get; }

    /// <param name="again">The sign on which a press lay that was just before at the same place of the window: the picture may have moved since.</param>
    public Pressed(Vector2 at, How how, BuildSlot? again = null)
    {
        (At, How, enemy, IsOfTheNight) = (at, how, how == How.Keyed ? null : PressedThings.EnemyAt(at), FirstSight.IsUnseen(BuildingPresses.Dawn) || how == How.Keyed && FirstSight.IsSpent(Key.Space));
        var sign = how == How.Keyed ? SignRound.Meant(at) : again is { IsActive: true } ? again : PressedThings.SignAt(at);
        // once the night is called he sends the hero to his place
        if (how != How.Keyed && !BattleManager.IsNight && NightAndDayManager.Instance is not { isStartNight: true })
        {
            House = PressedThings.HouseAt(at);
            // whoever presses a house means that, and not the sign of another one beside it
            if (again == null && sign?.DistanceTo(at) > itself && House is { unitBattleInterface.IsBuilt: true } house && house.Sign != sign) sign = null;
            if (sign == null) Label = PressedThings.LabelAt(at);
            IsHouse = sign == null && Label == null && House?.Sign != null;
        }
        Sign = IsHouse ? House!.Sign : sign;
        Had = WishList.Of(Sign)?.State;
        IsChosen = Had == WishState.Asked || how == How.Keyed && (Sign != null && SignRound.IsChosen(Sign) || SignRound.IsSeen(Sign) || Sheet is { Pays: true } sheet && !FirstSight.IsNew(sheet.ShownAt, SignRound.Seen));
        HasJustGrown = IsHere && Sign!.data == BuildingPresses.Built && FirstSight.IsNew(BuildingPresses.BuiltAt, how == How.Keyed ? FirstSight.Expected : FirstSight.Reaction);
        IsBeside = again == null && FirstBattle.Lesson == null && Sign?.DistanceTo(at) > itself && House?.buildSlot?.Shown != Sign;
    }

    /// <summary>The press before meant it, too; a key means it as soon as the player has seen on what it lies.</summary>
    public bool IsChosen { get; }

    /// <summary>The hero stands there.</summary>
    public bool IsHere => Sign is { IsHere: true };

    /// <summary>It was built only just, so that its sign shows another price than a moment ago. What he rides past meanwhile does not.</summary>
    public bool HasJustGrown { get; }

    /// <summary>Silver can flow at once: there is nothing to choose.</summary>
    public bool CanPay => Sign is { CanPay: true };

    /// <summary>It is for sale, and there is silver enough, though perhaps a choice.</summary>
    public bool CanAfford => Sign is { Missing: <= 0, Pays: true };

    /// <summary>Who points is to see his first sheet.</summary>
    public bool IsLesson => How != How.Keyed && FirstBattle.Lesson != null;

    static PickStraitManager? Sheet => UILoader.TopModal as PickStraitManager;

    /// <summary>The sheet that is open asks for just this, and has no answer yet. The key answers each.</summary>
    public bool IsAnswer => Sheet is { } sheet && (How == How.Keyed || sheet.Building == Sign?.data && Had is not >= WishState.Bought);

    /// <summary>No more than a thumb beside the cross of a sheet.</summary>
    public bool IsAtCross => Sheet?.btnBack is { } cross && cross.OnWindow.Grow(thumb * Screen.Scale).Contains(Camera.ToWindow(At));
    const float thumb = 50;

    public bool IsBelowWindow => UILoader.TopModal is not (null or PickStraitManager);

    /// <summary>What has something to tell. While one kind of building is taught, the others only wait for that; and the keep waits for nobody higher.</summary>
    public object? Told => Label ?? (object?)(House is { unitBattleInterface: { IsBuilt: true } building } && FirstBattle.Lesson == null && (!building.Is(UnitTag.Castle) || !BuildingService.IsOpen(building)) ? House : null);

    /// <summary>Who stood there when the press began, wherever he walks meanwhile. Where a boss sends the hero, and just beside it, it means that place, also if a crowd stands in it; and as long as he asks for something, himself does not count.</summary>
    public UnitBattleInterface? Enemy => BattleManager.mainHero is { } hero && !BattleManager.IsDie(hero) && !BattleManager.IsDie(enemy) && !SeenEnemies.IsInTheWay(enemy!, hero) && !BossMark.IsUnder(hero.UnitTransform.Position) && BossMark.Meant(At) == At
        && (!BossMark.AsksForFeet || !BattleManager.IsBoss(enemy) || BossTrick.IsOpen(enemy)) ? enemy : null;
    readonly UnitBattleInterface? enemy;
}
