namespace Lanternhold.Tests;

/// <summary>Somebody follows a fish with his thumb.</summary>
static class Angler
{
    /// <summary>Until it is landed or gone. The clumsy one sees it late.</summary>
    public static void Reel(HoldCatchFishingController reel, float late = 0)
    {
        var seen = new Queue<bool>();
        for (var step = 0; !reel.IsActive && step < 600; step++) Host.Run(1 / 60f);
        Assert.True(reel.IsActive);
        while (reel.IsActive)
        {
            seen.Enqueue(reel.Off > 0);
            if (seen.Count > late * 60) reel.Hold(seen.Dequeue());
            Host.Run(1 / 60f);
        }
    }
}
