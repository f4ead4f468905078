/*
 * Raises short-lived helpers from enemies the owner defeats. BorrowedBones summons them, limits
 * their number and ends them by timer or in the morning. BoneRattle and BoneDance know them only
 * by the unit id told under Perk4005RareActive, one to count them, the other to pick whom its
 * bonuses reach.
 */
using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Whoever he sends to bed leaves bones that fight for him a while. From Divine on there is room for more.</summary>
[Perk(4005, Rare)]
sealed class BorrowedBones(float attack, float health, float seconds, int most, int unit) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.Kill, hit =>
    {
        // Checked before the sound, so a kill beyond the limit passes silently: with most 3 and 2
        // told by Divine, nobody joins while 5 stand.
        if (Friends.Count >= most + Told(UnitEventName.Perk4005DivineActive).d) return;
        SoundManager.PlaySoundGamePlay("join_bones");
        // The timer asks IsDie first, since the bones may have fallen before their time is up.
        if (Summon(unit, hit.defender.UnitTransform.Position, (RPGStatType.Attack, attack * lastAttack), (RPGStatType.Health, health * Owner.GetStat(RPGStatType.Health))) is { } bones)
            After(seconds, () => { if (!BattleManager.IsDie(bones)) bones.HealthChange(-float.MaxValue); });
    });

    protected override void OnFinishNight() => SendHome();
}

/// <summary>Each of them makes him stronger.</summary>
[Perk(4005, Unique)]
sealed class BoneRattle(float speed, float attack) : PerkBase
{
    protected override void OnInit()
    {
        var unit = (int)Told(UnitEventName.Perk4005RareActive).e;
        // The share is worked out anew when troops come or go: 0.1 with 3 of them gives 0.3, by
        // day 0.
        foreach (var (stat, part) in ((RPGStatType, float)[])[(RPGStatType.AttackSpeed, speed), (RPGStatType.Attack, attack)])
            LastingBonuses.Add(this, Owner, stat, RPGStatModType.BasePercent, _ => LastingBonuses.IsNight ? part * Troops(unit).Count : 0, EventName.GamePlay.TroopsSpawn, EventName.GamePlay.TroopsDie);
    }
}

/// <summary>During the skill he runs, and they are wild.</summary>
[Perk(4005, Divine)]
sealed class BoneDance(float pace, float attack, float speed) : PerkBase
{
    protected override void OnInit()
    {
        var unit = (int)Told(UnitEventName.Perk4005RareActive).e;
        // All three start at 0 and stay in place; the skill only changes their values, so its end
        // has to set them to 0 again.
        var (run, fury, haste) = (Hold(RPGStatType.MoveSpeed), new RPGStatModifier(RPGStatModType.BasePercent, 0), new RPGStatModifier(RPGStatModType.BasePercent, 0));
        LastingBonuses.Add(this, one => one.UnitId == unit, RPGStatType.Attack, fury);
        LastingBonuses.Add(this, one => one.UnitId == unit, RPGStatType.AttackSpeed, haste);
        DuringSkill(() => (run.Value, fury.Value, haste.Value) = (pace, attack, speed), () => run.Value = fury.Value = haste.Value = 0);
    }
}
