namespace Lanternhold;

/// <summary>Shows where it goes on: arrows run from the hero to the flag of the next stage, or to where his parcel belongs.</summary>
public sealed class SimplePath : View
{
    /// <summary>World units between two arrows, how many of these a second they run, and how far from both ends there are none.</summary>
    const float step = 1.7f, pace = .8f, room = 1.6f;

    public Vector2 endPosition { get; set; }

    protected override float Reach => float.PositiveInfinity;

    public SimplePath() => layer = Marks;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (Rider.Position is not { } hero || Pictures.Get("way-arrow") is not { } arrow) return;
        var (way, length) = ((endPosition - hero).Direction(), Vector2.Distance(hero, endPosition) - room);
        var turn = MathF.Atan2(way.Y, way.X) * (180 / MathF.PI);
        for (var at = room + (float)(Time.Now * pace % 1) * step; at < length; at += step)
        {
            // they come and go softly
            var shown = Math.Clamp(Math.Min(at - room, length - at), 0, 1);
            list.Add(arrow, World.Place(hero + way * at, Vector2.One, turn), Tint.White.Fade(shown));
        }
    }
}
