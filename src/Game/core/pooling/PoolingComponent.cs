namespace Lanternhold;

/// <summary>Marks what a pool lends out. A template that has one says how many of its copies may be on show.</summary>
public sealed class PoolingComponent : Component
{
    /// <summary>0 for no limit. Two more than this are shown before the oldest is taken for the next.</summary>
    [Field] public int limit;

    internal Pool? Pool;
    internal Birth? Birth;

    /// <summary>Counts how often it was lent: whoever returns an earlier loan returns nothing.</summary>
    internal int Loan;

    public override void OnDestroy() => Pool?.Forget(this);
}
