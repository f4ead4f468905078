namespace Lanternhold;

// The two kinds of buildings that he dreads: wherever he stands, one makes him weak, and the other spares the keep, and of each the highest counts. To what stands there he is used: only what surprises him does a step of his last act, if it is of the first kind, or guards the keep as that begins.
public sealed partial class BossActs
{
    /// <summary>What a level of it is worth.</summary>
    public const float PerLevel = .1f;

    /// <summary>Seconds for which a level of the second kind guards the keep as his last act begins.</summary>
    public const float Guards = 3;

    /// <summary>What of a kind that he dreads surprises him tonight.</summary>
    public static Func<UnitTag, UnitContainer?> Surprise { get; set; } = static kind => Best(kind);

    /// <summary>Half of what is read of it, which waits until it is in the picture.</summary>
    static readonly Vector2 credit = new(2, .3f);

    readonly Listeners keep;
    Answer weakens, spares;

    /// <summary>The highest of its kind that stands, and whether it was read what it does.</summary>
    struct Answer
    {
        public UnitContainer? Best;
        public bool IsTold;
        public readonly float Part => (Best?.Level ?? 0) * PerLevel;
    }

    /// <summary>Whoever goes to bed as soon as a boss comes does nothing about him.</summary>
    public static Func<UnitBattleInterface, bool> IsAsleep { get; set; } = static _ => false;

    /// <summary>The highest building of a kind that stands, or does so again before the night. A gate is there to be broken: it counts all the same.</summary>
    /// <param name="of">Only of these.</param>
    /// <param name="early">Before he comes, when all are up.</param>
    public static UnitContainer? Best(UnitTag kind, Func<UnitContainer, bool>? of = null, bool early = false)
    {
        UnitContainer? best = null;
        foreach (var building in BattleManager.buildings)
            if (building is UnitContainer { IsBuilt: true } one && (one.IsStanding || !BattleManager.IsNight || kind == UnitTag.Gate) && one.Is(kind) && (early || !IsAsleep(one)) && one.Level > (best?.Level ?? 0) && of?.Invoke(one) != false) best = one;
        return best;
    }

    /// <summary>Seconds from one look at the buildings to the next.</summary>
    const float look = .1f;
    double looked;

    void LookForAnswers()
    {
        if (Time.Now < looked + look) return;
        looked = Time.Now;
        if (boss!.Unit is Enemy { dreads: [var first, var second] }) (weakens.Best, spares.Best) = (Best(first), Best(second));
    }

    /// <summary>Each blow that he takes counts more.</summary>
    void Weaken(TakeDamageBaseDelivery hit)
    {
        hit.finalDamage *= 1 + weakens.Part;
        Tell(ref weakens, "weakened_by", boss!);
    }

    /// <summary>Each blow that the keep takes while he is there counts less, and none of those who look on.</summary>
    void Spare(TakeDamageBaseDelivery hit)
    {
        var keep = BattleManager.mainBuilding!;
        if (Audience.IsOn && hit.GetAttacker() is { } guest && !BattleManager.IsBoss(guest))
        {
            hit.finalDamage = 0;
            return;
        }
        // the last of it goes with time, whoever is there
        hit.finalDamage *= LastTenth.Left != null ? 1 : hit.GetAttacker() is { } by && !BattleManager.IsBoss(by) ? 1 - spares.Part : Spared;
        // whom nobody answers drinks with each blow
        if (hit.GetAttacker()?.Unit.Get<BossTrick>() is { IsIgnored: true } thief) thief.Sip(keep);
        Tell(ref spares, "spared_by", keep);
    }

    /// <summary>Which part of the light that he would take himself is lost. In his last act, when the hero can't be there, what was built for it counts so many times as much, up to such a part; his people are for those who stand on their road.</summary>
    public float Spared => 1 - (IsLast ? Math.Min(most, spares.Part * times) : spares.Part);
    const float times = 2, most = .6f;

    /// <summary>Once a fight, where it happens, and not while he asks for something.</summary>
    void Tell(ref Answer answer, string what, UnitBattleInterface whom)
    {
        if (answer.Best == null || answer.IsTold || BossTrick.IsAnyPlaying || !Places.IsSeen(whom.UnitTransform.Position, credit)) return;
        answer.IsTold = true;
        Credit(answer.Best, what, whom, U.FormatPercent(answer.Part));
    }

    /// <summary>One reads what a building does, and sees it.</summary>
    /// <param name="name">What it is called, if not as all of its kind.</param>
    public static void Credit(UnitBattleInterface? building, string what, UnitBattleInterface whom, string part = "", float up = 0, string? did = null, string? name = null)
    {
        var words = Texts.Get("battle", what, building == null ? "" : name ?? Texts.Get("building", $"building_name_{building.UnitId}"), part);
        // what helps from now on need not be read at once
        if (part == "") BossWords.Tell(words, BossTrick.saved);
        else BossWords.Thank(words);
        if (building != null) Reach(building, whom, up, did);
        whom.Unit.Get<Animator>()?.Jolt(Vector2.UnitY);
    }

    /// <summary>Light runs from the building to whom it weakens or spares.</summary>
    /// <param name="up">It ends so far above his feet.</param>
    /// <param name="did">What is read of it after the last night.</param>
    internal static void Reach(UnitBattleInterface building, UnitBattleInterface whom, float up, string? did)
    {
        EventGamePlayManager.Emit(EventName.GamePlay.BossHelped, (building, did));
        if (building != whom) PoolService.Spawn<BossThread>(template + "helped", whom.UnitTransform.Position)?.Tie(whom, building, up);
    }

    /// <summary>So high above its foot hangs the keep's light.</summary>
    internal const float lantern = 3.9f;

    /// <summary>Nobody takes light from the keep, whoever he is.</summary>
    public static bool IsKeepGuarded => EffectInGameService.HasEffect(BattleManager.mainBuilding, EffectID.InvincibleShield2);

    /// <summary>Light runs to his lamps just now, and that is read: nothing else is asked for.</summary>
    public bool IsHelped { get; private set; }

    /// <summary>The hero has done something of what he asks for: nobody's town begins with it.</summary>
    async Task AnswerFirst()
    {
        for (var before = Done; IsLast && trick.IsUp && Done <= before && asked != (Acts, true);) await Wait.Frames(1, SceneLoadAsync.WhileScene);
    }

    /// <summary>So many steps, of twins with those of the other.</summary>
    int Done => trick.Step + (Pair?.trick.Step ?? 0);

    UnitContainer? Startles(int kind) => boss!.Unit is Enemy { dreads: { Length: > 1 } dreads } ? Surprise(dreads[kind]) : null;

    /// <summary>What one has built for him does its part after the hero's first step, one after the other: nobody waits for that. Where he would only have the last one left then, it was done as the act began.</summary>
    async Task HelpBoth()
    {
        if (Startles(0) != null && !isStartled) await AnswerFirst();
        if (Startles(0) is { } first && !isStartled) await Help(first);
        if (!IsLast || !trick.IsUp || !GuardKeepBy(Startles(1))) return;
        if (trick.IsPlaying) await Wait.Seconds(runs, Clock.Scaled, SceneLoadAsync.WhileScene);
    }
    bool isStartled;

    /// <summary>Of so few things the last one alone is the hero's. Of twins the last clocks of both are.</summary>
    void StartleAtOnce()
    {
        if (TwinOf(boss!.UnitId) != 0 || Asked.Left != few || Startles(0) is not { } first) return;
        isStartled = true;
        Startle(first);
    }
    const int few = 2;

    /// <summary>Who counts nothing comes into his last act with a piece less.</summary>
    void Startle()
    {
        if (Startles(0) is { } first) Startle(first);
        GuardKeepBy(Startles(1));
    }

    void Startle(UnitContainer by)
    {
        Credit(by, "dreaded_by", boss!, up: BossTally.High, did: Texts.Get("common", "best_lamp"));
        trick.Help();
        trick.Thank();
    }

    static bool GuardKeepBy(UnitContainer? building)
    {
        if (building == null || BattleManager.mainBuilding is not { } castle) return false;
        Guard(castle, building, Guards * building.Level);
        return true;
    }

    /// <summary>The shield around the keep, and on its bar, says it without words.</summary>
    static void Guard(UnitBattleInterface castle, UnitBattleInterface by, float seconds)
    {
        Reach(by, castle, lantern, Texts.Get("common", "best_guarded", U.FormatStat(seconds)));
        GuardKeep(seconds);
    }

    static void GuardKeep(float seconds) => EffectInGameService.AddEffect(EffectFactory.Get(EffectID.InvincibleShield2)?.SetDuration(seconds, typeof(BossActs), "GamePlay/Effect/effect_guarded"), BattleManager.mainBuilding);

    /// <summary>Neither he nor those whom he leaves behind stay up for so many seconds.</summary>
    const float won = 30;

    /// <summary>Who has given the last boss of a night his last answer has won, whatever happens before all are in bed.</summary>
    public static void KeepWon()
    {
        if (!SpawnPointThread.IsBossToCome && !BattleManager.bossList.Exists(static one => !BattleManager.IsDie(one) && one.Unit.Get<BossActs>() is not { isBeaten: true })) GuardKeep(won * Math.Max(1, Time.Scale));
    }

    /// <summary>Seconds that light runs to a lamp before it goes out.</summary>
    const float runs = 1.2f;

    /// <summary>So many seconds it waits for who does not look, and so much around the lamps has to be seen.</summary>
    const float patient = 8;
    static readonly Vector2 around = new(1, .5f);

    /// <summary>Of twins the one who has more to come: the last clocks of both ring at once.</summary>
    BossTrick Next => Pair is { } pair && pair.trick.Step < trick.Step ? pair.trick : trick;
    bool CanHelp => Next.Steps - Next.Step > 1;

    /// <summary>The same of a boss who has not come yet, and will ask for so much.</summary>
    public static bool CanHelpWith(int boss, int all) => TwinOf(boss) == 0 || all > 3;

    /// <summary>What weakens him does a step of his last act for the hero, but not the last one, nor before his lamps are in the picture: one sees whose light puts that out. What he has just lost is read first.</summary>
    async Task Help(UnitBattleInterface by)
    {
        // of twins each has his lamps over the other
        var other = Pair ?? this;
        for (var until = Time.Now + patient; IsLast && trick.IsUp && Time.Now < until && (!IsLampSeen() || BossTrick.IsWrong);) await Wait.Frames(1, SceneLoadAsync.WhileScene);
        if (!IsLast || !trick.IsUp || !CanHelp) return;
        BossWords.Hush();
        Credit(by, "dreaded_by", other.boss!, up: BossTally.High, did: Texts.Get("common", "best_lamp"));
        IsHelped = true;
        await Wait.Seconds(runs, Clock.Scaled, SceneLoadAsync.WhileScene);
        IsHelped = false;
        if (!IsLast || !trick.IsUp || !CanHelp) return;
        Next.Help();
        // in his fright he lets go of some light as well
        Next.Thank();

        // where the hero is not in the picture either, somebody is only shown
        bool IsLampSeen() => Camera.Sees(BossTrick.HeroPlace) && Places.IsSeen(other.Object.Position + new Vector2(0, BossTally.High), around);
    }
}
