namespace Lanternhold;

/// <summary>Names on the channel of one unit: commands that it gets, and what happens to it.</summary>
public static partial class UnitEventName
{
    /// <summary>What the unit's animation is doing.</summary>
    public enum UnitStatus { Idle, Move, Die, Attack }

    // commands
    public static readonly Event
        Idle = new("Idle"), Skill = new("Skill"), Channeling = new("Channeling"), Die = new("Die"), LoadData = new("LoadData"),
        ResetData = new("ResetData"), UpdateView = new("UpdateView"), UpdateStat = new("UpdateStat"), ShowCollider = new("ShowCollider"),
        UpdateScale = new("UpdateScale"), UpdateMoveSpeed = new("UpdateMoveSpeed"), UpdateAttackSpeed = new("UpdateAttackSpeed"),
        UpdateAttackRange = new("UpdateAttackRange"), AddBuffHp = new("AddBuffHp"), InitStatSuccess = new("InitStatSuccess"),
        PauseAnimation = new("PauseAnimation"), ResumeAnimation = new("ResumeAnimation");
    /// <summary>Given by <see cref="UnitObserver.Attack"/>, which also remembers the target.</summary>
    public static readonly Event<UnitBattleInterface> Attack = new("Attack");
    /// <summary>Towards somebody, or just on its way.</summary>
    public static readonly Event<UnitBattleInterface?> Move = new("Move");
    public static readonly Event<bool> Rotate = new("Rotate");
    public static readonly Event<Vector2> Joystick = new("Joystick"), SetPositionToComeback = new("SetPositionToComeback");

    /// <summary>To a building: it gets its next level; it takes the form that it has to take.</summary>
    public static readonly Event Upgrade = new("Upgrade"), AutoPickTrait = new("AutoPickTrait");

    // marks of its clips
    public static readonly Event
        DoAttack = new("DoAttack"), DoAttack2 = new("DoAttack2"), StartAttack = new("StartAttack"), EndAttack = new("EndAttack"),
        StartAnimAttack = new("StartAnimAttack"), ExecuteSkill = new("ExecuteSkill"), DieEnd = new("DieEnd");

    // hits, in their order. Not every kind of hit has all of them: see HitKinds. Up to OnTakeDamage the damage can still be changed

    /// <summary>Asks the one who is hit, then the one who hits: they change or cancel what the delivery says.</summary>
    public static readonly Event<TakeDamageBaseDelivery> PreTakeDamage = new("PreTakeDamage"), PreAttack = new("PreAttack");
    /// <summary>To the one who is hit: it was dodged; it was cancelled; it hits without harm.</summary>
    public static readonly Event Dodge = new("Dodge");
    /// <inheritdoc cref="Dodge"/>
    public static readonly Event<TakeDamageBaseDelivery> IgnoreTakeDamage = new("IgnoreTakeDamage"), IgnoreSubHp = new("IgnoreSubHp");
    /// <summary>To the one who hits: it is a critical one.</summary>
    public static readonly Event CritDmg = new("CritDmg");
    public static readonly Event<TakeDamageBaseDelivery> ReduceDamageBossCard50067 = new("ReduceDamageBossCard50067");
    /// <summary>To both: the damage is reckoned.</summary>
    public static readonly Event<TakeDamageBaseDelivery> CalculateSuccessFinalDamage = new("CalculateSuccessFinalDamage");
    /// <summary>To the one who is hit, right before he loses health: the last who soften it, such as shields, hear the second.</summary>
    public static readonly Event<TakeDamageBaseDelivery> AfterOnTakeDamage = new("AfterOnTakeDamage"), OnTakeDamage = new("OnTakeDamage");
    /// <summary>To the one who was hit: he has lost the health. By the perk of an item he hears the second instead.</summary>
    public static readonly Event<TakeDamageBaseDelivery> TakeDamageSuccess = new("TakeDamageSuccess"), TakeDamageSuccessByPerk = new("TakeDamageSuccessByPerk");
    /// <summary>To the one who was hit: he may turn on the attacker.</summary>
    public static readonly Event<TakeDamageBaseDelivery> WasAttacked = new("WasAttacked");
    /// <summary>To the one who hit: any hit of his has landed; one that was no blow, such as burning ground.</summary>
    public static readonly Event<TakeDamageBaseDelivery> AttackTarget = new("AttackTarget"), AttackTargetTakeDamageRaw = new("AttackTargetTakeDamageRaw");
    /// <summary>The same after <see cref="AttackTarget"/>, only for the usual blow, and only for the weapon's skill.</summary>
    public static readonly Event<TakeDamageBaseDelivery> BasicAttackTrigger = new("BasicAttackTrigger"), ActiveSkill = new("ActiveSkill");

    /// <summary>To the one who hit: somebody has fallen by it, once for each, whatever it was that struck.</summary>
    public static readonly Event<TakeDamageBaseDelivery> Kill = new("Kill");

    /// <summary>Carries the part of his health that he has now.</summary>
    public static readonly Event<float> HealthChange = new("HealthChange");
    /// <summary>The hero was healed: carries the health that he still lacks. His slow recovery tells it, too, but with the part that he has, from 0 to 1.</summary>
    public static readonly Event<float> HealthChangeNonRegen = new("HealthChangeNonRegen");
    /// <summary>A hit that would have cost it so much health, had it any to lose.</summary>
    public static readonly Event<float> Unharmed = new("Unharmed");

    // what holds it: the other effects of that kind are named beside them
    public static readonly Event
        Fear = new("Fear"), RemoveFear = new("RemoveFear"), TimeStop = new("TimeStop"), RemoveTimeStop = new("RemoveTimeStop"),
        BlockRegen = new("BlockRegen"), RemoveBlockRegen = new("RemoveBlockRegen");

    /// <summary>To the hero: he is up again.</summary>
    public static readonly Event Revive = new("Revive");
    /// <summary>To a soldier: the hero calls him, and lets go of him.</summary>
    public static readonly Event<UnitBattleInterface> OnLure = new("OnLure");
    /// <inheritdoc cref="OnLure"/>
    public static readonly Event EndLure = new("EndLure");

    // whom it sees, and its skill objects
    public static readonly Event DetectHero = new("DetectHero"), DetectOtherNotHero = new("DetectOtherNotHero");
    public static readonly Event<Vector2> LastRicochet = new("LastRicochet");
}
