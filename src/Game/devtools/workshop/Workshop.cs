using System.Globalization;

namespace Lanternhold;

public static partial class ModalKey { public const string Cheat = "screen_cheat"; }

/// <summary>
/// Something that those who make the game can have done at once.
/// <code>new("Battle", "Silver", ["amount"], words => EconomyInGameService.AddCoin(Number(words[0])))</code>
/// What it does goes through the same services as play. A word that doesn't fit is named to whoever typed it, and nothing happens.
/// </summary>
/// <param name="Tab">Where it stands; see <see cref="Workshop.Tabs"/>.</param>
/// <param name="Fields">What has to be said for it. Names of things in the game may be typed in any case.</param>
public sealed record Command(string Tab, string Title, string[] Fields, Action<string[]> Run)
{
    /// <summary>What stands in the fields at first.</summary>
    public string[] Texts { get; init; } = [];

    public Command(string tab, string title, Action run) : this(tab, title, [], _ => run()) { }
}

/// <summary>
/// The workshop: <c>./play --workshop yes</c> lays a hammer over the game, behind which every state of it is some seconds away.
/// Without that switch there is no way in. A command is a line in one of the tables beside this file.
/// </summary>
public static partial class Workshop
{
    public const string Common = "Common", Money = "Money", Things = "Things", Battle = "Battle", Campaign = "Campaign", Modes = "Modes", Feasts = "Feasts", Sights = "Scenes";
    public static readonly string[] Tabs = [Common, Money, Things, Battle, Campaign, Modes, Feasts, Sights];

    /// <summary>The tables, in the order of their tabs.</summary>
    public static IReadOnlyList<Command> All => [.. CommonCommands, .. MoneyCommands, .. ThingCommands, .. BattleCommands, .. CampaignCommands, .. ModeCommands, .. FeastCommands, .. SceneCommands];

    /// <summary>So many are found at once.</summary>
    const int most = 40;

    /// <summary>Those of a tab, or all with these letters in their title, and then the windows, too.</summary>
    public static IEnumerable<Command> Find(string tab, string search) => search == "" ? All.Where(command => command.Tab == tab)
        : All.Concat(WindowCommands).Where(command => $"{command.Tab} {command.Title}".Contains(search, StringComparison.OrdinalIgnoreCase)).Take(most);

    /// <summary>Does it, or says what is wrong with the words.</summary>
    public static void Do(Command command, string[] words)
    {
        try { command.Run(words); }
        catch (FormatException cause)
        {
            UILoader.ShowNotification(cause.Message);
            return;
        }
        UILoader.ShowNotification($"{command.Title}: done");
    }

    // ---- words

    static float Number(string word) =>
        float.TryParse(word, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number) ? number : throw new FormatException($"\"{word}\" is no number");

    public static int Whole(string word) => int.TryParse(word, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"\"{word}\" is no whole number");

    /// <summary>By name or number.</summary>
    static T One<T>(string word) where T : struct, Enum => Enum.TryParse<T>(word, ignoreCase: true, out var one) && Enum.IsDefined(one) ? one
        : throw new FormatException($"There is no {typeof(T).Name} \"{word}\"; near it: {string.Join(", ", Enum.GetNames<T>().Where(name => name.Contains(word, StringComparison.OrdinalIgnoreCase)).Take(6))}");

    static bool Yes(string word) => word is "" or "1" or "yes" or "on";

    // ---- the way in

    [Switch("--workshop", "yes", "a hammer lies over the game: behind it, any state of it is some seconds away; what it does is saved")]
    static void Begin(Launch.Beginning run, string yes) => run.Ready += Open;

    /// <summary>Lays the hammer over all scenes.</summary>
    public static void Open()
    {
        BackendManager.OpenWorkshop();
        LuckyBallLocalizeService.Begin();
        WorldPointer.Released += ScreenInspector.OnPress;
        var layer = new SceneObject("workshop");
        layer.Add<Canvas>().order = 95;
        Scenes.Keep(layer);
        Assets.Load<Template>("Prefabs/workshop_door")?.Create(layer);
    }
}

/// <summary>The hammer.</summary>
public sealed class CheatBtn : Component
{
    public override void OnCreate() => Get<Button>()!.Clicked = static () =>
    {
        if (UILoader.TopModal is ScreenCheat open) open.OnPressPop().Forget("The workshop");
        else UILoader.ForceShowModal(ModalKey.Cheat).Forget("The workshop");
    };
}

/// <summary>All commands, a tab for each kind, and a field that searches through all of them.</summary>
public sealed class ScreenCheat : ModalCommon
{
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public InputField search = null!;
    [Field(Required = true)] public Element rows = null!;

    /// <summary>Where somebody was last.</summary>
    static int last;

    protected override void OnPrepareSet()
    {
        search.Changed = _ => UpdateView();
        tabs.Load(Workshop.Tabs, tab =>
        {
            last = tab;
            search.text = "";
            UpdateView();
        }, SceneConstant.IsInAnyBattle ? Array.IndexOf(Workshop.Tabs, Workshop.Battle) : last);
    }

    protected override void UpdateView() =>
        rows.Fill<CheatView, Command>("Prefabs/cheat_view", [.. Workshop.Find(Workshop.Tabs[Math.Max(0, tabs.current)], search.text.Trim())], static (view, command) => view.SetData(command));
}

/// <summary>A command: its title, what has to be said for it, and the button that does it. The template is "Prefabs/cheat_view".</summary>
public sealed class CheatView : Panel
{
    [Field(Required = true)] public Text titleTxt = null!;
    [Field(Required = true)] public List<InputField> inputFields = [];
    [Field(Required = true)] public Button setBtn = null!;

    public void SetData(Command command)
    {
        titleTxt.text = command.Title;
        for (var i = 0; i < inputFields.Count; i++)
        {
            inputFields[i].Object.SetActive(i < command.Fields.Length);
            if (i < command.Fields.Length) (inputFields[i].hint, inputFields[i].text) = (command.Fields[i], command.Texts.ElementAtOrDefault(i) ?? "");
        }
        setBtn.Clicked = () => Workshop.Do(command, [.. inputFields.Take(command.Fields.Length).Select(static field => field.text.Trim())]);
    }
}
