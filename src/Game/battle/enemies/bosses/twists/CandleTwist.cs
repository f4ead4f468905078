namespace Lanternhold;

/// <summary>At last the candle wanders, to where she stands herself, and shows its way: who stays with it is beside her when the frost is over.</summary>
partial class CandleTrick
{
    /// <summary>Seconds for which it still stands, how fast it walks then, the part of the hero's own pace that it never exceeds, how near to her it ends, and seconds until the frost comes there.</summary>
    const float stands = 3, walks = 2.2f, part = .6f, beside = 3.2f, ends = 1;

    public override string Twisted => "twist_candle";

    protected override async Task<bool> Twist()
    {
        if (Around(HeroPlace, far, 1, radius: warm) is not [var place]) return false;
        var to = End(place);
        var (way, pace) = (Vector2.Distance(place, to), Math.Min(walks, part * (BattleManager.mainHero?.GetStat(RPGStatType.MoveSpeed) ?? walks)));
        var warned = Warned(stands) + way / pace + ends;
        Prepare(warned);
        var light = Candle(place);
        Light(light);
        var frost = BossMark.Lay(place, radius, warned, safe: warm);
        frost?.Leads = to;
        for (var goes = SkillClock.Now + warned - ends - way / pace; frost != null && Goes && SkillClock.Now < frost.Bursts - ends; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            frost.MoveTo(place + (to - place).Direction() * Math.Clamp((float)(SkillClock.Now - goes) * pace, 0, way));
            light?.Object.Position = frost.Place;
        }
        var isFound = await Strike(frost);
        PoolService.Despawn(light);
        return isFound;
    }

    /// <summary>Beside her, where it is seen all the way and no house stands in it; else somewhere near.</summary>
    Vector2 End(Vector2 from)
    {
        foreach (var ends in (ReadOnlySpan<List<Vector2>>)[IsNear ? Around(Object.Position, beside, 4, radius: warm) : [], Around(from, far, 4, radius: warm)])
            if (ends.FindAll(to => IsOpen(from, to) && IsBare(Vector2.Lerp(from, to, .5f))) is { Count: > 0 } open) return open.MinBy(to => Vector2.Distance(from, to));
        return from;
    }
}
