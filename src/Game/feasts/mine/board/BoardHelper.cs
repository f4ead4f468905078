namespace Lanternhold;

/// <summary>The grid of the mine. Its places are numbered from the upper left corner, row by row; a thing that covers several is named by the first of them.</summary>
public sealed class BoardHelper(int rowCount, int columnCount)
{
    /// <summary>A Bang Stick reaches no farther, whatever the size of the mine.</summary>
    const int reach = 6;

    public int GetPositionCount() => rowCount * columnCount;

    public int GetPositionId(int row, int column) => row * columnCount + column;

    public (int Row, int Column) GetRowColId(int position) => (position / columnCount, position % columnCount);

    /// <summary>The places that a thing of that size covers.</summary>
    public IEnumerable<int> GetListFillPositionId(int position, int rows, int columns)
    {
        var (row, column) = GetRowColId(position);
        for (var r = row; r < row + rows; r++)
            for (var c = column; c < column + columns; c++) yield return GetPositionId(r, c);
    }

    /// <summary>Somewhere on the free places where a thing of that size has room; nothing when there is none.</summary>
    public int? GetRandomPositionId(ICollection<int> free, int rows, int columns)
    {
        int[] fitting = [.. free.Where(position => GetRowColId(position) is var (row, column) && row + rows <= rowCount && column + columns <= columnCount
            && GetListFillPositionId(position, rows, columns).All(free.Contains))];
        return fitting.Length > 0 ? Rng.Game.Pick(fitting) : null;
    }

    IEnumerable<int> GetListNeighborPositionId(int position, int offset)
    {
        var (row, column) = GetRowColId(position);
        foreach (var (r, c) in new[] { (row, column + offset), (row + offset, column), (row, column - offset), (row - offset, column) })
            if (r >= 0 && c >= 0 && r < rowCount && c < columnCount) yield return GetPositionId(r, c);
    }

    /// <summary>The cross of a Bang Stick, from its middle outwards.</summary>
    public List<List<int>> GetListPositionSameRowOrColumn(int position) =>
        [[position], .. Enumerable.Range(1, reach).Select(offset => GetListNeighborPositionId(position, offset).ToList()).TakeWhile(ring => ring.Count > 0)];

    /// <summary>All places that a circle around the middle of one touches. Its radius is counted in places.</summary>
    public List<int> GetListPositionIdWithinRadius(int position, float radius)
    {
        var (row, column) = GetRowColId(position);
        return [.. Enumerable.Range(0, GetPositionCount()).Where(other =>
        {
            var (r, c) = GetRowColId(other);
            var (down, across) = (Math.Max(0, Math.Abs(row - r) - .5f), Math.Max(0, Math.Abs(column - c) - .5f));
            return down * down + across * across <= radius * radius;
        })];
    }

    /// <summary>All places in the order in which a wave from one of them comes over them.</summary>
    public List<List<int>> GetListWaveTargetPositionId(int start)
    {
        var (row, column) = GetRowColId(start);
        return [.. Enumerable.Range(0, GetPositionCount()).GroupBy(position => GetRowColId(position) is var (r, c) ? Math.Abs(r - row) + Math.Abs(c - column) : 0)
            .OrderBy(ring => ring.Key).Select(ring => ring.ToList())];
    }
}
