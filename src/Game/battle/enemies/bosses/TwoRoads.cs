namespace Lanternhold;

/// <summary>
/// Before a boss thieves are on their way by two roads at once, and nobody stops either: the player reads both, and it is for him to choose. No arrow leads anywhere until the hero rides towards one of them,
/// or has dawdled for a moment: then to those who cost most, so that nobody is left alone.
/// </summary>
public static class TwoRoads
{
    /// <summary>Those who come by one of them: who is there first, and when; which part of the light, and how many houses they would take, and whether a star would go with that.</summary>
    /// <param name="Way">From the keep to where they come from.</param>
    public sealed record Call(IndicatorCluster Road, EnemyDataContainer Guest, double At, float Light, int Houses, bool IsForStar, Vector2 Way)
    {
        public int Percent => (int)MathF.Round(100 * Light);
        public int Seconds => Math.Max(1, (int)Math.Ceiling(At - Time.Now));
    }

    /// <summary>Seconds for which he may think; so near to one of them he has chosen those; or if he rides so far, so straight to them, and so much straighter than to the others.</summary>
    const float thinks = 3, near = 6, step = .2f, straight = .5f, clearly = .15f;

    /// <summary>Nobody turns round any more for who is there in so many seconds, nor for less of the light: that makes no question, but stays one.</summary>
    const float late = 5, much = .06f;

    static readonly Listeners battle = new() { { EventName.GamePlay.StartNight, static () => fell = Time.Now }, { EventName.GamePlay.FinishNight, Forget }, { EventName.GamePlay.BossSpawn, static _ => Forget() } };

    sealed class Service() : BattleService(static () => battle.Begin(EventGamePlayManager), static () =>
    {
        battle.End();
        Forget();
    });

    static void Forget() => (Calls, chosen, fell) = ([], null, -dusk);

    /// <summary>Whoever sets out in the first seconds of such a night comes at the same time: nobody is called before all of them are known, or one call would take the place of the other.</summary>
    public static bool IsDusk => BattleManager.IsKept && Time.Now < fell + dusk;
    const float dusk = 3.5f;
    static double fell = -dusk;

    /// <summary>Whether a star goes with so many more ruins and that part of the light: who counts them says it.</summary>
    public static Func<int, float, bool> CostsStar { get; set; } = static (_, _) => false;

    /// <summary>Both, the western one first; or none.</summary>
    public static IReadOnlyList<Call> Calls { get; private set; } = [];

    static IndicatorCluster? chosen;
    static double asked;

    /// <summary>To these arrows lead.</summary>
    public static Call? Answer => Find(chosen);

    /// <summary>It is for him to choose.</summary>
    public static bool IsOpen => Calls.Count > 0 && Answer == null;

    static Call? Find(IndicatorCluster? road)
    {
        foreach (var call in Calls) if (call.Road == road) return call;
        return null;
    }

    /// <summary>From time to time.</summary>
    /// <param name="coming">One for each road by which somebody is on his way.</param>
    /// <param name="rides">Where the player sends the hero, from where he is; nothing while he doesn't.</param>
    public static void Watch(List<Call> coming, Vector2 rides)
    {
        coming.RemoveAll(static call => Find(call.Road) == null && (call.At < Time.Now + late || call.Light < much && call.Houses == 0));
        // a house with which a star goes is no question
        if (coming.Count < 2 || Raid.IsForStar)
        {
            if (Calls.Count > 0) Forget();
            return;
        }
        // who is read already stays until they are there, or in bed; of more than two those are read who cost most
        List<Call> now = [.. coming.OrderBy(static call => Find(call.Road) == null).ThenByDescending(Weight).Take(2).OrderBy(static call => call.Way.X)];
        if (Calls.Count == 0 || Find(now[0].Road) == null || Find(now[1].Road) == null) (asked, chosen) = (Time.Now, null);
        Calls = now;
        if (Towards(rides) is { } meant) chosen = meant.Road;
        else if (IsOpen && Time.Now >= asked + thinks) Decide();
    }

    /// <summary>Somebody has to say where he is needed most.</summary>
    public static void Decide() => chosen ??= Calls.MaxBy(Weight)?.Road;

    static (bool, float, double) Weight(Call call) => (call.IsForStar, call.Light + call.Houses * house, -call.At);

    /// <summary>One weighs as much as that part of the light.</summary>
    const float house = .1f;

    /// <summary>To whom he rides, if the player sends him, or with whom he is already.</summary>
    static Call? Towards(Vector2 rides)
    {
        if (BattleManager.mainHero?.UnitTransform.Position is not { } hero) return null;
        var (first, second) = (Calls[0], Calls[1]);
        var (one, other) = (first.Guest.UnitTransform.Position - hero, second.Guest.UnitTransform.Position - hero);
        if (Math.Min(one.Length(), other.Length()) < near) return one.Length() < other.Length() ? first : second;
        if (rides.Length() < step) return null;
        var (toOne, toOther) = (Vector2.Dot(rides.Direction(), one.Direction()), Vector2.Dot(rides.Direction(), other.Direction()));
        return Math.Max(toOne, toOther) < straight || MathF.Abs(toOne - toOther) < clearly ? null : toOne > toOther ? first : second;
    }
}
