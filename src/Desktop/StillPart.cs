using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;

namespace Lanternhold.Desktop;

/// <summary>Quads that follow each other and share a texture and a clip.</summary>
readonly record struct Batch(Texture2D Texture, Rect? Clip, int First, int Count);

/// <summary>
/// What is painted first and stands still, such as the land while the camera rests, is painted once and then shown as one picture:
/// a quarter of all paint in a large battle, half of it at home.
/// </summary>
sealed class StillPart(GraphicsDevice device) : IDisposable
{
    /// <summary>Fewer quads are not worth a picture.</summary>
    const int Least = 256;

    /// <summary>Frames until another one is compared with, since more may stand still by then. One that differs counts for several: a picture outlives the shaking of the camera, but not its leaving.</summary>
    const int Lasting = 300, Differing = 8, Trying = 3 * Differing;

    readonly SpriteBatch sprites = new(device);
    RenderTarget2D? picture;

    /// <summary>The frame that is compared with, and how many of its quads the picture holds.</summary>
    VertexPositionColorTexture[] corners = [];
    readonly List<Batch> batches = [];
    int painted, left, moves;

    /// <summary>How many quads of this frame need no painting, since the picture shows them. It is new when they are to be painted into it first.</summary>
    /// <param name="moves">Changes when a drawing may have given its place on a sheet to another: the same corners then show something else.</param>
    public int Find(ReadOnlySpan<VertexPositionColorTexture> now, List<Batch> all, int moves, out bool isNew)
    {
        isNew = false;
        if (picture != null && picture.Bounds != device.Viewport.Bounds)
        {
            picture.Dispose();
            (picture, left) = (null, 0);
        }
        if (left <= 0 || moves != this.moves)
        {
            Compare(now, all);
            (painted, left, this.moves) = (0, Trying, moves);
            return 0;
        }
        var same = Same(now, all);
        var fits = same >= Math.Max(painted, Least);
        left -= fits ? 1 : Differing;
        if (same < Least) return 0;
        if (fits && painted > 0) return painted;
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

    public void Show()
    {
        device.SetRenderTarget(null);
        sprites.Begin(SpriteSortMode.Deferred, BlendState.Opaque, SamplerState.PointClamp, DepthStencilState.None, RasterizerState.CullNone);
        sprites.Draw(picture, Microsoft.Xna.Framework.Vector2.Zero, Microsoft.Xna.Framework.Color.White);
        sprites.End();
    }

    void Compare(ReadOnlySpan<VertexPositionColorTexture> now, List<Batch> all)
    {
        if (corners.Length < now.Length) corners = new VertexPositionColorTexture[now.Length * 5 / 4];
        now.CopyTo(corners);
        batches.Clear();
        batches.AddRange(all);
    }

    /// <summary>How many quads, from the first on, are those of the frame that is compared with.</summary>
    int Same(ReadOnlySpan<VertexPositionColorTexture> now, List<Batch> all)
    {
        var quads = 0;
        for (var i = 0; i < Math.Min(all.Count, batches.Count) && all[i] with { Count = 0 } == batches[i] with { Count = 0 }; i++)
        {
            quads = all[i].First + Math.Min(all[i].Count, batches[i].Count);
            if (all[i].Count != batches[i].Count) break;
        }
        var equal = MemoryMarshal.AsBytes(now[..(quads * 4)]).CommonPrefixLength(MemoryMarshal.AsBytes(corners.AsSpan(0, quads * 4)));
        return equal / (4 * Marshal.SizeOf<VertexPositionColorTexture>());
    }

    public void Dispose()
    {
        picture?.Dispose();
        sprites.Dispose();
    }
}
