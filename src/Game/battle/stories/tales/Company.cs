namespace Lanternhold;

/// <summary>A keeper from another hill fights along, and sleeps where he stood.</summary>
sealed class Story21() : StoryBase(StoryType.Story21)
{
    const int warden = 24001;
    const float leastPower = .2f;

    TroopsDataContainer? friend;
    Vector2? stood;

    protected override int Counted => 4;

    protected override void OnInit() => Come();
    protected override void OnFinishNight() => stood = friend is { Unit: { } body } && body.Exists() ? body.Object.Position : null;

    protected override void OnStartDay()
    {
        Saved.count++;
        Come();
    }

    void Come()
    {
        friend = null;
        if (Saved.count > config.eStat) return;
        var power = ModeService.GetCurrentWorldMapConfig()?.RatePower is > 0 and var rate ? rate : leastPower;
        var place = stood ?? Hero.UnitTransform.Position + new Vector2(1.2f, 0);
        friend = BattleManager.SpawnKeeper(warden, power, place);
        PoolService.Spawn("GamePlay/Effect/effect_spawn", place);
    }
}

/// <summary>Troops that come from where the stranger stood.</summary>
abstract class Guests(StoryType type) : StoryBase(type)
{
    /// <summary>What is seen there, by day too.</summary>
    protected abstract string Door { get; }

    SceneObject? door;

    protected override void OnInit()
    {
        door = Assets.Load<Template>("GamePlay/Story/" + Door)?.Create();
        door?.Position = Place;
    }

    protected override void OnRemove() => door?.Destroy();

    protected static void Summon(float troop, int place = 0)
    {
        if (troop < GameConstant.UNIT_TYPE_CONVERT) return;
        if (BattleManager.SpawnAlly((int)troop, 1, Place + new Vector2((place % 4 - 1.5f) * .6f, -.5f)) is { } guest) PoolService.Spawn("GamePlay/Effect/effect_spawn", guest.UnitTransform.Position);
    }
}

/// <summary>All night they climb out of the ground, one after the other.</summary>
sealed class Story22() : Guests(StoryType.Story22)
{
    protected override string Door => "cellar";
    protected override void OnStartNight() => Climb().Forget("The open cellar");

    async Task Climb()
    {
        for (var night = ModeService.CurrentWave; BattleManager.IsNight && ModeService.CurrentWave == night && StoryService.Story == this;)
        {
            Summon(config.aStat, 1);
            Summon(config.bStat, 2);
            await Wait.Seconds(Math.Max(1, config.cStat), Clock.Scaled, SceneLoadAsync.WhileScene);
        }
    }
}

sealed class Story23() : Guests(StoryType.Story23)
{
    protected override string Door => "choir";

    protected override void OnStartNight()
    {
        for (var place = 0; place < (int)config.aStat; place++)
        {
            Summon(config.bStat, place);
            Summon(config.cStat, place);
        }
    }
}
