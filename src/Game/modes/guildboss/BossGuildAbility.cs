namespace Lanternhold;

/// <summary>
/// A boss that a whole circle fights. Nothing takes its health: all that would is counted. It fights in phases, each with skills of its own, which it casts one
/// at a time; the fight's clock and its damage bring the next phase.
/// </summary>
public class BossGuildAbility : EnemyAbility
{
    /// <summary>From where it breathes, the main head first, and from where it sneezes.</summary>
    [Field] public List<SceneObject> mouths = [], horns = [];

    /// <summary>Where the one stands who reads aloud, and from where the words fly.</summary>
    [Field] public SceneObject? book;
    [Field] public List<SceneObject> pages = [];

    /// <summary>World units a second in which it slides back to its place.</summary>
    [Field] public float speedMoveToBase = 4;

    /// <summary>Seconds for which its words can be read, and between two about what does not impress it.</summary>
    const float says = 4, shrugs = 15;

    readonly Queue<BossGuildAbilityLogic> ready = new();
    readonly List<BossGuildAbilityBase> skills = [], habits = [];
    SoftSpots spots = null!;
    ProgressThread? next;
    float interval, follows, home;
    bool isGoingHome;

    // of this phase; nothing brings the one after the last
    float bonusDamageTaken, remainTimeToNextPhase, damageToNextPhase;
    double shrugged = double.NegativeInfinity;

    protected override void Hear(Listeners own)
    {
        own.Add(UnitEventName.PreTakeDamage, hit => hit.totalPercentDamageStatMod += bonusDamageTaken + (spots.Doubles(hit.GetAttacker()) ? 1 : 0));
        own.Add(UnitEventName.Unharmed, BossFight.Count);
        own.Add(UnitEventName.Immune, Shrug);
        own.Add(UnitEventName.BossGuildMark, mark => { if (mark == "EndAnimChangePhase") EndChangePhase(); });
    }

    public override void OnInit()
    {
        base.OnInit();
        (interval, home, spots) = (0, float.NaN, new(this));
        SetupPhase(1);
    }

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        next?.Dispose();
        ready.Clear();
        Forget(skills);
        Forget(habits);
    }

    static void Forget(List<BossGuildAbilityBase> what)
    {
        foreach (var one in what) one.Remove();
        what.Clear();
    }

    // ---- phases

    BossGuildPhaseConfig[] Phases => Assets.Load<BossGuildBehaviourCollection>()?.GetBehaviourConfig(unit.UnitId)?.phaseConfigs ?? [];

    /// <summary>From now on it fights as in this phase. It shows that first, and casts nothing meanwhile.</summary>
    public void SetupPhase(int phase)
    {
        BossFight.Phase = phase;
        next?.Dispose();
        ready.Clear();
        Forget(skills);
        (follows, isGoingHome) = (0, true);
        if (Array.Find(Phases, row => row.phaseId == phase) is { } row)
        {
            interval = row.interval;
            foreach (var skill in row.abilityConfigs) Learn(skill);
        }
        var isLast = phase >= (int)GuildBossGameplayService.GetDifficultyParamValue(GuildBossDifficultyParam.MaxPhase);
        bonusDamageTaken = GuildBossGameplayService.GetPhaseParamValue(GuildBossPhaseParam.BonusDamageTaken);
        remainTimeToNextPhase = isLast ? 0 : GuildBossGameplayService.GetPhaseParamValue(GuildBossPhaseParam.RemainTimeToNextPhase);
        damageToNextPhase = isLast ? float.PositiveInfinity : GuildBossGameplayService.GetPhaseParamValue(GuildBossPhaseParam.DamageToNextPhase);
        BossFight.TimeLeft += GuildBossGameplayService.GetPhaseParamValue(GuildBossPhaseParam.BonusGameplayDuration);
        SoundManager.PlayOneShot(phase switch { 1 => SoundGuildBoss.boss_init_phase_1, 2 => SoundGuildBoss.boss_phase_change_2, 3 => SoundGuildBoss.boss_phase_change_3, _ => SoundGuildBoss.boss_phase_change_4_5 });
        OnSetUpPhase(phase);
        unit.Observer.Emit(UnitEventName.ChangePhase, phase);
        // what it says when it comes is known to its view
        if (phase > 1) Say($"{unit.UnitId}_phase_{phase}");
        EventGamePlayManager.Emit(EventName.BossGuild.ChangePhase, phase);
    }

    protected virtual void OnSetUpPhase(int phase) { }

    void Say(string line)
    {
        var mouth = unit.View.Place(UnitView.ChattingPoint);
        PoolService.Spawn<ChattingDialog>("Prefabs/chatting_dialog", mouth.Position, parent: mouth)?.ShowDialog(Texts.Get("boss_fight", line), 10001, says);
    }

    /// <summary>Skills wait for their turn. A habit counts where the difficulty names it, and stays to the end.</summary>
    void Learn(BossGuildAbilityConfig config)
    {
        var type = (BossGuildAbilityType)config.skillId;
        switch (BossGuildAbilityFactory.Get(type))
        {
            case BossGuildAbilityLogic skill:
                skill.SetData(this, config);
                skills.Add(skill);
                ready.Enqueue(skill);
                return;
            case BossGuildAbilityPassive habit:
                if (habits.Exists(one => one.type == type) || GuildBossGameplayService.GetDifficultySubConfig()?.arrPassiveConfig.Any(row => row.passiveId == config.skillId) != true) return;
                habit.SetData(this, config);
                habits.Add(habit);
                return;
            default:
                Log.Error($"Boss {unit.UnitId}: there is no skill {config.skillId}");
                return;
        }
    }

    /// <summary>For those who try it out: the last phase that has this skill, with nothing else in it, and no rest between.</summary>
    public void SetupOnly(int skill)
    {
        if (Phases.LastOrDefault(phase => Array.Exists(phase.abilityConfigs, row => row.skillId == skill)) is not { } phase) return;
        SetupPhase(phase.phaseId);
        Forget(skills);
        ready.Clear();
        Learn(new() { skillId = skill, abilityStatConfigs = Array.Find(phase.abilityConfigs, row => row.skillId == skill)!.abilityStatConfigs });
    }

    /// <summary>It has shown what it has become.</summary>
    protected virtual void EndChangePhase() => StartThreadCastSkill();

    public override void OnFrame()
    {
        Slide();
        spots.OnFrame();
        if (BossFight.IsOn && (BossFight.TimeLeft < remainTimeToNextPhase || BossFight.Damage >= damageToNextPhase)) SetupPhase(BossFight.Phase + 1);
    }

    // ---- casting

    /// <summary>The next skill comes after the phase's pause.</summary>
    public void StartThreadCastSkill() => next = ThreadService.TimerInBattle(next, interval, "the next skill of a boss").Subscribe(CastSkill).AddTo(this).Start();

    void CastSkill()
    {
        if (!ready.TryDequeue(out var skill)) return;
        Log.Info($"{unit} casts {skill.type}");
        skill.StartLogic();
    }

    public void CooldownComplete(BossGuildAbilityLogic skill) => ready.Enqueue(skill);

    // ---- where it is

    /// <summary>Slides after the hero, by that part of the way in each step; 0 to stay where it is. The next phase begins in its own place.</summary>
    public void Follow(float part) => (follows, isGoingHome) = (part, false);

    void Slide()
    {
        ref var x = ref Object.LocalPosition.X;
        if (float.IsNaN(home)) home = x;
        if (follows > 0 && BattleManager.mainHero is { } hero) x += (hero.UnitTransform.Position.X - x) * Math.Min(1, follows * Time.Delta * 60);
        else if (isGoingHome) x += Math.Clamp(home - x, -speedMoveToBase * Time.Delta, speedMoveToBase * Time.Delta);
    }

    // ---- what does nothing to it

    void Shrug()
    {
        if (Time.Now < shrugged + shrugs) return;
        shrugged = Time.Now;
        BattleManager.ShowText(Texts.Get("boss_fight", "immune"), (mouths.Count > 0 ? mouths[0] : Object).Position, HealChangeTypes.Shield);
    }
}
