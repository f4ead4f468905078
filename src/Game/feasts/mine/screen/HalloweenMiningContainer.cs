namespace Lanternhold;

/// <summary>
/// The wall of the mine. It shows what the rules say is there: <see cref="Show"/> plays what a step has done, and ends at what is there now.
/// </summary>
public sealed class HalloweenMiningContainer : Group
{
    /// <summary>Seconds from one ring of a wave that comes over the wall to the next, and how many rings later the new wall follows the old.</summary>
    const float wave = .05f;
    const int behind = 5;

    /// <summary>So long is an effect there.</summary>
    const float effectTime = 1.4f;

    /// <summary>How a blow is felt in the whole wall, and how a change of all of it.</summary>
    static readonly Shaking knock = new(3, 4), quake = new(9, 16);

    /// <summary>Of a field.</summary>
    [Field] public float miningCellSize = 160;
    /// <summary>Where things lie, from those at the back to the foremost.</summary>
    [Field(Required = true)] public List<Element> arrLayerAnchor = [];
    /// <summary>What the Sniffer has marked, and what flies about.</summary>
    [Field(Required = true)] public Element scents = null!, effects = null!;

    readonly Dictionary<HalloweenMiningCellData, HalloweenMiningCellContainer> shown = [];
    readonly HashSet<HalloweenMiningCellData> struckLater = [];

    /// <summary>Somebody pressed something.</summary>
    public Action<HalloweenMiningCellData>? Pressed;

    /// <summary>Presses a thing as the player would.</summary>
    public void Press(HalloweenMiningCellData cell)
    {
        if (shown.TryGetValue(cell, out var view)) view.Press();
    }

    /// <summary>Shows that it wants to be pressed.</summary>
    public void Beckon(HalloweenMiningCellData cell)
    {
        if (shown.TryGetValue(cell, out var view)) view.Object.Swell(1.12f, .6f);
    }

    /// <summary>The place of the wall at a pixel of the window; nothing beside it.</summary>
    public int? GetPositionId(Vector2 pixel)
    {
        var at = FromWindow(pixel) / miningCellSize;
        var config = HalloweenMiningService.Config;
        return at.X >= 0 && at.Y >= 0 && at.X < config.columnCount && at.Y < config.rowCount ? HalloweenMiningService.Board.GetPositionId((int)at.Y, (int)at.X) : null;
    }

    /// <summary>Lays something over a place.</summary>
    public void Lay(Element thing, int position)
    {
        var (row, column) = HalloweenMiningService.Board.GetRowColId(position);
        (thing.anchorMin, thing.anchorMax, thing.pivot) = (Vector2.Zero, Vector2.Zero, new(.5f));
        (thing.x, thing.y) = ((column + .5f) * miningCellSize, (row + .5f) * miningCellSize);
    }

    /// <summary>Shows what is there, and takes away what is not.</summary>
    public void UpdateView()
    {
        var seen = HalloweenMiningService.GetListSeenCellData();
        foreach (var (cell, view) in shown.ToArray())
        {
            if (struckLater.Contains(cell) || seen.Contains(cell) && view.Shows(cell)) continue;
            shown.Remove(cell);
            view.Object.Destroy();
        }
        foreach (var cell in seen)
        {
            if (!shown.ContainsKey(cell)) Create(cell);
            shown[cell].UpdateView(cell, HalloweenMiningService.IsCellActive(cell));
        }
        scents.Fill<Image, int>("Halloween/mining_radar_preview_container_2", HalloweenMiningService.GetListRadarPreview(), Lay);
    }

    HalloweenMiningCellContainer Create(HalloweenMiningCellData cell)
    {
        var config = HalloweenMiningService.GetCellConfig(cell.cellType);
        var layer = arrLayerAnchor[Math.Clamp(config.layerOrder, 0, arrLayerAnchor.Count - 1)];
        var view = Assets.Load<Template>($"Halloween/mining_cell_container_{config.cellContainerId}")!.Create<HalloweenMiningCellContainer>(layer.Object);
        view.SetData(cell, miningCellSize);
        view.Clicked = () => Pressed?.Invoke(cell);
        return shown[cell] = view;
    }

    /// <summary>Plays what a step has done. Nobody can do anything before all blows have fallen.</summary>
    public async Task Show(MiningStep step)
    {
        foreach (var blow in step.Blows) if (blow is { After: > 0, Cell: { } cell }) struckLater.Add(cell);
        foreach (var blow in step.Blows) if (blow.After == 0) Strike(blow);
        var isChanged = step.IsNewFloor || step.Before != step.After;
        if (!isChanged) UpdateView();
        if (step.Blows.Exists(blow => blow.After > 0))
            using (Ui.Block())
            {
                var last = 0f;
                foreach (var blows in step.Blows.Where(blow => blow.After > 0).GroupBy(blow => blow.After).OrderBy(group => group.Key))
                {
                    await Wait.Seconds(blows.Key - last, Clock.Unscaled, WhileAlive);
                    last = blows.Key;
                    foreach (var blow in blows) Strike(blow);
                }
            }
        if (isChanged) await Change(step.Centre);
    }

    void Strike(in MiningBlow blow)
    {
        if (blow.Cell != null) struckLater.Remove(blow.Cell);
        if (blow.Cell != null && shown.Remove(blow.Cell, out var view)) view.Break(isHeard: blow.After == 0).Forget("Something in the mine goes");
        if (blow.Effect == "") return;
        Play(blow.Effect, blow.Position);
        Object.Shake(.2f, knock).On(Clock.Unscaled);
        HapticService.PlayLight();
    }

    /// <summary>Plays something at a place of the wall.</summary>
    public void Play(string effect, int position)
    {
        if (PoolService.Spawn<Element>($"Halloween/Fx/{effect}", parent: effects.Object) is not { } played) return;
        Lay(played, position);
        PoolService.Despawn(played, effectTime, clock: Clock.Unscaled);
    }

    /// <summary>What was there goes, and what is there now comes, in a wave from one place over the whole wall.</summary>
    public async Task Change(int centre)
    {
        using var _ = Ui.Block();
        struckLater.Clear();
        if (shown.Count > 0) Object.Shake(1, quake).On(Clock.Unscaled);
        var before = shown.ToLookup(pair => pair.Key.positionId, pair => pair.Value);
        shown.Clear();
        scents.Object.SetActive(false);
        var (now, rings) = (HalloweenMiningService.GetListSeenCellData().ToLookup(cell => cell.positionId), HalloweenMiningService.Board.GetListWaveTargetPositionId(centre));
        var delay = before.Count > 0 ? behind : 0;
        for (var i = 0; i < rings.Count + delay; i++)
        {
            if (i < rings.Count) foreach (var view in rings[i].SelectMany(place => before[place])) view.Break(isHeard: false).Forget("The wall changes");
            if (i >= delay) foreach (var cell in rings[i - delay].SelectMany(place => now[place])) Create(cell).Appear();
            await Wait.Seconds(wave, Clock.Unscaled, WhileAlive);
        }
        scents.Object.SetActive(true);
        UpdateView();
    }
}
