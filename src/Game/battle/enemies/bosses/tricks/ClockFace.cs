namespace Lanternhold;

/// <summary>A mark that is a clock: its hand runs once around, and at twelve it rings.</summary>
static class ClockFace
{
    const int hours = 12, steps = 4;

    /// <summary>Parts of its radius: where the hours begin and end, and the hand, which is seen beside whoever stands in the middle; and how thick they are, in world units.</summary>
    const float inner = .76f, outer = .93f, from = .2f, reach = .9f, thick = .08f;

    static readonly Tint face = Tint.Parse("#FFF1C9"), ink = Tint.Parse("#3A2140");

    /// <param name="age">How much of the time is over.</param>
    /// <param name="part">How clearly it is seen.</param>
    /// <param name="opens">From there on it is green: then something is to be pressed.</param>
    public static void Draw(DrawList list, Vector2 middle, float radius, float age, float part, float? opens = null)
    {
        for (var i = 0; i < hours * steps; i++)
        {
            var (begins, ends) = (i / (float)(hours * steps), (i + 1f) / (hours * steps));
            Slice(begins, ends, begins >= opens ? BossTrick.saved.Fade(part) : face.Fade(.75f * part));
            if (begins < age) Slice(begins, Math.Min(ends, age), (opens == null ? Barrier.Pink : ink).Fade(.7f * part));
        }
        for (var i = 0; i < hours; i++)
            list.Line(At(middle, inner * radius, i / (float)hours), At(middle, outer * radius, i / (float)hours), (i % 3 == 0 ? 2 : 1.2f) * thick * Camera.PixelsPerUnit, ink.Fade(part));

        void Slice(float begins, float ends, Tint tint) =>
            list.Add(new Quad { Picture = Pictures.White, From = new(.4f), To = new(.6f), Tint = tint, A = At(middle, radius, begins), B = At(middle, radius, ends), C = At(middle, 0, 0), D = At(middle, 0, 0) });
    }

    public static void DrawHand(DrawList list, Vector2 middle, float radius, float age, float part)
    {
        var (root, end, wide) = (At(middle, from * radius, age), At(middle, reach * radius, age), thick * Camera.PixelsPerUnit);
        list.Line(root, end, 4 * wide, ink.Fade(part), endWidth: 1.6f * wide);
        list.Line(root, end, 1.8f * wide, Tint.White.Fade(part), endWidth: 0);
    }

    /// <param name="turn">From twelve on, as clocks go; 1 is once around.</param>
    static Vector2 At(Vector2 middle, float far, float turn) => Camera.ToWindow(middle + Exact.Turn(new(0, far), -360 * turn));
}
