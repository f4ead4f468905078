/*
 * Lists the game's maps to open or create, and saves, renames or reverts the map in hand. Opening,
 * creating, saving and renaming run through MapEditorHud.Do, which turns a FormatException or
 * IOException into a notification; the tab changes only where that work went through. The faults
 * are looked up on enabling, and after a map change while the component is active.
 */
namespace Lanternhold;

/// <summary>All maps of the game, to be opened; and a name for one that begins anew.</summary>
public sealed class InputFieldLoadMapEditor : Component
{
    [Field(Required = true)] public InputField newName = null!;
    [Field(Required = true)] public Button create = null!;
    [Field(Required = true)] public ListView maps = null!;

    public override void OnCreate() => create.Clicked = () => Open(() => MapEditorService.Create(newName.text.Trim()));

    public override void OnEnable()
    {
        var names = MapEditorService.Names;
        maps.Load<Button, (string, bool)>("Prefabs/map_file", names, static (button, map, _) =>
        {
            var (name, isSaved) = map;
            (button.text, button.colours) = (Title(name) + (isSaved ? "" : " *"), name == MapEditorService.mapEditor.name ? "main=orange" : "main=blue");
            button.Clicked = () => Open(() => MapEditorService.Open(name));
        });
    }

    /// <summary>
    /// A name that is the number of a known stage gets the stage's title before it and stands in
    /// brackets, as in (12); any other name stays as it is.
    /// </summary>
    static string Title(string name) => int.TryParse(name, out var stage) && WorldMapService.levelGamePlayCollection.Find(stage) != null ? $"{WorldMapService.GetFullLocalizeWithoutDiff(stage)}  ({name})" : name;

    static void Open(Action open) { if (MapEditorHud.Do(open)) MapEditorHud.Show(MapEditorMode.BuildMap); }
}

/// <summary>Saves the map, under its name or as one of its own, and says what is still wrong with it.</summary>
public sealed class GenMapEditorButton : Component
{
    /// <summary>
    /// Of 20 faults the first 16 are listed, and a last line says "and 4 more".
    /// </summary>
    const int most = 16;

    [Field(Required = true)] public Button save = null!, rename = null!, revert = null!;
    [Field(Required = true)] public InputField otherName = null!;
    [Field(Required = true)] public Text faults = null!;

    public override void OnCreate()
    {
        save.Clicked = static () => MapEditorHud.Do(MapEditorService.Save, "Saved");
        revert.Clicked = MapEditorService.Revert;
        rename.Clicked = () => MapEditorHud.Do(() => MapEditorService.Rename(otherName.text.Trim()), "Saved");
        MapEditorService.OnMapChange += UpdateView;
    }

    public override void OnDestroy() => MapEditorService.OnMapChange -= UpdateView;
    public override void OnEnable() => UpdateView();

    void UpdateView()
    {
        // Changes are passed over while it is inactive, because OnEnable looks again.
        if (!IsActive) return;
        Look().Forget("Looking for what is wrong with the map");

        async Task Look()
        {
            // the map is laid anew first
            await Wait.Frames(3, WhileActive);
            // The map is read only after the wait, so changes made meanwhile are counted too.
            List<string> all = [.. MapFaults.Of(MapEditorService.mapEditor)];
            faults.text = all.Count == 0 ? "Nothing is wrong with it." : string.Join('\n', all.Take(most).Select(static fault => "- " + fault)) + (all.Count > most ? $"\nand {all.Count - most} more" : "");
        }
    }
}
