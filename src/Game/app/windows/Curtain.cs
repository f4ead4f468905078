namespace Lanternhold;

/// <summary>Dusk falls for a moment while one great picture gives way to another: overlapping pictures must not be seen through each other.</summary>
public static class Curtain
{
    const float closing = .22f, opening = .3f;
    const float size = 200;

    static Veil? closed;

    static Curtain() => Host.AtEnd(static () => closed = null);

    /// <summary>Closes, changes what is behind, and opens again. Nobody can press anything until it opens.</summary>
    public static void Change(Action behind)
    {
        var veil = Hang();
        Fade(veil, 1, closing).Then(() =>
        {
            try { behind(); }
            finally { Open(veil); }
        });
    }

    /// <summary>Closes, until <see cref="Open()"/>.</summary>
    public static void Close() => Fade(closed = Hang(), 1, closing);

    public static void Open()
    {
        if (closed.Exists()) Open(closed);
        closed = null;
    }

    static Veil Hang()
    {
        var layer = new SceneObject("curtain");
        layer.Add<Canvas>().order = 95;
        Scenes.Keep(layer);
        var veil = new SceneObject("veil", layer).Add<Veil>();
        (veil.colour, veil.radius, veil.opacity) = (Tint.Parse("#2A1B4A"), 0, 0);
        // a slow machine is dark for longer: whoever waits sees that it goes on
        var lamp = new SceneObject("lamp", veil.Object).Add<Image>();
        (lamp.picture, lamp.anchor, lamp.width, lamp.height) = ("lantern-big", Anchor.Centre, size, size);
        return veil;
    }

    static void Open(Veil veil)
    {
        // who sees already what he wants need not press twice
        veil.blocks = false;
        Fade(veil, 0, opening).Then(veil.Object.Root.Destroy);
    }

    static Tween Fade(Veil veil, float to, float seconds) =>
        veil.FadeTo(to, seconds).On(Clock.Unscaled);
}
