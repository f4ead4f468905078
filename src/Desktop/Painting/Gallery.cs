using System.Diagnostics;
using Microsoft.Xna.Framework.Graphics;

namespace Lanternhold.Desktop;

/// <summary>
/// Has for every drawing the painting that fits the scale at which it is shown. What is not painted yet is ordered;
/// meanwhile an older painting of another scale stands in.
/// </summary>
sealed class Gallery(GraphicsDevice device, Painter painter)
{
    /// <summary>
    /// Frames for which a new scale must be wanted before it is worth a painting; longer for a large one of many megabytes, such as the ground,
    /// and while one of nearly that scale stands in. A window that pops up passes through many, and so does a camera that goes out slowly.
    /// A letter is painted quickly, and one that is not sharp stands out among the others of its word.
    /// </summary>
    const int Steady = 5, SteadyLong = 45;

    /// <summary>How many times as large or small a painting may be to stand in for so long. One that would be stretched by more is replaced at once: what grows wants another scale in each frame.</summary>
    const float Near = 1.4f;

    /// <summary>What is first seen smaller than that part of its size mostly pops up, and is painted for what it will be.</summary>
    const float Small = .5f;

    /// <summary>Milliseconds of each frame for letters that were never seen, or only much smaller, as in a word that pops up: it can't be read without them, so they don't wait for the painters.</summary>
    const double Reading = 4;

    /// <summary>The same after a frame that took so many seconds, as while the game loads: the next one may stand as long.</summary>
    const double ReadingLong = 40, Long = .05;
    double read, reading, began;

    readonly List<Page> pages = [];
    readonly List<Painting> hung = [];
    readonly List<(Painting[] Paintings, TaskCompletionSource Done)> orders = [];
    PictureDrawing?[] drawings = new PictureDrawing?[2048];
    long frame = 1;

    /// <summary>
    /// Seconds without being shown after which a painting is old; twice as many at most. Counted in frames, a slow machine would keep all that it ever showed.
    /// </summary>
    const double Rest = 8;

    /// <summary>What was last shown before the frame Old is old; Next follows it after that time.</summary>
    (long Old, long Next, double At) rest;

    (float Scale, long Since) size = (1, 0);

    /// <summary>Pixels to a unit of the interface.</summary>
    public float WindowScale { get; private set; } = 1;

    /// <summary>Takes on the scale of the window once it stays. While the player pulls at its edge, the old paintings do.</summary>
    public void Settle(float scale)
    {
        if (size.Scale != scale) size = (scale, frame);
        if (WindowScale == scale || hung.Count > 0 && frame - size.Since <= 15) return;
        WindowScale = scale;
        foreach (var painting in hung) painting.ServeNone();
    }

    /// <summary>How many drawings of this frame have no painting at all yet.</summary>
    public int Missing { get; private set; }
    public int Paintings => hung.Count;

    /// <summary>Counts the places that became free for other paintings.</summary>
    public int Moves { get; private set; }

    public void NextFrame()
    {
        frame++;
        var now = Engine.Time.RealNow;
        (Missing, read, reading, began) = (0, 0, now > began + Long ? ReadingLong : Reading, now);
        if (now < rest.At + Rest) return;
        rest = (rest.Next, frame, now);
        TakeDownOld(onFirstPage: false);
        if (pages.Count > 1 && TakeDownOld(onFirstPage: true)) Gather();
    }

    /// <summary>Paints anew what lies on further pages, now that the first one has room: changing between them costs more than all else, and each has its memory.</summary>
    void Gather()
    {
        foreach (var painting in hung.FindAll(painting => !painting.IsTiled && painting.Cells[0].Texture != pages[0].Texture)) Order(painting.Drawing, painting.Scale);
    }

    public PictureDrawing Of(Picture picture)
    {
        if (picture.Id >= drawings.Length) Array.Resize(ref drawings, Math.Max(picture.Id + 1, drawings.Length * 2));
        return drawings[picture.Id] ??= new PictureDrawing(picture);
    }

    /// <summary>The painting to show now. Null: none is ready.</summary>
    public Painting? Find(Drawing drawing, float scale)
    {
        foreach (var painting in drawing.Paintings)
            if (painting.Ready && painting.Serves(scale))
            {
                painting.Wanted = frame;
                return painting;
            }
        var step = drawing.StepOf(scale, WindowScale);
        var wanted = drawing.At(step);
        if (wanted is { Ready: true })
        {
            wanted.Wanted = frame;
            wanted.Serve(scale);
            return wanted;
        }
        var other = Nearest(drawing, scale);
        if (other == null && wanted == null && drawing.Source != null && drawing.StepOf(Math.Max(scale, WindowScale * Small), WindowScale) is var first && !Painting.IsLarge(drawing, first)) wanted = drawing.At(step = first);
        if (wanted == null)
        {
            if (drawing is Letter && (other == null || other.Scale * Near < step) && read < reading) return Read(drawing.Add(step));
            if (other == null || drawing.Want(step, frame) >= (Painting.IsLarge(drawing, step) || drawing.Source != null && IsNear(other.Scale / step) ? SteadyLong : Steady)
                || other.Scale * Near < step && !Painting.IsLarge(drawing, step) && !drawing.IsOrdered(step)) wanted = Order(drawing, step);
        }
        if (other == null && !wanted!.Failed) Missing++;
        return other;
    }

    Painting? Read(Painting letter)
    {
        var begin = Stopwatch.GetTimestamp();
        painter.Fill(letter);
        Hang(letter);
        read += Stopwatch.GetElapsedTime(begin).TotalMilliseconds;
        return letter.Ready ? letter : null;
    }

    static bool IsNear(float times) => times is < Near and > 1 / Near;

    /// <summary>Any painting that is ready, the best for that scale; orders one only if there is none.</summary>
    public Painting? Any(Drawing drawing, float scale) => Nearest(drawing, scale) ?? Find(drawing, scale);

    Painting? Nearest(Drawing drawing, float scale)
    {
        Painting? best = null;
        foreach (var painting in drawing.Paintings)
            if (painting.Ready && (best == null || Unlike(painting) < Unlike(best))) best = painting;
        if (best != null) best.Wanted = frame;
        return best;

        // One that is too small looks worse than one that is too large.
        float Unlike(Painting p) => p.Scale >= scale ? p.Scale / scale : scale / p.Scale * 1.5f;
    }

    Painting Order(Drawing drawing, float scale)
    {
        var painting = drawing.Add(scale);
        painter.Add(painting);
        return painting;
    }

    /// <summary>Paints pictures ahead; done when all can be shown.</summary>
    public Task Prepare(IReadOnlyCollection<Picture> pictures, float scale)
    {
        var order = pictures.Select(Of).Select(Ordered).ToArray();
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        orders.Add((order, done));
        return done.Task;

        Painting Ordered(PictureDrawing drawing)
        {
            var step = drawing.StepOf(scale, WindowScale);
            return drawing.At(step) ?? Order(drawing, step);
        }
    }

    /// <summary>Takes over what the painters finished, for as long as the frame can spare.</summary>
    public void Hang(double milliseconds)
    {
        var begin = Stopwatch.GetTimestamp();
        while (Stopwatch.GetElapsedTime(begin).TotalMilliseconds < milliseconds && painter.TryTake(out var painting)) Hang(painting!);
        for (var i = orders.Count - 1; i >= 0; i--)
            if (Array.TrueForAll(orders[i].Paintings, p => p.Ready || p.Failed))
            {
                orders[i].Done.SetResult();
                orders.RemoveAt(i);
            }
    }

    public void Hang(Painting painting)
    {
        if (painting.Failed) return;
        if (painting.Drawing.Paintings.Find(older => older != painting && older.Ready && older.Scale == painting.Scale) is { } older && hung.Remove(older)) GiveBack(older);
        if (!painting.IsTiled) Place(painting.Cells[0]);
        (painting.Ready, painting.Wanted) = (true, frame);
        hung.Add(painting);
    }

    /// <summary>The texture in which a cell lies. A tile gets its own when it is first seen: of a wide hill a narrow window shows the middle.</summary>
    public Texture2D TextureOf(Cell cell)
    {
        if (cell.Texture != null) return cell.Texture;
        cell.Texture = new Texture2D(device, cell.FullWidth, cell.FullHeight);
        cell.Texture.SetData(cell.Pixels);
        (cell.Left, cell.Top, cell.Pixels) = (Cell.Border, Cell.Border, null);
        return cell.Texture;
    }

    void Place(Cell cell)
    {
        if (pages.Exists(p => p.TryPlace(cell))) return;
        if (pages.Count > 0 && TakeDownOld(onFirstPage: true) && pages.Exists(p => p.TryPlace(cell))) return;
        // most scenes fit on the first: 32 MB, and twice as much in a large window, whose paintings are larger
        pages.Add(new Page(device, pages.Count == 0 && WindowScale > 1 ? Page.Size : Page.Size / 2));
        pages[^1].TryPlace(cell);
    }

    /// <summary>
    /// Gives up what was not shown for a while: what lies on the first page only when the pages are full, all else always, since its memory is given back.
    /// Full pages lose what the camera has left behind at another distance, too.
    /// </summary>
    bool TakeDownOld(bool onFirstPage)
    {
        var taken = hung.RemoveAll(painting =>
        {
            if (painting.Wanted >= rest.Old && !(onFirstPage && IsReplaced(painting)) || !onFirstPage && !painting.IsTiled && painting.Cells[0].Texture == pages[0].Texture) return false;
            GiveBack(painting);
            return true;
        });
        for (var i = pages.Count - 1; i > 0; i--)
            if (pages[i].IsEmpty)
            {
                pages[i].Texture.Dispose();
                pages.RemoveAt(i);
            }
        return taken > 0;
    }

    void GiveBack(Painting painting)
    {
        Moves++;
        foreach (var cell in painting.Cells)
            if (painting.IsTiled) cell.Texture?.Dispose();
            else pages.Find(p => p.Texture == cell.Texture)!.Return(cell);
        painting.Drawing.Paintings.Remove(painting);
    }

    /// <summary>The same drawing is shown at another scale now.</summary>
    bool IsReplaced(Painting painting) => painting.Wanted < frame - Steady && painting.Drawing.Paintings.Exists(other => other.Ready && other.Wanted >= frame - 1);
}
