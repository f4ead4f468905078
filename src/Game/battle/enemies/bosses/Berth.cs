namespace Lanternhold;

/// <summary>
/// Soldiers keep off a boss by as much as he is large, and leave a gap to the hero: in a throng of them one sees him, and what lies at his feet. From there they still reach him.
/// Nor does anybody stand on a mark: what is golden is the hero's, and out of all else they run ahead of him.
/// </summary>
public sealed class Berth : Component
{
    /// <summary>How far from him they stand, how fast they go there, and how fast he is himself when nobody gets out of his way in time.</summary>
    const float wide = 1.9f, yields = 7, runs = 8;

    /// <summary>Whoever is so near stands around him, with a gap towards the hero that is so wide to each side. Who follows the hero stays at his side until he fights.</summary>
    const float ring = 3, gap = 1;

    /// <summary>So far beside a mark nobody hides any of it.</summary>
    const float half = .3f;

    Vector2 before;

    public override void OnFrame()
    {
        var (him, isRunning) = (Object.Position, Vector2.Distance(Object.Position, before) > runs * Time.Delta);
        before = him;
        if (!BattleManager.IsNight || BattleManager.IsDie(Get<IUnitBody>()?.UnitOfBody)) return;
        foreach (var mark in BossMark.Shown) foreach (var troop in BattleManager.allyList) if (!HeroLure.IsSent(troop)) Leave(mark, troop, him);
        if (isRunning) return;
        var ahead = (BossTrick.HeroPlace - him).Direction();
        foreach (var troop in BattleManager.allyList)
        {
            if (HeroLure.IsSent(troop)) continue;
            var away = troop.UnitTransform.Position - him;
            if (wide - away.Length() is > 0 and var inside) Refuge.Push(troop, away.Direction() * Math.Min(inside, yields * Time.Delta));
            else if (away.Length() < ring && (HeroLure.IsLoose || !HeroLure.IsHis(troop)) && Vector2.Dot(away, ahead) > 0 && ahead.X * away.Y - ahead.Y * away.X is var aside && gap - MathF.Abs(aside) is > 0 and var within)
                // he keeps as near to him as he is
                Refuge.Push(troop, new Vector2(-away.Y, away.X).Direction() * MathF.CopySign(Math.Min(within, yields * Time.Delta), aside));
        }
    }

    /// <summary>He goes off it, and around it to a boss behind it; where he is between the two he goes to the side. He still walks to where he was going.</summary>
    static void Leave(BossMark mark, UnitBattleInterface troop, Vector2 him)
    {
        var place = troop.UnitTransform.Position;
        var (off, way) = (mark.Off(place, half), him - place);
        if (off == default) return;
        var isLeft = off.X * way.Y > off.Y * way.X;
        var to = place + Exact.Turn(off, isLeft == Vector2.Dot(off, way) < 0 ? slant : -slant).UpTo(yields * Time.Delta);
        if (PathGrid.Current?.IsClear(place, to) != false) troop.UnitTransform.Position = to;
    }
    const float slant = 45;
}
