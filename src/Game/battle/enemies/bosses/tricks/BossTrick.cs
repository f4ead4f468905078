namespace Lanternhold;

/// <summary>
/// What a boss of the maps asks of the player: one trick of his own, again and again, which is answered with the feet. Who answers it sees him stagger, open to every blow.
/// Whom it finds loses health, and the lantern that he keeps some of its light: so who only stands there loses it, however strong he is.
/// A boss fights in three acts, one for each third of his health, and with each a lamp of his goes out: for a moment he is dizzy. Who is far too strong for him still has to answer
/// the trick of each act: until then a shield, which all can see, keeps the rest. The answer breaks it.
/// </summary>
public abstract class BossTrick : Component
{
    public const int Acts = 3;

    /// <summary>Seconds that an act lasts at least, and a shield at most, if nobody breaks it; those before the first trick of an act, and of one that is behind a shield.</summary>
    const float least = 5, longest = 8, first = 1.5f, soon = .5f;

    /// <summary>What keeps him from falling before the last trick is seen, and how much harder he is hit while he staggers.</summary>
    const float last = .08f, open = .5f;

    /// <summary>A storm is seen so far from its middle.</summary>
    const float wide = 7;

    /// <summary>How the light flies to him, in world units a second; seconds that the blow needs from the hero to the keep, however far that is; and how far the two are apart if both say the loss.</summary>
    const float fast = 14, carries = .45f, apart = 3;

    /// <summary>What the first one of a battle costs, as a part of what later ones do: somebody learns from it.</summary>
    const float lesson = .4f;

    /// <summary>The same of those that find a ghost.</summary>
    const float mercy = .5f;

    /// <summary>How much longer he warns for each time in a row that the hero was found, the most that counts, and the longest warning that grows.</summary>
    const float patience = .5f, patient = 3, ample = 11;

    /// <summary>Who has gone so far no longer stands where he stood.</summary>
    const float step = 1;

    const string template = "GamePlay/VFX/VFX_ability/boss_";

    /// <summary>Which part of his health it takes from the hero, and which from the keep; what it takes from others is a part of the boss's attack.</summary>
    [Field] public float hurts = .2f, dims = .15f, others = .5f;

    /// <summary>How much more the keep loses when the hero still stands where he was found before: who does nothing loses it.</summary>
    [Field] public float stays = 1.5f;

    /// <summary>Which part of his own health the stolen light gives the boss.</summary>
    [Field] public float feeds = .08f;

    /// <summary>Seconds from one trick to the next, and for which he staggers.</summary>
    [Field] public float interval = 5, staggers = 2.5f;

    /// <summary>
    /// Which part of their blows soldiers, helpers and the hold land on him while the hero stands, and before the hero has struck him:
    /// less than all makes him a duel. Who has lost his hero gets all the help there is.
    /// </summary>
    [Field] public float minds = 1, ignores = 1;

    /// <summary>World units from which he sees the hero, and seconds after which he no longer waits for him: then the trick finds him wherever he is.</summary>
    [Field] public float sight = 10, waits = 9;

    /// <summary>What is seen and heard where it strikes.</summary>
    [Field] public Template? blast;
    [Field(Names = typeof(Sound))] public string sound = "explosion";

    static readonly Sight troops = new(1 << GameConstant.Faction.Layer.Ally, 40);
    static readonly List<UnitBattleInterface> seen = [];

    readonly Listeners own;
    readonly MoveToTarget thief = new();
    readonly MoveToPosition blow = new();
    EffectBase? shield, dizzy, stands;
    double met, next, began, guarded, dizzyUntil;
    EffectView? daze;
    WordsView? hint, answer;
    bool isPlaying, isShown, isAnswered, isGuarded, isRousing, isFaced, hasTaught, knows;

    /// <summary>How often in a row it has found the hero: each time cracks the keep's stones.</summary>
    int cracks;
    Vector2 foundAt;

    protected UnitBattleInterface? boss { get; private set; }

    public int Act { get; private set; }

    /// <summary>How far he has come, by his wounds or by the time that he has had.</summary>
    protected int Level => Math.Max(Act, (boss?.Unit.Parts.ability as BossAbility)?.currentPhase ?? 1);

    /// <summary>Below his feet a word or two say what breaks his shield; above the hero's head, what to do.</summary>
    const float below = .75f, above = 2.6f;

    static readonly Tint lost = Tint.Parse("#FF6E5E"), saved = Tint.Parse("#9BE34F");

    /// <summary>The text of the battle that says it.</summary>
    protected virtual string Breaks => "shield_dodge";

    /// <summary>What to do against it, in about five words, and as a picture.</summary>
    public static string Answer(int boss) => Texts.Get("unit", $"unit_{boss}_trick_des");
    public static string Drawing(int boss) => $"Graphics/IconAbility/icon_unit_{boss}_trick";

    /// <summary>Whoever is found again and again is warned longer, until he gets away: he may only be slow. The boss rests the less.</summary>
    protected float Warned(float seconds) => Math.Max(seconds, Math.Min(ample, seconds * Slower));

    float Slower => 1 + patience * Math.Min(patient, cracks);

    static int Percent(float part) => (int)MathF.Round(part * 100);

    protected BossTrick() => own = new() { { UnitEventName.PreTakeDamage, Open }, { UnitEventName.OnTakeDamage, KeepForLater } };

    // ---- acts

    public override void OnFrame()
    {
        if (Get<IUnitBody>()?.UnitOfBody is not { } body) return;
        if (body != boss) Meet(body);
        if (!Goes || !IsDizzy) Forget(ref daze);
        if (!Goes)
        {
            Forget(ref hint);
            Forget(ref answer);
            return;
        }
        if (isRousing && !IsDizzy) Rouse();
        if (isGuarded && IsSeen) LowerShield();
        if (hint != null) hint.Object.Position = Object.Position - new Vector2(0, below);
        if (boss!.CurrentHealth <= Floor * 1.001f) Turn();
        if (BattleManager.mainHero is not { } hero) return;
        if (isPlaying) LetGo(hero);
        else if (Time.Now >= next && (isGuarded || Time.Now > met + waits || IsNear)) Perform(boss).Forget($"The trick of {boss}");
    }

    void Meet(UnitBattleInterface body)
    {
        (boss, met) = (body, Time.Now);
        own.Begin(body.Observer);
        Begin();
    }

    public override void OnDisable()
    {
        own.End();
        Forget(ref daze);
        Forget(ref hint);
        Forget(ref answer);
        (boss, isPlaying, isGuarded, isRousing, isFaced, hasTaught, knows, Act, cracks) = (null, false, false, false, false, false, false, 0, 0);
    }

    void Begin() => (Act, isShown, isAnswered, began, guarded, next) = (Act + 1, false, false, Time.Now, double.PositiveInfinity, Time.Now + first);

    /// <summary>Whoever comes to the end of an act sees the trick first, then the next act.</summary>
    void Turn()
    {
        if (IsSeen)
        {
            if (Act == Acts) return;
            Begin();
            boss!.Observer.Emit(UnitEventName.LampOut, Act - 1);
            Above("lamp_out");
            SoundManager.PlaySoundGamePlay("boss_lamp_out");
            Stagger();
            (isRousing, next) = (true, dizzyUntil + first);
        }
        else if (guarded == double.PositiveInfinity)
        {
            (isGuarded, guarded, next) = (true, Time.Now, Math.Min(next, Time.Now + soon));
            EffectInGameService.AddEffect((shield ??= EffectFactory.Get(EffectID.InvincibleShield2))?.SetDuration(2 * longest, this), boss);
            hint = PoolService.Spawn<WordsView>(template + "hint", Object.Position);
            hint?.text = Texts.Get("battle", Breaks);
        }
    }

    /// <summary>He has shaken it off, and fights in another way.</summary>
    void Rouse()
    {
        isRousing = false;
        if (boss!.Unit.Parts.ability is BossAbility { MaxPhase: > 0 } phases) phases.Reach(Act);
        else boss.Observer.Emit(UnitEventName.BossChangePhase, Act);
    }

    void LowerShield()
    {
        isGuarded = false;
        if (isAnswered)
        {
            Above("shield_broken");
            SoundManager.PlaySoundGamePlay("boss_shield_broken");
        }
        EffectInGameService.RemoveEffect(shield, boss);
        Forget(ref hint);
    }

    /// <summary>A shield never ends in the middle of a trick, unless the hero was found before.</summary>
    bool IsSeen => isAnswered || guarded == double.PositiveInfinity && isShown && Time.Now > began + least || Time.Now > guarded + longest && (!isPlaying || cracks > 0);
    bool IsDizzy => Time.Now < dizzyUntil;

    /// <summary>The health that he keeps for the next act.</summary>
    float Floor => Act < Acts ? boss!.MaxHealth * (Acts - Act) / Acts : IsSeen ? 0 : boss!.MaxHealth * last;

    void KeepForLater(TakeDamageBaseDelivery hit)
    {
        if (hit.GetAttacker() is { } by && !BattleManager.IsDie(BattleManager.mainHero))
        {
            if (by == BattleManager.mainHero) isFaced = true;
            else hit.finalDamage *= isFaced ? minds : ignores;
        }
        if (Floor > 0) hit.finalDamage = Math.Min(hit.finalDamage, Math.Max(0, boss!.CurrentHealth - Floor));
    }

    void Open(TakeDamageBaseDelivery hit)
    {
        if (IsDizzy) hit.totalPercentDamageStatMod += open;
        if (Floor > 0 && boss!.CurrentHealth <= Floor * 1.001f) hit.isIgnoreAttack = true;
    }

    // ---- the trick

    /// <summary>One time of it; tells whether it has found the hero.</summary>
    protected abstract Task<bool> Play(int level);

    async Task Perform(UnitBattleInterface by)
    {
        isPlaying = true;
        // what he says would lie over it
        if (by.View.Place(UnitView.ChattingPoint).GetBelow<ChattingDialog>() is { } words) PoolService.Despawn(words);
        if (!knows && !isGuarded) TellAnswer();
        var hasFound = await Play(Level);
        if (by != boss) return;
        Forget(ref answer);
        knows = !hasFound;
        (isPlaying, isShown, next) = (false, true, Time.Now + interval / Slower);
        if (hasFound || !Goes) return;
        (isAnswered, cracks) = (true, 0);
        if (IsNear) Say(Texts.Get("battle", "dodged"), HeroPlace + new Vector2(0, above), saved);
        // one who is far away has to come nearer, or the night would never end
        if (isGuarded || IsNear) Stagger();
    }

    /// <summary>What to do is written where it strikes, until he has done it.</summary>
    void TellAnswer()
    {
        answer = PoolService.Spawn<WordsView>(template + "answer", HeroPlace + new Vector2(0, above));
        answer?.text = Answer(boss!.UnitId);
    }

    /// <summary>The night and he go on.</summary>
    protected bool Goes => boss != null && BattleManager.IsNight && !ModeService.IsShowBattleResult && !BattleManager.IsDie(boss);

    protected bool IsNear => Vector2.Distance(HeroPlace, Object.Position) < sight;

    protected static Vector2 HeroPlace => BattleManager.mainHero?.UnitTransform.Position ?? ModeService.CenterPoint;

    /// <summary>He stands and prepares it, as long as the player is warned: also when the game runs faster.</summary>
    protected void Prepare(float seconds)
    {
        boss!.Observer.Emit(UnitEventName.Skill);
        EffectInGameService.AddEffect((stands ??= EffectFactory.Get(EffectID.Channeling))?.SetDuration(seconds * Math.Max(1, Time.Scale), this), boss);
    }

    /// <summary>Whoever is warned can go: nothing holds the hero meanwhile.</summary>
    static void LetGo(UnitBattleInterface hero)
    {
        if (!EffectInGameService.IsHeld(hero) && !EffectInGameService.IsSlow(hero)) return;
        foreach (var effect in EffectInGameService.GetAllEffect(hero).Where(static effect => effect.type is EffectID.Freeze or EffectID.Stun or EffectID.Root or EffectID.Slow or EffectID.Fear).ToArray())
            EffectInGameService.RemoveEffect(effect, hero);
    }

    /// <summary>He sees stars, and an arrow shows where to strike.</summary>
    void Stagger()
    {
        dizzyUntil = Time.Now + staggers;
        if (daze == null) SoundManager.PlaySoundGamePlay("boss_dizzy");
        daze ??= Above("open");
        EffectInGameService.AddEffect((dizzy ??= EffectFactory.Get(EffectID.Stun))?.SetDuration(staggers, this), boss);
    }

    /// <summary>Waits until the mark is full, and strikes whoever stands there; tells whether that was the hero.</summary>
    protected async Task<bool> Strike(BossMark? mark)
    {
        if (mark == null) return false;
        await SkillClock.Wait(mark.Bursts - SkillClock.Now);
        if (!Goes) return false;
        if (mark.Safe == 0) Show(mark.Place);
        else for (var turn = 0; turn < 360; turn += 30) Show(mark.Place + Exact.Turn(new(Rng.Game.Range(mark.Safe + .6f, Math.Min(mark.Radius, wide)), 0), turn));
        SoundManager.PlaySoundGamePlay(sound);
        var isFound = Hits(mark);
        mark.End();
        return isFound;
    }

    /// <summary>Something that happens to himself, as large as he is.</summary>
    EffectView? Above(string what)
    {
        var seen = PoolService.Spawn<EffectView>(template + what, Object.Position);
        if (seen != null) seen.victim = Get<Animator>();
        return seen;
    }

    static void Forget<T>(ref T? seen) where T : Component
    {
        if (seen != null) PoolService.Despawn(seen);
        seen = null;
    }

    protected void Show(Vector2 at) => PoolService.Spawn(blast, at);

    bool Hits(BossMark mark)
    {
        HitTroops(mark);
        if (!mark.Covers(HeroPlace)) return false;
        Find();
        return true;
    }

    protected void HitTroops(BossMark mark)
    {
        troops.Look(mark.Place, mark.Far, [], seen);
        foreach (var troop in seen.ToArray())
            if (mark.Covers(troop.UnitTransform.Position)) BattleManager.TakeDamageRaw(boss!.GetStat(RPGStatType.Attack) * others, troop, attackUnitBattleInterface: boss);
    }

    /// <summary>It has found the hero: he is hurt, and the blow flies on to the keep. A ghost is not hurt, and costs less; he can step aside as well, so who has fallen still has to answer.</summary>
    protected void Find()
    {
        if (BattleManager.mainHero is not { } hero) return;
        var isGhost = BattleManager.IsDie(hero);
        if (!isGhost) BattleManager.TakeDamageRaw(hero.MaxHealth * hurts, hero, attackUnitBattleInterface: boss);
        EventGamePlayManager.Emit(EventName.GamePlay.TrickFound, boss!.UnitId);
        if (dims <= 0 || BattleManager.mainBuilding is not { } keep) return;
        var held = KeepStones.Hold(keep, cracks++);
        var (from, lantern) = (hero.UnitTransform.Position, keep.View.Place(UnitView.HpBarPoint).Position);
        var part = (!hasTaught ? dims * lesson : Vector2.Distance(from, foundAt) < step ? dims * stays : dims) * (isGhost ? mercy : 1) * (1 - held);
        (hasTaught, foundAt) = (true, from);
        Say(Texts.Get("battle", "toll", Percent(part)), from + new Vector2(0, above), lost);
        if (PoolService.Spawn(template + "blow_on", from) is not { } flies) Land();
        else blow.Execute(flies, lantern, Math.Max(fast, Vector2.Distance(from, lantern) / carries), () => { PoolService.Despawn(flies); Land(); }, () => PoolService.Despawn(flies));

        void Land()
        {
            if (held > 0) PoolService.Spawn(template + "stones_hold", lantern + Vector2.UnitY / 2);
            Dim(keep, part);
        }
    }

    /// <summary>Some of the lantern's light flies to the boss.</summary>
    void Dim(UnitBattleInterface keep, float part)
    {
        if (!Goes || BattleManager.IsDie(keep)) return;
        var lantern = keep.View.Place(UnitView.HpBarPoint).Position;
        // beside the hero it has just been said
        if (Vector2.Distance(HeroPlace, lantern) > apart) Say($"−{Percent(part)} %", lantern + Vector2.UnitY / 2, lost);
        BattleManager.TakeDamageRaw(keep.MaxHealth * part, keep, attackUnitBattleInterface: boss);
        if (!Goes) return;
        if (PoolService.Spawn(template + "stolen_light", lantern) is { } light)
            thief.Execute(light, boss?.UnitTransform, fast, () => PoolService.Despawn(light), () => PoolService.Despawn(light));
        boss!.HealthChange(boss.MaxHealth * feeds * Slower, isShowVfx: true);
    }

    static void Say(string words, Vector2 at, Tint tint) => PoolService.Spawn<DmgTextController>(template + "toll", at)?.InitData(words, tint);
}
