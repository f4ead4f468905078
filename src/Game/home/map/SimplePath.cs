namespace Lanternhold;

/// <summary>Shows where it goes on: drops of light run from the hero to the flag of the next stage, or to where his parcel belongs.</summary>
public sealed class SimplePath : View
{
    /// <summary>World units between two drops, how many of these a second they run, and how far from both ends there are none.</summary>
    const float step = 1.1f, pace = 1.2f, room = 1.6f;

    static readonly Tint gold = Tint.Parse("#FFE680");

    public Vector2 endPosition { get; set; }

    protected override float Reach => float.PositiveInfinity;

    public SimplePath() => layer = Marks;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (Rider.Position is not { } hero) return;
        var (way, length) = ((endPosition - hero).Direction(), Vector2.Distance(hero, endPosition) - room);
        for (var at = room + (float)(Time.Now * pace % 1) * step; at < length; at += step)
        {
            // they come and go softly
            var shown = Math.Clamp(Math.Min(at - room, length - at), 0, 1);
            list.Add(Pictures.Disc, Matrix3x2.CreateScale(.2f, .13f) * World.Place(hero + way * at, Vector2.One, 0), gold.Fade(.85f * shown));
        }
    }
}
