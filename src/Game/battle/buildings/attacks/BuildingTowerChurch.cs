namespace Lanternhold;

/// <summary>Hurts nobody: it sends healing to the friends around, those with the least health first.</summary>
public sealed class BuildingTowerChurch : BuildingRangeDetect
{
    readonly BezierChurchTower attack = new();
    Func<UnitBattleInterface?>? next;

    protected override int Layers => 1 << GameConstant.Faction.Layer.Ally | 1 << GameConstant.Faction.Layer.BuildingIgnoreHero;

    /// <summary>Among few it would miss who needs it.</summary>
    protected override int Max => 8;

    protected override (int, float) Rank(UnitBattleInterface other) => (0, other.CurrentHealth);

    protected override void Shoot()
    {
        if (unit == null) return;
        var targets = GetTargetLowList(TargetCount);
        if (targets.Count == 0) return;
        SoundBaseTowerAttack();
        var skillHealing = BaseStat(EnumBase.BuildingStatTypeInCsv.SkillHealing);
        var heal = BaseStat(EnumBase.BuildingStatTypeInCsv.Attack) * skillHealing;
        foreach (var target in targets) Send(target, heal, skillHealing);
    }

    void Send(UnitBattleInterface target, float heal, float skillHealing)
    {
        var blessing = PoolService.Spawn<AutoDisable>("GamePlay/Building/skill_church", GetAttackPoint());
        attack.Run(unit!, target, blessing?.Object, 10, Heal, Land, next ??= GetTarget, skillHealing);

        void Heal()
        {
            Land();
            target.HealthChange(heal, true);
            BattleManager.ShowDamage(heal, target.UnitTransform.Position, EnumBase.HealChangeTypes.Regend);
        }
        void Land()
        {
            if (!blessing.Exists()) return;
            blessing.ShowImpact(blessing.Object.Position);
            PoolService.Despawn(blessing);
        }
    }

    /// <summary>Those of its targets that lack the largest part of their health.</summary>
    List<UnitBattleInterface> GetTargetLowList(int count)
    {
        var targets = GetTargetList(int.MaxValue);
        if (targets.Count <= count) return targets;
        // few as they are, the lowest of the rest moves to its place
        for (var place = 0; place < count; place++)
        {
            var lowest = place;
            for (var i = place + 1; i < targets.Count; i++) if (Share(targets[i]) < Share(targets[lowest])) lowest = i;
            var found = targets[lowest];
            targets.RemoveAt(lowest);
            targets.Insert(place, found);
        }
        targets.RemoveRange(count, targets.Count - count);
        return targets;
    }

    static float Share(UnitBattleInterface unit) => unit.CurrentHealth / unit.MaxHealth;
}
