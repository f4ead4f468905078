namespace Lanternhold;

/// <summary>A place to which the hero has come too late. Nothing is crossed out any more as soon as gold lies there again.</summary>
public sealed class CrossedOut : Component
{
    static readonly List<CrossedOut> all = [];

    public override void OnEnable() => all.Add(this);
    public override void OnDisable() => all.Remove(this);

    public static void MakeRoom(Vector2 place, float radius)
    {
        foreach (var cross in all.FindAll(one => Vector2.Distance(one.Object.Position, place) < radius)) cross.Object.SetActive(false);
    }
}
