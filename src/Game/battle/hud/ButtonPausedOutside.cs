namespace Lanternhold;

/// <summary>Pauses the battle; it is there from the second stage on, until the battle is decided.</summary>
public sealed class ButtonPausedOutside : BattleListener
{
    public override void OnCreate()
    {
        Hear(EventName.GamePlay.Lose, Hide);
        Hear(EventName.GamePlay.Win, Hide);
        Get<Button>()!.Clicked = () => BackKeyManager.Pause().Forget("The pause");
        if (ModeService.IsFirstBattle) Hide();
    }

    void Hide() => Object.SetActive(false);
}
