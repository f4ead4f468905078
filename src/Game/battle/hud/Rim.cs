namespace Lanternhold;

/// <summary>A picture over the whole window whose middle is clear: only what lies around that is painted, since a clear pixel costs as much as a red one.</summary>
public sealed class Rim : Image
{
    /// <summary>From the middle of the drawing to the first colour, as a share of its width and of its height.</summary>
    [Field(Required = true)] public float clear;

    /// <summary>So many strips follow the oval; a sixteenth of what they paint is still clear.</summary>
    const int strips = 32;

    protected override void Draw(Brush brush, Vector2 size)
    {
        if (Shown is not { } drawing) return;
        // the bar of buttons lies over its lower end
        var end = Camera.Open.Height / Screen.Size.Y;
        for (var i = 0; i < strips * end; i++)
        {
            var (top, bottom) = ((float)i / strips, Math.Min((i + 1f) / strips, end));
            var away = Math.Max(.5f - top, bottom - .5f);
            var open = MathF.Sqrt(Math.Max(0, clear * clear - away * away));
            Part(new(0, top), new(.5f - open, bottom));
            Part(new(.5f + open, top), new(1, bottom));
        }

        void Part(Vector2 from, Vector2 to) => brush.Part(drawing, Rect.Between(from * size, to * size), from, to, tint);
    }
}
