namespace Lanternhold;

/// <summary>Of two places only that counts where the hero stops, and not before he can have read what they pay: who rides through one is on his way to the other, and reads that once.</summary>
sealed class Visit
{
    /// <summary>Who has come no farther than that for so many seconds has stopped, and who is still there after so many, however he moves about: nobody crosses it so slowly.</summary>
    const float near = .7f, stops = .5f, stays = 1.5f;

    /// <summary>Who was there when it appeared, or so soon after, has not chosen it: where there is time he has so much more to leave.</summary>
    const float chance = .4f;
    public float Leaves { get; init; }

    /// <summary>He reads that for so many seconds, unless there is something else to do.</summary>
    const float said = 1.5f;

    BossMark? at, counted;
    double since, came;
    bool isByChance;
    Vector2 from;

    /// <summary>He is in one of them.</summary>
    public bool IsOn => at != null;

    public BossMark? Counts(BossMark? now, bool isChoice)
    {
        if (isChoice && now == null && at is { IsOver: false } left && left != counted && GoneAtOnce.IsFirst("stop_at_one"))
            BossWords.Warn(Texts.Get("battle", "stop_at_one"), said, () => at == null && !left.IsOver && !BossMark.IsUnder(BossTrick.HeroPlace));
        if (now != at) (came, isByChance) = (SkillClock.Now, now?.IsNew(chance) == true);
        if (now != at || Vector2.Distance(from, BossTrick.HeroPlace) > near) (at, from, since) = (now, BossTrick.HeroPlace, SkillClock.Now);
        var counts = !isChoice || (SkillClock.Now >= since + stops || SkillClock.Now >= came + stays) && now?.IsNew(BossTrick.Reads + (isByChance ? Leaves : 0)) == false;
        counted = counts ? now : counted;
        return counts ? now : null;
    }
}
