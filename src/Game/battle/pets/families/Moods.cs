using static Lanternhold.EnumBase.RPGStatModType;
using static Lanternhold.RPGStatType;

namespace Lanternhold;

/// <summary>It is catching: who comes near hits softer.</summary>
[PetSkill(60000)]
sealed class Sulk(float attackPercentReduce, float duration, float radius) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target) =>
        Surround(radius, duration, (one, left) => { if (IsGloam(one)) Give(one, RPGStatType.Attack, BasePercent, attackPercentReduce, left); });
}

/// <summary>Who misses his buttons is hurt more by everything.</summary>
[PetSkill(60003)]
sealed class StolenButtons(float attackPercentBonus, float duration) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target)
    {
        var open = new DamageAmplifier();
        open.Init(attackPercentBonus, DamageAmplifierType.Percent);
        Surround(Pet.GetStat(AttackRange), duration, (one, _) => { if (IsGloam(one)) open.Execute(one); }, open.RemoveAll);
    }
}

/// <summary>Everybody who fights beside him is stronger and faster, wherever he is.</summary>
[PetSkill(60004)]
sealed class Choir(float bonusPercentValue, float duration) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target)
    {
        Show(Pet);
        foreach (var one in (UnitBattleInterface[])[BattleManager.mainHero!, .. BattleManager.allyList])
        {
            Give(one, RPGStatType.Attack, BasePercent, bonusPercentValue, duration);
            Give(one, AttackSpeed, BasePercent, bonusPercentValue, duration);
            Mark(one, "_effect_up", duration);
        }
    }
}

/// <summary>The hero hears him.</summary>
[PetSkill(60006)]
sealed class Applause(float attackPercentBonus, float duration) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target)
    {
        Show(Pet);
        Give(BattleManager.mainHero!, RPGStatType.Attack, BasePercent, attackPercentBonus, duration);
        Mark(BattleManager.mainHero!, "_effect_up", duration);
    }
}

/// <summary>Who flies nearby gets tired.</summary>
[PetSkill(60008)]
sealed class PotLids(float slowSpeedPercent, float attackPercentReduce, float duration, float radius) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target) => Surround(radius, duration, (one, left) =>
    {
        if (!IsGloam(one) || !one.Is(UnitTag.Fly)) return;
        Give(one, RPGStatType.Attack, BasePercent, attackPercentReduce, left);
        EffectInGameService.AddEffect(Slow(slowSpeedPercent, left), one);
    });
}

/// <summary>All night, for whoever stays near him.</summary>
[PetSkill(60009)]
sealed class Shelter(float attackPercentReduce, float radius) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target)
    {
        var armour = EffectFactory.Get(EffectID.ReduceDamage)!.SetData(None, BaseAdd, attackPercentReduce, 0, this);
        HashSet<UnitBattleInterface> near = [];
        // so whoever falls and gets up beside him has it again
        LastingBonuses.Add(this, near.Contains, armour);
        Spread(Pet.UnitTransform.Position, new()
        {
            radius = radius, OnDisableLogic = () => LastingBonuses.Remove(this),
            OnTriggerAction = one => { if (IsFriend(one) && near.Add(one)) EffectInGameService.AddEffect(armour, one); },
            OnEndTriggerAction = one => { if (near.Remove(one)) EffectInGameService.RemoveEffect(armour, one); },
        }, on: Pet.UnitTransform);
    }
}

/// <summary>Luck for all around her.</summary>
[PetSkill(60011)]
sealed class LuckyStars(float critChancePercentBonus, float critDamagePercentBonus, float duration, float radius) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target) => Surround(radius, duration, (one, left) =>
    {
        if (!IsFriend(one)) return;
        Give(one, CritChance, BaseAdd, critChancePercentBonus, left);
        Give(one, CritDamage, BaseAdd, critDamagePercentBonus, left);
        Mark(one, "_vfx_buff", left);
    });
}

/// <summary>A bubble for everybody around, as strong as he strikes.</summary>
[PetSkill(60012)]
sealed class Bubbles(float attackPercent, float radius) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target)
    {
        var bubble = EffectFactory.Get(EffectID.Shield)!.SetData(None, BaseAdd, Attack * attackPercent, 0, this);
        Spread(Pet.UnitTransform.Position, new() { radius = radius, OnTriggerAction = one => { if (IsFriend(one)) EffectInGameService.AddEffect(bubble, one); } }, on: Pet.UnitTransform);
    }
}

/// <summary>He is strict with the one side, and kind to the other.</summary>
[PetSkill(60013)]
sealed class Court(float attackPercentBonus, float attackPercentReduce, float duration, float radius) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target) => Surround(radius, duration, (one, left) =>
    {
        Give(one, RPGStatType.Attack, BasePercent, IsFriend(one) ? attackPercentBonus : attackPercentReduce, left);
        Mark(one, IsFriend(one) ? "_buff_hero_ally" : "_buff_enemy", left);
    });
}

/// <summary>In the end everything is better near him.</summary>
[PetSkill(60021)]
sealed class SlowBlessing(float attackPercentBonus, float attackSpeedPercent, float moveSpeedBonus, float healthPercentBonus, float critChancePercentBonus,
    float critDamagePercentBonus, float duration, float radius) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target) => Surround(radius, duration, (one, left) =>
    {
        if (!IsFriend(one)) return;
        Give(one, AttackSpeed, BasePercent, attackSpeedPercent, left);
        Give(one, CritChance, BaseAdd, critChancePercentBonus, left);
        Give(one, CritDamage, BaseAdd, critDamagePercentBonus, left);
        Give(one, RPGStatType.Attack, BasePercent, attackPercentBonus, left);
        Give(one, MoveSpeed, BasePercent, moveSpeedBonus, left);
        Give(one, Health, BasePercent, healthPercentBonus, left);
    });
}

/// <summary>A storm that goes with him, slows everybody in it and hurts them again and again.</summary>
[PetSkill(60024)]
sealed class Snowstorm(float damagePercent, float slowSpeedPercent, float duration, float interval, float radius, float attackSpeedPercentReduce) : PetSkillLogic
{
    protected override void OnExecute(UnitBattleInterface? target)
    {
        var slow = Slow(slowSpeedPercent, duration);
        var stiff = new RPGStatModifier(BasePercent, attackSpeedPercentReduce, this);
        Mark(BattleManager.mainHero!, "_Environment", duration);
        Spread(Pet.UnitTransform.Position, new()
        {
            radius = radius, existTime = duration, intervalOnOffCollider = interval,
            OnTriggerAction = one =>
            {
                EffectInGameService.AddEffect(slow, one);
                BattleManager.BonusStats(one, AttackSpeed, stiff);
                Hurt(one, Attack * damagePercent);
            },
            OnEndTriggerAction = one =>
            {
                EffectInGameService.RemoveEffect(slow, one);
                BattleManager.RemoveStat(one, AttackSpeed, stiff);
            },
        }, on: Pet.UnitTransform);
    }
}
