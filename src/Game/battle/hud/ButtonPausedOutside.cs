namespace Lanternhold;

/// <summary>Pauses the battle until it is decided. In the very first one there is no pause yet: a gear in its place stops it, for whoever wants silence, a break or to leave.</summary>
public sealed class ButtonPausedOutside : BattleListener
{
    public override void OnCreate()
    {
        Hear(EventName.GamePlay.Lose, Hide);
        Hear(EventName.GamePlay.Win, Hide);
        var button = Get<Button>()!;
        if (ModeService.IsFirstBattle) (button.icon, button.key) = ("gear", Key.None);
        button.Clicked = () => (ModeService.IsFirstBattle ? Settings() : BackKeyManager.Pause()).Forget("The pause");
    }

    static async Task Settings()
    {
        ModeService.Pause();
        await UILoader.ShowModal(ModalKey.Setting);
        await Wait.Until(UILoader.IsNoModalShowed, SceneLoadAsync.WhileScene);
        ModeService.GoOn();
    }

    void Hide() => Object.SetActive(false);
}
