using System.Reflection;

namespace Lanternhold;

public sealed class EnvironmentBattleFactory : FactoryGeneric<EnvironmentBattleType, EnvironmentBattleBase>;

/// <summary>
/// What the weather does in each night of a battle. Members say what happens, and warn before it hurts; their public fields are the numbers of
/// their row, by name. How the night looks in it stands in assets/Graphics/light.json.
/// </summary>
public abstract class EnvironmentBattleBase : DataWithOption<EnvironmentBattleType>, ISource
{
    readonly List<ProgressThread> timers = [];
    readonly Listeners battle;
    CancellationTokenSource? night;

    protected EnvironmentBattleBase(EnvironmentBattleType type)
    {
        this.type = type;
        battle = new() { { EventName.GamePlay.StartNight, StartNight }, { EventName.GamePlay.WinWave, EndNight }, { EventName.GamePlay.LoseInNight, EndNight }, { EventName.GamePlay.FinishNight, EndNight } };
    }

    internal IEnumerable<FieldInfo> Numbers => GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly);

    public void Init(EnvironmentBattleConfig config)
    {
        foreach (var number in Numbers)
            if (Array.Find(config.statConfigs, stat => stat.environmentNameStat == number.Name) is { } stat)
                number.SetValue(this, Convert.ChangeType(stat.environmentStatValue * (stat.scaleStat == 1 ? ModeService.MapsPassed : 1), number.FieldType));
        SourceService.AddSource(this);
        battle.Begin(EventGamePlayManager);
    }

    public void Remove()
    {
        SourceService.RemoveSource(this);
        battle.End();
        EndNight();
    }

    void StartNight()
    {
        EndNight();
        night = new();
        SoundManager.PlayWeather($"environment_{(int)type}");
        OnStartNight();
    }

    void EndNight()
    {
        if (night == null) return;
        night.Cancel();
        night = null;
        foreach (var timer in timers) timer.Dispose();
        timers.Clear();
        SoundManager.StopWeather();
        OnFinishNight();
    }

    /// <summary>From nightfall until the wave is won, or the castle lost.</summary>
    protected bool Rages => night != null;

    protected abstract void OnStartNight();
    protected virtual void OnFinishNight() { }

    // ---- what members are made of

    /// <summary>Hears the battle, by day too.</summary>
    protected void Hear(EventId name, Action listener) => battle.Add(name, listener);

    /// <summary>Again and again until the night is over, for the first time after one interval.</summary>
    protected void Each(float seconds, Action act) => timers.Add(ThreadService.IntervalInBattle(null, seconds, $"{type}").Subscribe(act).Start());

    /// <summary>Waits in game time. Whatever was to follow does not come once the night is over.</summary>
    protected Task Pause(float seconds) => Wait.Seconds(seconds, Clock.Scaled, night!.Token);

    /// <summary>One of the objects of this weather, such as "0_indicator". None while a boss sends the hero somewhere, or waits to be struck: that ground is the boss's.</summary>
    protected BattleComponent? Lay(string part, Vector2 place, float radius, Action<UnitBattleInterface>? met = null)
    {
        if (BossTrick.OwnsGround) return null;
        var thing = PoolService.Spawn<BattleComponent>($"GamePlay/Environment/environment_{(int)type}_{part}", place);
        thing.StartLogic(null, OnTriggerAction: met, radius: radius);
        return thing;
    }

    /// <summary>Nobody did it, so nobody is thanked for it.</summary>
    protected static void Hurt(UnitBattleInterface unit, float damage) { if (!IsSpared(unit)) BattleManager.TakeDamageRaw(damage, unit); }

    /// <summary>What falls around the hero he can keep away from the town, but not in the night of a boss, who says where he has to be.</summary>
    protected static bool IsSpared(UnitBattleInterface unit) => unit.UnitId.IsBuilding() && BattleManager.CheckBossContainInWave();

    /// <summary>Who flies does not step into anything.</summary>
    protected static bool IsOnFoot(UnitBattleInterface unit) => unit is HeroDataContainer hero ? !hero.IsFlying : !unit.UnitId.Is(UnitTag.Fly);

    // ---- in the list of what is at work

    public SourceType SourceType => SourceType.Environment;
    public int Rarity => 1;
    public string GetIconPath() => $"Graphics/IconEnvironment/icon_environment_{(int)type}";
    public string GetLocalizeName() => Texts.Get("environment", $"environment_{(int)type}");
    public string GetLocalizeDes() => Texts.Get("environment", $"environment_des_{(int)type}");
}
