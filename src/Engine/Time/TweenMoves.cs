using System.Numerics;

namespace Lanternhold.Engine;

/// <summary>The usual tweens of scene objects and elements.</summary>
public static class TweenMoves
{
    public static Tween MoveTo(this SceneObject thing, Vector2 place, float seconds) =>
        Tween.To(thing, static o => o.Position, static (o, at) => o.Position = at, place, seconds);

    public static Tween MoveLocalTo(this SceneObject thing, Vector2 place, float seconds) =>
        Tween.To(thing, static o => o.LocalPosition, static (o, at) => o.LocalPosition = at, place, seconds);

    public static Tween ScaleTo(this SceneObject thing, Vector2 scale, float seconds) =>
        Tween.To(thing, static o => o.LocalScale, static (o, scale) => o.LocalScale = scale, scale, seconds);

    public static Tween ScaleTo(this SceneObject thing, float scale, float seconds) => thing.ScaleTo(new Vector2(scale), seconds);

    /// <summary>Turns to an angle of its own, the way that the numbers go: 0 to 360 is a full turn.</summary>
    public static Tween RotateTo(this SceneObject thing, float degrees, float seconds) =>
        Tween.To(thing, static o => o.LocalRotation, static (o, turn) => o.LocalRotation = turn, degrees, seconds);

    public static Tween FadeTo(this Element element, float opacity, float seconds) =>
        Tween.To(element, static e => e.opacity, static (e, opacity) => e.opacity = opacity, opacity, seconds);

    /// <summary>Jumps to a place in the world, in equal hops; each next hop is lower by the factor <paramref name="fade"/>.</summary>
    public static Tween JumpTo(this SceneObject thing, Vector2 place, float height, float seconds, int hops = 1, float fade = 1)
    {
        var from = thing.Position;
        return Tween.Run(thing, 0f, hops, seconds, way =>
        {
            var hop = Math.Min((int)way, hops - 1);
            var t = way - hop;
            thing.Position = Exact.Lerp(from, place, way / hops) + new Vector2(0, 4 * height * MathF.Pow(fade, hop) * t * (1 - t));
        }).With(Ease.Linear);
    }

    /// <summary>It is that much larger for a moment, and draws the eye.</summary>
    public static Tween Swell(this SceneObject thing, float size, float seconds)
    {
        thing.LocalScale = new(size);
        return thing.ScaleTo(1, seconds).On(Clock.Unscaled);
    }

    /// <summary>Shakes an object about its place, which it has back at the end.</summary>
    public static Tween Shake(this SceneObject thing, float seconds, Shaking how)
    {
        var shaken = Vector2.Zero;
        return Shake(thing, seconds, how, by => { thing.LocalPosition += by - shaken; shaken = by; });
    }

    /// <summary>Hands out the offsets of a shake that fades away; the last is exactly zero.</summary>
    public static Tween Shake(object? owner, float seconds, Shaking how, Action<Vector2> set)
    {
        var steps = new Vector2[Math.Max(2, how.Steps) + 1];
        var random = new Rng((ulong)Time.Frame);
        var angle = random.Range(0f, 360f);
        for (var i = 1; i < steps.Length - 1; i++)
        {
            var (sin, cos) = Exact.SinCos(angle * (MathF.PI / 180));
            steps[i] = new Vector2(cos, sin) * how.Strength * (1 - (float)i / (steps.Length - 1));
            angle += 180 + (how.Even ? how.Randomness * (i % 2 - 0.5f) : random.Range(-how.Randomness, how.Randomness));
        }
        return Tween.Run(owner, 0f, steps.Length - 1, seconds, way =>
        {
            var step = Math.Min((int)way, steps.Length - 2);
            set(Exact.Lerp(steps[step], steps[step + 1], way - step));
        }).With(Ease.Linear);
    }
}

/// <param name="Strength">Farthest offset.</param>
/// <param name="Steps">Changes of direction over the whole time.</param>
/// <param name="Randomness">How far a change may differ from straight back, in degrees up to 180.</param>
/// <param name="Even">Spreads the directions evenly instead of drawing them.</param>
public readonly record struct Shaking(float Strength, int Steps = 10, float Randomness = 90, bool Even = false);
