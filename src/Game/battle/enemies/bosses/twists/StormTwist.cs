namespace Lanternhold;

/// <summary>At last the calm jumps, and then to his own feet. Who follows it, and gets away from there in time, leaves him in his own lightning.</summary>
partial class StormTrick
{
    /// <summary>Seconds for the second jump.</summary>
    const float jump = 2.5f;

    public override string Twisted => Step == 2 ? "shield_eye" : "twist_storm";
    public override int Steps => 3;

    protected override async Task<bool> Twist()
    {
        isEye = false;
        if (await Storm(Around(HeroPlace, far, 1, radius: eye).FirstOrDefault(Object.Position), warning) || !Goes) return true;
        Step = 1;
        if (await Storm(At(Object.Position, eye), jump) || !Goes) return true;
        (isEye, Step) = (true, 2);
        return await Bolt();
    }
}
