/*
 * Abilities that heal the boss or its company, chill those around it, or call others. The passive
 * ones set up listeners, timers or an aura in OnInit and have to take them down in OnRemove. The
 * auras hang on the boss's transform and learn by Enter and a callback for leaving who is inside;
 * one keeps a list of them, the other gives and takes back the modifiers of a Chill. The summoning
 * ones start in OnActive and call one unit at each step of a Series.
 */
namespace Lanternhold;

// Skills that strengthen the boss's side.

/// <summary>Grows back when it is left alone for a while; not while its own trick keeps the hero away.</summary>
public sealed class Ability10004() : BossAbilityBase(BossAbilityType.NatureRegenerate, BossAbilitySkillType.Passive)
{
    Listeners? own;
    /// <summary>
    /// The first waits until the boss has been left alone long enough, the second then heals beat
    /// by beat.
    /// </summary>
    ProgressThread? _thread, _threadHealing;

    float percentHp => config.a;
    float interval => config.b;
    float duration => config.c;

    // blows of troops and of towers
    protected override void OnInit() => (own ??= new() { { UnitEventName.TakeDamageSuccess, Execute }, { UnitEventName.OnTakeDamage, Execute } }).Begin(unit.Observer);

    /// <summary>
    /// Listeners go first, so that no further blow can start the wait again once the timers are
    /// disposed.
    /// </summary>
    protected override void OnRemove()
    {
        own?.End();
        _thread?.Dispose();
        _threadHealing?.Dispose();
    }

    /// <summary>
    /// Each blow stops the healing and starts the wait anew: with a duration of 5, blows at 0 and 3
    /// let it begin at 8. Nothing else starts the wait, so a boss that was never struck has no
    /// healing running.
    /// </summary>
    void Execute()
    {
        _threadHealing?.Dispose();
        _thread = ThreadService.Timer(_thread, duration, "regrowth").Subscribe(RunHealing).AddTo(unit.Unit).Start();
    }

    void RunHealing() => _threadHealing = ThreadService.IntervalInBattle(_threadHealing, interval, "regrowth").Subscribe(Healing).AddTo(unit.Unit).Start();
    void Healing()
    {
        // A trick only skips the beat; the timer runs on, and healing goes on with the first beat
        // after it. Each beat gives a share of the Health stat: .02 of 5000 is 100.
        if (!IsTrickPlaying) unit.HealthChange(unit.GetStat(RPGStatType.Health) * percentHp, isShowVfx: true);
    }
}

/// <summary>Its company grows back, as long as it stays near.</summary>
public sealed class Ability10005() : BossAbilityBase(BossAbilityType.HealingAura, BossAbilitySkillType.Passive)
{
    readonly List<UnitBattleInterface> listUnit = [];
    ProgressThread? _thread;
    Use aura;

    float percentHp => config.a;
    float interval => config.b;
    float radius => config.c;

    protected override void OnInit()
    {
        aura = new(Lay("", Place, Enter, radius, parent: unit.UnitTransform, left: near => listUnit.Remove(near))?.Object);
        _thread = ThreadService.IntervalInBattle(_thread, interval, "healing aura").Subscribe(Healing).AddTo(unit.Unit).Start();
    }

    /// <summary>
    /// The boss is left out, and nobody is listed twice: he would be healed twice a beat, and one
    /// leaving would strike out only one of the two entries.
    /// </summary>
    void Enter(UnitBattleInterface near) { if (near != unit && !listUnit.Contains(near)) listUnit.Add(near); }

    void Healing()
    {
        // who is healed may leave by it
        for (var i = listUnit.Count - 1; i >= 0; i--) listUnit[i].HealthChange(listUnit[i].GetStat(RPGStatType.Health) * percentHp);
    }

    /// <summary>
    /// The list is emptied too, or the next init would go on healing those who stood in the old
    /// aura.
    /// </summary>
    protected override void OnRemove()
    {
        _thread?.Dispose();
        aura.End();
        listUnit.Clear();
    }
}

/// <summary>The cold around it makes troops, pets and the hero slow; they are free again outside.</summary>
public sealed class Ability10009() : BossAbilityBase(BossAbilityType.FrozenAura, BossAbilitySkillType.Passive)
{
    Chill? chill;
    BattleComponent? cold;
    /// <summary>
    /// Nothing here sets it back, so the hero is told once for as long as this object lives.
    /// </summary>
    bool hasTold;

    float reduceMoveSpeed => config.a;
    float reduceAttackSpeed => config.b;
    float radius => config.c;

    protected override void OnInit()
    {
        // Made before the aura is laid, as Enter and Leave rely on it, and kept over later inits,
        // so that what is taken away is the very thing that was given.
        chill ??= new(reduceMoveSpeed, reduceAttackSpeed, this);
        cold = Lay("", Place, Enter, radius, parent: unit.UnitTransform, left: Leave);
    }

    /// <summary>With him, not when he has sunk down.</summary>
    protected override void OnRemove()
    {
        if (cold != null) PoolService.Despawn(cold);
        // Forgotten once it is back in the pool, so that a second removal can't put away what
        // somebody else may be using by then.
        cold = null;
    }

    static bool Feels(UnitBattleInterface near) => near.UnitId.IsTroop() || near.UnitId.IsHero();

    void Enter(UnitBattleInterface near)
    {
        if (!Feels(near)) return;
        chill!.Seize(near);
        // Only the words are held back, the cold has seized him already. During a trick hasTold
        // stays false, so a later step into the cold can still tell him.
        if (hasTold || near != BattleManager.mainHero || IsTrickPlaying) return;
        hasTold = true;
        BossWords.Tell(Texts.Get("battle", "cold"), Tint.White);
    }

    void Leave(UnitBattleInterface near) { if (Feels(near)) chill!.Leave(near); }
}

/// <summary>Slower steps and slower blows.</summary>
sealed class Chill(float moveSpeed, float attackSpeed, object source)
{
    /// <summary>
    /// One pair for everybody this chill seizes; Leave hands in the same two objects, so they must
    /// not be made anew in between.
    /// </summary>
    readonly RPGStatModifier
        steps = U.GetRpgStatModifier(RPGStatModType.BasePercent, moveSpeed, source),
        blows = U.GetRpgStatModifier(RPGStatModType.BasePercent, attackSpeed, source);

    /// <param name="seconds">0 until it leaves.</param>
    public void Seize(UnitBattleInterface whom, float seconds = 0)
    {
        BattleManager.BonusStats(whom, RPGStatType.MoveSpeed, steps, seconds);
        BattleManager.BonusStats(whom, RPGStatType.AttackSpeed, blows, seconds);
    }

    public void Leave(UnitBattleInterface whom)
    {
        BattleManager.RemoveStat(whom, RPGStatType.MoveSpeed, steps);
        BattleManager.RemoveStat(whom, RPGStatType.AttackSpeed, blows);
    }
}

/// <summary>Calls others to its side, one each step.</summary>
public abstract class BossSummoning(BossAbilityType type) : BossAbilityBase(type)
{
    protected const float Around = 3;

    int number => (int)config.a;
    int unitId => (int)config.b;

    /// <summary>
    /// The place is drawn at each step, around where the boss stands then: if he walks, those he
    /// calls are strewn along his way.
    /// </summary>
    protected override void OnActive() =>
        Series(number, 1, () => EnemyAbility.Summon(unitId, unit.Level, Place + U.GetRandomInCircle(Around)));
}

/// <summary>
/// This one and the next differ only in their type; how many come, and which unit, is read from
/// config by the base.
/// </summary>
public sealed class Ability10006() : BossSummoning(BossAbilityType.WildCreature);
public sealed class Ability10008() : BossSummoning(BossAbilityType.IceWyvern);

/// <summary>Calls Big Yawns, and captains who wake them up.</summary>
public sealed class Ability10010() : BossAbilityBase(BossAbilityType.SmasherSquadron)
{
    const int Smasher = 17001, Leader = 17003;
    const float Around = 3, Crowd = 2;

    int numberSmasherNormal => (int)config.a;
    int numberSmasherLeader => (int)config.b;

    protected override void OnActive()
    {
        // Drawn once for both kinds, so captains come out beside those they wake. With Crowd
        // around it, nobody appears farther than 3 + 2 = 5 from where the boss stood at the cast.
        var center = Place + U.GetRandomInCircle(Around);
        Series(numberSmasherNormal, 1, () => Call(Smasher, center));
        Series(numberSmasherLeader, 1, () => Call(Leader, center));
    }

    void Call(int id, Vector2 center) => EnemyAbility.Summon(id, unit.Level, center + U.GetRandomInCircle(Crowd));
}
