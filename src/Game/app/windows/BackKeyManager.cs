namespace Lanternhold;

/// <summary>
/// What Escape does: close the foremost window; at home without one, what is being said, and then ask whether to leave the game; in a battle, pause it.
/// Other scenes have nothing to go back to.
/// </summary>
public static class BackKeyManager
{
    /// <summary>Seconds for which it waits until a window has come or gone.</summary>
    const float patience = 1.5f;

    /// <summary>It does something; that is to pause; and who pressed once more meanwhile wants to go on.</summary>
    static bool isPop, isPausing, isAgain;

    /// <summary>When it has closed a window last itself.</summary>
    static double closed;

    static BackKeyManager() => Host.AtEnd(() => (isPop, isPausing, isAgain, closed) = (false, false, false, 0));

    public static void Start()
    {
        Ui.Back = () => Press().Forget("The back key");
        // at home Tab goes to the doors, and arrows go on from there; in a battle they lead the hero, and each button has its key
        Ui.Goes = static key => UILoader.IsCovered && UILoader.TopModal is not { TakesKeys: true } || !SceneConstant.IsInAnyBattle && (key == Key.Tab || Ui.IsLed && key is Key.Up or Key.Down or Key.Left or Key.Right);
    }

    public static async Task Press()
    {
        isAgain |= isPausing;
        if (isPop) return;
        isPop = true;
        try
        {
            var closes = !Ui.TakesInput || SceneConstant.IsInHomeScene && UILoader.ClosedAt != closed && FirstSight.IsNew(UILoader.ClosedAt, FirstSight.Surprise);
            // what is told about a thing lies before its window
            if (TooltipView.IsRead)
            {
                TooltipView.Hush();
                return;
            }
            if (!await IsFree()) return;
            // what was just closed is not to be followed by a question; what was just opened is closed
            if (closes && (SceneConstant.IsInHomeScene ? IsAtHome : Foremost == null)) return;
            if (SceneConstant.IsInHomeScene) await AtHome();
            else if (SceneConstant.IsInAnyBattle) await InBattle();
            else if (SceneConstant.IsInMapEditor && Foremost is { } open) await open.OnPressPop();
        }
        finally { isPop = false; }
    }

    /// <summary>A press while a window comes or goes counts as soon as that is over.</summary>
    static async Task<bool> IsFree()
    {
        for (var until = Time.UnscaledNow + patience; !Ui.TakesInput || UILoader.IsWaiting || UILoader.IsInTransition; await Wait.Frames(1))
            if (Time.UnscaledNow > until) return false;
        return true;
    }

    /// <summary>No window is open at home.</summary>
    static bool IsAtHome => UILoader.TopModal == null && UILoader.TopScreen is null or { Object.Name: ScreenKey.MainMenu };

    static async Task AtHome()
    {
        if (UILoader.TopModal is { } modal)
        {
            if (modal.playsOut) return;
            await modal.OnPressPop();
            closed = UILoader.ClosedAt;
        }
        else if (!IsAtHome) await UILoader.TopScreen!.OnPressPop();
        else if (UILoader.TopScreen != null && !ShortNotificationView.Hush()) await AskQuit();
    }

    /// <summary>Asks whether to leave the game.</summary>
    public static Task AskQuit() => UILoader.ShowModal(ModalKey.Confirm,
        new ConfirmProperty(Texts.Get("common", "title_quit_game"), Texts.Get("common", SceneConstant.IsInAnyBattle ? "quit_battle_des" : "quit_game_des"), Host.AskQuit)
    {
        yesText = Texts.Get("common", "quit_yes"), noText = Texts.Get("common", "quit_no"), isHarmful = true,
    });

    /// <summary>Windows lie over what the scene itself shows.</summary>
    static IPressPopHandler? Foremost => UILoader.TopModal ?? UILoader.TopScreen ?? Scenes.FindAll<IPressPopHandler>().LastOrDefault();

    static async Task InBattle()
    {
        if (Foremost == null)
        {
            (isPausing, isAgain) = (true, false);
            try { await Pause(); }
            finally { isPausing = false; }
            if (!isAgain) return;
        }
        if (Foremost is { } open) await open.OnPressPop();
    }

    /// <summary>Pauses the battle, and asks whether to leave it.</summary>
    public static Func<Task> Pause { get; internal set; } = static () => Task.CompletedTask;

    /// <summary>Whoever closes the game in this battle goes on with it later.</summary>
    public static Func<bool> IsBattleKept { get; internal set; } = static () => false;

    /// <summary>Goes to another scene. It does nothing on the way.</summary>
    public static async Task Leave(string scene)
    {
        isPop = true;
        try { await SceneLoadAsync.LoadAndShowLoading(scene); }
        finally { isPop = false; }
    }
}
