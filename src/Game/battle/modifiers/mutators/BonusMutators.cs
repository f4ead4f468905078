using static Lanternhold.Whom;

namespace Lanternhold;

/// <summary>One that only makes somebody stronger or weaker, all battle long.</summary>
public abstract class BonusMutator(int id, Func<UnitBattleInterface, bool> whom, RPGStatModType kind, params RPGStatType[] stats) : DailyChallengeBase(id)
{
    protected override void OnInit() { foreach (var stat in stats) LastingBonuses.Add(this, whom, stat, new(kind, a)); }
}

/// <summary>Second Breakfast; from the fourth tier on they hit harder, too.</summary>
sealed class Mutator1() : BonusMutator(1, IsGloam, RPGStatModType.BasePercent, RPGStatType.Health)
{
    protected override void OnInit()
    {
        base.OnInit();
        if (Tier > 3) LastingBonuses.Add(this, IsGloam, RPGStatType.Attack, new(RPGStatModType.BasePercent, a));
    }
}

/// <summary>A Short Night.</summary>
sealed class Mutator5() : BonusMutator(5, IsHero, RPGStatModType.BasePercent, RPGStatType.Attack, RPGStatType.Health);

/// <summary>Five More Minutes.</summary>
sealed class Mutator8() : BonusMutator(8, IsHero, RPGStatModType.BaseAdd, RPGStatType.RespawnCooldown);

/// <summary>Sent to Bed Hungry. When nothing heals him at all, one sees it.</summary>
sealed class Mutator11() : BonusMutator(11, IsHero, RPGStatModType.BasePercent, RPGStatType.HealthRegen)
{
    Use hunger;

    protected override void Hear(Listeners battle) => battle.Add(EventName.GamePlay.FinishNight, () => hunger.End());
    protected override void OnStartNight() { if (Tier == 5 && BattleManager.mainHero is { UnitTransform: var hero }) hunger = Show(hero.Position, hero); }
    protected override void OnRemove() => hunger.End();
}

/// <summary>Strong Coffee.</summary>
sealed class Mutator12() : BonusMutator(12, IsGloam, RPGStatModType.BasePercent, RPGStatType.MoveSpeed, RPGStatType.AttackSpeed);

/// <summary>Foggy Glasses.</summary>
sealed class Mutator18() : BonusMutator(18, unit => IsHero(unit) && WeaponServiceInGame.CurrentWeapon is { IsRange: true }, RPGStatModType.TotalPercent, RPGStatType.Attack);

/// <summary>The Butter Knife.</summary>
sealed class Mutator19() : BonusMutator(19, unit => IsHero(unit) && WeaponServiceInGame.CurrentWeapon is { IsMelee: true }, RPGStatModType.TotalPercent, RPGStatType.Attack);
