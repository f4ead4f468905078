namespace Lanternhold;

/// <summary>Soldiers keep off a boss by as much as he is large: in a throng of them one sees him, and what lies at his feet. From there they still reach him.</summary>
public sealed class Berth : Component
{
    /// <summary>How far from him they stand, how fast they go there, and how fast he is himself when nobody gets out of his way in time.</summary>
    const float wide = 1.9f, yields = 7, runs = 8;

    Vector2 before;

    public override void OnFrame()
    {
        var (him, isRunning) = (Object.Position, Vector2.Distance(Object.Position, before) > runs * Time.Delta);
        before = him;
        if (isRunning || !BattleManager.IsNight || BattleManager.IsDie(Get<IUnitBody>()?.UnitOfBody)) return;
        foreach (var troop in BattleManager.allyList)
        {
            var away = troop.UnitTransform.Position - him;
            if (wide - away.Length() is > 0 and var inside && !HeroLure.IsSent(troop)) Refuge.Push(troop, away.Direction() * Math.Min(inside, yields * Time.Delta));
        }
    }
}
