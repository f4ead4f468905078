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
