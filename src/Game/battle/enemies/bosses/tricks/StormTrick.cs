namespace Lanternhold;

/// <summary>A storm around him, and none in its middle: one has to run to him. From the second act on he strikes there next, and one has to run away again.</summary>
public sealed class StormTrick : BossTrick
{
    /// <summary>It reaches farther than the hero stands, at least so far.</summary>
    [Field] public float eye = 2.4f, least = 6.5f, beyond = 1.2f, warning = 2.4f;

    protected override async Task<bool> Play(int level)
    {
        for (var i = 0; i < level && Goes; i++)
        {
            Prepare(warning);
            var isEye = i % 2 == 1;
            if (await Strike(BossMark.Lay(Object.Position, isEye ? eye + .6f : Math.Max(least, Vector2.Distance(HeroPlace, Object.Position) + beyond), isEye ? warning * .75f : warning, isEye ? 0 : eye))) return true;
        }
        return false;
    }
}
