namespace Lanternhold;

/// <summary>At last the trail can be closed around him: then he sits in his own fire.</summary>
partial class TrailTrick
{
    const string template = "GamePlay/VFX/VFX_ability/boss_guests";

    /// <summary>So far from him it still counts, and so many parts of the way around him, of all, close it.</summary>
    const float around = 5, him = 1.6f;
    const int parts = 8, enough = 6;

    public override string Twisted => "twist_trail";

    protected override async Task<bool> Twist()
    {
        var trail = Play(BossActs.Acts);
        var goal = BossMark.LayGoal(Object.Position, him, 60, template);
        var passed = new HashSet<int>();
        while (!trail.IsCompleted)
        {
            goal?.MoveTo(Object.Position);
            var way = HeroPlace - Object.Position;
            if (way.Length() < around) passed.Add((int)((way.Angle() + 360) % 360 * parts / 360));
            await Wait.Frames(1, SceneLoadAsync.WhileScene);
        }
        goal?.End();
        if (await trail || passed.Count < enough) return true;
        for (var i = 0; i < parts; i++) Show(Object.Position + Exact.Turn(new(him, 0), i * 360f / parts));
        return false;
    }
}
