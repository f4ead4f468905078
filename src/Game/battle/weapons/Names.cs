namespace Lanternhold;

/// <summary>The skill of the weapon: what its owner is told to do, and how far it is.</summary>
public static partial class UnitEventName
{
    public static readonly Event<Vector2> ActiveSkillDrag = new("ActiveSkillDrag"), ActiveSkillHoldDrag = new("ActiveSkillHoldDrag");
    public static readonly Event
        ActiveSkillNoDuration = new("ActiveSkillNoDuration"), ActiveSkillStart = new("ActiveSkillStart"),
        StartActiveSkill = new("StartActiveSkill"), ActiveSkillFail = new("ActiveSkillFail"), ActiveSkillFinish = new("ActiveSkillFinish"),
        Perk1001DivineActive = new("Perk1001DivineActive"), Perk1002RareActive = new("Perk1002RareActive");
    public static readonly Event<ProgressThreadActiveSkill> ActiveSkillSuccess = new("ActiveSkillSuccess");
    public static readonly Event<ProgressThread?> FinishDurationActiveSkill = new("FinishDurationActiveSkill");
    public static readonly Event<PassiveWeaponDelivery> PassiveMulti = new("PassiveMulti");
    public static readonly Event<float> ReductionActiveCooldown = new("ReductionActiveCooldown");

    // what single weapons tell the perks of who carries them
    public static readonly Event Perk1009StopPassive = new("Perk1009StopPassive");
    /// <summary>The shade of the willow has done a friend good.</summary>
    public static readonly Event<UnitBattleInterface> Perk1021Active = new("Perk1021Active");
    /// <summary>Which way the plough goes.</summary>
    public static readonly Event<Vector2> Perk1025Furrow = new("Perk1025Furrow");
    /// <summary>The plough has met somebody.</summary>
    public static readonly Event<UnitBattleInterface> Perk1025Active = new("Perk1025Active");
}
