namespace Lanternhold;

/// <summary>
/// At last the candle wanders to where she stands herself, and around her, on a way that lies there in gold before it sets out. It goes only with the hero, and is slower than he is. Four times it stops:
/// then the frost comes, and who is in its light is warm.
/// </summary>
partial class CandleTrick
{
    /// <summary>Seconds for which it waits at most, how fast it walks then, the part of the hero's own pace that it never exceeds, how near to her it ends, how far it goes at least, and towards her who is far away, and among how many places it chooses.</summary>
    const float stands = 3, walks = 1.8f, part = .5f, beside = 4.6f, least = 3, wanders = 6;
    const int choice = 6;

    /// <summary>Seconds until the frost comes there for who is not with it; he always has as many as he needs.</summary>
    const float ends = 1;

    const string wandering = "GamePlay/VFX/VFX_ability/boss_wanders";

    /// <summary>So far outside of its light he has lost it; and so many times as long as its way takes it burns.</summary>
    const float loses = .4f, slack = 1.6f;

    /// <summary>He was in its light, and it has left him behind.</summary>
    bool isLeft;

    const int stops = 4;

    public override string Twisted => isLeft ? "candle_leaves" : "twist_candle";
    public override int Steps => stops;
    protected override string Missed => Texts.Get("battle", "candle_missed");

    protected override Task<bool> Twist()
    {
        // beside her where the hero has only woods around him
        List<Vector2> places = [.. Around(HeroPlace, far, choice, radius: warm), .. Around(Object.Position, beside, choice, radius: warm)];
        var place = places.Where(static place => IsBare(place) && IsAtHand(place)).Concat(places).FirstOrDefault(HeroPlace);
        return StepByStep(() => Wander(place, place = End(place)));
    }

    async Task<bool> Wander(Vector2 place, Vector2 end)
    {
        var pace = Math.Min(walks, part * (BattleManager.mainHero?.GetStat(RPGStatType.MoveSpeed) ?? walks));
        var (way, gone) = (end - place, 0f);
        // there is time to come to it, and to lose it once
        if (BossMark.LayGoal(place, warm, Warned(stands) + BossMark.Needs(place, warm, warm) + slack * way.Length() / pace, wandering, safe: warm) is not { } light) return false;
        light.Get<BossLane>()!.End = end;
        Prepare((float)(light.Bursts - SkillClock.Now));
        for (var (last, isWith) = (SkillClock.Now, false); Goes && SkillClock.Now < light.Bursts && gone < way.Length(); last = SkillClock.Now)
        {
            await Wait.Frames(1, SceneLoadAsync.WhileScene);
            isWith = HasReached(light.Place, warm + (isWith ? loses : 0));
            isLeft = gone > 0 && !isWith;
            if (isWith) light.MoveTo(place + way.UpTo(gone += (float)(SkillClock.Now - last) * pace));
        }
        isLeft = false;
        var stopped = light.Place;
        light.End();
        // one that was left behind on its way is no step, whoever is warm there
        return Goes && (await Freeze(stopped, ends) || gone < way.Length());
    }

    /// <summary>Some steps farther beside her, or as far towards her as it is seen, with neither her nor a house in the way; it goes into no wood, and rather stays.</summary>
    Vector2 End(Vector2 from)
    {
        var her = Object.Position - from;
        List<Vector2> ends = [.. IsNear ? Around(Object.Position, beside, choice, radius: warm, on: -her) : [], .. Around(from, wanders, choice, radius: warm, on: her)];
        return ends.Where(to => IsOpen(from, to) && IsBare(to)).OrderByDescending(to => (Vector2.Distance(from, to) > least ? 4 : 0) + (Object.Position.AwayFrom(from, to) > Dome ? 2 : 0) + (IsBare(Vector2.Lerp(from, to, .5f)) ? 1 : 0))
            .FirstOrDefault(from);
    }
}
