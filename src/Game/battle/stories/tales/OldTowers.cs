namespace Lanternhold;

/// <summary>Old towers along the road, which are awake as long as the story says. They are buildings like all others, but nobody can raise them.</summary>
abstract class OldTowers(StoryType type) : StoryBase(type)
{
    const int tower = 34901;
    const float far = 10.5f, near = 7.8f;

    protected readonly List<BuildingDataContainer> towers = [];

    /// <summary>Tonight they help.</summary>
    protected virtual bool IsAwake => true;

    protected override void OnInit()
    {
        var roads = Roadside.On(far);
        foreach (var road in roads) Wake(Roadside.Beside(road));
        // a single road has one on each side
        if (roads.Count == 1) Wake(Roadside.Beside(Roadside.On(near)[0], -1));
        SetAwake();
    }

    void Wake(Vector2 place)
    {
        if (Assets.Load<Template>(BuildingSetService.GetCurrentBuildingPath(tower))?.Create().Get<Unit>() is not { } unit) return;
        (unit.Object.Position, unit.unitId) = (place, tower);
        BuildingService.AddBuilding(unit, 1);
        towers.Add(BuildingService.GetBuilding(unit.uniqueId)!);
        SoundManager.PlaySoundGamePlay("story_tower");
    }

    protected override void OnStartNight() => SetAwake();
    protected override void OnStartDay() => SetAwake();

    void SetAwake() { foreach (var old in towers) SetAwake(old, IsAwake); }

    protected static void SetAwake(BuildingDataContainer old, bool isAwake)
    {
        old.Unit.Object.Get<Sleeper>()!.SetAwake(isAwake);
        if (!isAwake) old.Unit.Object.Get<BuildingTowerView>()!.Rest();
    }
}

/// <summary>Each rests after so many guests a night.</summary>
sealed class Story24() : OldTowers(StoryType.Story24)
{
    readonly Dictionary<BuildingDataContainer, int> guests = [];
    readonly List<Listeners> heard = [];

    protected override void OnInit()
    {
        base.OnInit();
        foreach (var old in towers)
        {
            var own = new Listeners { { UnitEventName.Kill, () => Count(old) } };
            own.Begin(old.Observer);
            heard.Add(own);
        }
    }

    protected override void OnStartNight()
    {
        guests.Clear();
        base.OnStartNight();
    }

    void Count(BuildingDataContainer old)
    {
        guests[old] = guests.GetValueOrDefault(old) + 1;
        if (guests[old] >= config.aStat) SetAwake(old, false);
    }

    protected override void OnRemove() => heard.ForEach(static own => own.End());
}

/// <summary>For some nights.</summary>
sealed class Story25() : OldTowers(StoryType.Story25)
{
    /// <summary>Nights for which they help at the most. Where no more are left there would be nothing to choose.</summary>
    const int longest = 3;
    public override bool IsOfUse => ModeService.GetMaxWave() - ModeService.CurrentWave > longest;

    protected override int Counted => 0;
    protected override bool IsAwake => Saved.count < config.aStat;
    protected override void OnFinishNight() => Saved.count++;
}

/// <summary>Every other night.</summary>
sealed class Story26() : OldTowers(StoryType.Story26)
{
    protected override bool IsAwake => Saved.count % 2 == 0;
    protected override void OnFinishNight() => Saved.count++;
}

/// <summary>Every night, and they take toll.</summary>
sealed class Story27() : OldTowers(StoryType.Story27)
{
    public override float NextMorning => towers.Count > 0 ? config.bStat : 0;

    protected override void OnStartDay()
    {
        base.OnStartDay();
        if (towers.Count > 0) Pay(config.bStat, towers[0]);
    }
}
