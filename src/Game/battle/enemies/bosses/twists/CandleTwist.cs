namespace Lanternhold;

/// <summary>At last the candle wanders, to where she stands herself: who stays with it is beside her when the frost is over.</summary>
partial class CandleTrick
{
    /// <summary>Seconds for which it still stands, how fast it walks then, how near to her it ends, and seconds until the frost comes there.</summary>
    const float stands = 3, walks = 2.2f, beside = 1, ends = 1;

    public override string Twisted => "twist_candle";

    protected override async Task<bool> Twist()
    {
        if (Around(Middle, far, 1) is not [var place]) return false;
        var to = IsNear && IsOpen(place, Object.Position) ? Object.Position : Around(place, far, 1).FirstOrDefault(place);
        var way = Math.Max(0, Vector2.Distance(place, to) - beside);
        var warned = Warned(stands) + way / walks + ends;
        Prepare(warned);
        var candle = PoolService.Spawn("GamePlay/VFX/VFX_ability/boss_candle", place);
        var frost = BossMark.Lay(place, radius, warned, safe: warm);
        for (var goes = SkillClock.Now + warned - ends - way / walks; frost != null && Goes && SkillClock.Now < frost.Bursts - ends; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            frost.MoveTo(place + (to - place).Direction() * Math.Clamp((float)(SkillClock.Now - goes) * walks, 0, way));
            candle?.Position = frost.Place;
        }
        var isFound = await Strike(frost);
        PoolService.Despawn(candle);
        return isFound;
    }
}
