namespace Lanternhold;

/// <summary>What a press on the edited map does while a tool is in hand. Places are those of the world.</summary>
public abstract class MapTool
{
    protected static readonly Tint mark = Tint.Parse("#FFE680"), wrong = Tint.Parse("#FF6A5A"), dim = Tint.Parse("#90FFFFFF");

    protected static MapEditorConfig Map => MapEditorService.mapEditor;

    /// <summary>True when it takes hold of something: the camera stays where it is until the press ends.</summary>
    public virtual bool Press(Vector2 at) => false;
    public virtual void Drag(Vector2 at) { }

    /// <param name="isTap">It ends where it began.</param>
    public virtual void Release(Vector2 at, bool isTap) { }
    public virtual void OnKey(Key key) { }

    /// <summary>Another map, or another step of it: what was in hand is gone.</summary>
    public virtual void Forget() { }

    /// <summary>What it shows over the map, in pixels of the window.</summary>
    public virtual void Draw(DrawList list) { }

    /// <summary>Lines have a dark rim, so that they are seen on any ground.</summary>
    static readonly Tint rim = Tint.Parse("#B03A2140");
    const float thick = 5, rimmed = 11;

    protected static void Line(DrawList list, Vector2 from, Vector2 to, Tint tint)
    {
        list.Line(Camera.ToWindow(from), Camera.ToWindow(to), rimmed * Screen.Scale, rim);
        list.Line(Camera.ToWindow(from), Camera.ToWindow(to), thick * Screen.Scale, tint);
    }

    /// <param name="radius">In reference units.</param>
    protected static void Ring(DrawList list, Vector2 at, float radius, Tint tint)
    {
        list.Ring(Camera.ToWindow(at), radius * Screen.Scale, rimmed * Screen.Scale, rim);
        list.Ring(Camera.ToWindow(at), radius * Screen.Scale, thick * Screen.Scale, tint);
    }

    protected static void Frame(DrawList list, Rect box, Tint tint)
    {
        Vector2[] corners = [box.Min, new(box.Right, box.Top), box.Max, new(box.Left, box.Bottom)];
        for (var i = 0; i < 4; i++) Line(list, corners[i], corners[(i + 1) % 4], tint);
    }
}

/// <summary>Takes hold of what stands there, moves it, and takes it away. With Control, a frame is pulled around all the things that shall go.</summary>
public sealed class MoveUnitEditor : MapTool
{
    MapItem? held;
    Vector2 oldPosition, grip;

    /// <summary>Corners of that frame.</summary>
    Vector2? startRemovePoint, endRemovePoint;

    Rect Removed => Rect.Between(Vector2.Min(startRemovePoint!.Value, endRemovePoint!.Value), Vector2.Max(startRemovePoint.Value, endRemovePoint.Value));

    /// <summary>What was pressed last: the buttons below the map are about this.</summary>
    public MapItem? Chosen { get; private set; }

    public void Choose(MapItem? item)
    {
        Chosen = item;
        MapEditorService.OnStatusChange?.Invoke();
    }

    public override bool Press(Vector2 at)
    {
        startRemovePoint = endRemovePoint = Input.IsHeld(Key.Control) ? at : null;
        if (startRemovePoint != null) return true;
        held = MapItem.At(at, Map);
        if (held == null) return false;
        (oldPosition, grip) = (held.Place, held.Place - at);
        Choose(held);
        return true;
    }

    public override void Drag(Vector2 at)
    {
        if (startRemovePoint != null) endRemovePoint = at;
        if (held == null) return;
        var from = held.Place;
        held.MoveTo(at + grip);
        MapEditorManager.Instance?.Carry(from, held.Place);
    }

    public override void Release(Vector2 at, bool isTap)
    {
        if (startRemovePoint != null)
        {
            MapItem.RemoveThings(Map.map, Removed);
            startRemovePoint = null;
            MapEditorService.Commit();
        }
        if (held == null) return;
        if (isTap || !held.Fits)
        {
            if (!isTap) UILoader.ShowNotification("Build Fail!");
            held.Place = oldPosition;
            MapEditorManager.Instance?.LaySoon();
        }
        else MapEditorService.Commit();
        held = null;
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
        if (startRemovePoint != null) Frame(list, Removed, wrong);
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

/// <summary>Something from the palette, to be set down.</summary>
/// <param name="view">Of what lies on the ground, the element that shows it.</param>
public sealed record BuildingEditorDelivery(MapEditorType editorType, int id = 0, string look = "", string view = "");

/// <summary>Sets down what was taken from the palette. Who holds on to the press and goes on sows a wood.</summary>
public sealed class BuildUnitEditor : MapTool
{
    /// <summary>From one tree to the next, as parts of its width and height.</summary>
    static readonly Vector2 gap = new(.8f, .65f);

    /// <summary>Half the width of what is built, in world units.</summary>
    const float plot = .85f;

    /// <summary>Drawing units that its picture is high while it is carried.</summary>
    const float high = 170, middle = .45f;

    /// <summary>A wood has older and younger trees, and none in line.</summary>
    static readonly float[] ages = [.9f, 1, 1, 1.1f];
    const float astray = .2f;

    readonly List<Vector2> sown = [];
    readonly Rng random = new(1);

    /// <summary>What is in hand.</summary>
    public BuildingEditorDelivery? Delivery { get; set; }
    public float Size { get; private set; } = 1;

    public void Turn() => Size = -Size;
    public void Resize(float by) => Size = MathF.Round(Math.Clamp(MathF.Abs(Size) + by, MapItem.Smallest, MapItem.Largest), 1) * MathF.Sign(Size);

    public override bool Press(Vector2 at)
    {
        sown.Clear();
        if (IsSown) Sow(at);
        return IsSown;
    }

    /// <summary>What grows or stands about can be had by the dozen.</summary>
    bool IsSown => Delivery is { editorType: MapEditorType.Decor, view: "" };

    public override void Drag(Vector2 at) { if (IsSown) Sow(at); }

    void Sow(Vector2 at)
    {
        var room = gap * (Pictures.Get(Delivery!.look)?.Box.Size ?? new(100)) * MathF.Abs(Size) / 100;
        if (sown.Exists(other => ((other - at) / room).Length() < 1)) return;
        var isFirst = sown.Count == 0;
        sown.Add(at);
        MapItem.AddThing(Map.map, Delivery.look, isFirst ? at : at + new Vector2(random.Range(-astray, astray), random.Range(-astray, astray)), isFirst ? Size : MathF.Round(Size * random.Pick(ages), 2));
        MapEditorManager.Instance?.LaySoon();
    }

    public override void Release(Vector2 at, bool isTap)
    {
        if (Delivery is not { } delivery) return;
        if (delivery.view != "") MapItem.AddDecor(Map, delivery.view, at, Size);
        if (delivery.editorType == MapEditorType.Decor) { MapEditorService.Commit(); return; }
        if (delivery.editorType == MapEditorType.SpawnPoint) MapItem.AddSpawnPoint(Map.layout, at);
        else if (MapItem.CanBuild(Map.layout, delivery.id, at)) MapItem.AddBuilding(Map.layout, delivery.id, at);
        else UILoader.ShowNotification("Build Fail!");
        MapEditorService.Commit();
    }

    public override void OnKey(Key key) { if (key == Key.Escape) MapEditorService.Status = MapEditorStatus.MoveUnit; }

    public override void Draw(DrawList list)
    {
        if (Delivery is not { } delivery || Input.Pointer is not { } pointer || !Input.IsMouse || Ui.At(pointer) != null) return;
        var at = Camera.ToWorld(pointer);
        if (delivery.editorType != MapEditorType.Decor) Ring(list, at, Camera.PixelsPerUnit * plot / Screen.Scale, delivery.id == 0 || MapItem.CanBuild(Map.layout, delivery.id, at) ? mark : wrong);
        if (Pictures.Get(UnitEditorView.PictureOf(delivery)) is not { } picture) return;
        var size = delivery.editorType == MapEditorType.Decor ? Size : high / picture.Box.Height;
        // an icon stands around its plot
        var foot = delivery.editorType == MapEditorType.Decor ? default : new Vector2(0, picture.Box.Centre.Y / 100 * size + middle);
        list.Add(picture, World.Place(at + foot, new(size, MathF.Abs(size)), 0), dim);
    }
}
