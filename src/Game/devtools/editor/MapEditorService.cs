using System.Text.RegularExpressions;

namespace Lanternhold;

/// <summary>
/// The map in the editor, the tool in hand, and all steps that can be taken back. It outlives the editor's scene, so that a play test leads back to it;
/// what was not saved outlives the game, too.
/// </summary>
public static partial class MapEditorService
{
    const string draft = "MapEditor.Draft";

    /// <summary>Whole maps: the one before each step, and those that were taken back.</summary>
    static readonly Stack<string> before = [], after = [];

    /// <summary>As it is, and as it lies in its files.</summary>
    static string now = "", saved = "";

    static MapEditorConfig? edited;

    static MapEditorService() => Host.AtEnd(() =>
    {
        edited = null;
        (OnStatusChange, OnModeChange, OnMapChange) = (null, null, null);
        (Status, Mode) = (MapEditorStatus.None, MapEditorMode.BuildMap);
        before.Clear();
        after.Clear();
    });

    /// <summary>The map; at first what was not saved the last time, or else that of the stage that is played next.</summary>
    public static MapEditorConfig mapEditor
    {
        get
        {
            if (edited != null) return edited;
            var kept = Preferences.GetText(draft);
            var next = $"{WorldMapService.StageDifficultyOriginId(ModeService.CurrentStage)}";
            Open(Exists(next) ? next : $"{WorldMapService.firstStage}");
            if (kept != "") Recover(kept);
            return edited!;
        }
    }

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

    /// <summary>Goes on with what was not saved. Where it can't be read it is gone, and the map is as it was saved.</summary>
    static void Recover(string kept)
    {
        try
        {
            var name = Json.Read<MapEditorConfig>(kept)?.name ?? "";
            if (Exists(name)) Open(name);
            before.Push(now);
            Restore(kept);
        }
        catch (System.Text.Json.JsonException cause) { Log.Error("The unsaved map can't be read", cause); }
    }

    static void Take(string text)
    {
        now = text;
        if (IsSaved) Preferences.Delete(draft);
        else Preferences.Set(draft, text);
        OnMapChange?.Invoke();
    }

    static void Begin(MapEditorConfig map, bool isSaved)
    {
        before.Clear();
        after.Clear();
        edited = map;
        var text = Json.Write(map);
        saved = isSaved ? text : "";
        Take(text);
    }

    // ---- files

    /// <summary>All maps of the game, by their names.</summary>
    public static List<string> Names => [.. Assets.Below(StageMapData.Folder).Select(static path => path[(StageMapData.Folder.Length + "map_".Length)..])];

    static bool Exists(string name) => Assets.File($"{StageMapData.Folder}map_{name}", ".json") != null;

    /// <summary>Opens a map as it was saved. What was not saved of the one before is gone.</summary>
    public static void Open(string name)
    {
        var map = Json.Clone(Assets.Load<StageMapData>($"{StageMapData.Folder}map_{name}") ?? throw new FormatException($"There is no map \"{name}\""));
        var stage = int.TryParse(name, out var number) && WorldMapService.levelGamePlayCollection.Find(number) != null ? number : WorldMapService.firstStage;
        Begin(new() { name = name, map = map, layout = Json.Clone(map.Layout()), stage = stage }, isSaved: true);
    }

    /// <summary>A new map, with nothing on it but the keep.</summary>
    public static void Create(string name) => Begin(MapEditorConfig.Empty(Free(name)), isSaved: false);

    /// <summary>From now on it is another map of its own, with all that is on it. The old one stays as it was saved.</summary>
    public static void Rename(string name)
    {
        var (old, map) = (mapEditor.name, mapEditor);
        (map.name, map.map.layout) = (Free(name), "map_" + name);
        Save();
        if (Assets.File($"{StageMapData.DecorFolder}map_{old}", ".xml") is { } decor) Assets.Write($"{StageMapData.DecorFolder}map_{name}.xml", File.ReadAllText(decor));
        Begin(map, isSaved: true);
    }

    /// <exception cref="FormatException">No map can have that name.</exception>
    static string Free(string name) =>
        !Name().IsMatch(name) ? throw new FormatException("A name has only letters, digits, _ and -")
        : Exists(name) ? throw new FormatException($"There is a map \"{name}\" already") : name;

    [GeneratedRegex("^[A-Za-z0-9_-]+$")] private static partial Regex Name();
    [GeneratedRegex("^[1-9][0-9]{5}$")] private static partial Regex Stage();
    [GeneratedRegex("\"theme\": [0-9]+")] private static partial Regex Theme();

    /// <summary>Writes its files. They are content at once; a new stage has the nights that the map was played with, and is part of the campaign from the next start on.</summary>
    public static void Save()
    {
        var map = mapEditor;
        Write($"{StageLayout.Folder}{map.map.layout}", map.layout);
        Write($"{StageMapData.Folder}map_{map.name}", map.map);
        var nights = $"{StageFile.Folder}/stage_{map.name}";
        if (Stage().IsMatch(map.name) && Assets.File(nights, ".json") == null && Assets.File($"{StageFile.Folder}/stage_{map.stage}", ".json") is { } like)
            Assets.Write(nights + ".json", Theme().Replace(File.ReadAllText(like).Replace($"\"stageId\": {map.stage}", $"\"stageId\": {map.name}"), $"\"theme\": {map.map.ground}"));
        saved = now = Json.Write(map);
        Take(now);
    }

    static void Write(string path, object record)
    {
        var text = MapText.Write(record);
        if (Assets.File(path, ".json") is not { } file || File.ReadAllText(file) != text) Assets.Write(path + ".json", text);
    }
}
