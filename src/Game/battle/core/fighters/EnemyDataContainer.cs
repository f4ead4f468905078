namespace Lanternhold;

/// <summary>An enemy in battle: its stats and health, and how it falls.</summary>
public class EnemyDataContainer : CharacterContainer
{
    readonly EnemyData enemyData;
    readonly UnitSpawnData? spawnData;
    readonly Listeners heard;
    ProgressThread? hpRegen;
    bool isReleased;

    public EnemyDataContainer(Unit unit, EnemyData enemyData, UnitSpawnData? spawnData = null) : base(unit)
    {
        (this.enemyData, this.spawnData) = (enemyData, spawnData);
        InitStats();
        LastingBonuses.GiveTo(this);
        ResetHealth();
        BindBody();
        state.SetUnit(this);
        // its parts hear of everything first
        heard = new() { { UnitEventName.AddBuffHp, BuffHp }, { UnitEventName.Die, OnDie }, { UnitEventName.DieEnd, DespawnUnit } };
        heard.Begin(Observer);
        LookAbout().Forget($"{this} cannot look about");
    }

    /// <summary>Where it, or who has called it, came into the battle: its road. At the keep they go round to the door.</summary>
    public Vector2? CameFrom { get; set; }

    /// <summary>As whom the day has announced it: who was left behind, or called, is on no list.</summary>
    public int CameAs { get => field == 0 ? UnitId : field; set; }

    /// <summary>An arrow asks the player to strike it now.</summary>
    public bool IsWanted { get; set; }

    /// <summary>Which part of the keep's light is still enough for it; null for who never has enough.</summary>
    public float? Thirst { get; set; }

    /// <summary>And with how much of it one bite is content, however hard it strikes.</summary>
    public float Sip { get; set; }

    /// <summary>It shows what a boss will do: that is to be felt.</summary>
    public bool IsPupil { get; set; }

    /// <summary>It was sung to sleep, with whatever it carries and whoever it has with it.</summary>
    public bool IsLulled { get; set; }

    public bool IsElite => enemyData.isElite;
    public bool IsMiniBoss => spawnData is { isMiniBoss: true };
    public override int Level => enemyData.enemyLevel;
    public override DamageType DamageType => Unit is Enemy enemy ? enemy.damageType : DamageType.MeleeDamage;
    public override UnitAttributeType[] UnitAttributeType => Unit is Enemy enemy ? enemy.Attributes : base.UnitAttributeType;

    void InitStats()
    {
        var stats = BattleManager.ConvertRPGStat(BattleManager.GetStatUnit(UnitId, Level));
        var power = IsMiniBoss ? 2 : 1;
        // what it deals counts, not only what windows show as its attack
        stats[RPGStatType.MeleeDamage] *= power;
        stats[RPGStatType.RangeDamage] *= power;
        Stats = StatManager.InitNewStatCollection(stats, power, IsMiniBoss);
    }

    /// <summary>From the next step on: by then it stands where it was put.</summary>
    async Task LookAbout()
    {
        await Wait.Frames(1, SceneLoadAsync.WhileScene);
        if (isReleased) return;
        CameFrom ??= UnitTransform.Position;
        BindFinders();
        if (GetStat(RPGStatType.HealthRegen) is not 0 and var part)
            hpRegen = ThreadService.IntervalInBattle(hpRegen, 1, "regeneration").Subscribe(() => Regen(MaxHealth * part)).AddTo(Unit).Start();
    }

    // ---- stats

    /// <summary>Its attack is the damage of its own kind.</summary>
    public override float GetStat(RPGStatType statType) =>
        base.GetStat(statType != RPGStatType.Attack ? statType : DamageType == DamageType.MeleeDamage ? RPGStatType.MeleeDamage : RPGStatType.RangeDamage);

    // ---- targets: none while it is afraid, or watches

    /// <summary>For some seconds it goes for that one alone, whatever it likes otherwise.</summary>
    public void Mind(UnitBattleInterface whom, float seconds) => minded = (whom, Time.Now + seconds);
    (UnitBattleInterface? Whom, double Until) minded;
    public UnitBattleInterface? Minds => Time.Now < minded.Until && !BattleManager.IsDie(minded.Whom) ? minded.Whom : null;

    /// <summary>For some seconds it goes to a place, and for nobody.</summary>
    public void Head(Vector2 place, float seconds) => heading = (place, Time.Now + seconds);
    (Vector2 Place, double Until) heading;
    public Vector2? Heads => Time.Now < heading.Until && !IsWatching && Minds == null ? heading.Place : null;

    /// <summary>A fence that closes its way there.</summary>
    UnitBattleInterface? Fence => detectToAttackTarget?.Obstacle is { } wall && wall.Is(UnitTag.Wall) ? wall : null;

    /// <summary>In its reach, or a little beyond it: bodies have some breadth, and a keep has sides.</summary>
    bool Reaches(UnitBattleInterface one) => one.UnitId.IsBuilding() && base.GetTargetToAttack() == one || Vector2.DistanceSquared(one.UnitTransform.Position, UnitTransform.Position) <= MathF.Pow(Math.Max(1, GetStat(RPGStatType.AttackRange)), 2) + 1;

    /// <summary>It stands where it is and looks on: it harms nobody, whatever strikes it. Who is below the ground comes up first.</summary>
    public bool IsWatching { get => field && !state.isUnderGround; set; }

    bool Aims => state.canGetTarget && !IsWatching;

    public override UnitBattleInterface? GetDetectTarget() => IsWatching || Heads != null ? null : Minds ?? base.GetDetectTarget();
    public override List<UnitBattleInterface> GetDetectTargetList(int count = 1) => Aims ? base.GetDetectTargetList(count) : [];
    public override UnitBattleInterface? GetTargetToAttack() => !Aims ? null : Minds is { } one ? Reaches(one) ? one : Fence : Heads != null ? Fence : base.GetTargetToAttack();
    public override List<UnitBattleInterface> GetDetectTargetToAttackList(int count) => Aims && Minds == null && Heads == null ? base.GetDetectTargetToAttackList(count) : GetTargetToAttack() is { } one ? [one] : [];

    // ---- health

    public override void HealthChange(float health, bool isShowVfx = false, object? source = null)
    {
        if (!enemyData.isIgnoreDamage) base.HealthChange(health, isShowVfx, source);
        else if (health is < 0 and > float.MinValue) Observer.Emit(UnitEventName.Unharmed, -health);
    }

    void Regen(float health)
    {
        if (CurrentHealth <= 0) { hpRegen?.Dispose(); return; }
        CurrentHealth = Math.Clamp(CurrentHealth + health, 0, MaxHealth);
        if (CurrentHealth <= 0) Observer.Emit(UnitEventName.Die);
        TellHealth();
    }

    protected override void Die(object? source)
    {
        EventGamePlayManager.Emit(EventName.GamePlay.EnemyBeforeDie, this);
        Observer.Emit(UnitEventName.Die);
        EventGamePlayManager.Emit(EventName.GamePlay.EnemyDie, this);
    }

    void OnDie()
    {
        hpRegen?.Dispose();
        Leave();
        StatisticInGameService.EnemyDefeated++;
    }

    void Leave()
    {
        if (BattleManager.IsContainUnit(UniqueId)) BattleManager.RemoveUnitBattle(this);
        BattleManager.RemoveEnemy(this);
    }

    // ---- its end

    /// <summary>Its body goes back to the pool, in the next step: it may be in the middle of its last clip.</summary>
    public void DespawnUnit()
    {
        if (isReleased) return;
        isReleased = true;
        hpRegen?.Dispose();
        Leave();
        heard.End();
        ReleaseParts();
        // bonuses that many share would remember it for the rest of the battle
        Stats?.ClearStatModifiers();
        PoolService.Despawn(Unit, float.Epsilon, clock: Clock.Unscaled);
    }

    public override void ResetAll() => DespawnUnit();
}
