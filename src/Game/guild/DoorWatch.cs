namespace Lanternhold;

/// <summary>At home: whoever has knocked at a door hears of the answer, who keeps one hears those that knock, and who looks at a circle sees what the others do.</summary>
public sealed class DoorWatch : Component
{
    /// <summary>Seconds between two looks: while somebody looks on, and while he does something else.</summary>
    const float near = 20, far = 180;

    double last = double.MinValue;

    /// <summary>A day or a week that begins is news to everybody.</summary>
    public override void OnCreate() => new Listeners { { EventName.Time.ResetDailyFeatureGMT, Hurry }, { EventName.Time.SeasonTurned, Hurry } }.Begin(EventManager, WhileAlive);

    void Hurry() => last = double.MinValue;

    public override void OnFrame()
    {
        if (Time.RealNow < last + (GuildService.IsVisiting ? near : far)) return;
        last = Time.RealNow;
        if (BackendManager.IsOnline && !UILoader.IsWaiting && GuildService.IsNewsLikely) GuildService.LookForNews().Forget("News of circles");
    }
}
