namespace Lanternhold;

/// <summary>
/// At last he runs three times, and bounces: from where he has stopped he comes back. Each time he has to be led first, to a rock, or the second time to his own people, and then the hero steps aside:
/// who only does that is not found, but nothing is won by it. One lane at a time, so whoever has left the first can leave the next.
/// </summary>
partial class ChargeTrick
{
    const int runs = 3;

    /// <summary>To be led there, and then to be left.</summary>
    const int parts = 2;

    /// <summary>Seconds for which he turns with the hero before each: nobody is out of it by chance.</summary>
    const float turns = 1.2f;

    const string aside = "twist_charge";
    string task = aside;

    public override string Twisted => task;
    public override int Steps => runs;
    protected override string Missed => Texts.Get("battle", "charge_missed");
    protected override bool HasOnlookers => IsLast ? (Steps - Step) % 2 == 0 : base.HasOnlookers;

    protected override Task<bool> Twist() => StepByStep(async () =>
    {
        Round = (parts, parts);
        var isFound = await Charge(Warned(warning), turns);
        Round = default;
        return isFound || Goes && !isLed;
    });

    /// <summary>What is to be done now, also before his last act.</summary>
    void Want(string words) => Ask((task = words) == aside ? null : Texts.Get("battle", words));

    public override void OnDisable()
    {
        base.OnDisable();
        (task, Round) = (aside, default);
    }
}
