namespace Lanternhold;

/// <summary>At last the calm jumps, from place to place and to himself: who follows it stands beside him when his own lightning strikes him.</summary>
partial class StormTrick
{
    const int jumps = 3;

    /// <summary>Seconds for each jump after the first.</summary>
    const float jump = 2.5f;

    public override string Twisted => "twist_storm";
    public override int Steps => jumps;

    protected override async Task<bool> Twist()
    {
        isEye = false;
        for (var left = jumps - 1; left >= 0 && Goes; left--)
        {
            var middle = left == 0 ? Calm : Around(HeroPlace, far, 1).FirstOrDefault(Object.Position);
            var warned = Warned(left == jumps - 1 ? warning : jump);
            Prepare(warned);
            if (await Strike(BossMark.Lay(middle, Math.Max(least, Vector2.Distance(HeroPlace, middle) + beyond), warned, eye))) return true;
            Step = jumps - left;
        }
        return false;
    }
}
