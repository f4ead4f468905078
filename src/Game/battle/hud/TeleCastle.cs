namespace Lanternhold;

/// <summary>By day it takes the hero to the keep at once, if he is not there already. Who fights his first battle has no way to go.</summary>
public sealed class TeleCastle : BattleListener
{
    /// <summary>In front of the gate, where neither he nor his health hides its sign.</summary>
    public static readonly Vector2 Door = new(0, -4);

    /// <summary>So near to it he is at home.</summary>
    const float there = 3;

    Button button = null!;

    public override void OnCreate()
    {
        Object.SetActive(false);
        Input.Happened += OnKey;
        button = Get<Button>()!;
        button.Clicked = ClickTeleCastle;
        foreach (var day in (ReadOnlySpan<EventId>)[EventName.GamePlay.AfterInitGamePlay, EventName.GamePlay.StartDay])
            Hear(day, () => Object.SetActive(!ModeService.IsShowBattleResult && !ModeService.IsFirstBattle && ModeService.CheckCondition(ModeCondition.HasMainBuilding)));
        foreach (var end in (ReadOnlySpan<EventId>)[EventName.GamePlay.FinishDay, EventName.GamePlay.Win, EventName.GamePlay.Lose]) Hear(end, () => Object.SetActive(false));
    }

    public override void OnFrame()
    {
        var isAway = BattleManager.mainHero is { } hero && BattleManager.mainBuilding is { } castle && Vector2.Distance(hero.UnitTransform.Position, castle.UnitTransform.Position + Door) > there;
        (button.interactable, button.blocks, button.opacity) = (isAway, isAway, isAway ? 1 : 0);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        Input.Happened -= OnKey;
    }

    /// <summary>The interface hears the key as long as there is a button. Who presses it at the keep means that, and where there is nothing to do he reads why.</summary>
    void OnKey(InputEvent e)
    {
        if (e.Kind != InputKind.KeyDown || e.Key != button.key || e.Repeats || !UILoader.IsNoModalShowed() || ModeService.IsShowBattleResult) return;
        if (!BattleManager.IsNight && KeyPresses.MeanKeep()) return;
        UILoader.ShowNotificationWithIcon(Texts.Get("battle", BattleManager.IsNight || !Object.ActiveSelf ? "to_keep_by_day" : "to_keep_there"), "stronghold");
    }

    static void ClickTeleCastle()
    {
        if (BattleManager.mainHero is not { } hero || BattleManager.mainBuilding is not { } castle) return;
        var place = castle.UnitTransform.Position + Door;
        PoolService.Spawn("GamePlay/Effect/effect_spawn", hero.UnitTransform.Position);
        hero.UnitTransform.Position = place;
        // whatever he was on his way to
        Joystick.RideTo(place);
        KeyPresses.MeanKeep();
        PoolService.Spawn("GamePlay/Effect/effect_spawn", place);
    }
}
