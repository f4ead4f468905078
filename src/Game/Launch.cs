using System.Globalization;

namespace Lanternhold;

/// <summary>Where the window enters the game.</summary>
public static class Launch
{
    const string First = "SplashScene";

    /// <summary>The camps of the Long Walk have smaller numbers than any stage.</summary>
    const int Camps = 10000;

    /// <summary>What can be asked for, each with a value, and what it changes of the run that begins.</summary>
    public static readonly (string Name, string Value, string Help, Action<Beginning, string> Do)[] Switches =
    [
        ("--stage", "NUMBER", "the stage of the battle, such as 101003, or a camp of the Long Walk, such as 1006",
            static (run, stage) => run.Ready += () => ModeService.SetModeGamePlay(ModeOf(int.Parse(stage)))),
        ("--window", "NAME", "shows that window over the home scene, with made-up content; nothing of it is saved",
            static (run, window) => (run.Scene, run.Read) = (WindowPreview.Register(window), static () => Preferences.Look())),
        ("--newcomer", "yes", "somebody new plays by himself, with clicks", static (run, _) => run.Ready += static () => Newcomer.Play().Forget("The newcomer")),
        ("--workshop", "yes", "a hammer lies over the game: behind it, any state of it is some seconds away; what it does is saved", static (run, _) => run.Ready += Workshop.Open),
        ("--date", "DAY", "the game's calendar says that day, such as 2026-10-20: feasts are as they are then",
            static (run, date) => run.Ahead = DateTime.Parse(date, CultureInfo.InvariantCulture) - DateTime.UtcNow),
        ("--only", "NUMBER", "what a scene shows alone, or how far it has come: an enemy in Gloam, a building set in Hold, a level in Morning", static (_, only) => Scenery.Only = int.Parse(only)),
    ];

    /// <summary>How a run begins, unless a switch wants something else.</summary>
    public sealed class Beginning
    {
        public string? Scene { get; set; }

        /// <summary>Reads what the player has.</summary>
        public Action Read { get; set; } = static () => Preferences.Open();

        /// <summary>How far the game's calendar is before the machine's.</summary>
        public TimeSpan Ahead { get; set; }

        /// <summary>Done when the scenes are known, before the first opens.</summary>
        public Action? Ready { get; set; }
    }

    /// <summary>Begins a run, makes the scenes known and opens the first, or the one that was asked for.</summary>
    public static void Start(string? scene = null, IReadOnlyList<string>? switches = null)
    {
        Host.Start((ulong)Environment.TickCount64);
        var run = new Beginning { Scene = scene };
        foreach (var asked in (switches ?? []).Chunk(2))
        {
            if (Array.Find(Switches, one => one.Name == asked[0]).Do is not { } change) throw new ArgumentException($"There is no switch {asked[0]}; --help lists them.");
            change(run, asked is [_, var value] ? value : throw new ArgumentException($"{asked[0]} needs a value; --help says which."));
        }
        run.Read();
        Input.Recall();
        if (DataPlayer.IsOfNewerGame) throw new NotSupportedException($"The saved games in {Home.Saves} were made by a newer Lanternhold, which can go on with them");
        (TimeService.Zone, TimeService.Machine) = (TimeZoneInfo.Local, () => DateTime.UtcNow + run.Ahead);
        // a server puts the clock right
        BackendManager.Begin();
        AppScenes.Register();
        BattleSceneInit.Register();
        // those who only play need none of these
        if (scene != null || switches is { Count: > 0 }) Scenery.Register();
        run.Ready?.Invoke();
        if (run.Scene is { } name)
        {
            if (!Scenes.Names.Contains(name)) throw new ArgumentException($"No scene is named \"{name}\"; there are {string.Join(", ", Scenes.Names)}.");
            // the first scene asks what time it is, and hears the keys that go from window to window; who begins elsewhere needs both
            TimeService.Ask().Forget("The time");
            BackKeyManager.Start();
            ManyGlowstones.Start();
            Prices.Start();
        }
        var opened = run.Scene != null ? OpenUncovered(run.Scene) : Scenes.Load(Scenes.Names.Contains(First) ? First : Scenes.Names.First());
        opened.Forget("The first scene did not open");
    }

    static IModeGamePlay ModeOf(int stage) => stage < Camps ? new AdventureModeInterface().On(stage) : new CampaignInterface(stage);

    /// <summary>A scene that was asked for by name has no cover behind which to give back what making it has left: it does so once all stand in it.</summary>
    static async Task OpenUncovered(string scene)
    {
        const double made = 4;
        await Scenes.Load(scene);
        await Wait.Seconds(made, Clock.Unscaled);
        Memory.GiveBack();
    }
}
