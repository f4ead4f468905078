namespace Lanternhold;

/// <summary>Shows where it goes on: arrows run from the hero to the flag of the next stage, or to where his parcel belongs, over bridges and around woods, as he would ride.</summary>
public sealed class SimplePath : View
{
    /// <summary>World units between two arrows, how many of these a second they run, and how far from both ends there are none.</summary>
    const float step = 1.7f, pace = .8f, room = 1.6f;

    /// <summary>Seconds from one look for the way to the next.</summary>
    const float look = .25f;

    readonly List<Vector2> way = [];
    double next;

    public Vector2 endPosition { get; set; }

    protected override float Reach => float.PositiveInfinity;

    public SimplePath() => layer = Marks;

    public override void OnFrame()
    {
        if (Time.UnscaledNow < next || Rider.Position is not { } hero || PathGrid.Current is not { } ground) return;
        next = Time.UnscaledNow + look;
        if (way.Count == 0 || way[^1] != endPosition || !ground.IsClear(hero, way[0])) ground.Route(hero, endPosition, way);
        while (way.Count > 1 && ground.IsClear(hero, way[1])) way.RemoveAt(0);
    }

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (Rider.Position is not { } hero || Pictures.Get("way-arrow") is not { } arrow) return;
        var length = -room;
        for (var i = 0; i < way.Count; i++) length += Vector2.Distance(i == 0 ? hero : way[i - 1], way[i]);
        var (at, passed, from) = (room + (float)(Time.Now * pace % 1) * step, 0f, hero);
        foreach (var corner in way)
        {
            var (ahead, part) = ((corner - from).Direction(), Vector2.Distance(from, corner));
            var turn = MathF.Atan2(ahead.Y, ahead.X) * (180 / MathF.PI);
            // they come and go softly
            for (; at < Math.Min(length, passed + part); at += step)
                list.Add(arrow, World.Place(from + ahead * (at - passed), Vector2.One, turn), Tint.White.Fade(Math.Clamp(Math.Min(at - room, length - at), 0, 1)));
            (passed, from) = (passed + part, corner);
        }
    }
}
