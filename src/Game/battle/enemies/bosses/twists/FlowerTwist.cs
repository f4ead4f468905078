namespace Lanternhold;

/// <summary>
/// The second time only a dandelion is open: who brings it to her nose sees her sneeze, or her own people, from whom she blows light home, or a wreath of hers. From so much sneezing she sees stars, and from so much hopping she wants a seat: a cushion near the hero, or her people again. Then she hops after him wherever he rides, also over them.
/// At last she takes the keep for a comfy hill, and drinks its light if nobody calls her. She comes down for a wreath for each ear, and hops behind who has them, to her bed.
/// </summary>
partial class FlowerTrick
{
    /// <summary>Seconds of the hop onto the hero's place, and for which one sees at least where she will land.</summary>
    const float falls = .7f, foreseen = 1.3f;

    /// <summary>Which part of her health each of her people costs on whom she sits, and of how many at most.</summary>
    const float cosy = .015f;
    const int company = 5;

    /// <summary>Which part of her health a sneeze costs, and how far it blows her back.</summary>
    const float sneezes = .09f, blown = 4;

    /// <summary>How wide her wreath and her bed are, how far from the keep they lie, and how far around it to each side of the hero; so high he wears the one, and so far ahead of her he rides.</summary>
    const float lies = 1.2f, away = 6.5f, turns = 80, worn = 2.5f, follows = 4;

    /// <summary>So far before the keep's foot she sits, or she would be behind its roof.</summary>
    const float before = .6f;

    /// <summary>She does not sleep before she is in her bed, and nobody but the hero leads her there. When he has not got on for so many seconds she is back on the keep, and there she has some more light for it.</summary>
    const float waitsForBed = 25;
    public override bool HasMore => IsHill && !isAbed;
    bool isAbed;

    /// <summary>The last piece of her bar is her bed's.</summary>
    public override float Holds => IsHill && !isAbed ? picks : 0;
    double lured;

    const string dandelion = "fetch_dandelion", tickles = "tickle_nose", lures = "lure_her", lands = "lands_here", chases = "hops_after", again = "hops_again", fetch = "fetch_wreath", brings = "to_her_bed", choice = template + "seat";

    EffectView? wreath, seat, bed;
    bool isSitting;

    protected override bool HasOnlookers => IsHill;

    /// <summary>As long as she sits on the lantern its light goes, but none from who rides at once to what brings her down: a ring around that says how long he has.</summary>
    protected override bool IsOnLantern => seat != null && SkillClock.Now > lured + spares;
    float spares;
    protected override bool IsDawdling => !IsHill && base.IsDawdling;

    /// <summary>She wants this one as well; but what she gets is a nose full of it.</summary>
    async Task<bool> Tickle()
    {
        isSitting = false;
        Want(dandelion);
        if (Open(Beds[0]) is not { } one) return false;
        one.Object.GetBelow<EffectView>()?.Play("effect-dandelion");
        if (await GoFor(one)) return true;
        // between houses nobody would see where her nose is
        if (Goes && IsBuilt(At(Object.Position, lies + clear), lies)
            && wider.SelectMany(part => Around(Object.Position, part * blown, 1, radius: lies, suits: place => IsOnHerSide(place) && At(place, lies + clear) is var nose && !IsBuilt(nose, lies) && IsStraight(nose))).Cast<Vector2?>().FirstOrDefault() is { } open) await HopTo(open);
        if (!Goes || wreath == null || BossMark.LayGoal(At(Object.Position, lies + clear, static place => !HasReached(place, some)), lies, BossGuests.ever, choice) is not { } nose) return false;
        nose.Object.GetBelow<EffectView>()?.Play("effect-dandelion");
        Cost(nose, sneezes);
        Promise(HasOther ? People(nose.Place) : null);
        var heap = bright;
        var (isLate, at) = await HasCome(tickles, nose, heap);
        nose.End();
        Forget(ref wreath);
        if (isLate || !Goes) return isLate;
        if (at != null && at == heap)
        {
            await HopTo(At(at.Place, Onlookers.Wide));
            if (!Goes) return false;
        }
        else
        {
            bright = null;
            PassBy();
        }
        await Sneeze(at == heap ? heap : null);
        return false;
    }

    /// <param name="over">Her people there are blown over.</param>
    async Task Sneeze(BossMark? over)
    {
        BossWords.Tell(Texts.Get("battle", "achoo"), Tint.White);
        Above("sneeze")?.Object.LocalScale = new(wide);
        SoundManager.PlaySoundGamePlay(sound);
        await SkillClock.Wait(draws);
        if (!IsUp) return;
        if (over == null)
        {
            Get<BossActs>()?.Hurt(sneezes);
            Dazzle(staggers);
        }
        else if (!over.IsOver) HitOthers(over);
        // where woods leave no room behind her there is some around the hero, or farther away
        (Vector2 From, float Far)[] ways = [(Object.Position, blown), (HeroPlace, blown), (HeroPlace, 2 * blown)];
        await LeapTo(ways.SelectMany(way => Around(way.From, way.Far, 1, radius: 2, on: Object.Position - HeroPlace, suits: place => IsOnHerSide(place) && WeakSide.Fits(place))).FirstOrDefault(Object.Position));
    }

    /// <summary>So many times as far she looks for ground without houses.</summary>
    static readonly float[] wider = [1, 1.5f, 2, 3];

    /// <summary>Seconds in which she draws breath; and so far the hero rides to her nose at least, whose rim lies so far before her.</summary>
    const float draws = .4f, some = 3, clear = .4f;

    /// <summary>It is seen over the hero.</summary>
    void Carry(string thing)
    {
        Forget(ref wreath);
        wreath = PoolService.Spawn<EffectView>(template + "wreath", HeroPlace);
        wreath?.Play(thing);
    }

    async Task<bool> SitDown()
    {
        isSitting = false;
        // over a fence nobody leads her, nor from afar: there he comes to her
        var isHere = IsNear && !IsFenced;
        var soft = isHere ? Beds.FindAll(IsOnHerSide) : [];
        var heap = soft.Count > 0 && !HasOther ? null : People(soft) ?? Gather(suits: IsOnHerSide, from: isHere ? HeroPlace : Object.Position);
        soft.RemoveAll(place => heap != null && !IsChoice(place, heap.Place));
        var cushion = soft.Count > 0 ? BossMark.LayGoal(soft[0], lies, BossGuests.ever, choice) : null;
        cushion?.Object.GetBelow<EffectView>()?.Play("effect-moss-bed");
        Cost(cushion, picks);
        heap?.Object.GetBelow<PictureView>()?.Picture = OwnFace;
        Promise(cushion != null ? heap : null);
        if (heap == null && IsFenced) return await Tickle();
        var (isLate, at) = (heap ?? cushion) == null ? default : await HasCome(lures, cushion, heap);
        var (place, isSoft) = (at?.Place ?? HeroPlace, at != null && at == cushion);
        if (at != bright) bright = null;
        cushion?.End();
        if (!Goes || !IsOnHerSide(place)) return isLate;
        // what is gold there would call him back below her
        PassBy();
        if (await Sit(place, lands)) return true;
        if (isSoft && Goes)
        {
            Yawn();
            Get<BossActs>()?.Hurt(picks);
        }
        return isLate;
    }

    /// <summary>No seat is as warm as the one that he has just left: she hops after him, and once more, quicker, onto whoever stands there.</summary>
    Task<bool> HopAfter()
    {
        bright = null;
        if (IsOnHerSide(HeroPlace)) People(HeroPlace);
        return InARow(seats, async i => IsOnHerSide(HeroPlace) && await Sit(HeroPlace, i == 0 ? chases : again, i == 0 ? reads : 0));
    }
    const int seats = 2;

    /// <summary>She comes down there. Tells whether the hero was below her.</summary>
    /// <param name="reads">Who was sent there, or stands beside her and strikes her, has so many seconds for reading that he must leave; who has left waits no longer.</param>
    async Task<bool> Sit(Vector2 place, string words, float reads = reads)
    {
        isSitting = true;
        var warned = Warned(warning) + reads;
        Prepare(warned);
        if (BossMark.Lay(place, sits, warned) is not { } mark) return false;
        Want(words);
        Foretell(mark.Place);
        for (var seen = SkillClock.Now + foreseen; Goes && SkillClock.Now < mark.Bursts - falls; await Wait.Frames(1, SceneLoadAsync.WhileScene))
            if (!BossMark.IsTight(HeroPlace) && SkillClock.Now > seen) mark.Hurry(soon);
        if (!Goes)
        {
            mark.End();
            return false;
        }
        var (from, part) = (Object.Position, 0f);
        for (; IsUp && part < 1; await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            part = 1 - (float)Math.Clamp((mark.Bursts - SkillClock.Now) / falls, 0, 1);
            boss!.Leap(from, mark.Place, part);
        }
        if (!IsUp) return false;
        boss!.Land(mark.Place);
        Above("thump");
        EventGamePlayManager.Emit(EventName.GamePlay.HillLanded);
        return await Strike(mark);
    }

    bool IsOnHerSide(Vector2 place) => FenceLine.Before(Object.Position, place) == null;

    /// <summary>Seconds until he knows where to, and for which she waits for who comes nearer.</summary>
    const float reads = 1.2f, waitsForHim = .5f, patient = 4;

    /// <summary>To which of these places he has come. If to none in time, she has some light for it.</summary>
    async Task<(bool IsLate, BossMark? At)> HasCome(string words, params BossMark?[] all)
    {
        Want(words);
        if (bright != null && all.Length > 1) AskWhich(hurtsHim, isLight ? forLight : oneLess);
        BossMark[] places = [.. all.OfType<BossMark>()];
        var takes = Warned(slower * Chooses(places) + reads);
        Prepare(takes + patient);
        GetOn(takes);
        Threaten(takes, places);
        var (onHisWay, seen) = (OnHisWay(waitsForHim, places), new Visit());
        for (var until = SkillClock.Now + takes; Goes && SkillClock.Now < until && Array.Exists(places, static one => !one.IsOver); await Wait.Frames(1, SceneLoadAsync.WhileScene))
        {
            var there = Array.Find(places, static one => one is { IsOver: false, IsTaken: true });
            // who stays there is not sent there any more: the next order may be to leave
            IsAwaited = there != null && !(Bound is { } on && Vector2.Distance(on, there.Place) > there.Radius);
            if (seen.Counts(there, places.Length > 1) is { } taken)
            {
                IsAwaited = false;
                Tick(taken.Place);
                return (false, taken);
            }
            if (onHisWay() || seen.IsOn) until = Math.Max(until, SkillClock.Now + waitsForHim);
        }
        IsAwaited = false;
        if (!Goes || Array.TrueForAll(places, static one => one.IsOver)) return default;
        CrossOut(places.Where(static one => !one.IsOver).Select(static one => one.Place));
        Find(share, hits: false);
        return (true, null);
    }

    static float Cosy(int guests) => cosy * Math.Min(company, guests);

    /// <summary>Each on whom she sits is one more reason to stay.</summary>
    public override void Share(int guests)
    {
        base.Share(guests);
        if (!IsHill || guests == 0 && bright == null) return;
        if (bright != null)
        {
            Brighten();
            return;
        }
        Yawn();
        Get<BossActs>()?.Hurt(Cosy(guests));
    }

    protected override async Task<bool> Twist()
    {
        (isSitting, task) = (false, fetch);
        Prepare(BossGuests.ever);
        // she thinks so on her way, and what to do is read as soon as she sits there
        BossWords.Tell(Texts.Get("battle", "comfy_hill"), Tint.White);
        Audience.Gather();
        var keep = ModeService.CenterPoint - new Vector2(0, before);
        await HopTo(keep);
        if (!Goes) return false;
        seat = Above("on_keep");
        lured = SkillClock.Now;
        var side = HeroPlace - keep;
        // the last thing that she wants is her bed
        for (var i = 0; Left > 1 && Goes; i++)
        {
            // of more than two the first are a pair
            var done = Left - 1 > ears ? 2 : 1;
            await Fetch(OnGround(keep, Exact.Turn(HeroPlace - keep, turns), least: 5), "effect-wreath", fetch, isShy: i == 1, done);
            if (Goes) Kept = Step += done;
            if (Left > 1 && Goes) BossWords.Tell(Texts.Get("battle", "other_ear"), Tint.White);
        }
        Forget(ref seat);
        if (!Goes) return false;
        Carry("effect-wreath");
        var (there, comes) = (OnGround(keep, Exact.Turn(side, -turns), least: 8), ComeAlong());
        await Fetch(there, "effect-moss-bed", brings);
        Forget(ref seat);
        if (Goes) bed = PoolService.Spawn<EffectView>(template + "bed", there);
        Forget(ref wreath);
        await comes;
        if (!Goes) return false;
        await HopTo(there);
        isAbed = true;
        if (IsUp) Get<BossActs>()!.Tire();
        return false;
    }

    /// <summary>On that side of the keep, or as nearly there as is open ground, with room for the hero as well.</summary>
    /// <param name="least">He rides farther than that.</param>
    static Vector2 OnGround(Vector2 keep, Vector2 side, float least) =>
        (from turn in Enumerable.Range(0, sides) from part in parts select keep + Exact.Turn(side.Direction() * away * part, (turn % 2 == 0 ? turn : -turn - 1) * 180f / sides))
        .Where(place => IsBare(place) && IsRoomy(place, lies) && IsOpen(place, place) && IsRoomy(place + foot, lies) && !HasReached(place, least)).FirstOrDefault(keep + side.Direction() * away);
    const int sides = 24;
    static readonly float[] parts = [1, .85f, 1.2f, 1.4f];
    static readonly Vector2 foot = new(0, -2.4f);

    /// <summary>Something of hers lies there in gold, until he has come to it.</summary>
    /// <param name="isShy">It rolls away from him once, so nobody does the same twice.</param>
    /// <param name="counts">So many of them lie there.</param>
    async Task Fetch(Vector2 place, string thing, string words, bool isShy = false, int counts = 1)
    {
        if (BossMark.LayGoal(place, lies, BossGuests.ever, template + "good_night") is not { } goal) return;
        goal.Object.GetBelow<EffectView>()?.Play(thing);
        if (counts > 1) goal.Tell(Pictures.Get(Get<BossActs>()!.tally), $"−{counts}");
        Want(words);
        var takes = slower * BossMark.Needs(place, lies, lies) + reads;
        GetOn(takes);
        if (seat != null)
        {
            spares = takes;
            goal.IsAsked = true;
            goal.Get<RunsOut>()?.Begin(takes, 0);
        }
        while (Goes && !HasComeTo(place, lies))
        {
            if (isShy && HasReached(place, lies + shies))
            {
                isShy = false;
                place = await Roll(goal);
                takes = slower * BossMark.Needs(place, lies, lies) + reads;
                GetOn(takes);
                spares = (float)(SkillClock.Now - lured) + takes;
                goal.Get<RunsOut>()?.Begin(takes, 0);
            }
            if (seat != null)
            {
                boss!.Observer.Emit(UnitEventName.Teleport, ModeService.CenterPoint - new Vector2(0, before));
                if (LosesPatience()) Find(share, hits: false);
            }
            await Wait.Frames(1, SceneLoadAsync.WhileScene);
        }
        if (Goes)
        {
            Tick(place);
            lured = SkillClock.Now;
        }
        goal.End();
    }

    /// <summary>So many ears she has; so near to it he is when it rolls, so far around the keep, and seconds for that.</summary>
    const int ears = 2;
    const float shies = 1.6f, rolls = 1, onwards = 50;

    /// <summary>Away from him, so that it is a ride once more, and never out of sight of who is on his way. Tells where it lies then.</summary>
    async Task<Vector2> Roll(BossMark wreath)
    {
        var (keep, from) = (ModeService.CenterPoint - new Vector2(0, before), wreath.Place);
        var to = new[] { onwards, -onwards }.Select(turn => OnGround(keep, Exact.Turn(from - keep, turn), least: 5)).MaxBy(static place => Vector2.Distance(place, HeroPlace));
        BossWords.Tell(Texts.Get("battle", "wreath_rolls"), Tint.White);
        SoundManager.PlaySoundGamePlay("form_runs");
        for (var began = SkillClock.Now; Goes && SkillClock.Now < began + rolls; await Wait.Frames(1, SceneLoadAsync.WhileScene)) wreath.MoveTo(Vector2.Lerp(from, to, (float)(SkillClock.Now - began) / rolls));
        wreath.MoveTo(to);
        return to;
    }

    /// <summary>Once each time that he has not got on for so long.</summary>
    bool LosesPatience()
    {
        if (SkillClock.Now < lured + waitsForBed) return false;
        lured = SkillClock.Now;
        return true;
    }

    /// <summary>Behind who has her wreath, until he dawdles: the hill was warmer.</summary>
    async Task ComeAlong()
    {
        for (; Goes && wreath != null; await Wait.Frames(1, SceneLoadAsync.WhileScene))
            if (seat != null) continue;
            else if (LosesPatience())
            {
                BossWords.Tell(Texts.Get("battle", "comfy_hill"), Tint.White);
                await HopTo(ModeService.CenterPoint - new Vector2(0, before));
                if (Goes && wreath != null) seat = Above("on_keep");
            }
            else if (HeroPlace - Object.Position is var way && way.Length() > follows) await HopTo(Object.Position + way.UpTo(way.Length() - follows / 2));
    }

    async Task HopTo(Vector2 place)
    {
        Foretell(place);
        await SkillClock.Wait(foreseen - leaps);
        if (IsUp) await LeapTo(place);
    }
}
