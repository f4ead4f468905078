namespace Lanternhold;

/// <summary>Dusk falls for a moment while one great picture gives way to another: overlapping pictures must not be seen through each other.</summary>
public static class Curtain
{
    const float closing = .22f, opening = .3f;

    /// <summary>Closes, changes what is behind, and opens again. Nobody can press anything meanwhile.</summary>
    public static void Change(Action behind)
    {
        var layer = new SceneObject("curtain");
        layer.Add<Canvas>().order = 95;
        Scenes.Keep(layer);
        var veil = new SceneObject("veil", layer).Add<Veil>();
        (veil.colour, veil.radius, veil.opacity) = (Tint.Parse("#2A1B4A"), 0, 0);
        Fade(veil, 1, closing).Then(() =>
        {
            try { behind(); }
            finally { Fade(veil, 0, opening).Then(layer.Destroy); }
        });
    }

    static Tween Fade(Veil veil, float to, float seconds) =>
        Tween.To(veil, static v => v.opacity, static (v, value) => v.opacity = value, to, seconds).On(Clock.Unscaled);
}
