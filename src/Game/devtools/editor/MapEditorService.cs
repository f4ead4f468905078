using System.Globalization;
using System.Text.RegularExpressions;

namespace Lanternhold;

/// <summary>
/// The map in the editor, the tool in hand, and all steps that can be taken back. It outlives the editor's scene, so that a play test leads back to it.
/// What is not saved yet is kept for each map, also when the game ends: another one can be opened at any time.
/// </summary>
public static partial class MapEditorService
{
    const string draft = "MapEditor.Draft.";

    /// <summary>Whole maps: the one before each step, and those that were taken back.</summary>
    static readonly Stack<string> before = [], after = [];

    /// <summary>As it is, and as it lies in its files.</summary>
    static string now = "", saved = "";

    static MapEditorConfig? edited;

    static MapEditorService() => Host.AtEnd(() =>
    {
        edited = null;
        (OnStatusChange, OnModeChange, OnMapChange) = (null, null, null);
        (Status, Mode, Night) = (MapEditorStatus.None, MapEditorMode.BuildMap, 0);
        before.Clear();
        after.Clear();
    });

    /// <summary>The map; at first that of the stage that is played next.</summary>
    public static MapEditorConfig mapEditor
    {
        get
        {
            if (edited != null) return edited;
            var next = $"{WorldMapService.StageDifficultyOriginId(ModeService.CurrentStage)}";
            try { Open(Exists(next) ? next : $"{WorldMapService.firstStage}"); }
            catch (FormatException cause)
            {
                UILoader.ShowNotification(cause.Message);
                Begin(MapEditorConfig.Empty("new"), isSaved: false);
            }
            return edited!;
        }
    }

    /// <summary>The stage whose nights its play test has: its own in any difficulty, or another.</summary>
    public static int Stage { get; set; }

    /// <summary>The one that the page of nights shows, from 0.</summary>
    public static int Night { get => Math.Clamp(field, 0, Nights.dataRounds.Length - 1); set; }

    public static WorldMapConfig Nights => OwnNights ?? WorldMapService.GetWorldMapConfigWithStageId(Stage);

    /// <summary>Those that are saved with the map; null while it is played with another's.</summary>
    public static WorldMapConfig? OwnNights => Array.Find(mapEditor.nights, static stage => stage.stageId == Stage);

    public static Action? OnStatusChange, OnModeChange;

    /// <summary>There is something else to be seen.</summary>
    public static Action? OnMapChange;

    public static MapEditorStatus Status { get; set { field = value; OnStatusChange?.Invoke(); } }
    public static MapEditorMode Mode { get; set { field = value; OnModeChange?.Invoke(); } }

    public static bool IsSaved => now == saved;
    public static bool CanUndo => before.Count > 0;
    public static bool CanRedo => after.Count > 0;

    // ---- steps

    /// <summary>Makes one step of all that has been changed since the last.</summary>
    public static void Commit()
    {
        var text = Json.Write(mapEditor);
        if (text == now) return;
        before.Push(now);
        after.Clear();
        Take(text);
    }

    /// <summary>What was changed since the last step never happened.</summary>
    public static void Drop() => Restore(now);

    public static void OnUndo() => Turn(before, after);
    public static void OnRedo() => Turn(after, before);

    static void Turn(Stack<string> from, Stack<string> to)
    {
        if (!from.TryPop(out var text)) return;
        to.Push(now);
        Restore(text);
    }

    static void Restore(string text)
    {
        edited = Json.Read<MapEditorConfig>(text);
        Take(text);
    }

    static void Take(string text)
    {
        now = text;
        if (IsSaved) Preferences.Delete(draft + edited!.name);
        else Preferences.Set(draft + edited!.name, text);
        OnMapChange?.Invoke();
    }

    static void Begin(MapEditorConfig map, bool isSaved)
    {
        Stage = map.nights is [var easiest, ..] ? easiest.stageId : WorldMapService.firstStage;
        before.Clear();
        after.Clear();
        edited = map;
        var text = Json.Write(map);
        saved = isSaved ? text : "";
        Take(text);
    }

    // ---- files

    /// <summary>All maps by their names, those first that are not saved yet.</summary>
    public static List<(string Name, bool IsSaved)> Names
    {
        get
        {
            List<string> drafts = [.. Preferences.Keys.Where(static key => key.StartsWith(draft, StringComparison.Ordinal)).Select(static key => key[draft.Length..])];
            return [.. drafts.Select(static name => (name, false)), .. Assets.Below(StageMapData.Folder)
                .Select(static path => path[(StageMapData.Folder.Length + "map_".Length)..]).Except(drafts).Select(static name => (name, true))];
        }
    }

    static bool Exists(string name) => Assets.File($"{StageMapData.Folder}map_{name}", ".json") != null;

    /// <summary>Opens a map as it was left. Steps lead back to how it was saved.</summary>
    public static void Open(string name)
    {
        var kept = Preferences.GetText(draft + name);
        if (Exists(name)) Begin(Read(name), isSaved: true);
        else if (kept == "") throw new FormatException($"There is no map \"{name}\"");
        else Begin(MapEditorConfig.Empty(name), isSaved: false);
        if (kept == "") return;
        try
        {
            var left = Json.Read<MapEditorConfig>(kept);
            before.Push(now);
            (edited, now) = (left, kept);
            Take(kept);
        }
        catch (System.Text.Json.JsonException cause) { Log.Error($"What was not saved of the map {name} can't be read", cause); }
    }

    static MapEditorConfig Read(string name)
    {
        if (Assets.Load<StageMapData>($"{StageMapData.Folder}map_{name}") is not { } map || Assets.Load<StageLayout>(StageLayout.Folder + map.layout) is not { } layout)
            throw new FormatException($"The files of the map {name} can't be read: the log says why");
        var decor = Assets.File($"{StageMapData.DecorFolder}map_{name}", ".xml") is { } file ? File.ReadAllText(file).Split('\n') : [];
        var nights = Assets.File(StageFile.Of(name), ".json") != null ? Assets.Load<StageFile>(StageFile.Of(name))?.dataGroups ?? [] : [];
        return new() { name = name, map = Json.Clone(map), layout = Json.Clone(layout), decor = decor, nights = Json.Clone(nights) };
    }

    /// <summary>A step back to how the map was saved.</summary>
    public static void Revert()
    {
        if (IsSaved || saved == "") return;
        before.Push(now);
        after.Clear();
        Restore(saved);
    }

    /// <summary>A new map, with nothing on it but the keep.</summary>
    public static void Create(string name)
    {
        var map = MapEditorConfig.Empty(Free(name));
        map.nights = NightsFor(map);
        Begin(map, isSaved: false);
    }

    /// <summary>Makes another map of its own, with all that is on this one, which stays as it was saved.</summary>
    public static void Rename(string name)
    {
        var map = Json.Clone(mapEditor);
        (map.name, map.map.layout) = (Free(name), "map_" + name);
        map.nights = NightsFor(map);
        Write(map);
        Preferences.Delete(draft + mapEditor.name);
        Begin(map, isSaved: true);
    }

    /// <summary>A new stage begins with the nights with which the last map was played. What has no stage's number has none.</summary>
    static WorldMapConfig[] NightsFor(MapEditorConfig map)
    {
        if (!StageName().IsMatch(map.name)) return [];
        var like = OwnNights != null ? mapEditor.nights : Assets.Load<StageFile>(StageFile.Of($"{WorldMapService.StageDifficultyOriginId(Stage)}"))?.dataGroups ?? [];
        var own = Json.Clone(like);
        foreach (var stage in own) (stage.stageId, stage.theme) = (WorldMapService.StageDifficultyId(int.Parse(map.name, CultureInfo.InvariantCulture), WorldMapService.GetDifficulty(stage.stageId)), map.map.ground);
        return own;
    }

    /// <exception cref="FormatException">No map can have that name.</exception>
    static string Free(string name) =>
        !Name().IsMatch(name) ? throw new FormatException("A name has only letters, digits, _ and -")
        : Exists(name) || Preferences.Has(draft + name) ? throw new FormatException($"There is a map \"{name}\" already") : name;

    [GeneratedRegex("^[A-Za-z0-9_-]+$")] private static partial Regex Name();
    [GeneratedRegex("^[1-9][0-9]{5}$")] private static partial Regex StageName();

    /// <summary>Writes its files. They are content at once.</summary>
    /// <exception cref="IOException">They can't be written.</exception>
    public static void Save()
    {
        Write(mapEditor);
        saved = now;
        Take(now);
    }

    static void Write(MapEditorConfig map)
    {
        Write($"{StageLayout.Folder}{map.map.layout}.json", MapText.Write(map.layout));
        Write($"{StageMapData.Folder}map_{map.name}.json", MapText.Write(map.map));
        if (map.decor.Length > 0) Write($"{StageMapData.DecorFolder}map_{map.name}.xml", string.Join('\n', map.decor));
        if (map.nights.Length == 0) return;
        Write(StageFile.Of(map.name) + ".json", MapText.Write(new StageFile { dataGroups = map.nights }));
        WorldMapCollection.Renew();
    }

    static void Write(string path, string text)
    {
        if (Assets.File(Path.ChangeExtension(path, null), Path.GetExtension(path)) is not { } file || File.ReadAllText(file) != text) Assets.Write(path, text);
    }
}
