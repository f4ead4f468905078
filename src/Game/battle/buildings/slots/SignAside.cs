namespace Lanternhold;

/// <summary>Price and hero are both seen: a sign on which he stands moves to where there is room, below his feet. For who rides past nothing moves.</summary>
sealed class SignAside(SceneObject sign, SceneObject words)
{
    /// <summary>Half of the room that a sign takes beside the hero, how far below his feet it lies then, how far it goes for that at the most, and how quickly.</summary>
    const float beside = 1.1f, belowFeet = .55f, farthest = 1.2f, hurry = 8;

    float down;
    Vector2 stood;

    /// <summary>So far below its place it lies now.</summary>
    public float Down => down;

    public void Step()
    {
        if (BattleManager.mainHero?.UnitTransform.Position is not { } hero) return;
        var (isStanding, at) = (hero == stood, sign.Position + new Vector2(0, down));
        stood = hero;
        var wanted = MathF.Abs(hero.X - at.X) < beside && at.Y - hero.Y + belowFeet is > 0 and <= farthest and var way ? way : 0;
        if (wanted > down && !isStanding) return;
        var step = (wanted - down) * Math.Min(1, Time.UnscaledDelta * hurry);
        if (step == 0) return;
        down += step;
        sign.LocalPosition -= new Vector2(0, step);
        words.LocalPosition -= new Vector2(0, step);
    }
}
