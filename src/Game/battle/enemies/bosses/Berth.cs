namespace Lanternhold;

/// <summary>Soldiers keep off a boss by as much as he is large, and stand in no line between him and the hero: in a throng of them one sees him, and what lies at his feet. From there they still reach him.</summary>
public sealed class Berth : Component
{
    /// <summary>How far from him they stand, how fast they go there, and how fast he is himself when nobody gets out of his way in time.</summary>
    const float wide = 1.9f, yields = 7, runs = 8;

    /// <summary>So wide to each side is the gap to a hero who is so near.</summary>
    const float gap = 1, near = 7;

    Vector2 before;

    public override void OnFrame()
    {
        var (him, isRunning) = (Object.Position, Vector2.Distance(Object.Position, before) > runs * Time.Delta);
        before = him;
        if (isRunning || !BattleManager.IsNight || BattleManager.IsDie(Get<IUnitBody>()?.UnitOfBody)) return;
        var way = BossTrick.HeroPlace - him;
        var (ahead, far) = (way.Direction(), way.Length() is < near and var between ? between : 0);
        foreach (var troop in BattleManager.allyList)
        {
            if (HeroLure.IsSent(troop)) continue;
            var away = troop.UnitTransform.Position - him;
            if (wide - away.Length() is > 0 and var inside) Refuge.Push(troop, away.Direction() * Math.Min(inside, yields * Time.Delta));
            else if (Vector2.Dot(away, ahead) is > 0 and var along && along < far && away - ahead * along is var aside && gap - aside.Length() is > 0 and var within)
                Refuge.Push(troop, (aside == default ? new(-ahead.Y, ahead.X) : aside.Direction()) * Math.Min(within, yields * Time.Delta));
        }
    }
}
