namespace Lanternhold;

/// <summary>Opens the small map, once the first stage is won. There is none where all who come are seen anyway.</summary>
public sealed class ButtonMiniMap : BattleListener
{
    /// <summary>Kept when the player has been told what it is for. Seconds until a morning has shown what it brings.</summary>
    const string told = "map_told";
    const float calm = 1.5f;

    public override void OnCreate()
    {
        Get<Button>()!.Clicked = static () => Open().Forget("The small map");
        Hear(EventName.GamePlay.AfterInitGamePlay, () => Object.SetActive(WorldMapService.IsPassed(WorldMapService.firstStage) && ModeService.CheckCondition(ModeCondition.ShowEnemyIndicator)));
        Hear(EventName.GamePlay.StartDay, () => Tell().Forget("A word about the small map"));
        foreach (var end in (ReadOnlySpan<EventId>)[EventName.GamePlay.Win, EventName.GamePlay.Lose]) Hear(end, () => Object.SetActive(false));
        Object.SetActive(false);
    }

    /// <summary>The sheet of a building would lie on it.</summary>
    static async Task Open()
    {
        if (UILoader.TopModal is PickStraitManager sheet) await sheet.OnPressPop();
        await UILoader.ShowModal(ModalKey.MiniMap, showWithAnimation: false);
    }

    /// <summary>On the first calm morning with soldiers.</summary>
    async Task Tell()
    {
        if (Preferences.GetInt(told) != 0 || MiniMapService.GetListBuildingTroop().Count == 0) return;
        await Wait.Seconds(calm, Clock.Unscaled, WhileAlive);
        await Wait.Until(static () => UILoader.IsNoModalShowed(), WhileAlive);
        if (BattleManager.IsNight || !Object.ActiveInHierarchy || Preferences.GetInt(told) != 0) return;
        Preferences.Set(told, 1);
        Object.Swell(1.2f, .5f);
        // beside the map it would lie on what he wants to build
        UILoader.ShowNotificationWithIcon($"{Texts.Get("mini_map", "name")}: {Texts.Get("mini_map", "about")}", "map");
    }
}
