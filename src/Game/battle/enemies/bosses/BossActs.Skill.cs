namespace Lanternhold;

// The hero's own skill is worth keeping for the end: the first one that meets a boss in his last act, or is cast so near that it could, does a step of it, once a fight, if no building has done one. The last step is the hero's own.
public sealed partial class BossActs
{
    /// <summary>Nobody has done so yet, nor has what he dreads.</summary>
    bool isSkillOpen;

    BossWish? Wish => Get<BossWish>();

    bool WantsSkill => isSkillOpen && Time.Now > came + early && IsLast && !isBeaten && Asked.Left > 1;

    /// <summary>Seconds before which it is not open: who is that fast needs no help.</summary>
    const float early = 39;

    /// <summary>When one last met him, and seconds for which that still counts if it was not open yet: nobody could know.</summary>
    double met;
    const float late = 5;

    /// <summary>Cast now, it would do that.</summary>
    public static bool IsSkillWanted => BossTrick.SkillWords != null || BattleManager.enemyList.Exists(static one => IsSkillFor(one) && one.Unit.Get<BossActs>() is { isSkillLit: true });

    /// <summary>It would do something about him that no blow does.</summary>
    public static bool IsSkillFor(UnitBattleInterface one) => BattleManager.IsBoss(one) && !BattleManager.IsDie(one) && one.Unit.Get<BossActs>() is { WantsSkill: true } or { Wish.IsOn: true };

    async Task OpenLastAct()
    {
        await HelpBoth();
        OpenSkill(IsLast && trick.IsUp && Startles(0) == null);
    }

    /// <summary>Of twins one is enough.</summary>
    void OpenSkill(bool isOpen)
    {
        isSkillOpen = isOpen;
        Pair?.isSkillOpen = isOpen;
    }

    /// <summary>The light is there; and it has ended the rest of the skill, once a fight.</summary>
    bool isSkillLit, isSkillRested;

    /// <summary>So far inside of its reach he has to be for the light to come up: at the rim it would flicker.</summary>
    const float surely = .1f;

    /// <summary>It is there only as long as a press meets him: he is in the picture and in reach, and the skill is ready. Who comes to him while it rests can cast at once.</summary>
    void LightSkill()
    {
        var skill = WeaponServiceInGame.CurrentWeapon?.active;
        var isMet = IsSkillFor(boss!) && !BattleManager.IsDie(BattleManager.mainHero) && Camera.Sees(Object.Position) && skill?.Reaches(boss!, isSkillLit ? 0 : -surely) == true;
        var wasLit = isSkillLit;
        isSkillLit = isMet && skill is { IsResting: false, isInDuration: false } && (wasLit || !trick.IsStirring);
        if (isSkillLit && !wasLit) BossTrick.GiveWay();
        if (!isMet || isSkillRested || !skill!.IsResting) return;
        isSkillRested = true;
        Pair?.isSkillRested = true;
        WakeSkill();
    }

    /// <summary>Its rest is over: nobody's takes longer than so many seconds.</summary>
    public static void WakeSkill() => BattleManager.mainHero?.Observer.Emit(UnitEventName.ReductionActiveCooldown, ages);
    const float ages = 600;

    readonly Listeners casts;

    /// <summary>When the player has cast one last: some strike by themselves, or still do from long before.</summary>
    double cast;

    /// <summary>Whoever casts beside him means him, also with a skill that chance leads to others, or that is spent on them.</summary>
    void MeetCast()
    {
        // one press does one thing
        if (trick.TakeCast())
        {
            OpenSkill(false);
            return;
        }
        cast = Time.Now;
        if (!BattleManager.IsDie(boss) && (met == cast || WeaponServiceInGame.CurrentWeapon?.active?.Reaches(boss) == true)) MeetSkill();
    }

    void MeetSkill()
    {
        if (Wish is { IsOn: true } wish && cast >= wish.Since) wish.Save("skill_saved");
        met = Time.Now;
        if (WantsSkill) HelpBySkill();
    }

    void HelpBySkill()
    {
        OpenSkill(false);
        (Pair ?? this).trick.Help();
        BossWords.Hush();
        BossWords.Tell(Texts.Get("battle", "skill_helps"), BossTrick.saved);
        SoundManager.PlaySoundGamePlay("boss_lamp_out");
        trick.Above("lamp_out");
    }

    /// <summary>Some skills only make his own blows better.</summary>
    static bool IsSkill(TakeDamageBaseDelivery hit) => hit.GetAttacker() is { } by && by == BattleManager.mainHero
        && (hit.attackType == AttackType.Active || hit is { attackType: AttackType.BasicAttack, isBlow: true } && WeaponServiceInGame.CurrentWeapon?.active is { isInDuration: true });
}
