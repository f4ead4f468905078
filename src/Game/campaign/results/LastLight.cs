namespace Lanternhold;

/// <summary>
/// The light of the keep when a battle ends, over all but the windows. After a victory the sun comes up and the light grows until it fills everything;
/// after a defeat it shrinks to the keep, and one sees who has taken it. Then the picture behind the result can come.
/// </summary>
public sealed class LastLight : Element
{
    const float sunrise = 1.9f, growing = .5f, shrinking = 1.3f, lookThere = .5f, low = .06f;

    /// <summary>Seconds for reading who it was.</summary>
    const float reads = 1.2f;

    static readonly Tint gold = Tint.Parse("#FFF0B4"), dusk = Tint.Parse("#A0263A72"), night = Tint.Parse("#1B2750"), ember = Tint.Parse("#80FF9A3C");

    /// <summary>Clear in the middle, dark outside.</summary>
    static readonly Picture hole = Pictures.FromSvg("last-light", """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 256 256"><defs><radialGradient id="h"><stop offset=".62" stop-color="#FFF" stop-opacity="0"/><stop offset=".82" stop-color="#FFF" stop-opacity=".55"/><stop offset="1" stop-color="#FFF"/></radialGradient></defs><rect width="256" height="256" fill="url(#h)"/></svg>
        """, soft: true);

    bool isWon;
    float part;

    public LastLight() => stretch = 0;

    /// <summary>Begins with the battle's last moment; null where no keep stands.</summary>
    public static LastLight? Begin(bool isWon)
    {
        if (BattleManager.mainBuilding is not { } keep) return null;
        var layer = new SceneObject("last light");
        layer.Add<Canvas>().order = 5;
        var light = new SceneObject("light", layer).Add<LastLight>();
        light.isWon = isWon;
        if (!isWon && CameraFollow.Instance is { } camera)
        {
            camera.stop = true;
            Tween.To(light, static _ => Camera.Position, static (_, at) => Camera.Position = at, keep.UnitTransform.Position, lookThere).On(Clock.Unscaled);
        }
        var isTaken = !isWon && LastNight.Taker.Enemy != 0;
        if (isTaken) light.Fill<LightTaker, (int, string)>("Prefabs/light_taker", [LastNight.Taker], static (view, taker) => view.Show(taker));
        Tween.To(light, static l => l.part, static (l, value) => l.part = value, 1, isWon ? growing : shrinking)
            .With(isWon ? Ease.InQuad : Ease.InOutQuad).On(Clock.Unscaled).After(isWon ? sunrise : isTaken ? reads : 0);
        return light;
    }

    /// <summary>Done when nothing else is seen.</summary>
    public Task Fills() => Wait.Until(() => part >= 1, WhileAlive);

    public void End() => Object.Parent!.Destroy();

    protected override void Draw(Brush brush, Vector2 size)
    {
        if (isWon && part <= 0 || BattleManager.mainBuilding is not { } keep) return;
        var (centre, whole) = (Camera.ToWindow(keep.UnitTransform.Position + new Vector2(0, 2)) / Screen.Scale, size.Length());
        if (isWon)
        {
            var reach = whole * (.2f + 1.6f * part);
            brush.Part(Pictures.Light, new(centre.X - reach, centre.Y - reach, 2 * reach, 2 * reach), Vector2.Zero, Vector2.One, gold, 1);
            brush.Area(new(0, 0, size.X, size.Y), gold.Fade(part * part));
            return;
        }
        brush.Area(new(0, 0, size.X, size.Y), dusk);
        var radius = whole * (low + (1 - part) * 1.1f);
        var warm = radius * .75f;
        brush.Part(Pictures.Light, new(centre.X - warm, centre.Y - warm, 2 * warm, 2 * warm), Vector2.Zero, Vector2.One, ember, 1);
        brush.Part(hole, new(centre.X - radius, centre.Y - radius, 2 * radius, 2 * radius), new(.02f), new(.98f), night);
        var (left, top, right, bottom) = (centre.X - radius, centre.Y - radius, centre.X + radius, centre.Y + radius);
        Around(0, 0, size.X, top);
        Around(0, bottom, size.X, size.Y);
        Around(0, Math.Max(0, top), left, Math.Min(size.Y, bottom));
        Around(right, Math.Max(0, top), size.X, Math.Min(size.Y, bottom));

        void Around(float fromX, float fromY, float toX, float toY)
        {
            if (toX > fromX && toY > fromY) brush.Area(new(fromX, fromY, toX - fromX, toY - fromY), night);
        }
    }
}

/// <summary>Who has taken the light of the keep, and where he came from.</summary>
public sealed class LightTaker : Panel
{
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text words = null!;

    public void Show((int Enemy, string From) taker) => (drawing.picture, words.text) = ($"Graphics/IconEnemy/unit_{taker.Enemy}", $"{Texts.Get("unit", $"unit_{taker.Enemy}")}, {taker.From}");
}
