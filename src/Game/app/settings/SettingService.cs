namespace Lanternhold;

/// <summary>The player's settings, for all features.</summary>
public static class SettingService
{
    public static PlayerSetting setting => DataPlayer.GetModule<PlayerSetting>();
    public static PlayerNewSpeedGame newSpeedGame => DataPlayer.GetModule<PlayerNewSpeedGame>();

    public static float GetMussicVolume() => setting.GetMusicVolume();

    public static int GetSpeed() => newSpeedGame.dataBase.speedGame;

    public static void SetSpeed(int speedCount)
    {
        newSpeedGame.dataBase.speedGame = speedCount;
        newSpeedGame.Save();
    }

    /// <summary>The time scale of the chosen speed.</summary>
    public static float GetRealSpeed() => GetSpeed() switch { 2 => GameConstant.RealX2, 3 => GameConstant.RealX3, _ => 1 };

    public static bool GetEnableHpBar() => setting.dataBase.enableHpBar;
    public static bool GetEnableShadow() => setting.dataBase.enableShadow;
    public static bool GetEnableLimitVfx() => setting.dataBase.enableLimitVfx;
    public static bool GetEnableHaptic() => setting.dataBase.enableHaptic;

    public static void SetEnableHpBar(bool isOn) => setting.Set(() => setting.dataBase.enableHpBar = isOn);
    public static void SetEnableShadow(bool isOn) => setting.Set(() => setting.dataBase.enableShadow = isOn);
    public static void SetEnableLimitVfx(bool isOn) => setting.Set(() => setting.dataBase.enableLimitVfx = isOn);
    public static void SetEnableHaptic(bool isOn) => setting.Set(() => setting.dataBase.enableHaptic = isOn);
}
