namespace Lanternhold;

/// <summary>At last he runs three times, and bounces: from where he has stopped he comes back at once, to where the hero is by then. One lane at a time, so whoever has left the first can leave the next.</summary>
partial class ChargeTrick
{
    const int runs = 3;

    /// <summary>Seconds for which he warns before he comes back.</summary>
    const float back = 2.8f;

    public override string Twisted => "twist_charge";
    public override int Steps => runs;

    protected override async Task<bool> Twist()
    {
        for (var bounces = false; Step < runs && Goes; bounces = !bounces)
        {
            if (await Charge(Warned(bounces ? back : warning))) return true;
            Kept = Math.Min(++Step, runs - 1);
        }
        return false;
    }
}
