namespace Lanternhold;

/// <summary>
/// A boss that fights in phases, each with skills of its own: it casts them in turn, one at each beat. Time and the damage that it takes bring the next phase.
/// </summary>
public abstract class BossAbility : EnemyAbility
{
    const float ChannelingTime = 1, CheatInterval = 5;

    /// <summary>Seconds for which each phase is seen, however strong the player is.</summary>
    const float Least = 5;

    /// <summary>The row of the phase table that counts in the campaign.</summary>
    const int rarity = 4;

    readonly Queue<BossAbilityBase> queueSkills = new();
    readonly List<BossAbilityBase> skills = [];
    Listeners? day;
    ProgressThread? _thread, _threadPhaseTime;
    float interval, timeChangePhase, totalDamagePhase, currentTotalDamageEarn, bonusDamageTaken;
    double phaseBegan;
    bool isSetupLastPhase;

    public int currentPhase { get; private set; } = -1;

    /// <summary>Those of this phase.</summary>
    public IReadOnlyList<BossAbilityBase> Skills => skills;

    public override void OnInit()
    {
        base.OnInit();
        (isSetupLastPhase, currentPhase, currentTotalDamageEarn, interval, bonusDamageTaken) = (false, 1, 0, 0, 0);
        SetupPhase();
        (day ??= new()
        {
            { EventName.GamePlay.StartNight, StartNight }, { EventName.GamePlay.FinishNight, StopTimers }, { EventName.GamePlay.StartDay, StopTimers },
            { EventName.Cheat.BossCheatPhase, BossCheatPhase },
        }).Begin(EventGamePlayManager);
    }

    protected override void Hear(Listeners own)
    {
        base.Hear(own);
        own.Add(UnitEventName.CooldownComplete, queueSkills.Enqueue);
        own.Add(UnitEventName.PreTakeDamage, ListenPreTakeDamage);
        // all that costs it health, and hits that would
        own.Add(UnitEventName.OnTakeDamage, ListenTakeDamage);
        own.Add(UnitEventName.TakeDamageSuccessByPerk, ListenTakeDamage);
        own.Add(UnitEventName.IgnoreSubHp, ListenTakeDamage);
        own.Add(UnitEventName.Die, End);
    }

    public override void RemoveUnit()
    {
        base.RemoveUnit();
        day?.End();
        End();
    }

    void End()
    {
        Forget();
        StopTimers();
    }

    void StopTimers()
    {
        _thread?.Dispose();
        _threadPhaseTime?.Dispose();
    }

    // ---- phases

    void SetupPhase()
    {
        if (CheatService.isCheatBossGuild) return;
        Forget();
        if (UnitAbilityService.GetBossAbility(unit.UnitId) is not { } bossAbilityConfigs) return;
        if (Array.Find(bossAbilityConfigs.phaseConfigs, phase => phase.phaseId == currentPhase) is { } phase)
        {
            foreach (var skill in phase.unitSubConfigs) Learn(skill);
            interval = phase.interval;
        }
        BeginPhase();
    }

    void BeginPhase()
    {
        Log.Info($"{unit}, phase {currentPhase}: {string.Join(", ", skills.Select(skill => skill.type))}");
        phaseBegan = Time.Now;
        BeginCasting();
        unit.Observer.Emit(UnitEventName.BossChangePhase, currentPhase);
        if (UnitAbilityService.GetBossPhaseConfig(unit.UnitId) is not { rarityConfigs: { Length: > 0 } rows }) return;
        var row = rows[Math.Min(rarity, rows.Length - 1)];
        (timeChangePhase, totalDamagePhase, bonusDamageTaken) = (row.requireTime, row.requireTotalDamage, row.percentDamageTaken);
        _threadPhaseTime = ThreadService.Timer(_threadPhaseTime, timeChangePhase, "boss phase").Subscribe(ChangePhase).AddTo(this).Start();
    }

    /// <summary>Gives it a skill for this phase; one that nobody knows costs a line in the log.</summary>
    public BossAbilityBase? Learn(BossAbilitySubConfig config)
    {
        if (BossAbilityFactory.Get((BossAbilityType)config.skillId) is not { } skill)
        {
            Log.Error($"Boss {unit.UnitId}: there is no skill {config.skillId}");
            return null;
        }
        skill.SetData(unit, config, ChannelingTime);
        skills.Add(skill);
        queueSkills.Enqueue(skill);
        return skill;
    }

    public void Forget()
    {
        foreach (var skill in skills) skill.Remove();
        skills.Clear();
        queueSkills.Clear();
    }

    void ChangePhase()
    {
        if (UnitAbilityService.GetBossPhaseConfig(unit.UnitId) == null || !NextPhase()) return;
        SetupPhase();
        isSetupLastPhase = currentPhase == MaxPhase;
    }

    /// <summary>His wounds have brought him so far, whatever the time.</summary>
    public void Reach(int phase) { if (currentPhase < phase) ChangePhase(); }

    /// <summary>0 for one that always fights in the same way.</summary>
    public int MaxPhase => UnitAbilityService.GetMaxPhaseWithRarity(unit.UnitId, rarity);

    /// <summary>False when the last one has begun already.</summary>
    bool NextPhase()
    {
        currentTotalDamageEarn = 0;
        currentPhase = Math.Min(currentPhase + 1, MaxPhase);
        return !isSetupLastPhase;
    }

    void ListenTakeDamage(TakeDamageBaseDelivery hit)
    {
        if (CheatService.isCheatBossGuild) return;
        currentTotalDamageEarn += hit.finalDamage;
        if (totalDamagePhase <= currentTotalDamageEarn && IsSeen) ChangePhase();
    }

    void ListenPreTakeDamage(TakeDamageBaseDelivery hit) => hit.totalPercentDamageStatMod += bonusDamageTaken;

    bool IsSeen => Time.Now > phaseBegan + Least;

    // ---- casting

    void BeginCasting()
    {
        _thread?.Dispose();
        if (interval > 0) _thread = ThreadService.IntervalInBattle(_thread, interval, "boss skills").Subscribe(CastSkill).AddTo(this).Start();
    }

    void CastSkill()
    {
        if (Siege.Spares(unit) || unit.Unit.Get<BossTrick>() is { HasEntered: false }) return;
        for (var left = queueSkills.Count; left > 0 && queueSkills.TryDequeue(out var skill); left--)
        {
            if (skill.skillType == BossAbilitySkillType.Passive) continue;
            if (!skill.MeetsSomebody)
            {
                queueSkills.Enqueue(skill);
                continue;
            }
            Log.Info($"{unit} casts {skill.type}");
            skill.Active();
            return;
        }
    }

    void StartNight()
    {
        StopTimers();
        BeginCasting();
    }

    // ---- for those who try bosses out

    /// <summary>The next phase, with those skills of the boss that were asked for instead of its own.</summary>
    void BossCheatPhase()
    {
        if (!NextPhase()) return;
        Forget();
        if (UnitAbilityService.GetBossAbility(unit.UnitId) is not { } bossAbilityConfigs) return;
        foreach (var skill in bossAbilityConfigs.phaseConfigs.SelectMany(phase => phase.unitSubConfigs))
            if (BossGuildModeService.idAbilityList.Remove(skill.skillId)) Learn(skill);
        interval = CheatInterval;
        BeginPhase();
        if (UnitAbilityService.GetBossPhaseConfig(unit.UnitId) != null) isSetupLastPhase = currentPhase == MaxPhase;
    }
}
