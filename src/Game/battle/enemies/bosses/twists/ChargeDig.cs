namespace Lanternhold;

// He digs himself in, and comes nearer below the ground. Only his tail is seen: the hero's skill calls all who are near to pull him out by it, and the more of them pull, the longer he sits there and sees stars.
// Who leaves it can send him below his own people, who let go of some light, and has to get out of the way before he comes up. Who has stopped there has chosen that, wherever he rides then: his skill is not for that any more.
partial class ChargeTrick
{
    /// <summary>How wide the ground is through which he comes up, how fast he crawls at most, and seconds after which he is below a hero who stands, and no longer follows one who rides.</summary>
    const float hole = 2, crawls = 5, sneaks = 5.5f, digs = 9;

    /// <summary>Seconds for which those who pull wait for the last of them, how often they do, how long each time takes, and how fast he comes.</summary>
    const float gathers = 2.6f, heave = .62f, drags = .7f;
    const int heaves = 3;

    /// <summary>Seconds for which he sees stars, and for each who has pulled, and at most.</summary>
    const float sits = 2, each = .3f, longestSeat = 4.5f;
    static float Seat(int hands) => Math.Min(longestSeat, sits + each * hands);

    /// <summary>The earth above him, and the rope at his tail.</summary>
    EffectView? mound;
    Tug? tug;

    /// <summary>What that would cost him, the more the more of them are near: beside his tail, where the hero hides none of it.</summary>
    WordsView? hands;
    static readonly Vector2 over = new(-1.7f, 1.8f);

    async Task<bool> Dig()
    {
        Begin(width);
        isDug = true;
        Prepare(digs + patient);
        mound = Above("dug");
        hands = PoolService.Spawn<WordsView>($"{template}hands", Object.Position + over);
        isBright = IsLightWanted;
        heap = !isBright ? null : Gather(suits: static place => Places.IsSeen(place, new(shown)) && PlacesTrick.IsBare(place) && PlacesTrick.IsRoomy(place, 1));
        PayLight(heap);
        if (BossMark.Lay(Object.Position, hole, digs) is not { } mark) return false;
        if (HasSkill) AskForSkill(Texts.Get("battle", "pull_call"));
        Want(!HasSkill ? aside : heap == null ? "twist_dig" : "dig_both", Gain(forLight));
        var (began, isForLight) = (SkillClock.Now, false);
        for (; Goes && !HasCast && SkillClock.Now < began + digs; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            Choose(visit.Counts(Taken, isChoice: true));
            var (there, from) = (isForLight ? heap!.Place : HeroPlace, Object.Position);
            if (Vector2.Distance(from, there) < reach && SkillClock.Now > began + sneaks) break;
            var left = Math.Max(reach, (float)(began + sneaks - SkillClock.Now));
            hands?.text = isForLight ? "" : $"−{U.FormatPercent(Percent(bangs + BossActs.Shines * Seat(Tug.Hands(from))) / 100f)}";
            Crawl((there - from).UpTo(Math.Min(crawls, Vector2.Distance(from, there) / left) * Time.Delta));
            mark.MoveTo(Object.Position);
            mark.TurnTo(Object.Position);
            mark.Linger(patient);
        }
        if (!HasCast)
        {
            Want(aside);
            Choose(Taken);
            Settle(isForLight ? heap : null);
            mark.Settle();
            mark.Hurry(BossMark.Needs(mark.Place, hole, 0));
            while (Goes && !HasCast && SkillClock.Now < mark.Bursts) await Wait.Frames(1, SceneLoadAsync.WhileScene);
        }
        var isCalled = HasCast;
        ForgetSkill();
        Forget(ref hands);
        if (isCalled)
        {
            mark.End();
            PassBy();
            await PullOut();
            return false;
        }
        var isFound = await Strike(mark);
        Forget(ref mound);
        if (!Goes) return isFound;
        Above("thump");
        boss!.Land(mark.Place);
        return isFound;

        void Choose(BossMark? there)
        {
            if (there == null || isForLight) return;
            isForLight = true;
            Tick(there.Place);
            ForgetSkill();
        }
    }

    void Crawl(Vector2 way)
    {
        boss!.Observer.Emit(UnitEventName.Teleport, Object.Position + way);
        mound?.Object.Position = Object.Position;
        hands?.Object.Position = Object.Position + over;
        tug?.Object.Position = Object.Position;
    }

    async Task PullOut()
    {
        IsAwaited = true;
        SoundManager.PlaySoundGamePlay("come_here");
        Prepare(gathers + heaves * heave + patient);
        tug = PoolService.Spawn<Tug>($"{template}tug", Object.Position);
        tug?.Call();
        for (var late = SkillClock.Now + gathers; Goes && tug?.AreThere == false && SkillClock.Now < late;) await Wait.Frames(1, SceneLoadAsync.WhileScene);
        var hands = tug?.Take() ?? 0;
        for (var i = 0; i < heaves && Goes; i++)
        {
            tug?.Heave();
            SoundManager.PlaySoundGamePlay("boss_heave");
            PoolService.Spawn<EffectView>($"{template}step", Object.Position);
            for (var ends = SkillClock.Now + heave; Goes && SkillClock.Now < ends; await Wait.Frames(1, SceneLoadAsync.WhileScene))
            {
                BossWords.Ask(Texts.Get("battle", "pull", hands));
                Crawl(tug?.Way * drags * Time.Delta ?? default);
            }
        }
        Forget(ref mound);
        if (Goes)
        {
            tug?.Heave(isLast: true);
            SoundManager.PlaySoundGamePlay("boss_plop");
            Hurt(bangs);
            Dazzle(Seat(hands));
            await LeapTo(Object.Position + Vector2.UnitY / 10);
        }
        Forget(ref tug);
        IsAwaited = false;
    }
}
