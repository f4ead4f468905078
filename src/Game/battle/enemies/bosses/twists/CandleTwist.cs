namespace Lanternhold;

/// <summary>
/// At last the candle wanders to where she stands herself, on a way that lies there in gold before it sets out. It waits for the hero, and is slower than he is; at the end of its way the frost comes,
/// and who is in its light then is beside her when that is over.
/// </summary>
partial class CandleTrick
{
    /// <summary>Seconds for which it waits at most, how fast it walks then, the part of the hero's own pace that it never exceeds, how near to her it ends, and how far it goes towards her who is far away.</summary>
    const float stands = 3, walks = 1.8f, part = .5f, beside = 3.2f, wanders = 6;

    /// <summary>Seconds until the frost comes there for who is not with it; he always has as many as he needs.</summary>
    const float ends = 1;

    const string wandering = "GamePlay/VFX/VFX_ability/boss_wanders";

    /// <summary>So far outside of its light he has lost it.</summary>
    const float loses = .4f;

    /// <summary>He was in its light, and it has left him behind.</summary>
    bool isLeft;

    public override string Twisted => isLeft ? "candle_leaves" : "twist_candle";

    protected override async Task<bool> Twist()
    {
        if (Around(HeroPlace, far, 1, radius: warm) is not [var place]) return false;
        var end = End(place);
        var pace = Math.Min(walks, part * (BattleManager.mainHero?.GetStat(RPGStatType.MoveSpeed) ?? walks));
        var walk = Vector2.Distance(place, end) / pace;
        if (BossMark.LayGoal(place, warm, Warned(stands) + walk, wandering, safe: warm) is not { } light) return false;
        light.Get<BossLane>()!.End = end;
        Prepare((float)(light.Bursts - SkillClock.Now));
        while (Goes && SkillClock.Now < light.Bursts - walk && !HasReached(place, warm)) await Wait.Frames(1, SceneLoadAsync.WhileScene);
        var (leaves, isWith) = (SkillClock.Now, false);
        for (; Goes && SkillClock.Now < leaves + walk; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            light.MoveTo(place + (end - place).UpTo((float)(SkillClock.Now - leaves) * pace));
            isWith |= HasReached(light.Place, warm);
            isLeft = isWith && !HasReached(light.Place, warm + loses);
        }
        isLeft = false;
        light.End();
        return Goes && await Freeze(end, ends);
    }

    /// <summary>Beside her, or as far towards her as it is seen, with no house in the way.</summary>
    Vector2 End(Vector2 from)
    {
        var her = Object.Position - from;
        foreach (var ends in (ReadOnlySpan<List<Vector2>>)[IsNear ? Around(Object.Position, beside, 4, radius: warm, on: -her) : [], Around(from, wanders, 4, radius: warm, on: her), Around(from, far, 4, radius: warm, on: her)])
            if (ends.FindAll(to => IsOpen(from, to) && IsBare(Vector2.Lerp(from, to, .5f))) is [var open, ..]) return open;
        return from;
    }
}
