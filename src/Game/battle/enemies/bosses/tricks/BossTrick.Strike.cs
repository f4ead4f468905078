namespace Lanternhold;

// Whom it strikes, and what that costs: the hero, everybody who stands there, and the keep.
public abstract partial class BossTrick
{
    /// <summary>Nobody has so many times his health.</summary>
    protected const float asleep = 2;

    /// <summary>How hard the hero is thrown about.</summary>
    const float tumbles = 2;

    /// <summary>Seconds for which he sees stars whom a guest's trick has found: it costs the keep nothing, so he is to feel it.</summary>
    const float stumbles = 1;

    /// <summary>What nearly all of them take from the keep.</summary>
    internal const float usual = .16f;

    /// <summary>
    /// Which part of his health it takes from the hero, and which from the keep: the same for each boss and each hold, so that a mistake costs what it has cost before.
    /// What it takes from others is a part of the boss's attack, and of the health of his own guests.
    /// </summary>
    [Field] public float hurts = .2f, dims = usual, others = .5f, friends = asleep;

    /// <summary>
    /// Whom he strikes among his own is in bed only where that is learned, and in his last act. Elsewhere he loses such a part of his health at most, once a trick, and sees stars for so many seconds:
    /// what becomes of that is up to the hero, his soldiers and the towers.
    /// </summary>
    const float shaken = .5f, reels = 6;

    EffectBase? stars;

    protected virtual bool IsShaking => Acts is not { IsLast: true } && !IsSchool;

    /// <summary>On the first map of Easy one learns what bosses are.</summary>
    static bool IsSchool => WorldMapService.GetDifficulty(ModeService.CurrentStage) == Difficulty.Easy && WorldMapService.MapId(ModeService.CurrentStage) <= 1;

    /// <summary>Some of the keep's light hangs somewhere, from where the hero can still fetch it.</summary>
    public virtual bool HoldsLight => false;

    /// <summary>The keep pays for a mistake, and not a building that he wants.</summary>
    protected virtual bool Dims => dims > 0 && !IsForHouse;

    /// <summary>With this trick he is after a building.</summary>
    bool IsForHouse => attempt.IsForHouse && IsPlaying || Get<BossWish>() is { IsOn: true };

    /// <summary>The first time that a boss, or his twin, finds the hero it hurts only him, and one reads what would have helped; but from map 2 on only in his first act. Nightmare forgives nobody.</summary>
    protected bool Forgives => IsNewToHim && !IsDear;

    /// <summary>It has never found the hero, so he knows no better.</summary>
    bool IsNewToHim => !isTaught && WorldMapService.GetDifficulty(ModeService.CurrentStage) != Difficulty.Nightmare;
    bool isTaught;
    bool IsDear => Acts is { Act: > 1 } && WorldMapService.MapId(ModeService.CurrentStage) > 1;

    /// <summary>Which part of the keep's light the next mistake costs, if it is not free, for such a part of it; and the first one at most.</summary>
    protected float Dues(float share = 1) => Math.Min(dims * share, IsNewToHim && IsDear ? mild : 1) * Stake * Mood.Toll;
    const float mild = .1f;

    /// <summary>What the next one costs the keep as things are now, as it will be read there; nothing where it is free.</summary>
    public string Toll => Acts is { } acts && Dims && !Forgives && !BossActs.IsKeepGuarded && BattleManager.mainBuilding is { } keep && Percent(LastTenth.Takes(keep, Dues(), acts.Spared)) is > 0 and var toll ? Catchers.Left > 0 && !IsPupil ? "0" : Less(toll / 100f) : "";

    /// <summary>His second act begins: who was never found reads that it matters now.</summary>
    public void Raise() { if (dims > 0 && IsNewToHim && IsDear) Remark("misses_cost", lost); }

    /// <summary>So it was this time.</summary>
    protected bool wasFree { get; private set; }

    /// <summary>From now on each mistake costs something, with him and with his twin.</summary>
    /// <param name="answer">What would have helped.</param>
    protected void Forgive(string? answer = null)
    {
        Learn();
        BossWords.Tell(Texts.Get("battle", $"free_{Master}", answer ?? asks ?? Answer(Master)), Tint.White);
    }

    protected static void Learn()
    {
        foreach (var one in BattleManager.enemyList)
            if (BattleManager.IsBoss(one)) one.Unit.Get<BossTrick>()?.isTaught = true;
    }

    static readonly Sight troops = new(1 << GameConstant.Faction.Layer.Ally, 40);
    static readonly List<UnitBattleInterface> seen = [];

    /// <summary>Seconds in which it strikes when the hero is where it has sent him: enough for those who follow him.</summary>
    protected const float soon = 1.3f;

    /// <summary>The same when he is to be nowhere but out of it: one sees it strike.</summary>
    const float atOnce = .7f;

    /// <summary>A storm is seen so far from its middle.</summary>
    const float wide = 7;

    /// <summary>Seconds for which it waits at last for who is all but out of it.</summary>
    const float nearly = .3f;

    /// <summary>Waits until the mark is full, and strikes whoever stands there; tells whether that was the hero.</summary>
    /// <param name="isOnce">To leave it is all that is asked for: who is out of it waits no longer.</param>
    protected async Task<bool> Strike(BossMark? mark, bool isOnce = false)
    {
        if (mark == null || !await Fills(mark, isOnce)) return false;
        var isFound = Hits(mark);
        if (!isFound) right = SkillClock.Now;
        OnStruck(mark);
        mark.End();
        return isFound;
    }

    /// <summary>Until it is seen and heard to strike; tells whether it has.</summary>
    async Task<bool> Fills(BossMark mark, bool isOnce = false)
    {
        // who has reached the calm need not wait there for long
        for (; Goes && SkillClock.Now < mark.Bursts; await Wait.Frames(1, SceneLoadAsync.WhileScene))
            if (mark.Spares) mark.Hurry(soon);
            else if (isOnce && !mark.Covers(HeroPlace, rim)) mark.Hurry(atOnce);
        for (var late = SkillClock.Now + nearly; Goes && SkillClock.Now < late && IsLeaving(mark);) await Wait.Frames(1, SceneLoadAsync.WhileScene);
        if (!Goes)
        {
            mark.End();
            return false;
        }
        if (mark.Safe == 0) Show(mark.Place);
        else for (var turn = 0; turn < 360; turn += 30)
            // on himself it would look as if he were struck
            if (mark.Place + Exact.Turn(new(Rng.Game.Range(mark.Safe + .6f, Math.Min(mark.Radius, wide)), 0), turn) is var place && !PlacesTrick.IsBelowBoss(place, 0)) Show(place);
        SoundManager.PlaySoundGamePlay(sound);
        return true;
    }

    /// <summary>It has just struck there.</summary>
    protected virtual void OnStruck(BossMark mark) { }

    bool Hits(BossMark mark)
    {
        HitOthers(mark);
        if (mark.Spares) Lengthen(brave);
        else if (IsIn(mark))
        {
            HitTroops(mark);
            Find();
            return true;
        }
        return false;
    }

    /// <summary>The hero answers for his soldiers: only what finds him finds them, wherever they stand in it.</summary>
    protected void HitTroops(BossMark mark)
    {
        // he may have run into his own people, and a troop that falls may take him along
        if (boss is not { } by) return;
        troops.Look(mark.Place, mark.Far, [], seen);
        foreach (var troop in seen.ToArray())
            if (mark.Covers(troop.UnitTransform.Position))
            {
                BattleManager.TakeDamageRaw(by.GetStat(RPGStatType.Attack) * others, troop, attackUnitBattleInterface: by);
                // where somebody falls one sees by what
                if (BattleManager.IsDie(troop)) Show(troop.UnitTransform.Position);
            }
    }

    /// <summary>His own people it always strikes: who leads it over the crowd beside a boss is rid of that.</summary>
    protected void HitOthers(BossMark mark)
    {
        var by = boss!;
        if (!U.IsBoss(by.UnitId)) return;
        // in the calm they fall asleep at last, if the hero has come there
        var (calm, heap, isShaking) = (mark.Calm, onlookers.Below(mark), IsShaking);
        var met = 0;
        foreach (var guest in BattleManager.enemyList.ToArray())
        {
            if (BattleManager.IsDie(guest) || Acts?.RunsAlong(guest) == true) continue;
            var place = guest.UnitTransform.Position;
            var part = calm != null && Vector2.Distance(place, calm.Place) < Refuge.Clear(calm) ? asleep : heap?.Covers(place) == true || mark.Covers(place) ? friends : 0;
            if (part > 0 && !BattleManager.IsBoss(guest) && (!isShaking || attempt.Reeling.Add(guest)))
            {
                BattleManager.TakeDamageRaw(guest.MaxHealth * (isShaking ? Math.Min(shaken, part) : part), guest, attackUnitBattleInterface: by);
                if (isShaking && !BattleManager.IsDie(guest)) EffectInGameService.AddEffect((stars ??= EffectFactory.Get(EffectID.Stun))?.SetDuration(reels, this), guest);
                if (isShaking || BattleManager.IsDie(guest)) met++;
            }
            if (heap?.Covers(place) == true) Show(place);
        }
        if (heap != null)
        {
            Tick(heap.Place);
            onlookers.End();
        }
        Share(met);
    }

    /// <summary>Where it has found the hero, until he leaves: who has gone so far no longer stands there.</summary>
    Vector2? foundAt;
    const float step = 1;

    /// <summary>The player has seen it, and not led him anywhere.</summary>
    protected bool HasStood => Led < attempt.Threatens;

    void NoticeLeaving()
    {
        if (foundAt is not { } place || Vector2.Distance(place, HeroPlace) <= step) return;
        foundAt = null;
        // he has done what he was told
        if (IsPupil) BossWords.Hush();
    }

    /// <summary>It has found the hero: he is hurt, and the blow flies on to the keep. Who has fallen meanwhile could do nothing, and pays nothing.</summary>
    /// <param name="share">How much of it he has left unanswered.</param>
    /// <param name="hits">It strikes himself as well.</param>
    protected void Find(float share = 1, bool hits = true)
    {
        if (BattleManager.mainHero is not { } hero || BattleManager.IsDie(hero)) return;
        Breathe();
        wrong = SkillClock.Now;
        var answer = Acts is { IsLast: true } && !isSurprise ? TwistedWords : asks ?? Answer(Master);
        EventGamePlayManager.Emit(EventName.GamePlay.TrickFound, (Master, answer));
        // of a guest's the first one ever is only a fright
        wasFree = IsPupil ? PlayerBosses.WarnOnce() : Forgives;
        if (hits && !(wasFree && IsPupil)) BattleManager.TakeDamageRaw(hero.MaxHealth * hurts * share, hero, attackUnitBattleInterface: boss);
        if (IsPupil && !BattleManager.IsDie(hero)) EffectInGameService.AddEffect(EffectFactory.Get(EffectID.Stun)?.SetDuration(stumbles, this), hero);
        if (hits)
        {
            hero.Unit.Get<Animator>()?.Jolt(Vector2.UnitY, tumbles);
            BossTrace.Leave(boss!, BossMark.Found);
        }
        // what the mark said
        var light = Dues(share);
        times = Math.Max(times, 0) + 1;
        // where somebody is to stand in a calm, he has not stood too long, but elsewhere
        var (from, hasStayed) = (hero.UnitTransform.Position, hits && foundAt != null && HasStood && !BossMark.Shown.Exists(static mark => mark.Safe > 0));
        foundAt = from;
        if (wasFree && !IsPupil)
        {
            Forgive(answer);
            return;
        }
        var catcher = Dims && !IsPupil && !BossActs.IsKeepGuarded ? Catchers.Take() : null;
        // where a building falls for it that is read
        if (!IsForHouse) BossWords.Tell(catcher == null ? Why(hasStayed) : $"{Caught(catcher)}\n{Why(hasStayed)}", catcher == null ? CostsTint : Tint.White);
        // nobody watches the lantern for a moment, and he strikes at it
        if (Dims && BattleManager.mainBuilding is { } keep) Throw(keep.View.Place(UnitView.HpBarPoint).Position, () => { if (catcher != null) ShowCatch(catcher); else Dim(keep, light); });
        if (!IsPupil) Learn();
    }

    protected static string Caught(UnitContainer catcher) => Texts.Get("battle", "caught_by", Texts.Get("building", $"building_name_{catcher.UnitId}"));

    /// <summary>One sees whose soldiers have caught it, and at the lantern that it has cost nothing.</summary>
    protected void ShowCatch(UnitContainer catcher)
    {
        if (BattleManager.mainBuilding is not { } keep) return;
        BossActs.Reach(catcher, keep, BossActs.lantern, Texts.Get("common", "best_caught"));
        Say("0", keep.View.Place(UnitView.HpBarPoint).Position + Vector2.UnitY / 2, saved, isAlone: false);
    }

    readonly MoveToPosition blow = new();

    /// <summary>A blow of his flies there.</summary>
    public void Throw(Vector2 there, Action lands)
    {
        var hand = Object.Position + Vector2.UnitY;
        if (PoolService.Spawn(template + "blow_on", hand) is not { } flies) lands();
        else blow.Execute(flies, there, Math.Max(fast, Vector2.Distance(hand, there) / carries), () => { PoolService.Despawn(flies); lands(); }, () => PoolService.Despawn(flies));
    }

    /// <summary>It is seen and heard there.</summary>
    public void Burst(Vector2 there)
    {
        Show(there);
        SoundManager.PlaySoundGamePlay(sound);
    }
}
