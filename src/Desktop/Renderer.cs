using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Graphics;
using XnaColor = Microsoft.Xna.Framework.Color;

namespace Lanternhold.Desktop;

/// <summary>Turns the draw list into triangles, and draws them in as few batches as its pictures, texts and clips allow.</summary>
sealed class Renderer(GraphicsDevice device, Gallery gallery, Letters letters) : IDisposable
{
    readonly SpriteEffect effect = new(device);

    /// <summary>For areas without a picture: where nothing is looked up, a pixel costs half.</summary>
    readonly BasicEffect plain = new(device) { VertexColorEnabled = true };
    readonly RasterizerState clipped = new() { CullMode = CullMode.None, ScissorTestEnable = true };
    readonly List<Batch> batches = [];
    readonly StillPart still = new(device);
    readonly Halos halos = new(device);
    VertexPositionColorTexture[] corners = new VertexPositionColorTexture[4 * 8192];

    /// <summary>They take turns, so that no frame waits until the one before is drawn, and none asks for new memory.</summary>
    readonly DynamicVertexBuffer?[] vertices = new DynamicVertexBuffer?[3];
    int turn;
    IndexBuffer? indices;
    int quads, begun;

    /// <summary>What has painted already: the driver compiles it when it first does.</summary>
    readonly HashSet<Effect> compiled = [];

    /// <summary>Pixels from which on a round picture is worth more corners.</summary>
    const float Broad = 90;

    Texture2D? texture;
    Rect? clip;

    /// <summary>The window, or the clip in it: what lies outside is left out.</summary>
    Rect seen;

    public int Batches => batches.Count;
    public int Quads => quads;

    /// <summary>Prepares a frame. What has no painting yet is left out and counted by the gallery.</summary>
    public void Build(DrawList list)
    {
        batches.Clear();
        (quads, begun, texture, clip) = (0, 0, null, null);
        var window = new Rect(0, 0, device.Viewport.Width, device.Viewport.Height);
        seen = window;
        gallery.NextFrame();
        halos.Clear();
        var pictures = CollectionsMarshal.AsSpan(list.Quads);
        var texts = CollectionsMarshal.AsSpan(list.Texts);
        foreach (var (kind, index) in CollectionsMarshal.AsSpan(list.Items))
            switch (kind)
            {
                case DrawList.Kind.Quad: Add(pictures[index]); break;
                case DrawList.Kind.Shading: Add(list.Shadings[index]); break;
                case DrawList.Kind.Text: Add(texts[index]); break;
                case DrawList.Kind.Halos: Add(list.Halos); break;
                default:
                    if (list.Clips[index] == clip) break;
                    EndBatch();
                    clip = list.Clips[index];
                    seen = clip?.Cut(window) ?? window;
                    break;
            }
        EndBatch();
    }

    void Add(in Quad quad)
    {
        if (quad.Tint.A == 0) return;
        // takes two roots: it is worth a place of its own
        var scale = quad.Scale;
        var (scaleX, scaleY) = (scale.X, scale.Y);
        if (!(scaleX > 0 && scaleY > 0) || !float.IsFinite(scaleX + scaleY)) return;
        var drawing = gallery.Of(quad.Picture);
        // The stretched middle of a frame says nothing about the size of the whole; its corners do.
        var stretched = quad.Picture.Slice != null && Math.Abs(scaleX - scaleY) > .02f * scaleX;
        var painting = stretched ? gallery.Any(drawing, Math.Min(scaleX, scaleY)) : gallery.Find(drawing, quad.Needs);
        if (painting == null) return;
        var colour = Premultiplied(quad.Tint, quad.Glow);
        var before = quads;
        foreach (var cell in painting.Cells) Add(quad, painting, cell, colour);
        if (quad.Picture.Round && quads == before + 1 && (quad.B - quad.A).LengthSquared() > Broad * Broad) CutCorners();
    }

    /// <summary>Makes an eight-sided piece of the last quad, which takes a sixth less to paint.</summary>
    void CutCorners()
    {
        const float Cut = .2929f;
        if (quads * 4 + 8 > corners.Length) Array.Resize(ref corners, corners.Length * 3 / 2);
        var all = corners.AsSpan(--quads * 4, 12);
        var (a, b, c, d) = (all[0], all[1], all[2], all[3]);
        var (ab, ba, bc, cb, cd, dc, da, ad) = (On(a, b), On(b, a), On(b, c), On(c, b), On(c, d), On(d, c), On(d, a), On(a, d));
        ((ReadOnlySpan<VertexPositionColorTexture>)[ab, ba, bc, ad, ad, bc, cb, da, da, cb, cd, dc]).CopyTo(all);
        quads += 3;

        static VertexPositionColorTexture On(in VertexPositionColorTexture from, in VertexPositionColorTexture to) => new(
            from.Position + (to.Position - from.Position) * Cut, from.Color, from.TextureCoordinate + (to.TextureCoordinate - from.TextureCoordinate) * Cut);
    }

    void Add(in Quad quad, Painting painting, Cell cell, XnaColor colour)
    {
        var (from, to) = (Vector2.Max(quad.From, cell.From), Vector2.Min(quad.To, cell.To));
        if (from.X >= to.X || from.Y >= to.Y) return;
        // An outer edge takes in half a pixel of the clear border, which smooths it when it is turned: farther out nothing of it is left.
        var (pixel, least, most) = (Vector2.One / painting.Size, painting.IsTiled ? Vector2.Zero : cell.From, painting.IsTiled ? Vector2.One : cell.To);
        if (from.X <= least.X) from.X -= pixel.X / 2;
        if (from.Y <= least.Y) from.Y -= pixel.Y / 2;
        if (to.X >= most.X) to.X += pixel.X / 2;
        if (to.Y >= most.Y) to.Y += pixel.Y / 2;
        var (u, v) = ((from - quad.From) / (quad.To - quad.From), (to - quad.From) / (quad.To - quad.From));
        var (a, across, down) = (quad.A, quad.B - quad.A, quad.D - quad.A);
        var twist = quad.C - quad.B - down;
        Vector2 At(float x, float y) => a + across * x + (down + twist * x) * y;
        Add(cell, At(u.X, u.Y), At(v.X, u.Y), At(v.X, v.Y), At(u.X, v.Y), (from - cell.From) / pixel, (to - cell.From) / pixel, colour);
    }

    void Add(in Shading shading)
    {
        var on = shading.On;
        if (on.Right <= seen.Left || on.Bottom <= seen.Top || on.Left >= seen.Right || on.Top >= seen.Bottom) return;
        var four = Next(null);
        four[0] = new(new(on.Left, on.Top, 0), Premultiplied(shading.A, 0), default);
        four[1] = new(new(on.Right, on.Top, 0), Premultiplied(shading.B, 0), default);
        four[2] = new(new(on.Right, on.Bottom, 0), Premultiplied(shading.C, 0), default);
        four[3] = new(new(on.Left, on.Bottom, 0), Premultiplied(shading.D, 0), default);
    }

    void Add(List<Halo> all)
    {
        if (gallery.Find(gallery.Of(Pictures.Halo), 1) is not { } painting) return;
        var cell = painting.Cells[0];
        var sheet = gallery.TextureOf(cell);
        foreach (var (on, tint) in CollectionsMarshal.AsSpan(all))
            if (on.Width < Halos.Least) Add(Quad.Of(Pictures.Halo, on, tint) with { Glow = 1 });
            else halos.Add(sheet, cell, Rect.Between(on.Min + on.Size * cell.From, on.Min + on.Size * cell.To), Premultiplied(tint, 1));
        foreach (var (on, from, to) in halos.FindLit())
            Put(Next(halos.Picture), on.Min, new(on.Right, on.Top), on.Max, new(on.Left, on.Bottom), from, to, XnaColor.White);
    }

    void Add(in TextRun run)
    {
        if (run.Tint.A == 0 || string.IsNullOrEmpty(run.Text)) return;
        var matrix = run.Transform;
        var scale = run.Size * new Vector2(matrix.M21, matrix.M22).Length();
        if (!(scale >= 1) || !float.IsFinite(scale)) return;
        // Upright text stands on whole pixels: the line as a whole, and each letter within it.
        var upright = matrix.M12 == 0 && matrix.M21 == 0 && matrix.M11 > 0 && Math.Abs(matrix.M11 - matrix.M22) < .001f;
        var start = Vector2.Transform(run.At, matrix);
        if (upright) start = new(MathF.Round(start.X), MathF.Round(start.Y));
        if (run.Outline > 0) Letters(run, start, scale, upright, run.Outline, Premultiplied(Tint.White with { A = run.Tint.A }, 0));
        Letters(run, start, scale, upright, 0, Premultiplied(run.Tint, 0));
    }

    void Letters(in TextRun run, Vector2 start, float scale, bool upright, float outline, XnaColor colour)
    {
        var (right, down) = (new Vector2(run.Transform.M11, run.Transform.M12) * run.Size, new Vector2(run.Transform.M21, run.Transform.M22) * run.Size);
        var along = 0f;
        foreach (var rune in run.Text.EnumerateRunes())
        {
            var shape = letters[run.Font, rune];
            var letter = outline > 0 ? letters.Ink(run.Font, rune, outline) : shape.Body;
            var at = start + right * along;
            along += shape.Advance;
            if (letter.IsEmpty || gallery.Find(letter, scale) is not { } painting) continue;
            var (x, y) = (right, down);
            if (upright)
            {
                at.X = start.X + MathF.Round(at.X - start.X);
                if (Math.Abs(painting.Scale - scale) <= .5f) (x, y) = (new(painting.Scale, 0), new(0, painting.Scale));
            }
            var (box, cell) = (painting.Box, painting.Cells[0]);
            Add(cell, at + x * box.Left + y * box.Top, at + x * box.Right + y * box.Top, at + x * box.Right + y * box.Bottom, at + x * box.Left + y * box.Bottom,
                default, new(cell.Width, cell.Height), colour);
        }
    }

    /// <summary>One quad of a texture; the part is given in pixels of the cell.</summary>
    void Add(Cell cell, Vector2 a, Vector2 b, Vector2 c, Vector2 d, Vector2 from, Vector2 to, XnaColor colour)
    {
        var (min, max) = (Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
        if (max.X <= seen.Left || max.Y <= seen.Top || min.X >= seen.Right || min.Y >= seen.Bottom) return;
        var sheet = gallery.TextureOf(cell);
        var (size, place) = (new Vector2(sheet.Width, sheet.Height), new Vector2(cell.Left, cell.Top));
        Put(Next(sheet), a, b, c, d, (place + from) / size, (place + to) / size, colour);
    }

    static void Put(Span<VertexPositionColorTexture> four, Vector2 a, Vector2 b, Vector2 c, Vector2 d, Vector2 from, Vector2 to, XnaColor colour)
    {
        four[0] = new(new(a.X, a.Y, 0), colour, new(from.X, from.Y));
        four[1] = new(new(b.X, b.Y, 0), colour, new(to.X, from.Y));
        four[2] = new(new(c.X, c.Y, 0), colour, new(to.X, to.Y));
        four[3] = new(new(d.X, d.Y, 0), colour, new(from.X, to.Y));
    }

    /// <summary>Room for one more quad, which shows a part of that texture, or nothing but its colours.</summary>
    Span<VertexPositionColorTexture> Next(Texture2D? shown)
    {
        if (shown != texture)
        {
            EndBatch();
            texture = shown;
        }
        if (quads * 4 == corners.Length) Array.Resize(ref corners, corners.Length * 3 / 2);
        return corners.AsSpan(quads++ * 4, 4);
    }

    /// <summary>Colours are multiplied with their alpha. Without alpha of its own a colour adds to what lies below: so light and paint share a batch.</summary>
    static XnaColor Premultiplied(Tint tint, float glow)
    {
        byte Times(int value) => (byte)((value * tint.A + 127) / 255);
        return new XnaColor(Times(tint.R), Times(tint.G), Times(tint.B), (byte)(tint.A * (1 - Math.Clamp(glow, 0, 1))));
    }

    void EndBatch()
    {
        if (quads > begun) batches.Add(new(texture, clip, begun, quads - begun));
        begun = quads;
    }

    /// <summary>Draws the prepared frame.</summary>
    public void Draw()
    {
        halos.Paint();
        device.Clear(Splash.Veil);
        if (quads == 0) return;
        if (vertices[0] == null || vertices[0]!.VertexCount < quads * 4) Grow();
        vertices[turn = (turn + 1) % vertices.Length]!.SetData(corners, 0, quads * 4, SetDataOptions.NoOverwrite);
        var shown = still.Find(corners.AsSpan(0, quads * 4), batches, gallery.Moves, out var isNew);
        var (window, before) = (device.Viewport.Bounds, compiled.Count);
        if (isNew)
        {
            still.Paint();
            Paint(0, shown, window);
        }
        if (shown > 0)
        {
            var (beside, above) = still.Show();
            Paint(0, shown, beside);
            Paint(0, shown, above);
        }
        Paint(shown, quads, window);
        if (compiled.Count > before) Sdl.EndCompiling();
    }

    /// <summary>
    /// Looks at half as much again on each side, and tells how to move what is painted, so that it stays where it was. What reaches out of the viewport has its corners cut off first, and all that
    /// is painted with it takes a detour then: without a graphics card a fifth of all orders. What is outside of the window costs nothing.
    /// </summary>
    public static Microsoft.Xna.Framework.Matrix Widen(GraphicsDevice device)
    {
        var (width, height) = (device.Viewport.Width, device.Viewport.Height);
        var (aside, above) = (width / 2, height / 2);
        device.Viewport = new(-aside, -above, width + 2 * aside, height + 2 * above);
        return Microsoft.Xna.Framework.Matrix.CreateTranslation(aside, above, 0);
    }

    void Paint(int from, int to, Microsoft.Xna.Framework.Rectangle within)
    {
        if (within.Width <= 0 || within.Height <= 0) return;
        var window = device.Viewport;
        plain.View = Widen(device);
        effect.TransformMatrix = plain.View;
        device.SetVertexBuffer(vertices[turn]);
        device.Indices = indices;
        device.BlendState = BlendState.AlphaBlend;
        device.DepthStencilState = DepthStencilState.None;
        device.SamplerStates[0] = SamplerState.LinearClamp;
        device.RasterizerState = clipped;
        plain.Projection = Microsoft.Xna.Framework.Matrix.CreateOrthographicOffCenter(0, device.Viewport.Width, device.Viewport.Height, 0, 0, -1);
        foreach (var batch in batches)
        {
            var (first, end) = (Math.Max(batch.First, from), Math.Min(batch.First + batch.Count, to));
            var area = batch.In(within);
            if (first >= end || area.Width <= 0 || area.Height <= 0) continue;
            device.ScissorRectangle = area;
            var shader = batch.Texture == null ? plain : (Effect)effect;
            compiled.Add(shader);
            shader.CurrentTechnique.Passes[0].Apply();
            device.Textures[0] = batch.Texture;
            device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, first * 6, (end - first) * 2);
        }
        device.Viewport = window;
    }

    void Grow()
    {
        foreach (var old in vertices) old?.Dispose();
        indices?.Dispose();
        var room = corners.Length / 4;
        for (var i = 0; i < vertices.Length; i++) vertices[i] = new DynamicVertexBuffer(device, VertexPositionColorTexture.VertexDeclaration, room * 4, BufferUsage.WriteOnly);
        indices = new IndexBuffer(device, IndexElementSize.ThirtyTwoBits, room * 6, BufferUsage.WriteOnly);
        var order = new int[room * 6];
        for (var i = 0; i < room; i++)
            ((ReadOnlySpan<int>)[i * 4, i * 4 + 1, i * 4 + 2, i * 4, i * 4 + 2, i * 4 + 3]).CopyTo(order.AsSpan(i * 6));
        indices.SetData(order);
    }

    public void Dispose()
    {
        foreach (var buffer in vertices) buffer?.Dispose();
        indices?.Dispose();
        still.Dispose();
        halos.Dispose();
        effect.Dispose();
        plain.Dispose();
        clipped.Dispose();
    }
}
