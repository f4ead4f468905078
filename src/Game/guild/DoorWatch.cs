namespace Lanternhold;

/// <summary>At home: whoever has knocked at a door hears of the answer, and who keeps one hears those that knock.</summary>
public sealed class DoorWatch : Component
{
    /// <summary>Seconds between two looks.</summary>
    const float pause = 20;

    double next = Time.UnscaledNow + 1;

    public override void OnFrame()
    {
        if (Time.UnscaledNow < next) return;
        next = Time.UnscaledNow + pause;
        if (BackendManager.IsOnline && GuildService.IsNewsLikely) GuildService.LookForNews().Forget("News of circles");
    }
}
