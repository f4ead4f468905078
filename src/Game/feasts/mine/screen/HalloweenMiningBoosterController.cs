namespace Lanternhold;

/// <summary>Lies over the wall while the player aims with a tool, and marks what that would reach. He lets go where it is to be used.</summary>
public sealed class HalloweenMiningBoosterController : Group
{
    HalloweenMiningContainer wall = null!;
    Action<MoneyType, int> use = null!;
    int? aimed;

    /// <summary>With which tool he aims; nothing while he digs.</summary>
    public MoneyType? Tool { get; private set; }

    public void Aim(HalloweenMiningContainer wall, Action<MoneyType, int> use)
    {
        (this.wall, this.use) = (wall, use);
        (Touch.Down, Touch.Drag) = (press => Mark(press.Position), press => Mark(press.Position));
        (Touch.Click, Touch.EndDrag) = (press => Fire(press.Position), press => { if (!press.Cancelled) Fire(press.Position); });
    }

    public void Begin(MoneyType tool)
    {
        Tool = tool;
        Object.SetActive(true);
        Mark(null);
    }

    public void Stop()
    {
        Tool = null;
        Object.SetActive(false);
    }

    public override void OnFrame()
    {
        if (Input.IsMouse && Presses.Count == 0) Mark(Input.Pointer);
    }

    void Mark(Vector2? pixel)
    {
        var place = pixel is { } at ? wall.GetPositionId(at) : null;
        if (place == aimed && pixel != null) return;
        aimed = place;
        this.Fill<Image, int>("Halloween/mining_target", place is { } position ? HalloweenMiningService.GetListTarget(Tool!.Value, position) : [], wall.Lay);
    }

    void Fire(Vector2 pixel)
    {
        if (Tool is not { } tool || wall.GetPositionId(pixel) is not { } position) return;
        Stop();
        use(tool, position);
    }
}
