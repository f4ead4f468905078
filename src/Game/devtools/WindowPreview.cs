namespace Lanternhold;

/// <summary>
/// Shows any window over the home scene, filled with made-up content: <c>./play --window screen_confirm</c> One of a feast is seen in the middle of that,
/// or on the day that --date names, by somebody who has taken part so far.
/// </summary>
public static class WindowPreview
{
    const string scene = "WindowPreview";

    const string sentence = "The Gloam will blow out the lantern. You keep 36 gold, the 5 Oil are gone.";

    /// <summary>Seconds for each of several windows.</summary>
    const float turn = 3;

    /// <summary>Of each money of a feast.</summary>
    const float some = 120;

    [Switch("--window", "NAME", "shows that window over the home scene, with made-up content, or NAME,NAME for three seconds each; nothing of it is saved")]
    static void Begin(Launch.Beginning run, string window) => (run.Scene, run.Read) = (Register(window, run), static () => Preferences.Look());

    /// <summary>The name of the scene that shows it.</summary>
    public static string Register(string? window, Launch.Beginning? run = null)
    {
        Scenes.Register(scene, () =>
        {
            DataPlayer.InitNew();
            TimeService.Ask().Forget();
            foreach (var money in (MoneyType[])[MoneyType.Gold, MoneyType.Gem, MoneyType.Stamina, MoneyType.ResearchPoint, MoneyType.WeaponScroll, MoneyType.GoldenItemKey]) MoneyService.SetOne(money, 1280);
            // --stage shows the windows before a battle as they are there
            WorldMapService.playerWorldMap.AddStageInfo(ModeService.CurrentStage, StageStatus.Open);
            WorldMapService.SetStagePlaying(ModeService.CurrentStage);
            var (windows, hasDate) = ((window ?? ModalKey.Confirm).Split(','), run is { Ahead.Ticks: not 0 });
            if ((FeastOf(windows[0]) ?? (hasDate ? EventService.Current?.EventType : null)) is { } feast) Celebrate(feast, hasDate);
            UILoader.ShowScreen(ScreenKey.MainMenu).Forget();
            Show(windows).Forget("The preview");
        });
        return scene;
    }

    static async Task Show(string[] windows)
    {
        foreach (var window in windows)
        {
            if (window != windows[0]) { await Wait.Seconds(turn, Clock.Unscaled); UILoader.RemoveAllModals(); }
            Open(window).Forget(window);
        }
    }

    /// <summary>The feast that a window belongs to.</summary>
    public static GameEvent.EventType? FeastOf(string window) => (Features.Behind(window) as FeastWay)?.Feast
        ?? FeastFeature.All.Where(feast => window.StartsWith(feast.Window, StringComparison.Ordinal)).MaxBy(static feast => feast.Window.Length)?.Feast;

    /// <summary>The player is in the middle of a feast: some of its errands were paid, some wait to be, some were begun.</summary>
    public static void Celebrate(GameEvent.EventType feast, bool hasDate = false)
    {
        if (!hasDate && EventService.GetEvent(feast) is { } run) Workshop.MoveClock((run.StartTime + run.EndTime) / 2 - TimeService.GetCurrentTimeGmt0());
        Veteran.Live();
        foreach (var left in EventService.Rows(feast).SelectMany(static row => row.leftovers).Where(static left => left.gold > 0)) MoneyService.SetOne(left.money, some);
        FeastFeature.All.First(one => one.Feast == feast).Halfway();
        foreach (var list in QuestService.All.Where(list => list.Line.Feast == feast))
            foreach (var (i, errand) in list.GetListQuest().Index())
            {
                list.AddQuestProgress(errand, Math.Max(1, errand.required * (i % 4) / 3), []);
                if (i % 8 == 7) list.baseQuest[errand.id].state = QuestState.Claimed;
            }
    }

    /// <summary>Opens a window of either sort.</summary>
    public static Task Open(string key)
    {
        if (key == "screen_waiting") { UILoader.ShowWaitingScreenLogin(float.PositiveInfinity); return Task.CompletedTask; }
        var kind = KindOf(key);
        return kind.IsAssignableTo(typeof(ScreenCommon)) ? UILoader.ShowScreen(key) : UILoader.ShowModal(key, Property(kind), showWithAnimation: true);
    }

    /// <summary>The class of a window; a plain window where the template is none.</summary>
    public static Type KindOf(string key)
    {
        var made = Assets.Load<Template>("Screen/" + key)?.Create(active: false);
        var kind = made?.Get<Window>()?.GetType() ?? typeof(Group);
        made?.Destroy();
        return kind;
    }

    /// <summary>Something for a window to show; null for one that needs nothing.</summary>
    public static object? Property(Type window)
    {
        for (var type = window; type != null; type = type.BaseType)
            if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(ModalGeneric<>)) return Make(type.GetGenericArguments()[0], "");
        return null;
    }

    static object? Make(Type type, string name)
    {
        if (Features.Preview(type) is { } sample) return sample;
        if (type == typeof(string)) return name.Contains("title", StringComparison.OrdinalIgnoreCase) ? "Leave the night?" : name.EndsWith("Text") ? null : sentence;
        if (type == typeof(Resource)) return new Resource(MoneyType.Gold, 1200);
        if (type == typeof(Reward)) return Rewards()[0];
        if (type == typeof(Reward[])) return Rewards();
        if (type == typeof(Resource[])) return Rewards().Select(reward => reward.GetResource()).ToArray();
        if (type.IsAssignableTo(typeof(Delegate)) || type == typeof(object)) return null;
        if (type.IsValueType) return type == typeof(int) ? 3 : type == typeof(float) ? 12.5f : Activator.CreateInstance(type);
        if (type.GetConstructors().Where(made => made.GetParameters() is not [var only] || only.ParameterType != type).MaxBy(made => made.GetParameters().Length) is not { } constructor) return null;
        return constructor.Invoke([.. constructor.GetParameters().Select(part => Make(part.ParameterType, part.Name ?? ""))]);
    }

    static Reward[] Rewards() => [new(MoneyType.Gold, 1200), new(MoneyType.Gem, 20), new(MoneyType.Stamina, 5)];
}
