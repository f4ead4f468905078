namespace Lanternhold;

/// <summary>Takes hold of what stands there, moves it, and takes it away. With Control, a frame is pulled around all the things that shall go; with Shift, around
/// all that shall be taken hold of at once.</summary>
public sealed class MoveUnitEditor : MapTool
{
    MapItem? held;
    Vector2 grip;

    /// <summary>Corners of that frame.</summary>
    Vector2? startRemovePoint, endRemovePoint;
    bool isTaking;

    Rect Framed => Rect.Between(Vector2.Min(startRemovePoint!.Value, endRemovePoint!.Value), Vector2.Max(startRemovePoint.Value, endRemovePoint.Value));

    /// <summary>What was pressed last: the buttons below the map are about this.</summary>
    public MapItem? Chosen { get; private set; }

    public void Choose(MapItem? item)
    {
        Chosen = item;
        MapEditorService.OnStatusChange?.Invoke();
    }

    public override bool Press(Vector2 at)
    {
        isTaking = Input.IsHeld(Key.Shift);
        startRemovePoint = endRemovePoint = isTaking || Input.IsHeld(Key.Control) ? at : null;
        if (startRemovePoint != null) return true;
        held = Chosen is GroupItem group && group.Has(at) ? group : MapItem.At(at, Map);
        if (held == null) return false;
        grip = held.Place - at;
        Choose(held);
        return true;
    }

    public override void Drag(Vector2 at)
    {
        if (startRemovePoint != null) endRemovePoint = at;
        if (held == null) return;
        var from = held.Place;
        held.MoveTo(at + grip);
        if (held is GroupItem) MapEditorManager.Instance?.LaySoon();
        else MapEditorManager.Instance?.Carry(from, held.Place);
    }

    public override void Release(Vector2 at, bool isTap)
    {
        if (startRemovePoint != null)
        {
            if (!isTaking) ThingItem.RemoveAll(Map.map, Framed);
            Choose(isTaking ? GroupItem.In(Framed, Map) : null);
            startRemovePoint = null;
            MapEditorService.Commit();
        }
        if (held == null) return;
        var fits = held.Fits;
        held = null;
        if (isTap) return;
        if (fits) { MapEditorService.Commit(); return; }
        UILoader.ShowNotification("Build Fail!");
        MapEditorService.Drop();
    }

    public override void OnKey(Key key)
    {
        if (key is Key.D or Key.Delete or Key.Backspace) Remove();
        if (key == Key.Escape) Choose(null);
    }

    public void Remove() => Do(static item => item.Remove(), staysThere: false);
    public void Turn() => Do(static item => item.Turn());
    public void Resize(float by) => Do(item => item.Resize(by));

    void Do(Func<MapItem, bool> change, bool staysThere = true)
    {
        if (Chosen is not { } item || held != null) return;
        if (!change(item)) { UILoader.ShowNotification($"{item.Title} stays as it is"); return; }
        if (!staysThere) Chosen = null;
        MapEditorService.Commit();
        Choose(Chosen);
    }

    public override void Forget() => (held, Chosen, startRemovePoint) = (null, null, null);

    public override void Draw(DrawList list)
    {
        if (Chosen is { } item) Frame(list, item.Box, item.Fits ? mark : wrong);
        if (startRemovePoint != null) Frame(list, Framed, isTaking ? mark : wrong);
    }
}

/// <summary>A press lets things look the other way.</summary>
public sealed class RotateUnitEditor : MapTool
{
    public override void Release(Vector2 at, bool isTap)
    {
        if (!isTap || MapItem.At(at, Map) is not { } item) return;
        if (item.Turn()) MapEditorService.Commit();
        else UILoader.ShowNotification($"{item.Title} looks the same from both sides");
    }
}
