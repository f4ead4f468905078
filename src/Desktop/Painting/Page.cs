using Microsoft.Xna.Framework.Graphics;

namespace Lanternhold.Desktop;

/// <summary>A large texture that many paintings share. They stand on shelves, each as high as its first painting.</summary>
sealed class Page(GraphicsDevice device, int rows)
{
    public const int Size = 4096;

    sealed class Shelf(int top, int height)
    {
        public readonly int Top = top, Height = height;

        /// <summary>Free stretches, from left to right.</summary>
        public readonly List<(int Left, int Width)> Free = [(0, Size)];

        public int Take(int width)
        {
            var at = Free.FindIndex(f => f.Width >= width);
            if (at < 0) return -1;
            var (left, free) = Free[at];
            if (free == width) Free.RemoveAt(at);
            else Free[at] = (left + width, free - width);
            return left;
        }

        public void Return(int left, int width)
        {
            var at = Free.FindIndex(f => f.Left > left);
            if (at < 0) at = Free.Count;
            if (at < Free.Count && left + width == Free[at].Left)
            {
                width += Free[at].Width;
                Free.RemoveAt(at);
            }
            if (at > 0 && Free[at - 1].Left + Free[at - 1].Width == left) Free[at - 1] = (Free[at - 1].Left, Free[at - 1].Width + width);
            else Free.Insert(at, (left, width));
        }
    }

    readonly List<Shelf> shelves = [];
    int used;

    public Texture2D Texture { get; } = new(device, Size, rows, false, SurfaceFormat.Color);

    /// <summary>Finds room on the shelf that fits best. A shelf much too high is taken only when there is no room for a new one.</summary>
    public bool TryPlace(Cell cell)
    {
        var height = (cell.FullHeight + 7) & ~7;
        for (var most = height * 5 / 4; ; most = Size)
        {
            foreach (var shelf in shelves)
                if (shelf.Height >= height && shelf.Height <= most && shelf.Take(cell.FullWidth) is var left and >= 0)
                {
                    Put(cell, left, shelf.Top);
                    return true;
                }
            if (most == Size) return false;
            if (used + height > rows) continue;
            shelves.Add(new Shelf(used, height));
            shelves.Sort((a, b) => a.Height.CompareTo(b.Height));
            used += height;
        }
    }

    void Put(Cell cell, int left, int top)
    {
        (cell.Texture, cell.Left, cell.Top) = (Texture, left + Cell.Border, top + Cell.Border);
        Texture.SetData(0, new Microsoft.Xna.Framework.Rectangle(left, top, cell.FullWidth, cell.FullHeight), cell.Pixels!, 0, cell.Pixels!.Length);
    }

    public void Return(Cell cell) => shelves.Find(s => s.Top == cell.Top - Cell.Border)!.Return(cell.Left - Cell.Border, cell.FullWidth);
}
