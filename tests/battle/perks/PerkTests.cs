namespace Lanternhold.Tests;

public sealed class PerkTests
{
    /// <summary>Weapon, artifact and mount add a little of what they are for, once for Epic and once more for Legendary. One outfit makes that larger.</summary>
    [Theory]
    [InlineData(1000, RPGStatType.Attack, Rarity.Unique, .08f, 0)]
    [InlineData(1000, RPGStatType.Attack, Rarity.Legendary, .23f, 0)]
    [InlineData(2001, RPGStatType.Health, Rarity.Legendary, .23f, 0)]
    [InlineData(3000, RPGStatType.MoveSpeed, Rarity.Legendary, 1.1f, 0)]
    [InlineData(1000, RPGStatType.Attack, Rarity.Epic, .08f, 4018)]
    public void Epic_and_Legendary_help_by_night_and_never_twice(int item, RPGStatType stat, Rarity rarity, float more, int outfit)
    {
        using var battle = Battle.Start(player: () =>
        {
            ItemService.Equip(item, rarity);
            if (outfit != 0) ItemService.Equip(outfit, Rarity.Divine);
        });
        float Given() => BattleManager.mainHero!.Stats!.GetStatModifiers(stat).Where(bonus => bonus.Source is PerkBase perk && perk.GetIconPath().EndsWith($"{item}")).Sum(static bonus => bonus.Value);
        var times = outfit == 0 ? 1 : ItemService.GetWeaponConfig(outfit)!.perkConfigs.Last().statConfigs[0].value;
        for (var night = 0; night < 2; night++)
        {
            Assert.Equal(0, Given());
            battle.GoNight();
            battle.Run(.2f);
            Assert.Equal(more * times, Given(), .001f);
            battle.Enemy();
            battle.Run(.2f);
            BattleManager.IsSpawnEnemySuccess = true;
            battle.KillAllEnemies();
            battle.Run(5);
        }
    }

    [Fact]
    public void An_item_has_the_perks_up_to_its_rarity_and_the_player_can_read_them()
    {
        using var battle = Battle.Start(player: static () => ItemService.Equip(1000, Rarity.Unique));
        var perks = SourceService.GetSourceListWithType(SourceType.Perk);
        Assert.Equal([1, 2, 3], perks.Select(static perk => perk.Rarity));
        Assert.Contains("10", perks[0].GetLocalizeDes());
    }

    [Fact]
    public void Perks_go_on_when_he_is_back()
    {
        using var night = Wearing.Item(4030, Rarity.Rare);
        night.Hero.HealthChange(-float.MaxValue);
        night.Run(night.Hero.GetStat(RPGStatType.RespawnCooldown) + .2f);
        var before = night.Hero.MaxHealth;
        night.Run(10);
        Assert.True(night.Hero.MaxHealth > before);
    }

    /// <summary>He has them for himself: the hero's list does not know them, and they end with him.</summary>
    [Fact]
    public void A_keeper_from_another_hill_has_the_perks_of_his_own_things()
    {
        using var battle = Battle.Start();
        var keeper = BattleManager.SpawnKeeper(24001, 1, new(0, -12))!;
        battle.Run(.2f);
        battle.GoNight();
        battle.Run(.2f);
        bool Has() => keeper.Stats!.Stats.SelectMany(stat => keeper.Stats.GetStatModifiers(stat.StatType)).Any(static bonus => bonus.Source is PerkBase);
        Assert.True(Has());
        Assert.Empty(SourceService.GetSourceListWithType(SourceType.Perk));
        var listeners = EventGamePlayManager.ListenerCount;
        keeper.HealthChange(-float.MaxValue);
        battle.Run(3);
        Assert.False(Has());
        Assert.True(EventGamePlayManager.ListenerCount < listeners);
    }
}
