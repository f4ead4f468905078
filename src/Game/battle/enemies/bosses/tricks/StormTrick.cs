namespace Lanternhold;

/// <summary>
/// A storm around him, and none in its middle: one has to run to him. From the second act on he strikes there next, and one has to run away again.
/// To who is too far away, or cannot get to him, he sends the storm: then its calm middle is a few steps off.
/// </summary>
public sealed partial class StormTrick : PlacesTrick
{
    /// <summary>It reaches farther than the hero stands, at least so far.</summary>
    [Field] public float eye = 2.4f, least = 6.5f, beyond = 1.2f, warning = 3.8f, leaves = 2.4f, far = 5;

    /// <summary>It strikes where it was calm.</summary>
    bool isEye;

    public override string Breaks => isEye ? "shield_eye" : "shield_storm";
    public override float Draws => 1;

    protected override async Task<bool> Play(int level)
    {
        var middle = Calm;
        isEye = false;
        for (var i = 0; i < level && Goes; i++)
        {
            isEye = i % 2 == 1;
            var warned = Warned(isEye ? leaves : warning);
            Prepare(warned);
            if (await Strike(BossMark.Lay(middle, isEye ? eye + .6f : Math.Max(least, Vector2.Distance(HeroPlace, middle) + beyond), warned, isEye ? 0 : eye))) return true;
        }
        return false;
    }

    /// <summary>Never where the hero is already: he has to ride.</summary>
    Vector2 Calm => IsNear && !HasReached(Object.Position, eye) && IsOpen(HeroPlace, Object.Position)
        ? Object.Position
        : Around(HeroPlace, far, 5).OrderBy(place => Vector2.Distance(place, Object.Position)).FirstOrDefault(Object.Position);
}
