using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>The window as the game sees it, and the picture it shows.</summary>
public static class Screen
{
    static readonly List<(int Order, Action<DrawList> Draw)> layers = [];

    /// <summary>Size in pixels. The window sets it; without one it is the reference size.</summary>
    public static Vector2 Size { get; private set; } = new(1080, 1920);

    public static event Action? Resized;

    public static void Resize(Vector2 size)
    {
        if (size == Size || size.X < 1 || size.Y < 1) return;
        Size = size;
        Resized?.Invoke();
    }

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
