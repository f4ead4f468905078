namespace Lanternhold;

/// <summary>All that can lie in the pumpkin mine, with its number and how it looks when it lies open: <c>./play --scene Mine</c>.</summary>
public sealed class MineScene : Component
{
    const float side = 150, words = 44;

    public override void OnCreate()
    {
        Object.Add<Canvas>();
        var panel = new SceneObject("panel", Object).Add<Panel>();
        (panel.picture, panel.stretch) = ("panel-wood", new Edges(10));
        var grid = new SceneObject("all", panel.Object).Add<Grid>();
        (grid.stretch, grid.cellWidth, grid.cellHeight, grid.gap, grid.spread) = (new Edges(30), side, side + words, 16, true);
        foreach (var config in Assets.Load<HalloweenMiningCellCollection>()!.dataGroups)
        {
            if (Assets.Load<Template>($"Halloween/mining_cell_container_{config.cellContainerId}") is not { } template) continue;
            var place = new SceneObject($"{config.cellType}", grid.Object);
            place.Add<Group>();
            var (view, cell) = (template.Create<HalloweenMiningCellContainer>(place), new HalloweenMiningCellData { cellType = config.cellType });
            view.SetData(cell, side);
            (view.x, view.y) = (side / 2, side / 2);
            view.Object.LocalScale = new(1f / Math.Max(config.cellSizeColumnCount, config.cellSizeRowCount));
            view.UpdateView(cell, isOpen: true);
            var name = new SceneObject("name", place).Add<Text>();
            (name.text, name.size, name.least, name.anchor, name.height) = ($"{(int)config.cellType} {config.cellType}", 24, 12, Anchor.WideBottom, words);
        }
    }
}
