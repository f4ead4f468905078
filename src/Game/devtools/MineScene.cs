namespace Lanternhold;

/// <summary>
/// All that can lie in the pumpkin mine, with its number and how it looks when it lies open, and beside it a floor as the rules for new ones throw it:
/// <c>./play --scene Mine</c>. One that is worth keeping becomes a table.
/// </summary>
public sealed class MineScene : Component
{
    [Scene("Mine")] static void Open() => Assets.Load<Template>("Halloween/mine_scene")!.Create();

    /// <summary>What things in the mine are drawn for, how large they are here, and the room for their names.</summary>
    const float side = 160, previewSize = .75f, words = 44;

    /// <summary>The last floor that was thrown.</summary>
    static List<HalloweenMiningCellData> _listRandomLevelCellConfig = [];

    [Field(Required = true)] public Grid allCellPreviewList = null!;
    [Field(Required = true)] public Element cellAutoViewList = null!, autoCheatTab = null!;

    static MineScene() => Host.AtEnd(static () => _listRandomLevelCellConfig = []);

    public static readonly Command[] Commands =
    [
        new(Workshop.Feasts, "Pumpkin Night: Spawn Level", SpawnLevel),
        new(Workshop.Feasts, "Pumpkin Night: Open Spawned Level As Csv", static () => HMC_Service.ShowNewMiningLevelConfig(_listRandomLevelCellConfig)),
    ];

    public override void OnCreate()
    {
        // files are named after it
        TimeService.Ask().Forget();
        ShowAllCell();
        ShowLevel();
        autoCheatTab.Fill<Button, Command>("Halloween/mine_scene_button", Commands, static (button, command) =>
        {
            button.text = command.Title[(command.Title.IndexOf(':') + 2)..];
            button.Clicked = () => Workshop.Do(command, []);
        });
    }

    void ShowAllCell()
    {
        (allCellPreviewList.cellWidth, allCellPreviewList.cellHeight) = (side * previewSize, side * previewSize + words);
        foreach (var config in Assets.Load<HalloweenMiningCellCollection>()!.dataGroups)
        {
            var place = new SceneObject($"{config.cellType}", allCellPreviewList.Object);
            place.Add<Group>();
            var view = Show(new() { cellType = config.cellType }, place);
            (view.x, view.y) = (side * previewSize / 2, side * previewSize / 2);
            view.Object.LocalScale = new(previewSize / Math.Max(config.cellSizeColumnCount, config.cellSizeRowCount));
            var name = new SceneObject("name", place).Add<Text>();
            (name.text, name.size, name.least, name.anchor, name.height) = ($"{(int)config.cellType} {config.cellType}", 24, 12, Anchor.WideBottom, words);
        }
    }

    void ShowLevel()
    {
        foreach (var old in cellAutoViewList.Object.Children.ToArray()) old.Destroy();
        foreach (var cell in _listRandomLevelCellConfig) Show(cell, cellAutoViewList.Object);
    }

    static HalloweenMiningCellContainer Show(HalloweenMiningCellData cell, SceneObject place)
    {
        var view = Assets.Load<Template>($"Halloween/mining_cell_container_{HalloweenMiningService.GetCellConfig(cell.cellType).cellContainerId}")!.Create<HalloweenMiningCellContainer>(place);
        view.SetData(cell, side);
        view.UpdateView(cell, isOpen: true);
        return view;
    }

    /// <summary>A new floor in place of the last. What finds no room is left out.</summary>
    static void SpawnLevel()
    {
        var floor = new HalloweenMiningService.Floor();
        foreach (var rule in Assets.Load<HMC_RandomCollection>()!.listRandomData)
        {
            var type = Rng.Game.Pick(rule.listRandomCellType);
            for (var left = Rng.Game.Range(rule.minSpawnCount, rule.maxSpawnCount); left > 0; left--) floor.Place(type);
        }
        _listRandomLevelCellConfig = floor.Cells;
        if (Scenes.Find<MineScene>() is { } open) open.ShowLevel();
        else Scenes.Load("Mine").Forget("The mine from the workshop");
    }
}
