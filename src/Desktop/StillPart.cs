using Microsoft.Xna.Framework.Graphics;
using Area = Microsoft.Xna.Framework.Rectangle;

namespace Lanternhold.Desktop;

/// <summary>Quads that follow each other and share a texture and a clip. Without a texture they show their colours alone.</summary>
readonly record struct Batch(Texture2D? Texture, Rect? Clip, int First, int Count)
{
    /// <summary>The pixels of the window that it may paint.</summary>
    public Area In(Area window)
    {
        if (Clip is not { } clip) return window;
        var (left, top) = ((int)MathF.Round(clip.Left), (int)MathF.Round(clip.Top));
        return Area.Intersect(window, new(left, top, (int)MathF.Round(clip.Right) - left, (int)MathF.Round(clip.Bottom) - top));
    }
}

/// <summary>
/// What is painted first and stands still on the land, such as the land itself, is painted once and then shown as one picture: a third of all paint in a large battle,
/// half of it at home. While the camera moves the picture moves with it, and only what comes into sight is painted.
/// </summary>
sealed class StillPart(GraphicsDevice device) : IDisposable
{
    /// <summary>Fewer quads are not worth a picture, and after so many there is somebody who moves.</summary>
    const int Least = 256, Most = 4096;

    /// <summary>Frames until the picture is made anew, since more may stand still by then.</summary>
    const int Lasting = 300;

    readonly SpriteBatch sprites = new(device);
    RenderTarget2D? picture;

    /// <summary>The frame of which the picture holds the first quads, and the last one that looked different: another like that is worth a new picture.</summary>
    readonly Frame shown = new(), other = new();
    int painted, left, moves;

    /// <summary>How many quads of this frame need no painting, since the picture shows them. It is new when they are to be painted into it first.</summary>
    /// <param name="moves">Changes when a drawing may have given its place on a sheet to another: the same corners then show something else.</param>
    public int Find(ReadOnlySpan<VertexPositionColorTexture> now, List<Batch> all, int moves, out bool isNew)
    {
        isNew = false;
        now = now[..Math.Min(now.Length, Most * 4)];
        var window = device.Viewport.Bounds;
        if (picture != null && picture.Bounds != window)
        {
            picture.Dispose();
            (picture, left) = (null, 0);
        }
        if (moves != this.moves) (left, this.moves) = (0, moves);
        var same = 0;
        if (left-- > 0)
        {
            same = shown.Same(now, all, window, painted, out var held);
            if (held == painted) return same;
        }
        // a picture that has had its time is followed by one of the newest land, and the other frame is old
        if (same < Least && left != -1) same = other.Same(now, all, window, int.MaxValue, out _);
        if (same < Least)
        {
            other.Keep(now, all, window);
            return 0;
        }
        shown.Keep(now, all, window);
        (isNew, left) = (true, Lasting);
        return painted = same;
    }

    /// <summary>What is drawn next goes into the picture, until it is shown.</summary>
    public void Paint()
    {
        picture ??= new(device, device.Viewport.Width, device.Viewport.Height);
        device.SetRenderTarget(picture);
        device.Clear(Splash.Veil);
    }

    /// <summary>Shows the picture, and tells which two areas beside it are still bare.</summary>
    public (Area Beside, Area Above) Show()
    {
        device.SetRenderTarget(null);
        sprites.Begin(SpriteSortMode.Deferred, BlendState.Opaque, SamplerState.PointClamp, DepthStencilState.None, RasterizerState.CullNone);
        var (all, covered) = (shown.Whole, shown.Covered);
        sprites.Draw(picture, covered, covered with { X = covered.X - (int)shown.Way.X, Y = covered.Y - (int)shown.Way.Y }, Microsoft.Xna.Framework.Color.White);
        sprites.End();
        return (new(covered.X > all.X ? all.X : covered.Right, all.Y, all.Width - covered.Width, all.Height),
            new(covered.X, covered.Y > all.Y ? all.Y : covered.Bottom, covered.Width, all.Height - covered.Height));
    }

    public void Dispose()
    {
        picture?.Dispose();
        sprites.Dispose();
    }

    sealed class Frame
    {
        readonly List<Batch> batches = [];
        VertexPositionColorTexture[] corners = [];
        Vector2 origin;
        int quads;

        /// <summary>How far the camera has moved what is seen since then, all that is painted, and the part of it that was in sight then, too.</summary>
        public Vector2 Way { get; private set; }
        public Area Whole { get; private set; }
        public Area Covered { get; private set; }

        public void Keep(ReadOnlySpan<VertexPositionColorTexture> now, List<Batch> all, Area window)
        {
            if (corners.Length < now.Length) corners = new VertexPositionColorTexture[now.Length * 5 / 4];
            now.CopyTo(corners);
            batches.Clear();
            batches.AddRange(all);
            (origin, quads) = (Engine.Camera.ToWindow(default), now.Length / 4);
            (Way, Whole) = (default, all[0].In(window));
            Covered = Whole;
        }

        /// <summary>How many quads, from the first on, show the same as the first ones of this frame, where both saw it.</summary>
        /// <param name="most">So many of this frame are enough.</param>
        public int Same(ReadOnlySpan<VertexPositionColorTexture> now, List<Batch> all, Area window, int most, out int held)
        {
            held = 0;
            if (quads == 0 || all.Count == 0 || all[0].Clip != batches[0].Clip) return 0;
            Way = Vector2.Round(Engine.Camera.ToWindow(default) - origin);
            Whole = all[0].In(window);
            var moved = Whole;
            moved.Offset((int)Way.X, (int)Way.Y);
            Covered = Area.Intersect(Whole, moved);
            // a far way leaves too little of it
            if (Covered.Width * Covered.Height < Whole.Width * Whole.Height * 3 / 4) return 0;
            int i = 0, a = 0, b = 0;
            while (held < Math.Min(most, quads) && i < now.Length / 4)
            {
                while (i >= all[a].First + all[a].Count) a++;
                while (held >= batches[b].First + batches[b].Count) b++;
                // a picture of this frame alone shows something else in the next
                if (all[a].Clip != all[0].Clip || batches[b].Clip != all[0].Clip || all[a].Texture is RenderTarget2D) break;
                var one = now.Slice(i * 4, 4);
                var two = corners.AsSpan(held * 4, 4);
                if (all[a].Texture == batches[b].Texture && IsSame(one, two)) (i, held) = (i + 1, held + 1);
                else if (IsOutside(one, default)) i++;
                else if (IsOutside(two, Way)) held++;
                else break;
            }
            return i;
        }

        bool IsSame(ReadOnlySpan<VertexPositionColorTexture> one, ReadOnlySpan<VertexPositionColorTexture> two)
        {
            const float Unseen = .01f;
            for (var i = 0; i < 4; i++)
            {
                ref readonly var a = ref one[i];
                ref readonly var b = ref two[i];
                if (MathF.Abs(a.Position.X - b.Position.X - Way.X) > Unseen || MathF.Abs(a.Position.Y - b.Position.Y - Way.Y) > Unseen || a.Color != b.Color || a.TextureCoordinate != b.TextureCoordinate) return false;
            }
            return true;
        }

        bool IsOutside(ReadOnlySpan<VertexPositionColorTexture> quad, Vector2 way)
        {
            var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            foreach (var corner in quad)
            {
                var at = new Vector2(corner.Position.X, corner.Position.Y) + way;
                (min, max) = (Vector2.Min(min, at), Vector2.Max(max, at));
            }
            return max.X <= Covered.Left || max.Y <= Covered.Top || min.X >= Covered.Right || min.Y >= Covered.Bottom;
        }
    }
}
