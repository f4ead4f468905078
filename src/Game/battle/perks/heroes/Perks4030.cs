using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

/// <summary>Something grows all night, and begins anew the next.</summary>
abstract class Beanstalk(RPGStatType stat, float part, float seconds) : PerkBase
{
    protected override void OnInit() => Every(seconds, Growing(stat, part).Grow);
}

[Perk(4030, Rare)]
sealed class GrowingTall(float health, float seconds) : Beanstalk(RPGStatType.Health, health, seconds);

[Perk(4030, Unique)]
sealed class GrowingStrong(float attack, float seconds) : Beanstalk(RPGStatType.Attack, attack, seconds);

/// <summary>Each night behind him counts, also those before the game was closed.</summary>
[Perk(4030, Divine)]
sealed class GrownUp(float health, float attack) : PerkBase
{
    protected override void OnInit()
    {
        foreach (var (stat, part) in ((RPGStatType, float)[])[(RPGStatType.Health, health), (RPGStatType.Attack, attack)])
            LastingBonuses.Add(this, Owner, stat, RPGStatModType.BasePercent, _ => LastingBonuses.IsNight ? part * ModeService.CurrentWave : 0);
    }
}
