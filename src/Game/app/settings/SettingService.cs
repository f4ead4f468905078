namespace Lanternhold;

/// <summary>The player's settings, for all features.</summary>
public static class SettingService
{
    public static PlayerSetting setting => Player.Get<PlayerSetting>();

    public static float GetMussicVolume() => setting.musicVolume;

    public static int GetSpeed() => IsCalm ? 1 : Player.Get<PlayerNewSpeedGame>().speedGame;

    public static void SetSpeed(int speedCount)
    {
        IsCalm = false;
        Player.Change<PlayerNewSpeedGame>().speedGame = speedCount;
    }

    /// <summary>Somebody has come whom nobody should miss: normal speed, until the player chooses again, a new day begins or the battle ends.</summary>
    public static bool IsCalm { get; set; }

    static SettingService() => Host.AtEnd(static () => IsCalm = false);

    /// <summary>The time scale of the chosen speed.</summary>
    public static float GetRealSpeed() => RealSpeed(GetSpeed());
    static float RealSpeed(int speedCount) => speedCount switch { 2 => GameConstant.RealX2, 3 => GameConstant.RealX3, _ => 1 };

    /// <summary>As the player's language writes it: "1.4×" or "1,4×".</summary>
    public static string NameOfSpeed(int speedCount) => $"{RealSpeed(speedCount)}×";

    public static bool GetEnableHpBar() => setting.enableHpBar;
    public static bool GetEnableShadow() => setting.enableShadow;
    public static bool GetEnableLimitVfx() => setting.enableLimitVfx;
    public static bool GetEnableHaptic() => setting.enableHaptic;

    /// <summary>Whether a battle pauses while its window is not in front.</summary>
    public static bool GetEnablePauseAway() => setting.enablePauseAway;

    public static void SetEnableHpBar(bool isOn) => setting.Set(setting => setting.enableHpBar = isOn);
    public static void SetEnableShadow(bool isOn) => setting.Set(setting => setting.enableShadow = isOn);
    public static void SetEnableLimitVfx(bool isOn) => setting.Set(setting => setting.enableLimitVfx = isOn);
    public static void SetEnableHaptic(bool isOn) => setting.Set(setting => setting.enableHaptic = isOn);
    public static void SetEnablePauseAway(bool isOn) => setting.Set(setting => setting.enablePauseAway = isOn);
}
