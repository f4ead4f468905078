using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>The window as the game sees it, and the picture it shows.</summary>
public static class Screen
{
    static readonly List<(int Order, Action<DrawList> Draw)> layers = [];

    /// <summary>Size in pixels. The window sets it; without one it is the reference size.</summary>
    public static Vector2 Size { get; private set; } = new(1080, 1920);

    /// <summary>
    /// Pixels to a unit of the interface, whose reference size is 1080 x 1920: width and height count alike, but there are never fewer than 1080 units
    /// beside each other, so that a slim window cuts nothing off.
    /// </summary>
    public static float Scale => MathF.Min(Size.X / 1080, MathF.Sqrt(Size.X * Size.Y / (1080f * 1920f)));

    /// <summary>The machine cannot draw all of this often enough. The window says so.</summary>
    public static bool IsSlow { get; set; }

    /// <summary>Whether the window fills the screen, and what lets it do so or gives the rest of the screen back. The window sets both.</summary>
    public static Func<bool> IsFull { get; set; } = static () => false;
    public static Action ToggleFull { get; set; } = static () => { };

    public static event Action? Resized;

    public static void Resize(Vector2 size)
    {
        if (size == Size || size.X < 1 || size.Y < 1) return;
        Size = size;
        Resized?.Invoke();
    }

    /// <summary>Paints pictures ahead, for the window that is open: the pictures, and how many pixels a unit of them will cover.</summary>
    public static Func<IReadOnlyCollection<Picture>, float, Task>? Painter { get; set; }

    /// <summary>Paints pictures before they are first shown, so that a scene begins without a wait. Done at once when no window is open.</summary>
    public static Task Prepare(IReadOnlyCollection<Picture> pictures, float pixelsPerUnit) => Painter?.Invoke(pictures, pixelsPerUnit) ?? Task.CompletedTask;

    /// <summary>Adds what draws a part of the picture: the world at 0, the interface at 100. Low orders are drawn first.</summary>
    public static void AddLayer(int order, Action<DrawList> draw)
    {
        layers.Add((order, draw));
        layers.Sort((a, b) => a.Order.CompareTo(b.Order));
    }

    /// <summary>Fills the list with the newest state of the game.</summary>
    public static void Draw(DrawList list)
    {
        list.Clear();
        foreach (var (_, draw) in layers) draw(list);
    }
}
