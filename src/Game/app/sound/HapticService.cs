namespace Lanternhold;

public enum HapticKind { Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact }

/// <summary>
/// Lets the device tremble, where it can. A desktop cannot: there the calls are only counted.
/// What would fire on every frame, like the hero's steps, is held to a pace of its own.
/// </summary>
public static class HapticService
{
    static readonly int[] played = new int[7];
    static double _disturbTimeHeroMove, _disturbTimeHeroRegen, _disturbTimeTroopMeleeCombat, _disturbTimeTroopRangeCombat, _disturbTimeTroopMove, _disturbTimeFishMove;

    static HapticService() => Host.AtEnd(() =>
    {
        Array.Clear(played);
        _disturbTimeHeroMove = _disturbTimeHeroRegen = _disturbTimeTroopMeleeCombat = _disturbTimeTroopRangeCombat = _disturbTimeTroopMove = _disturbTimeFishMove = 0;
    });

    public static bool IsHapticEnabled
    {
        get => SettingService.GetEnableHaptic();
        set => SettingService.SetEnableHaptic(value);
    }

    /// <summary>How often a pattern was played in this run.</summary>
    public static int Played(HapticKind kind) => played[(int)kind];

    public static bool CanPlay() => IsHapticEnabled;

    public static void PlaySelection() => Play(HapticKind.Selection);
    public static void PlaySuccess() => Play(HapticKind.Success);
    public static void PlayWarning() => Play(HapticKind.Warning);
    public static void PlayFailure() => Play(HapticKind.Failure);
    public static void PlayLight() => Play(HapticKind.LightImpact);
    public static void PlayMedium() => Play(HapticKind.MediumImpact);
    public static void PlayHeavy() => Play(HapticKind.HeavyImpact);

    /// <summary>An unknown kind feels like a selection.</summary>
    public static void PlayHapticTypes(HapticKind type) => Play(Enum.IsDefined(type) ? type : HapticKind.Selection);

    public static void PlayHeroMoveHaptic() => AtPace(HapticKind.LightImpact, 0.5f, ref _disturbTimeHeroMove);
    public static void PlayHeroRegenHaptic() => AtPace(HapticKind.MediumImpact, 0.2f, ref _disturbTimeHeroRegen);
    public static void PlayMeleeCombatHaptic() => AtPace(HapticKind.LightImpact, 1, ref _disturbTimeTroopMeleeCombat);
    public static void PlayRangeCombatHaptic() => AtPace(HapticKind.LightImpact, 1, ref _disturbTimeTroopRangeCombat);
    public static void PlayTroopMoveHaptic() => AtPace(HapticKind.LightImpact, 1, ref _disturbTimeTroopMove);
    public static void PlayFishMoveHaptic() => AtPace(HapticKind.LightImpact, 0.5f, ref _disturbTimeFishMove);

    static void Play(HapticKind kind)
    {
        if (CanPlay()) played[(int)kind]++;
    }

    static void AtPace(HapticKind kind, float interval, ref double next)
    {
        if (!CanPlay() || Time.UnscaledNow < next) return;
        Play(kind);
        next = Time.UnscaledNow + interval;
    }
}
