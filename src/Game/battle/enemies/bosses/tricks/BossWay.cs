namespace Lanternhold;

/// <summary>
/// Golden arrows run from the hero to where he is safe, or wanted, over trees and roofs. Who knows the trick looks for himself, unless it is out of the picture.
/// </summary>
public sealed class BossWay : View
{
    /// <summary>Between two arrows, how large they are and how fast they run, in world units.</summary>
    const float apart = 1.1f, size = .38f, fast = 3;

    /// <summary>So far they stay away from the hero.</summary>
    internal const float Begins = .9f;

    /// <summary>So far outside they end where that is nearer than the calm.</summary>
    const float beyond = .6f;

    /// <summary>Whose trick is on says whether they are needed.</summary>
    public static bool Leads { get; set; } = true;

    static readonly Tint gold = Tint.Parse("#FFE04A"), dark = Tint.Parse("#3A0B4A");

    public BossWay() => layer = Above + 2;

    /// <summary>It begins at the hero, who may be anywhere.</summary>
    protected override float Reach => 30;

    protected override void Draw(DrawList list, in Matrix3x2 place)
    {
        if (Get<BossMark>() is not { IsHidden: false } mark || !Leads && Camera.Sees(mark.Place) || BattleManager.mainHero is not { } rider || BattleManager.IsDie(rider)) return;
        var hero = rider.UnitTransform.Position;
        var (way, inside) = (mark.Place - hero, mark.IsGoal ? mark.Radius : mark.Safe);
        // only who is there has to know where it goes on
        if (way.Length() < inside && mark.Leads is { } end) DrawArrows(list, mark.Place, end, mark.Safe, 0);
        if (inside == 0 || way.Length() < inside || !mark.IsGoal && !mark.Covers(hero) || mark.IsGoal && BossMark.Shown.Exists(other => other.IsGoal && Vector2.Distance(other.Place, hero) < way.Length())) return;
        // out of it one is safe as well
        if (!mark.IsGoal && mark.Radius - way.Length() is var rim
            && rim < way.Length() - inside && hero - way.Direction() * (rim + beyond) is var outside && PlacesTrick.IsOpen(hero, outside)) DrawArrows(list, hero, outside, Begins, 0);
        else DrawArrows(list, hero, mark.Place, Begins, inside / 2);
    }

    internal static void DrawArrows(DrawList list, Vector2 from, Vector2 to, float begins, float ends)
    {
        var way = to - from;
        for (var at = begins + (float)(SkillClock.Now * fast % apart); at < way.Length() - ends; at += apart) DrawArrow(list, from + way.Direction() * at, way.Direction(), gold);
    }

    internal static void DrawArrow(DrawList list, Vector2 back, Vector2 ahead, Tint colour)
    {
        var (tip, aside) = (back + ahead * size, new Vector2(-ahead.Y, ahead.X) * size);
        foreach (var (width, tint) in (ReadOnlySpan<(float, Tint)>)[(.3f, dark), (.17f, colour)])
        {
            list.Line(Camera.ToWindow(back + aside), Camera.ToWindow(tip), width * Camera.PixelsPerUnit, tint);
            list.Line(Camera.ToWindow(back - aside), Camera.ToWindow(tip), width * Camera.PixelsPerUnit, tint);
        }
    }
}
