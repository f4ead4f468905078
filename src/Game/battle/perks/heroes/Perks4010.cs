using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>A drop of calm from each enemy that nods off, whoever sent him.</summary>
[Perk(4010, Rare)]
sealed class Calm(float healing) : PerkBase
{
    const float speed = 10;

    protected override void OnInit() => Hear(EventName.GamePlay.EnemyDie, enemy => Fetch(enemy.UnitTransform.Position, speed, () => Heal(healing)));
}

/// <summary>The less health he has left, the harder he hits.</summary>
[Perk(4010, Unique)]
sealed class Stubborn(float attack, float health) : PerkBase
{
    protected override void OnInit() => HoldPerWound(RPGStatType.Attack, attack, health);
}

/// <summary>By night all are healthier, and those around him heal.</summary>
[Perk(4010, Divine)]
sealed class HeartyCompany(float health, float healing, float radius, float seconds) : PerkBase
{
    protected override void OnInit()
    {
        LastingBonuses.Add(this, one => LastingBonuses.IsNight && (one == Owner || Whom.IsTroop(one)), RPGStatType.Health, new(RPGStatModType.BasePercent, health));
        HashSet<UnitBattleInterface> near = [];
        Surround(radius, one => { if (Whom.IsHero(one) || Whom.IsTroop(one)) near.Add(one); }, one => near.Remove(one));
        Every(seconds, () => { foreach (var one in near.ToArray()) if (!BattleManager.IsDie(one)) one.HealthChange(healing * one.MaxHealth, isShowVfx: true); });
    }
}
