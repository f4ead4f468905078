namespace Lanternhold;

/// <summary>Names on the channel of one unit: commands that it gets, and what happens to it.</summary>
public static partial class UnitEventName
{
    /// <summary>What the unit's animation is doing.</summary>
    public enum UnitStatus { Idle, Move, Die, Attack }

    // commands
    public static readonly EventId
        Idle = "Idle", Move = "Move", Attack = "Attack", Skill = "Skill", Channeling = "Channeling", Rotate = "Rotate", Die = "Die",
        LoadData = "LoadData", ResetData = "ResetData", UpdateView = "UpdateView", UpdateStat = "UpdateStat", ShowCollider = "ShowCollider",
        UpdateScale = "UpdateScale", UpdateMoveSpeed = "UpdateMoveSpeed", UpdateAttackSpeed = "UpdateAttackSpeed",
        UpdateAttackRange = "UpdateAttackRange", AddBuffHp = "AddBuffHp", Joystick = "Joystick", InitStatSuccess = "InitStatSuccess",
        PauseAnimation = "PauseAnimation", ResumeAnimation = "ResumeAnimation";

    // the hero, and what he does with troops
    public static readonly EventId
        Revive = "Revive", OnLure = "OnLure", EndLure = "EndLure", MiniMapLure = "MiniMapLure", MiniMapIdle = "MiniMapIdle",
        MiniMapEndLure = "MiniMapEndLure", SetPositionToComeback = "SetPositionToComeback";

    // weapons
    public static readonly EventId
        ActiveSkillDrag = "ActiveSkillDrag", ActiveSkillHoldDrag = "ActiveSkillHoldDrag", ActiveSkillNoDuration = "ActiveSkillNoDuration",
        ActiveSkillStart = "ActiveSkillStart", StartActiveSkill = "StartActiveSkill", ActiveSkillSuccess = "ActiveSkillSuccess",
        ActiveSkillFail = "ActiveSkillFail", ActiveSkillFinish = "ActiveSkillFinish", FinishDurationActiveSkill = "FinishDurationActiveSkill",
        ReductionActiveCooldown = "ReductionActiveCooldown", PassiveMulti = "PassiveMulti", Perk1001DivineActive = "Perk1001DivineActive",
        Perk1002RareActive = "Perk1002RareActive";

    // tricks of single troops
    public static readonly EventId
        Troop21013StartChargeAttack = "Troop21013StartChargeAttack", Troop21013StopChargeAttack = "Troop21013StopChargeAttack",
        Set3PrayerAnim = "Set3PrayerAnim", Perk4006RareActive = "Perk4006RareActive", Perk1022Rare = "Perk1022Rare",
        Perk4013DivineCopyActiveSkill = "Perk4013DivineCopyActiveSkill";

    // buildings
    public static readonly EventId
        Upgrade = "Upgrade", UpdateIncome = "UpdateIncome", OpenReferBuilding = "OpenReferBuilding", FinishHoldUpgrade = "FinishHoldUpgrade",
        UpdateViewPreviewBuilding = "UpdateViewPreviewBuilding", ShowInfoTrait = "ShowInfoTrait", CancelPick = "CancelPick",
        AutoPickTrait = "AutoPickTrait", PickStraitBuilding = "PickStraitBuilding", Perk3006RareActive = "Perk3006RareActive";

    // marks of its clips
    public static readonly EventId
        DoAttack = "DoAttack", DoAttack2 = "DoAttack2", StartAttack = "StartAttack", EndAttack = "EndAttack",
        StartAnimAttack = "StartAnimAttack", ExecuteSkill = "ExecuteSkill", DieEnd = "DieEnd";

    // hits
    public static readonly EventId
        PreAttack = "PreAttack", PreTakeDamage = "PreTakeDamage", IgnoreTakeDamage = "IgnoreTakeDamage", IgnoreSubHp = "IgnoreSubHp",
        Dodge = "Dodge", CritDmg = "CritDmg", ReduceDamageBossCard50067 = "ReduceDamageBossCard50067",
        CalculateSuccessFinalDamage = "CalculateSuccessFinalDamage", TakeDamageSuccess = "TakeDamageSuccess",
        TakeDamageSuccessByPerk = "TakeDamageSuccessByPerk", AttackTarget = "AttackTarget", AttackTargetTakeDamageRaw = "AttackTargetTakeDamageRaw",
        BasicAttackTrigger = "BasicAttackTrigger", ActiveSkill = "ActiveSkill", WasAttacked = "WasAttacked",
        AfterOnTakeDamage = "AfterOnTakeDamage", OnTakeDamage = "OnTakeDamage", HealthChange = "HealthChange", HealthChangeNonRegen = "HealthChangeNonRegen";

    // status effects
    public static readonly EventId
        RemoveEffect = "RemoveEffect", Stun = "Stun", RemoveStun = "RemoveStun", Freeze = "Freeze", RemoveFreeze = "RemoveFreeze", Root = "Root",
        RemoveRoot = "RemoveRoot", Fear = "Fear", RemoveFear = "RemoveFear", TimeStop = "TimeStop", RemoveTimeStop = "RemoveTimeStop",
        BlockRegen = "BlockRegen", RemoveBlockRegen = "RemoveBlockRegen", AttachVfxToUnitTransform = "AttachVfxToUnitTransform",
        ClearAttachVfx = "ClearAttachVfx", OnAddBurnToTarget = "OnAddBurnToTarget", OnAddBurn = "OnAddBurn",
        RemoveInvincibleShield = "RemoveInvincibleShield", RemoveInvincibleShield2 = "RemoveInvincibleShield2";

    // whom it sees, and its skill objects
    public static readonly EventId DetectHero = "DetectHero", DetectOtherNotHero = "DetectOtherNotHero", LastRicochet = "LastRicochet";

    // tricks of single enemies
    public static readonly EventId
        Teleport = "Teleport", ChangeFormation11006 = "ChangeFormation11006", SetActiveMelee12003 = "SetActiveMelee12003",
        ChangeLayerWeight = "ChangeLayerWeight", Skill11009MoveDown = "Skill11009MoveDown", Skill11009MoveUp = "Skill11009MoveUp";

    // skills and phases of bosses
    public static readonly EventId
        BossChangePhase = "BossChangePhase", CooldownComplete = "CooldownComplete", BossGuildPlayAnimSkill = "BossGuildPlayAnimSkill";
}
