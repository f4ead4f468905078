namespace Lanternhold;

// What the hero carries to somebody: it hangs over him on a string, nothing lies on the ground, and a golden thread leads to whoever wants it. So nobody takes it for something to get away from.
public sealed partial class BossMark
{
    /// <summary>So it looks as long as it strikes nobody; null for what lies on the ground.</summary>
    public Picture? Carried { get; set; }

    /// <summary>The places to which it can be brought.</summary>
    public BossMark?[] Wants { get; set; } = [];

    /// <summary>From the hero's hand to where it hangs, in world units; how large it is, how far it swings, and how fast.</summary>
    static readonly Vector2 hangs = new(.3f, 3.4f);
    const float swollen = 1.5f, swings = 9, rocks = 7, pulls = .5f, cord = .07f, leads = .12f;

    static readonly Tint twine = Tint.Parse("#3A2140");

    /// <summary>It pulls towards the first of those who want it.</summary>
    internal void DrawCarried(DrawList list, in Matrix3x2 place)
    {
        if (Carried is not { } thing) return;
        var wants = Array.FindAll(Wants, static one => one is { IsOver: false, IsBare: false });
        var pull = wants is [{ } first, ..] ? (first.Place - Place).UpTo(pulls) : default;
        var at = hangs + pull with { Y = 0 };
        foreach (var one in wants)
            if (one!.Place - Place - at is var way && way.Length() > one.Radius) BossThread.Draw(list, Place + at, one.Place - way.Direction() * one.Radius, leads, gold, Tint.White);
        list.Line(Camera.ToWindow(Place + Hand), Camera.ToWindow(Place + at), cord * Camera.PixelsPerUnit, twine);
        var swing = swings * MathF.Sin((float)SkillClock.Now * rocks) * MathF.PI / 180;
        list.Add(thing, Matrix3x2.CreateScale(swollen) * Matrix3x2.CreateRotation(swing) * Matrix3x2.CreateTranslation(at.X * 100, -at.Y * 100) * place, Tint.White);
    }
}
