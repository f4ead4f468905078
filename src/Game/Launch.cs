using System.Globalization;

namespace Lanternhold;

/// <summary>Where the window enters the game.</summary>
public static class Launch
{
    const string First = "SplashScene";

    /// <summary>The camps of the Long Walk have smaller numbers than any stage.</summary>
    const int Camps = 10000;

    /// <summary>What can be asked for, each with a value; <see cref="Start"/> does it.</summary>
    public static readonly (string Name, string Value, string Help)[] Switches =
    [
        ("--stage", "NUMBER", "the stage of the battle, such as 101003, or a camp of the Long Walk, such as 1006"),
        ("--window", "NAME", "shows that window over the home scene, with made-up content; nothing of it is saved"),
        ("--newcomer", "yes", "somebody new plays by himself, with clicks"),
        ("--workshop", "yes", "a hammer lies over the game: behind it, any state of it is some seconds away; what it does is saved"),
        ("--date", "DAY", "the game's calendar says that day, such as 2026-10-20: feasts are as they are then"),
        ("--only", "NUMBER", "the scenes Gloam, Bosses, Troops, Weapons, Perks, Favors and Pets show this one alone, Hold this building set"),
    ];

    /// <summary>Begins a run, makes the scenes known and opens the first, or the one that was asked for.</summary>
    public static void Start(string? scene = null, IReadOnlyList<string>? switches = null)
    {
        Host.Start((ulong)Environment.TickCount64);
        // made-up content is no part of anybody's save
        if (switches?.Contains("--window") == true) Preferences.Look();
        else Preferences.Open();
        if (DataPlayer.IsOfNewerGame) throw new NotSupportedException($"The saved games in {Home.Saves} were made by a newer Lanternhold, which can go on with them");
        string? Switch(string name) => switches?.SkipWhile(word => word != name).ElementAtOrDefault(1);
        var ahead = Switch("--date") is { } date ? DateTime.Parse(date, CultureInfo.InvariantCulture) - DateTime.UtcNow : TimeSpan.Zero;
        (TimeService.Zone, TimeService.Machine) = (TimeZoneInfo.Local, () => DateTime.UtcNow + ahead);
        // a server puts the clock right
        BackendManager.Begin();
        AppScenes.Register();
        BattleSceneInit.Register();
        // those who only play need none of these
        if (scene != null || switches is { Count: > 0 })
        {
            Showcase.Register();
            Scenery.Register();
        }
        if (switches?.Where((_, at) => at % 2 == 0).FirstOrDefault(static name => !Array.Exists(Switches, one => one.Name == name)) is { } other) throw new ArgumentException($"There is no switch {other}; --help lists them.");
        if (Switch("--window") is { } window) scene = WindowPreview.Register(window);
        if (int.TryParse(Switch("--stage"), out var stage)) ModeService.SetModeGamePlay(stage < Camps ? new AdventureModeInterface().On(stage) : new CampaignInterface(stage));
        if (int.TryParse(Switch("--only"), out var only)) Scenery.Only = only;
        if (Switch("--workshop") != null) Workshop.Open();
        if (Switch("--newcomer") != null) Newcomer.Play().Forget("The newcomer");
        if (scene != null && !Scenes.Names.Contains(scene)) throw new ArgumentException($"No scene is named \"{scene}\"; there are {string.Join(", ", Scenes.Names)}.");
        if (scene != null)
        {
            // the first scene asks what time it is, and hears the keys that go from window to window; who begins elsewhere needs both
            TimeService.Ask().Forget("The time");
            BackKeyManager.Start();
        }
        var opened = scene != null ? OpenUncovered(scene) : Scenes.Load(Scenes.Names.Contains(First) ? First : Scenes.Names.First());
        opened.Forget("The first scene did not open");
    }

    /// <summary>A scene that was asked for by name has no cover behind which to give back what making it has left: it does so once all stand in it.</summary>
    static async Task OpenUncovered(string scene)
    {
        const double made = 4;
        await Scenes.Load(scene);
        await Wait.Seconds(made, Clock.Unscaled);
        Memory.GiveBack();
    }
}
