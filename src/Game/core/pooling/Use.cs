namespace Lanternhold;

/// <summary>One use of an object: it ends when the object is switched off, even if its pool lends it anew at once.</summary>
public readonly struct Use
{
    readonly PoolingComponent? item;
    readonly int loan;

    public SceneObject? Thing { get; }

    public Use(SceneObject? thing)
    {
        Thing = thing;
        item = thing?.Get<PoolingComponent>();
        loan = item?.Loan ?? 0;
    }

    public bool Lasts => Thing is { IsAlive: true, ActiveInHierarchy: true } && !IsLentAnew;

    /// <summary>Somebody else has it by now: leave it alone.</summary>
    public bool IsLentAnew => item != null && item.Loan != loan && Thing!.ActiveInHierarchy;

    /// <summary>Gives the object back, unless that has happened.</summary>
    public void End()
    {
        if (Lasts) Thing!.SetActive(false);
    }
}
