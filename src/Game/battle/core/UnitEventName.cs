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
    public static readonly Event<Vector2> Joystick = new("Joystick");

    // the hero, and what he does with troops
    public static readonly Event Revive = new("Revive"), EndLure = new("EndLure"), MiniMapIdle = new("MiniMapIdle"), MiniMapEndLure = new("MiniMapEndLure");
    public static readonly Event<UnitBattleInterface> OnLure = new("OnLure");
    public static readonly Event<Vector2> MiniMapLure = new("MiniMapLure"), SetPositionToComeback = new("SetPositionToComeback");

    // weapons
    public static readonly Event<Vector2> ActiveSkillDrag = new("ActiveSkillDrag"), ActiveSkillHoldDrag = new("ActiveSkillHoldDrag");
    public static readonly Event
        ActiveSkillNoDuration = new("ActiveSkillNoDuration"), ActiveSkillStart = new("ActiveSkillStart"),
        StartActiveSkill = new("StartActiveSkill"), ActiveSkillFail = new("ActiveSkillFail"), ActiveSkillFinish = new("ActiveSkillFinish"),
        Perk1001DivineActive = new("Perk1001DivineActive"), Perk1002RareActive = new("Perk1002RareActive");
    public static readonly Event<ProgressThreadActiveSkill> ActiveSkillSuccess = new("ActiveSkillSuccess");
    public static readonly Event<ProgressThread?> FinishDurationActiveSkill = new("FinishDurationActiveSkill");
    public static readonly Event<PassiveWeaponDelivery> PassiveMulti = new("PassiveMulti");
    public static readonly Event<float> ReductionActiveCooldown = new("ReductionActiveCooldown");

    // tricks of single troops
    public static readonly Event
        Troop21013StartChargeAttack = new("Troop21013StartChargeAttack"), Troop21013StopChargeAttack = new("Troop21013StopChargeAttack"),
        Set3PrayerAnim = new("Set3PrayerAnim"), Perk4013DivineCopyActiveSkill = new("Perk4013DivineCopyActiveSkill");
    /// <summary>What a perk says of the enemies around the hero: the same list each time.</summary>
    public static readonly Event<List<UnitBattleInterface>> Perk4006RareActive = new("Perk4006RareActive"), Perk1022Rare = new("Perk1022Rare");

    // buildings
    public static readonly Event
        Upgrade = new("Upgrade"), UpdateIncome = new("UpdateIncome"), OpenReferBuilding = new("OpenReferBuilding"),
        FinishHoldUpgrade = new("FinishHoldUpgrade"), UpdateViewPreviewBuilding = new("UpdateViewPreviewBuilding"), CancelPick = new("CancelPick"),
        AutoPickTrait = new("AutoPickTrait"), Perk3006RareActive = new("Perk3006RareActive");
    public static readonly Event<EnumBase.Trait> ShowInfoTrait = new("ShowInfoTrait");
    public static readonly Event<int> PickStraitBuilding = new("PickStraitBuilding");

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

    // status effects
    public static readonly Event<EffectBase> RemoveEffect = new("RemoveEffect"), OnAddBurn = new("OnAddBurn");
    public static readonly Event
        Stun = new("Stun"), RemoveStun = new("RemoveStun"), Freeze = new("Freeze"), RemoveFreeze = new("RemoveFreeze"), Root = new("Root"),
        RemoveRoot = new("RemoveRoot"), Fear = new("Fear"), RemoveFear = new("RemoveFear"), TimeStop = new("TimeStop"),
        RemoveTimeStop = new("RemoveTimeStop"), BlockRegen = new("BlockRegen"), RemoveBlockRegen = new("RemoveBlockRegen"),
        ClearAttachVfx = new("ClearAttachVfx"), RemoveInvincibleShield = new("RemoveInvincibleShield"),
        RemoveInvincibleShield2 = new("RemoveInvincibleShield2");
    public static readonly Event<SceneObject> AttachVfxToUnitTransform = new("AttachVfxToUnitTransform");
    public static readonly Event<UnitBattleInterface> OnAddBurnToTarget = new("OnAddBurnToTarget");

    // whom it sees, and its skill objects
    public static readonly Event DetectHero = new("DetectHero"), DetectOtherNotHero = new("DetectOtherNotHero");
    public static readonly Event<Vector2> LastRicochet = new("LastRicochet");

    // tricks of single enemies
    public static readonly Event<Vector2> Teleport = new("Teleport");
    public static readonly Event<float> ChangeFormation11006 = new("ChangeFormation11006");
    public static readonly Event<bool> SetActiveMelee12003 = new("SetActiveMelee12003");
    public static readonly Event<SetLayerWeightDelivery> ChangeLayerWeight = new("ChangeLayerWeight");
    public static readonly Event Skill11009MoveDown = new("Skill11009MoveDown"), Skill11009MoveUp = new("Skill11009MoveUp");

    // skills and phases of bosses
    public static readonly Event<int> BossChangePhase = new("BossChangePhase");
    public static readonly Event<BossAbilityBase> CooldownComplete = new("CooldownComplete");
    public static readonly Event<BossGuildAnimatorDataDelivery> BossGuildPlayAnimSkill = new("BossGuildPlayAnimSkill");
}
