namespace Lanternhold;

/// <summary>What the windows of a battle are told of a cast: the timers of the skill's cooldown and, if it lasts, of its effect.</summary>
public sealed record ProgressThreadActiveSkill(ProgressThread? cooldownThread, ProgressThread? durationThread);

/// <summary>The skill of a weapon, which the player casts. It cools down in game time; each night it is ready again.</summary>
public abstract class ActiveWeaponBase : WeaponSkill
{
    Listeners? own, game;

    /// <summary>Its numbers, in the order of the rows.</summary>
    protected float aActive, bActive, cActive, dActive, eActive, fActive, gActive, hActive, jActive, kActive;

    protected ProgressThread? cooldownThread, durationThread;

    /// <summary>It lasts, and still does.</summary>
    public bool isInDuration => durationThread is { IsRunning: true };

    /// <summary>It was cast, and is not ready again.</summary>
    public bool IsResting => cooldownThread is { IsRunning: true };

    public override string GetLocalizeDes() => ItemService.GetLocalizeActive((int)type);

    public void InitData(WeaponBase weapon)
    {
        Init(weapon, "active");
        float Row(int i) => weapon.config.activeStatConfigs.ElementAtOrDefault(i).activeValue;
        (aActive, bActive, cActive, dActive, eActive) = (Row(0), Row(1), Row(2), Row(3), Row(4));
        (fActive, gActive, hActive, jActive, kActive) = (Row(5), Row(6), Row(7), Row(8), Row(9));
        own = new() { { UnitEventName.Die, OnDie }, { UnitEventName.ReductionActiveCooldown, CoolDownReduction } };
        Hear(own);
        own.Begin(unit.Observer);
        game = new() { { EventName.GamePlay.StartNight, StartNight }, { EventName.GamePlay.FinishNight, FinishNight } };
        game.Begin(Buses.EventGamePlayManager);
    }

    /// <summary>So many of a heap take the brunt of a cast, and how much is left of it for all others: else the strong would need no town against a crowd.</summary>
    const int foremost = 6;
    const float others = .5f;

    readonly HashSet<UnitBattleInterface> brunt = [];

    /// <summary>How far off it strikes, where that is farther than his blows go.</summary>
    public virtual float Reach => 0;

    /// <summary>Who is so near is struck. A wielder who has grown reaches farther than his numbers say.</summary>
    public virtual float Near => MathF.Max(Reach, unit.GetStat(RPGStatType.AttackRange) * unit.UnitTransform.Scale.Y);

    /// <summary>Whether he is near enough to be struck, or will be once he has come so much closer.</summary>
    public bool Reaches(UnitBattleInterface enemy, float closer = 0) =>
        Vector2.Distance(enemy.UnitTransform.Position, unit.UnitTransform.Position) < Near + StruckPlace.Girth(enemy) + closer;

    /// <summary>Of all whom it reaches those whom its wielder strikes first.</summary>
    protected List<EnemyDataContainer> Meant
    {
        get
        {
            var reached = BattleManager.enemyList.FindAll(one => Reaches(one));
            if (reached.Count == 0) return reached;
            var first = reached.Min(unit.Rank);
            return reached.FindAll(one => unit.Rank(one) == first);
        }
    }

    /// <summary>Whom it would strike at once, cast now: nobody for sure where chance chooses, or the blows of its wielder do.</summary>
    public virtual StruckPlace Struck => default;

    /// <summary>All around its wielder.</summary>
    protected StruckPlace Around(float radius, int most = int.MaxValue) => new(unit.UnitTransform.Position, radius, most);

    /// <summary>A friend has something of it, though no enemy may be near.</summary>
    public virtual bool HelpsSomebody => false;

    /// <summary>Some of his troops stand where it would strike.</summary>
    protected bool HasFriends => Struck is var place && BattleManager.allyList.Exists(friend => !BattleManager.IsDie(friend) && place.Has(friend.UnitTransform.Position));

    /// <summary>The effect. One that lasts begins its <see cref="durationThread"/> before its first wait.</summary>
    protected abstract void OnActive();
    protected virtual bool CanSkill() => true;
    protected virtual void PreActive() { }

    /// <summary>Adds what else it hears of its wielder.</summary>
    protected virtual void Hear(Listeners own) { }
    protected virtual void OnDie() { }
    protected virtual void OnFinishDuration() { }
    protected virtual void StartNight() { }
    protected virtual void FinishNight() { }
    protected virtual void OnRemove() { }

    /// <summary>With the night, nothing of a cast goes on.</summary>
    public virtual void Dispose()
    {
        cooldownThread?.Dispose();
        durationThread?.Dispose();
    }

    public void Remove()
    {
        End();
        own?.End();
        game?.End();
        Dispose();
        OnRemove();
    }

    // ---- the cast

    public void Active()
    {
        PreActive();
        cooldownThread = ThreadService.TimerInBattle(cooldownThread, CheatService.isSkillNoCooldown ? 0 : LastCooldown, "weapon skill").Subscribe(SkillFinish).Start();
        Execute();
        unit.Observer.Emit(UnitEventName.ActiveSkillSuccess, new ProgressThreadActiveSkill(cooldownThread, durationThread));
    }

    /// <summary>The effect alone, as a gift.</summary>
    public void Execute()
    {
        if (!CanSkill()) return;
        brunt.Clear();
        PlayOne(Sounds?.keySoundActive);
        HapticService.PlayMedium();
        unit.Observer.Emit(UnitEventName.StartActiveSkill);
        OnActive();
    }

    public bool CastFirstTime() => cooldownThread == null;

    protected override void Hit(UnitBattleInterface target, float damage, AttackType kind, bool isBlow = true) => base.Hit(target, TakesBrunt(target) ? damage : damage * others, kind, isBlow);

    /// <summary>One that lasts begins with a blow for everybody in it, so that one sees at once whom it has.</summary>
    protected void Burst(BattleComponent look, float part)
    {
        var place = Struck;
        foreach (var one in BattleManager.enemyList.FindAll(one => place.Has(one.UnitTransform.Position, StruckPlace.Girth(one))))
        {
            Hit(one, part * lastAttack, AttackType.Active);
            look.ShowImpact(one, weapon.id);
        }
    }

    bool TakesBrunt(UnitBattleInterface target) => BattleManager.IsBoss(target) || brunt.Contains(target) || brunt.Count < foremost && brunt.Add(target);

    /// <summary>Never less than a second when the wielder's reduction is complete.</summary>
    public float LastCooldown => unit.GetStat(RPGStatType.ReductionActiveCooldown) is var less && less >= 1 ? 1 : (1 - less) * weapon.config.Cooldown;

    /// <summary>A running cooldown jumps ahead by some seconds.</summary>
    public void CoolDownReduction(float seconds) { if (IsResting) cooldownThread!.SetDirtyChangeCooldown(seconds); }

    /// <summary>What the last cast still does is over, so the next one can follow.</summary>
    public void CutShort() { if (isInDuration) durationThread!.SetDirtyChangeCooldown(durationThread.GetTimeRemaining()); }

    void SkillFinish()
    {
        cooldownThread?.Dispose();
        unit.Observer.Emit(UnitEventName.ActiveSkillFinish);
    }

    /// <summary>The effect lasts so long.</summary>
    protected void Last(float seconds) => durationThread = ThreadService.Timer(durationThread, seconds, "weapon skill's effect").Subscribe(FinishDuration).Start();

    void FinishDuration()
    {
        OnFinishDuration();
        durationThread?.Dispose();
        unit.Observer.Emit(UnitEventName.FinishDurationActiveSkill, durationThread);
    }
}
