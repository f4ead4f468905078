namespace Lanternhold;

// What is more than a run: he digs himself in, and comes up where the earth moves, which follows the hero.
// At last he calls those who work for him: they run after him along a wider lane, and into his back when he stops, until he stays lying there, with his head on a rock.
partial class ChargeTrick
{
    /// <summary>How wide the ground is below which he comes up, how fast he crawls there, and seconds for which he does at least and at most; how much wider the lane is for all of them.</summary>
    const float hole = 2, crawls = 5, sneaks = 2.5f, digs = 7, wider = 1.3f;

    /// <summary>The earth above him.</summary>
    EffectView? mound;

    protected override Task<bool> Twist() => Stampede();

    async Task<bool> Dig()
    {
        Begin(width);
        await FindGround();
        if (!Goes) return false;
        var seconds = Math.Max(digs, LayGold());
        Prepare(seconds + patient);
        mound = Above("dug");
        Want("twist_dig");
        if (BossMark.Lay(Object.Position, hole, seconds) is not { } mark) return false;
        for (var began = SkillClock.Now; Goes && SkillClock.Now < began + seconds; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            var (there, from) = (Taken?.Place ?? HeroPlace, Object.Position);
            if (Vector2.Distance(from, there) < reach && SkillClock.Now > began + sneaks) break;
            var place = from + (there - from).UpTo(crawls * Time.Delta);
            boss!.Observer.Emit(UnitEventName.Teleport, place);
            mound?.Object.Position = place;
            mark.MoveTo(place);
            mark.TurnTo(place);
            mark.Linger(patient);
        }
        if (Goes) Settle();
        Want(aside);
        mark.Settle();
        mark.Hurry(BossMark.Needs(mark.Place, hole, 0));
        var isFound = await Strike(mark);
        Forget(ref mound);
        if (!Goes) return isFound;
        Above("thump");
        var (isBlocked, house) = Below(mark.Place);
        if (isBlocked) Bang(house);
        boss!.Land(mark.Place);
        return isFound;
    }

    /// <summary>What stands on the ground through which he comes up: rocks also at its rim, and a house only in its middle.</summary>
    static (bool IsBlocked, UnitBattleInterface? House) Below(Vector2 place) =>
        (Stops(place, out var house) || Enumerable.Range(0, sides).Any(side => Stops(place + Exact.Turn(new(hole, 0), side * 360f / sides), out var beside) && beside == null), house);
    const int sides = 12;

    async Task<bool> Stampede()
    {
        runs++;
        Get<BossActs>()!.CallCrew();
        if (await Charge(wider * width)) return true;
        // nobody dawdles who only watches
        IsAwaited = true;
        if (IsUp) await Get<BossActs>()!.Pile(Bump);
        IsAwaited = false;
        return false;
    }

    /// <summary>One of his own people runs into his back.</summary>
    void Bump(Vector2 at)
    {
        Show(at);
        SoundManager.PlaySoundGamePlay(sound);
        Say(Texts.Get("battle", "bump"), at + 2 * Vector2.UnitY, Tint.White);
        boss!.Unit.Get<Animator>()?.Jolt(Object.Position - at);
        Hurt(bumps);
    }
}
