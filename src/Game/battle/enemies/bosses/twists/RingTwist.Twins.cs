namespace Lanternhold;

// The last ring of each twin comes at once with that of the other. They cross where the hero stands between both, and each strikes whom the other has meant.
partial class RingTrick
{
    /// <summary>So far apart they stand for it, no nearer and no farther than that, and about side by side.</summary>
    const float arms = 4.4f, nearest = 3.4f, farthest = 6, level = 1.5f;

    /// <summary>The middle of each ring is so far beside the hero.</summary>
    const float across = .9f;

    /// <summary>Nothing else is left of either.</summary>
    bool IsForBoth => Get<BossActs>() is { IsLast: true, HasDone: false, Twin.HasDone: false } && Twin is { } other && Steps - Kept == 1 && other.Steps - other.Kept == 1;

    /// <summary>There has to be room for the hero between them.</summary>
    async Task StandBeside(RingTrick other)
    {
        var (here, way) = (Object.Position, other.Object.Position - Object.Position);
        if (MathF.Abs(way.Y) < level && MathF.Abs(way.X) is > nearest and < farthest) return;
        var aside = new Vector2(way.X < 0 ? -arms : arms, 0);
        await other.LeapTo(new[] { here + aside, here - aside }.FirstOrDefault(static place => PlacesTrick.IsRoomy(place, 1), other.Object.Position));
    }

    /// <summary>Both rings, one from each; tells whether one of them has found the hero.</summary>
    async Task<bool> Cross(RingTrick other, float warned)
    {
        var (place, aside) = (HeroPlace, new Vector2(Object.Position.X < other.Object.Position.X ? across : -across, 0));
        // also for who leaves through the other one
        warned = Math.Max(warned, BossMark.Needs(place, radius + across, 0));
        var mine = Lay(place + aside, warned);
        BossMark.By = other.boss;
        var his = Lay(place - aside, warned);
        BossMark.By = boss;
        // whom the one has found is spared by the other
        if (await Strike(mine))
        {
            his?.End();
            return true;
        }
        other.isThere = true;
        var isFound = await other.Strike(his);
        other.isThere = false;
        if (isFound || !Goes || !other.IsUp) return isFound;
        other.Kept = other.Step = other.Steps;
        other.Get<BossActs>()!.Played(false);
        return false;
    }
}
