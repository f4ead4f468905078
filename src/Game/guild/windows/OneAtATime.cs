namespace Lanternhold;

/// <summary>What a window asks for, one thing after the other, however often somebody presses: until the answer is there, nothing else is begun.</summary>
sealed class OneAtATime
{
    bool isBusy;

    /// <param name="name">What failed, if it does.</param>
    public void Do(Func<Task> what, string name) { if (!isBusy) Run(what).Forget(name); }

    async Task Run(Func<Task> what)
    {
        isBusy = true;
        try { await what(); }
        finally { isBusy = false; }
    }
}
