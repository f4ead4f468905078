namespace Lanternhold;

/// <summary>At home: whoever has knocked at a door hears of the answer, and who keeps one hears those that knock.</summary>
public sealed class DoorWatch : Component
{
    /// <summary>Seconds between two looks.</summary>
    const float pause = 20;

    double next = Time.RealNow + 1;

    public override void OnFrame()
    {
        if (Time.RealNow < next) return;
        next = Time.RealNow + pause;
        if (BackendManager.IsOnline && GuildService.IsNewsLikely) GuildService.LookForNews().Forget("News of circles");
    }
}
