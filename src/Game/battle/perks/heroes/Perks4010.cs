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
    /// <summary>What rounding takes from a whole step.</summary>
    const float tiny = 1e-3f;

    protected override void OnInit()
    {
        var fury = Hold(RPGStatType.Attack);
        HearOwner(UnitEventName.HealthChange, Count);
        Nightly(Count, () => fury.Value = 0);

        void Count()
        {
            var more = BattleManager.IsNight ? attack * MathF.Floor((1 - Owner.CurrentHealth / Owner.MaxHealth) / health + tiny) : 0;
            if (more != fury.Value) fury.Value = more;
        }
    }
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
