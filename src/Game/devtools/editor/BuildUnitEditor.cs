namespace Lanternhold;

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
        ThingItem.Add(Map.map, Delivery.look, isFirst ? at : at + new Vector2(random.Range(-astray, astray), random.Range(-astray, astray)), isFirst ? Size : MathF.Round(Size * random.Pick(ages), 2));
        MapEditorManager.Instance?.LaySoon();
    }

    public override void Release(Vector2 at, bool isTap)
    {
        if (Delivery is not { } delivery) return;
        if (delivery.view != "") DecorItem.Add(Map, delivery.view, at, Size);
        if (delivery.editorType == MapEditorType.Decor) { MapEditorService.Commit(); return; }
        if (delivery.editorType == MapEditorType.SpawnPoint) SpawnItem.Add(Map.layout, at);
        else if (Plots.HasRoom(Map.layout, delivery.id, at)) BuildingItem.Add(Map.layout, delivery.id, at);
        else UILoader.ShowNotification("Build Fail!");
        MapEditorService.Commit();
    }

    public override void OnKey(Key key) { if (key == Key.Escape) MapEditorService.Status = MapEditorStatus.MoveUnit; }

    public override void Draw(DrawList list)
    {
        if (Delivery is not { } delivery || Input.Pointer is not { } pointer || !Input.IsMouse || Ui.At(pointer) != null) return;
        var at = Camera.ToWorld(pointer);
        if (delivery.editorType != MapEditorType.Decor) Ring(list, at, Camera.PixelsPerUnit * plot / Screen.Scale, delivery.id == 0 || Plots.HasRoom(Map.layout, delivery.id, at) ? mark : wrong);
        if (Pictures.Get(UnitEditorView.PictureOf(delivery)) is not { } picture) return;
        var size = delivery.editorType == MapEditorType.Decor ? Size : high / picture.Box.Height;
        // an icon stands around its plot
        var foot = delivery.editorType == MapEditorType.Decor ? default : new Vector2(0, picture.Box.Centre.Y / 100 * size + middle);
        list.Add(picture, World.Place(at + foot, new(size, MathF.Abs(size)), 0), dim);
    }
}
