namespace Lanternhold.Tests;

public sealed class DamageTests
{
    [Fact]
    public void A_hit_goes_through_bonus_crit_defense_and_resistance()
    {
        using var battle = Battle.Start();
        battle.GoNight();
        var attacker = battle.Place(stats: [(RPGStatType.MeleeDamage, 100), (RPGStatType.CritDamage, .5f)]);
        var defender = battle.Place(stats: [(RPGStatType.Defense, .2f), (RPGStatType.MeleeResistance, .1f)]);
        attacker.Observer.StartListening(UnitEventName.PreAttack, () =>
        {
            var hit = attacker.Observer.GetTakeDamageDeliveryData(UnitEventName.PreAttack)!;
            (hit.totalPercentDamageStatMod, hit.totalFlatDamageStatMod, hit.isForceCritical) = (.25f, 10, true);
        });
        BattleManager.TakeDamage(attacker, defender);
        Assert.Equal(1000 - 145.8f, defender.CurrentHealth, 3);
    }
}
