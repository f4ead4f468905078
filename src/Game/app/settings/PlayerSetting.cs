namespace Lanternhold;

public sealed class SettingData : DataBase
{
    [Key("0")] public float musicVolume = 1;
    [Key("1")] public float soundVolume = 1;
    /// <summary>Number of the language; 10 is English.</summary>
    [Key("2")] public int language = 10;
    /// <summary>Kept for older versions; the speed in force is that of <see cref="PlayerNewSpeedGame"/>.</summary>
    [Key("3")] public float speedInGame = 1;
    [Key("4")] public bool enableHpBar = true;
    [Key("5")] public bool enableShadow = true;
    [Key("6")] public bool enableLimitVfx = true;
    [Key("7")] public bool enableHaptic = true;
}

public sealed class PlayerSetting : DataPlayerBaseGeneric<SettingData>
{
    public PlayerSetting() => type = DataPlayerType.PlayerSetting;

    // also after loading: sound and effects follow the settings from the start
    protected override void Validate() => Apply();

    public float GetMusicVolume() => dataBase.musicVolume;
    public float GetSoundVolume() => dataBase.soundVolume;
    public int GetLanguage() => dataBase.language;

    public void SetMusicVolume(float volume) => Set(() => dataBase.musicVolume = volume);
    public void SetSoundVolume(float volume) => Set(() => dataBase.soundVolume = volume);
    public void SetLanguage(int language) => Set(() => dataBase.language = language);

    internal void Set(Action change)
    {
        change();
        Apply();
        Save();
    }

    void Apply()
    {
        SoundManager.UpdateVolumes(dataBase.soundVolume, dataBase.musicVolume);
        PoolService.LimitEffects = dataBase.enableLimitVfx;
        (World.Shadows, World.HealthBars) = (dataBase.enableShadow, dataBase.enableHpBar);
    }
}

public sealed class SpeedGameData
{
    /// <summary>1 for normal speed, 2 and 3 for the faster ones.</summary>
    [Key("0")] public int speedGame = 1;
}

/// <summary>How fast battles run.</summary>
public sealed class PlayerNewSpeedGame : DataPlayerBaseGeneric<SpeedGameData>
{
    public PlayerNewSpeedGame() => type = DataPlayerType.PlayerSpeedGameNew;
}
