using Microsoft.Xna.Framework.Graphics;

namespace Lanternhold.Desktop;

/// <summary>A large texture that many paintings share. They stand on shelves, each as high as its first painting, in columns: so a high one does not take the whole width.</summary>
sealed class Page(GraphicsDevice device, int rows)
{
    public const int Size = 4096;

    /// <summary>The width of a column: the largest cell fits.</summary>
    const int Column = 1024;

    /// <summary>What is free of a length: stretches, from its beginning to its end.</summary>
    sealed class Room(int length)
    {
        readonly List<(int At, int Length)> free = [(0, length)];

        public bool IsEmpty => free is [var all] && all == (0, length);

        /// <summary>Where the stretch begins that was taken; -1 if there is none.</summary>
        public int Take(int wanted)
        {
            var found = free.FindIndex(f => f.Length >= wanted);
            if (found < 0) return -1;
            var (at, has) = free[found];
            if (has == wanted) free.RemoveAt(found);
            else free[found] = (at + wanted, has - wanted);
            return at;
        }

        public void Return(int at, int returned)
        {
            var next = free.FindIndex(f => f.At > at);
            if (next < 0) next = free.Count;
            if (next < free.Count && at + returned == free[next].At)
            {
                returned += free[next].Length;
                free.RemoveAt(next);
            }
            if (next > 0 && free[next - 1].At + free[next - 1].Length == at) free[next - 1] = (free[next - 1].At, free[next - 1].Length + returned);
            else free.Insert(next, (at, returned));
        }
    }

    sealed record Shelf(int Column, int Top, int Height, Room Room);

    readonly List<Shelf> shelves = [];
    readonly Room[] columns = [.. Enumerable.Range(0, Size / Column).Select(_ => new Room(rows))];

    public Texture2D Texture { get; } = new(device, Size, rows, false, SurfaceFormat.Color);

    /// <summary>Finds room on the shelf that fits best. A shelf much too high is taken only when there is no room for a new one.</summary>
    public bool TryPlace(Cell cell)
    {
        var height = (cell.FullHeight + 7) & ~7;
        for (var most = height * 5 / 4; ; most = Size)
        {
            foreach (var shelf in shelves)
                if (shelf.Height >= height && shelf.Height <= most && shelf.Room.Take(cell.FullWidth) is var left and >= 0)
                {
                    Put(cell, shelf.Column * Column + left, shelf.Top);
                    return true;
                }
            if (most == Size) return false;
            for (var column = 0; column < columns.Length; column++)
                if (columns[column].Take(height) is var top and >= 0)
                {
                    shelves.Add(new Shelf(column, top, height, new(Column)));
                    shelves.Sort((a, b) => a.Height.CompareTo(b.Height));
                    break;
                }
        }
    }

    void Put(Cell cell, int left, int top)
    {
        (cell.Texture, cell.Left, cell.Top) = (Texture, left + Cell.Border, top + Cell.Border);
        Texture.SetData(0, new Microsoft.Xna.Framework.Rectangle(left, top, cell.FullWidth, cell.FullHeight), cell.Pixels!, 0, cell.FullWidth * cell.FullHeight * 4);
        cell.Pixels = null;
    }

    public bool IsEmpty => shelves.Count == 0;

    /// <summary>A shelf that is empty makes room for one of another height.</summary>
    public void Return(Cell cell)
    {
        var (column, left) = Math.DivRem(cell.Left - Cell.Border, Column);
        var shelf = shelves.Find(s => s.Column == column && s.Top == cell.Top - Cell.Border)!;
        shelf.Room.Return(left, cell.FullWidth);
        if (!shelf.Room.IsEmpty) return;
        shelves.Remove(shelf);
        columns[column].Return(shelf.Top, shelf.Height);
    }
}
