namespace Lanternhold;

/// <summary>Who strikes from outside of the picture, or has his shield held there, looks in at its edge.</summary>
public sealed class BossFace : Component
{
    /// <summary>So much of half the picture is free of what lies at its edges.</summary>
    static readonly Vector2 free = new(.88f, .72f);

    [Field(Required = true)] public PictureView face = null!;

    int shown;

    public override void OnLateFrame()
    {
        if ((Object.GetAbove<BossMark>()?.Thrower ?? Object.GetAbove<BossTrace>()?.Thrower ?? Object.GetAbove<BossThread>()?.Ends) is not { } by || Camera.Sees(by.Place))
        {
            (shown, face.Picture) = (0, null);
            return;
        }
        if (shown != by.Id) (shown, face.Picture) = (by.Id, Portrait.Of($"unit-{by.Id}", "main=red"));
        Object.Position = AtEdge(by.Place);
    }

    /// <summary>Where the way from the hero to a place leaves the picture.</summary>
    public static Vector2 AtEdge(Vector2 place)
    {
        var (hero, most) = (BossTrick.HeroPlace, Camera.Half * free);
        var (from, way) = (hero - Camera.Position, place - hero);
        return hero + way * Math.Clamp(Math.Min(Part(from.X, way.X, most.X), Part(from.Y, way.Y, most.Y)), 0, 1);

        static float Part(float from, float way, float most) => way == 0 ? 1 : (MathF.CopySign(most, way) - from) / way;
    }
}
