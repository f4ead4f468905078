namespace Lanternhold;

/// <summary>The player's settings. They are in force as soon as they are read or changed.</summary>
[Kept(DataPlayerType.PlayerSetting)]
public sealed class PlayerSetting : PlayerRecord
{
    [Key("0"), Range(0, 1)] public float musicVolume = 1;
    [Key("1"), Range(0, 1)] public float soundVolume = 1;
    /// <summary>Number of the language; 10 is English.</summary>
    [Key("2")] public int language = 10;
    /// <summary>Kept for older versions; the speed in force is that of <see cref="PlayerNewSpeedGame"/>.</summary>
    [Key("3")] public float speedInGame = 1;
    [Key("4")] public bool enableHpBar = true;
    [Key("5")] public bool enableShadow = true;
    /// <summary>Also where the machine could show them all; one that is too slow has fewer of them anyway.</summary>
    [Key("6")] public bool enableLimitVfx;
    [Key("7")] public bool enableHaptic = true;
    [Key("8")] public bool enablePauseAway = true;

    public override void OnLoad() => Apply();

    public void SetMusicVolume(float volume) => Set(_ => musicVolume = volume);
    public void SetSoundVolume(float volume) => Set(_ => soundVolume = volume);
    public void SetLanguage(int language) => Set(_ => this.language = language);

    internal void Set(Action<PlayerSetting> change)
    {
        change(this);
        Apply();
        Save();
    }

    void Apply()
    {
        Locale.Use(language);
        SoundManager.UpdateVolumes(soundVolume, musicVolume);
        PoolService.LimitEffects = enableLimitVfx;
        (World.Fine, World.HealthBars) = (enableShadow, enableHpBar);
    }
}

/// <summary>How fast battles run.</summary>
[Kept(DataPlayerType.PlayerSpeedGameNew)]
public sealed class PlayerNewSpeedGame : PlayerRecord
{
    /// <summary>1 for normal speed, 2 and 3 for the faster ones.</summary>
    [Key("0"), Range(1, 3)] public int speedGame = 1;
}
