namespace Lanternhold;

/// <summary>
/// The very first evening, before the first day: the hero comes home, the keep stands, and a few are at the door already. They come when he rides on,
/// and without him after a while; the keep is done with them alone.
/// </summary>
public sealed class TutorialCampaignManager : BattleListener
{
    /// <summary>From where the hero comes, in an upright window and in a wide one: he sees the lantern. From where the guests come, and how far he has ridden then.</summary>
    [Field] public Vector2 upright = new(0, -9), wide = new(0, -6), door = new(0, 10);
    [Field] public float ride = 2;

    /// <summary>Seconds after which they come anyway.</summary>
    [Field] public float patience = 9;

    [Field(Names = typeof(Unit))] public int enemyId = 11001;
    [Field] public int number = 4;
    [Field] public float delay = .8f;

    internal sealed class Service() : BattleService(Plan);

    bool isNight, haveCome;
    Vector2 start;
    double since;

    /// <summary>A battle that was closed in that evening begins with it again.</summary>
    static void Plan()
    {
        FirstBattle.IsEvening = FirstBattle.IsOn && TutorialContainer.IsTeaching && !Player.Get<PlayerTutorial>().IsPassed(TutorialStep.tut_1_try_move)
            && (!ResumeCampaignService.IsResumed || Player.Get<PlayerResumeCampaign>().IsUntouched);
        if (FirstBattle.IsEvening) BattleDay.At(Beginning.Buildings, static () => Assets.Load<Template>("Tutorial/first_battle")!.Create());
    }

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.StartNight, () => (isNight, since) = (true, Time.Now));
        Hear(EventName.GamePlay.WinWave, Object.Destroy);
        if (BattleManager.mainHero is { } hero) hero.UnitTransform.Position = start = Wide.IsNow ? wide : upright;
        CameraFollow.Instance?.ForceUpdatePosition();
        if (BuildingService.Keep is { Level: 0 } keep && BuildingService.Choices(keep) is [var form, ..]) BuildingService.Build(keep, form);
        EventGamePlayManager.Emit(EventName.GamePlay.FinishDay);
    }

    public override void OnFrame()
    {
        if (!isNight || haveCome || Time.Now < since + patience && !(Rider.Position is { } rider && Vector2.Distance(rider, start) > ride)) return;
        haveCome = true;
        var place = new SceneObject("door", Object) { Position = door }.Add<SpawnPoint>();
        var guests = new EnemyData { enemyId = enemyId, enemyLevel = 1, spawnNumber = number, spawnDelay = delay, indicatorTime = .5f };
        new SpawnPointThread(guests, place, static () => BattleManager.IsSpawnEnemySuccess = true).Start();
    }
}
