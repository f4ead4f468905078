using System.Globalization;

namespace Lanternhold;

/// <summary>Where the window enters the game.</summary>
public static class Launch
{
    const string First = "SplashScene";

    /// <summary>The camps of the Long Walk have smaller numbers than any stage.</summary>
    const int Camps = 10000;

    /// <summary>What can be asked for, each with a value, and what it changes of the run that begins: found because it is there.</summary>
    public static IEnumerable<(string Name, string Value, string Help, Action<Beginning, string> Do)> Switches =>
        Types.Marked<SwitchAttribute>(typeof(Launch).Assembly).Select(static one => (one.Mark.Name, one.Mark.Value, one.Mark.Help, one.Method.CreateDelegate<Action<Beginning, string>>()));

    [Switch("--stage", "NUMBER", "the stage of the battle, such as 101003, or a camp of the Long Walk, such as 1006")]
    static void Choose(Beginning run, string stage) => run.Ready += () => ModeService.SetModeGamePlay(ModeOf(int.Parse(stage)));

    [Switch("--date", "DAY", "the game's calendar says that day, such as 2026-10-20: feasts are as they are then")]
    static void Travel(Beginning run, string date) => run.Ahead = DateTime.Parse(date, CultureInfo.InvariantCulture) - DateTime.UtcNow;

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
        // those who only play need no look at them
        var known = switches is { Count: > 0 } ? Switches.ToList() : [];
        foreach (var asked in (switches ?? []).Chunk(2))
        {
            if (known.Find(one => one.Name == asked[0]).Do is not { } change) throw new ArgumentException($"There is no switch {asked[0]}; --help lists them.");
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

/// <summary>A switch of the command line, beside what it is for: <c>[Switch("--only", "NUMBER", "what a scene shows alone")] static void ShowOnly(Launch.Beginning run, string only) => ...</c></summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class SwitchAttribute(string name, string value, string help) : Attribute
{
    public string Name => name;
    public string Value => value;
    public string Help => help;
}
