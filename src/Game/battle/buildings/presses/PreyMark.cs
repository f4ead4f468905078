namespace Lanternhold;

/// <summary>Under the enemy whom the player has pressed, and then under the next one, for as long as the hero goes after them.</summary>
public sealed class PreyMark : Component
{
    static PreyMark? shown;

    static PreyMark() => Host.AtEnd(static () => shown = null);

    public static void Show(UnitBattleInterface prey)
    {
        if (shown.Exists()) shown.Object.SetActive(false);
        shown = PoolService.Spawn<PreyMark>("GamePlay/Misc/prey", prey.UnitTransform.Position);
        shown?.Object.Swell(1.5f, .3f).On(Clock.Unscaled);
    }

    public override void OnLateFrame()
    {
        if (Joystick.Prey is { } prey) Object.Position = prey.UnitTransform.Position;
        else Object.SetActive(false);
    }
}
