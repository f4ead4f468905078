using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>The part of a rig that poses it and puts it into the draw list, without allocating.</summary>
public sealed partial class Rig
{
    /// <summary>Which slots an effect draws: those behind the one whom it happens to, those before, or all.</summary>
    public enum Side { All, Behind, Before }

    /// <summary>What is to be seen at one level: the slots to place, and those to draw from back to front.</summary>
    sealed class Shape
    {
        public required int[] Placed, Drawn;
        /// <summary>How many are drawn behind the slot "unit".</summary>
        public required int Behind;
        public Rect? Box;
        public float Reach;
    }

    static readonly Matrix3x2[] places = new Matrix3x2[256];
    readonly Dictionary<(int, bool), Shape> shapes = [];
    (int Level, bool Ruin, Shape? Shape) last;
    Picture?[]? pictures;

    /// <summary>All drawings that it may show, at any level: to be painted ahead with <see cref="Screen.Prepare"/>.</summary>
    public IEnumerable<Picture> Drawings => Parts.OfType<Picture>();

    Picture?[] Parts => pictures ??= [.. slots.Select(s => string.IsNullOrEmpty(s.Part) ? null : Pictures.Get(s.Part, s.Colours, line))];

    Shape At(int level, bool ruin)
    {
        if (last.Shape != null && last.Level == level && last.Ruin == ruin) return last.Shape;
        if (!shapes.TryGetValue((level, ruin), out var shape)) shapes[(level, ruin)] = shape = Make(level, ruin);
        last = (level, ruin, shape);
        return shape;
    }

    Shape Make(int level, bool ruin)
    {
        var parts = Parts;
        bool Shown(int i) => parts[i] != null && level >= slots[i].From && level <= slots[i].To
            && (slots[i].When == When.Always || (slots[i].When == When.Ruin) == ruin);
        var drawn = Enumerable.Range(0, slots.Length).Where(Shown).OrderBy(i => slots[i].Z).ToArray();
        var placed = new SortedSet<int>();
        foreach (var slot in drawn) for (var i = slot; i >= 0; i = slots[i].Parent) placed.Add(i);
        var unit = Array.IndexOf(names, "unit");
        return new Shape { Placed = [.. placed], Drawn = drawn, Behind = unit < 0 ? 0 : drawn.Count(i => slots[i].Z < slots[unit].Z) };
    }

    static Matrix3x2 Place(in Keyframe key) => Matrix3x2.CreateScale(key.ScaleX, key.ScaleY) * Matrix3x2.CreateRotation(key.Turn * (MathF.PI / 180)) * Matrix3x2.CreateTranslation(key.X, key.Y);

    static Matrix3x2 Place(Slot slot, in Keyframe key)
    {
        var (sin, cos) = MathF.SinCos((slot.Turn + key.Turn) * (MathF.PI / 180));
        var (sx, sy) = (slot.ScaleX * key.ScaleX, slot.ScaleY * key.ScaleY);
        return new Matrix3x2(sx * cos, sx * sin, -sy * sin, sy * cos, slot.X + key.X, slot.Y + key.Y);
    }

    /// <summary>
    /// Draws the rig. <paramref name="place"/> turns drawing units, from the feet, into pixels of the window.
    /// Lit windows and the like are not tinted: they come with the night.
    /// </summary>
    public void Draw(DrawList list, in Matrix3x2 place, in Pose pose, Tint tint, Side side = Side.All, float glow = 0)
    {
        var shape = At(pose.Level, pose.Ruin);
        var whole = Matrix3x2.CreateScale(Scale) * place;
        if (pose.Clip != null && pose.Clip.Find(slots.Length, pose.Time, out var all)) whole = Place(all) * whole;
        foreach (var i in shape.Placed)
        {
            var slot = slots[i];
            var (clip, time) = pose.Mount != null && !rider[i] ? (pose.Mount, pose.MountTime) : (pose.Clip, pose.Time);
            var own = clip != null && clip.Find(i, time, out var key) ? Place(slot, key) : slot.Rest;
            if (slot.Aims) own *= Matrix3x2.CreateRotation(pose.Aim * (MathF.PI / 180), own.Translation);
            places[i] = own * (slot.Parent < 0 ? whole : places[slot.Parent]);
        }
        var drawn = shape.Drawn.AsSpan();
        if (side == Side.Behind) drawn = drawn[..shape.Behind];
        else if (side == Side.Before) drawn = drawn[shape.Behind..];
        foreach (var i in drawn)
        {
            ref readonly var m = ref places[i];
            // shrunk to nothing
            if (MathF.Abs(m.M11 * m.M22 - m.M12 * m.M21) < 1e-4f) continue;
            var lit = slots[i].When == When.Night;
            if (lit && pose.Night <= 0) continue;
            list.Add(pictures![i]!, m, lit ? Tint.White.Fade(pose.Night * tint.A / 255f) : tint, glow);
        }
    }

    /// <summary>How an effect moves the one to whom it happens: to be applied in drawing units, before that one's own place.</summary>
    public Matrix3x2 Victim(in Pose pose)
    {
        var i = Array.IndexOf(names, "unit");
        if (i < 0 || pose.Clip == null || !pose.Clip.Find(i, pose.Time, out var key)) return Matrix3x2.Identity;
        return Matrix3x2.CreateScale(1 / Scale) * Place(slots[i], key) * Matrix3x2.CreateScale(Scale);
    }

    /// <summary>The box around the rig at rest, in drawing units from the feet.</summary>
    public Rect Box(int level = 1, bool ruin = false)
    {
        var shape = At(level, ruin);
        if (shape.Box is { } known) return known;
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var i in shape.Placed) places[i] = slots[i].Rest * (slots[i].Parent < 0 ? Matrix3x2.CreateScale(Scale) : places[slots[i].Parent]);
        foreach (var i in shape.Drawn)
        {
            // what is shrunk to nothing takes no room
            if (MathF.Abs(places[i].GetDeterminant()) < 1e-4f) continue;
            var box = pictures![i]!.Box;
            foreach (var corner in (ReadOnlySpan<Vector2>)[box.Min, new(box.Right, box.Top), box.Max, new(box.Left, box.Bottom)])
            {
                var at = Vector2.Transform(corner, places[i]);
                (min, max) = (Vector2.Min(min, at), Vector2.Max(max, at));
            }
        }
        shape.Box = min.X > max.X ? default : Rect.Between(min, max);
        shape.Reach = min.X > max.X ? 0 : Math.Max(Math.Max(-min.X, max.X), Math.Max(-min.Y, max.Y));
        return shape.Box.Value;
    }

    /// <summary>How far it stretches from the feet at rest, in drawing units.</summary>
    public float Reach(int level = 1, bool ruin = false)
    {
        var shape = At(level, ruin);
        if (shape.Box == null) Box(level, ruin);
        return shape.Reach;
    }
}
