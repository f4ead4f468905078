using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>A bar above a unit: green for friends, red for the Gloam. What a hit took stays white for a moment and shrinks away.</summary>
public sealed class HealthBar : View
{
    static readonly Picture back = Pill("bar-back", """<rect x="-3" y="-3" width="60" height="17" rx="8.500" fill="#3A2140"/><rect width="54" height="11" rx="5.500" fill="#6A4C6E"/>""");
    static readonly Picture rim = Pictures.FromSvg("bar-rim", """<svg xmlns="http://www.w3.org/2000/svg" viewBox="-10 -10 74 31"><rect x="-7.500" y="-7.500" width="69" height="26" rx="13" fill="#3A2140"/><rect x="-6" y="-6" width="66" height="23" rx="11.500" fill="#FFC436"/></svg>""");
    static readonly Picture full = Pill("bar-full", """<rect width="54" height="11" rx="5.500" fill="#FFFFFF"/>""");
    static readonly Picture gloss = Pill("bar-gloss", """<rect x="3" y="2" width="48" height="3" rx="1.500" fill="#FFFFFF" fill-opacity=".5"/>""");

    static Picture Pill(string name, string inside) => Pictures.FromSvg(name, $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="-4 -4 62 19">{inside}</svg>""");

    public static readonly Tint Friend = Tint.Parse("#7BD33E"), Foe = Tint.Parse("#F2554A");

    /// <summary>Part of the white that goes in a second.</summary>
    const float fading = 5;

    /// <summary>The same of the player's own, which grows by so many times what he has lost just now, and by so much at most: he looks at the fight, not at it.</summary>
    const float slowly = 1.5f, swelling = 5, largest = .6f;

    /// <summary>While he is well it hides nobody whom he fights: so much smaller it is, and so much of it is seen. It is whole when so much is missing.</summary>
    const float small = .7f, pale = .6f, missed = .2f;

    /// <summary>Those of figures are thinner, so that who stands behind keeps his face; seconds that one takes to go.</summary>
    const float thin = .62f, goes = .4f;

    /// <summary>With less the player's own turns red.</summary>
    public const float Danger = .53f;

    float white = 1, before = 1;
    double drawn, hurt = double.NegativeInfinity;

    /// <summary>From 0 to 1.</summary>
    [Field] public float value = 1;
    [Field] public Tint tint = Friend;

    /// <summary>In world units; 0.7 for units, 1.9 for bosses.</summary>
    [Field] public float width = .7f;

    /// <summary>Hidden while so much is left; with 2 it is always there.</summary>
    [Field] public float below = 1;

    /// <summary>Seconds after a loss for which it is shown, so that in a crowd one sees who is being hit; 0: as long as something is missing.</summary>
    [Field] public float keeps;

    /// <summary>The player's own, which he finds in any crowd: it is there all night, has a golden rim, and is as high as those of buildings.</summary>
    [Field] public bool golden;

    /// <summary>Its value is shown elsewhere.</summary>
    public bool Hidden { get; set; }

    /// <summary>It keeps clear of the hat of this one; without one it is at its object's place.</summary>
    public Animator? above;

    /// <summary>Whoever has this one, and hides it, carries it over his own: both are read.</summary>
    public HealthBar? carrier;

    /// <summary>Between the two, in world units; and the part of the way there in a second.</summary>
    const float between = .46f, hurry = 12;

    float lift;

    public HealthBar() => layer = Over;

    protected internal override float Reach => width + (above.Exists() ? above.Top : 0);

    protected internal override void Draw(DrawList list, in Matrix3x2 place)
    {
        // who was healed or comes anew has lost nothing
        white = value >= white ? value : value + (white - value) * MathF.Exp(-(golden ? slowly : fading) * (float)(Time.Now - drawn));
        if (carrier != null) lift += (Carried - lift) * (1 - MathF.Exp(-hurry * (float)(Time.Now - drawn)));
        drawn = Time.Now;
        if (value < before) hurt = Time.Now;
        before = value;
        if (Hidden || IsFaint || !World.HealthBars || value >= below && !(golden && World.Night > 0)) return;
        var left = keeps > 0 ? Math.Clamp((float)(hurt + keeps - Time.Now) / goes, 0, 1) * (1 - Elbowroom.Crowd) : 1;
        if (left <= 0) return;
        var at = above.Exists() ? Camera.ToWindow(Hat(above) + new Vector2(0, lift)) : place.Translation;
        var needed = golden ? Math.Clamp((1 - value) / missed + swelling * (white - value), 0, 1) : 1;
        left *= float.Lerp(pale, 1, needed);
        var scale = width * float.Lerp(small, 1, needed) * (golden ? 1 + Math.Min(largest, swelling * (white - value)) : 1) * Camera.PixelsPerUnit / 54;
        var high = scale * (above.Exists() && !golden ? thin : 1);
        var own = new Matrix3x2(scale, 0, 0, high, at.X - 27 * scale, at.Y - 5.5f * high);
        if (golden) list.Add(rim, own, Tint.White.Fade(left));
        list.Add(back, own, Tint.White.Fade(left));
        if (white > value + .01f) Part(list, full, own, Tint.White.Fade(left), white);
        Part(list, full, own, (golden && value <= Danger ? Foe : tint).Fade(left), value);
        Part(list, gloss, own, Tint.White.Fade(left), value);
    }

    /// <summary>Whoever is seen through has none of his own, as he has no rim.</summary>
    bool IsFaint => !golden && above is { Clear: < 1, Rig.Stands: false };

    static Vector2 Hat(Animator figure) => figure.Stand + new Vector2(0, figure.Top + .22f);

    /// <summary>So far it has to be lifted to be seen over its carrier.</summary>
    float Carried
    {
        get
        {
            if (!carrier.Exists() || !carrier.above.Exists() || !above.Exists()) return 0;
            var (own, his) = (Hat(above), Hat(carrier.above));
            return MathF.Abs(own.X - his.X) < (width + carrier.width) / 2 && own.Y > carrier.above.Stand.Y ? Math.Max(0, his.Y + between - own.Y) : 0;
        }
    }

    /// <summary>A picture up to a value.</summary>
    static void Part(DrawList list, Picture picture, in Matrix3x2 own, Tint colour, float upTo)
    {
        var (box, part) = (picture.Box, (4 + 54 * Math.Clamp(upTo, 0, 1)) / 62);
        if (upTo <= 0) return;
        list.Add(Quad.Of(picture, new Rect(own.M31 + box.X * own.M11, own.M32 + box.Y * own.M22, box.Width * part * own.M11, box.Height * own.M22), colour) with { To = new(part, 1) });
    }
}
