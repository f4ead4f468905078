namespace Lanternhold;

/// <summary>At last he runs four times, and bounces: from where he has stopped he comes back, to where the hero is by then. One lane at a time, so whoever has left the first can leave the next.</summary>
partial class ChargeTrick
{
    const int runs = 4;

    /// <summary>Seconds for which he turns with the hero before each: nobody is out of it by chance.</summary>
    const float turns = 1.2f;

    public override string Twisted => "twist_charge";
    public override int Steps => runs;

    protected override Task<bool> Twist() => StepByStep(() => Charge(Warned(warning), turns));
}
