using static Lanternhold.EnumBase.Rarity;

namespace Lanternhold;

[Perk(2017, Rare), Perk(3021, Rare)]
sealed class GoodShape(float attack, float health) : PerkBase
{
    protected override void OnInit()
    {
        Hold(RPGStatType.Attack, attack);
        Hold(RPGStatType.Health, health);
    }
}

[Perk(2017, Unique)]
sealed class SecondWind(float seconds) : PerkBase
{
    protected override void OnInit() => Survive(seconds);
}

/// <summary>Each enemy that nods off, whoever sent him, does him good until morning.</summary>
[Perk(2017, Divine)]
sealed class Relief(float health, float most) : PerkBase
{
    protected override void OnInit()
    {
        var bonus = Growing(RPGStatType.Health, health, cap: most);
        Hear(EventName.GamePlay.EnemyDie, _ => bonus.Grow());
    }
}
