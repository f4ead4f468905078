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
        /// <summary>Those that make its outline.</summary>
        public int[]? Outer;
        /// <summary>How many are drawn behind the slot "unit".</summary>
        public required int Behind;
        public Rect? Box;
        public float Reach;
    }

    /// <summary>Width of a rim of light in drawing units. A part of which another covers so much adds nothing to it.</summary>
    const float Rim = 3.5f, Inner = .75f;

    static readonly Matrix3x2[] places = new Matrix3x2[256];

    /// <summary>Whose places these are. A rim, the figure and its flash are drawn one after the other, in the same pose.</summary>
    static (Rig? Rig, Matrix3x2 Place, Pose Pose) put;

    readonly Dictionary<(int, bool), Shape> shapes = [];
    (int Level, bool Ruin, Shape? Shape) last;
    Picture?[]? pictures, rims;

    /// <summary>All drawings that it may show, at any level: to be painted ahead with <see cref="Screen.Prepare"/>.</summary>
    public IEnumerable<Picture> Drawings => Parts.OfType<Picture>();

    /// <summary>The same for <see cref="DrawRim"/>.</summary>
    public IEnumerable<Picture> Rims { get { Outer(At(1, false)); return rims!.OfType<Picture>(); } }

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
        var shape = Put(place, pose);
        var drawn = shape.Drawn.AsSpan();
        if (side == Side.Behind) drawn = drawn[..shape.Behind];
        else if (side == Side.Before) drawn = drawn[shape.Behind..];
        foreach (var i in drawn)
        {
            ref readonly var m = ref places[i];
            if (IsNothing(m)) continue;
            var lit = slots[i].When == When.Night;
            if (lit && pose.Night <= 0) continue;
            list.Add(pictures![i]!, m, lit ? Tint.White.Fade(pose.Night * tint.A / 255f) : tint, glow);
        }
    }

    /// <summary>Draws its shape, a little wider than itself, so many pixels aside and so many wider still: it comes before the rig, which leaves only a rim of it.</summary>
    public void DrawRim(DrawList list, in Matrix3x2 place, in Pose pose, Tint tint, Vector2 aside = default, float wider = 0)
    {
        var outer = Outer(At(pose.Level, pose.Ruin));
        Put(place, pose);
        foreach (var i in outer)
        {
            var own = places[i];
            if (IsNothing(own)) continue;
            own.Translation += aside;
            if (wider > 0) own = Widen(rims![i]!.Box, own, wider);
            list.Add(rims![i]!, own, tint);
        }
    }

    /// <summary>Stretches a part about its middle, until it reaches so many pixels farther on each side.</summary>
    static Matrix3x2 Widen(Rect box, in Matrix3x2 place, float pixels)
    {
        var size = box.Size * new Vector2(new Vector2(place.M11, place.M12).Length(), new Vector2(place.M21, place.M22).Length());
        return Matrix3x2.CreateScale(Vector2.One + new Vector2(2 * pixels) / size, box.Centre) * place;
    }

    /// <summary>Where a point of a slot is in a pose; the feet, when there is no such slot. <paramref name="place"/> is that of <see cref="Draw"/>.</summary>
    public Vector2 Find(string slot, Vector2 point, in Matrix3x2 place, in Pose pose)
    {
        Put(place, pose);
        return Array.IndexOf(names, slot) is >= 0 and var i ? Vector2.Transform(point, places[i]) : place.Translation;
    }

    /// <summary>Shrunk to nothing.</summary>
    static bool IsNothing(in Matrix3x2 m) => MathF.Abs(m.M11 * m.M22 - m.M12 * m.M21) < 1e-4f;

    /// <summary>Finds the places of all slots.</summary>
    Shape Put(in Matrix3x2 place, in Pose pose)
    {
        var shape = At(pose.Level, pose.Ruin);
        if (put.Rig == this && put.Place == place && put.Pose == pose) return shape;
        put = (this, place, pose);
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
        return shape;
    }

    int[] Outer(Shape shape) => shape.Outer ??= FindOuter(shape);

    int[] FindOuter(Shape shape)
    {
        rims ??= [.. slots.Select((slot, i) => Parts[i] == null || slot.When == When.Night || slot.Part!.StartsWith("fx") ? null : Pictures.Shape(slot.Part, line, Rim / Scale))];
        Rest(shape);
        var boxes = shape.Drawn.ToDictionary(i => i, i => pictures![i]!.Box.Through(places[i]));
        static float Area(Rect box) => Math.Max(0, box.Width) * Math.Max(0, box.Height);
        bool IsHidden(int i) => shape.Drawn.Any(other => Area(boxes[other]) > Area(boxes[i]) && Area(boxes[i].Cut(boxes[other])) > Inner * Area(boxes[i]));
        return [.. shape.Drawn.Where(i => rims[i] != null && !IsHidden(i))];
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
        foreach (var box in Boxes(shape)) (min, max) = (Vector2.Min(min, box.Min), Vector2.Max(max, box.Max));
        shape.Box = min.X > max.X ? default : Rect.Between(min, max);
        shape.Reach = min.X > max.X ? 0 : Math.Max(Math.Max(-min.X, max.X), Math.Max(-min.Y, max.Y));
        return shape.Box.Value;
    }

    /// <summary>Whether one of its parts is there at rest, in drawing units from the feet.</summary>
    public bool Covers(Vector2 point, int level = 1, bool ruin = false) => Boxes(At(level, ruin)).Any(box => box.Contains(point));

    /// <summary>Those of its parts; what is shrunk to nothing takes no room.</summary>
    IEnumerable<Rect> Boxes(Shape shape)
    {
        Rest(shape);
        foreach (var i in shape.Drawn) if (!IsNothing(places[i])) yield return pictures![i]!.Box.Through(places[i]);
    }

    /// <summary>Finds the places of all slots at rest.</summary>
    void Rest(Shape shape)
    {
        put = default;
        foreach (var i in shape.Placed) places[i] = slots[i].Rest * (slots[i].Parent < 0 ? Matrix3x2.CreateScale(Scale) : places[slots[i].Parent]);
    }

    /// <summary>How far it stretches from the feet at rest, in drawing units.</summary>
    public float Reach(int level = 1, bool ruin = false)
    {
        var shape = At(level, ruin);
        if (shape.Box == null) Box(level, ruin);
        return shape.Reach;
    }
}
