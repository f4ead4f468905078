namespace Lanternhold;

/// <summary>Throws its soup at single ones, and from time to time pours a whole pot over all who stand around.</summary>
public sealed class BuildingTowerHotOil : BuildingTowerBasicAttack
{
    ProgressThread? threadSkill;
    Action<UnitBattleInterface>? burn;

    public override void SetBattle()
    {
        base.SetBattle();
        threadSkill = ThreadService.IntervalInBattle(threadSkill, BaseStat(EnumBase.BuildingStatTypeInCsv.SkillCoolDown), nameof(BuildingTowerHotOil)).Subscribe(Skill).AddTo(this).Start();
    }

    public override void Rest()
    {
        base.Rest();
        threadSkill?.Dispose();
    }

    void Skill()
    {
        if (unit is not { CurrentHealth: > 0 }) return;
        SoundManager.PlaySoundGamePlay("arrow_shoot_1");
        PoolService.Spawn<BattleComponent>("GamePlay/Building/skill_hot_oil", Object.Position).StartLogic(unit.Unit, Object, burn ??= Burn);
    }

    void Burn(UnitBattleInterface enemy) => BattleManager.TakeDamageByBuilding(unit!,
        Stat(RPGStatType.RangeDamage) * BaseStat(EnumBase.BuildingStatTypeInCsv.SkillPercentDamage), enemy, DamageType.MeleeDamage);
}
