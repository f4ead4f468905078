using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Healthier with each use of the skill.</summary>
[Perk(2032, Rare)]
sealed class Practice(float health, float most) : PerkBase
{
    protected override void OnInit() => HearOwner(UnitEventName.ActiveSkillStart, Growing(RPGStatType.Health, health, most).Grow);
}

/// <summary>Whoever hits him hits slower.</summary>
[Perk(2032, Unique)]
sealed class Numbing(float slower, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        var numbness = new RPGStatModifier(RPGStatModType.BasePercent, slower, this);
        HearOwner(UnitEventName.OnTakeDamage, hit => BattleManager.BonusStats(hit.GetAttacker(), RPGStatType.AttackSpeed, numbness, seconds));
    }
}

/// <summary>The bell rings with the skill, the ground trembles, and all enemies are slower, also those who come meanwhile.</summary>
[Perk(2032, Divine)]
sealed class Tremor(float slower) : PerkBase
{
    bool isSkill;

    protected override void OnInit()
    {
        // until it is taken back
        var slow = Slow(slower, 0);
        DuringSkill(() =>
        {
            isSkill = true;
            CameraKicks.Skill();
            Show(Owner);
            foreach (var enemy in BattleManager.enemyList.ToArray()) Put(slow, enemy);
        }, () =>
        {
            isSkill = false;
            foreach (var enemy in BattleManager.enemyList.ToArray()) EffectInGameService.RemoveEffect(slow, enemy);
        });
        Hear(EventName.GamePlay.EnemySpawn, enemy => { if (isSkill) Put(slow, enemy); });
    }
}
