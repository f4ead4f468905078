namespace Lanternhold;

/// <summary>Under the enemy whom the player has pressed, for as long as the hero goes after him.</summary>
public sealed class PreyMark : Component
{
    UnitBattleInterface? prey;

    public static void Show(UnitBattleInterface prey)
    {
        if (PoolService.Spawn<PreyMark>("GamePlay/Misc/prey", prey.UnitTransform.Position) is not { } mark) return;
        mark.prey = prey;
        mark.Object.Swell(1.5f, .3f).On(Clock.Unscaled);
    }

    public override void OnLateFrame()
    {
        if (prey == null || Joystick.Prey != prey) Object.SetActive(false);
        else Object.Position = prey.UnitTransform.Position;
    }
}
