namespace Lanternhold;

/// <summary>Somebody sleeps outside the harbour. One hears him from the jetty.</summary>
public sealed class Snoring : Component
{
    /// <summary>Seconds from one breath to the next, and how far out of view he is still heard, in world units.</summary>
    const float breath = 9, heard = 8;

    double next;

    public override void OnFrame()
    {
        if (Time.Now < next || !Camera.Sees(Object.Position, heard)) return;
        next = Time.Now + breath;
        SoundManager.Play("home_whale");
    }
}
