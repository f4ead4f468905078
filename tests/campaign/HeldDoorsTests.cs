namespace Lanternhold.Tests;

public sealed class HeldDoorsTests
{
    /// <summary>Seconds until a house, a tower or a gate of the second level falls to the largest crowd, for who stays away and for who rides there.</summary>
    [Theory]
    [InlineData(101003, 33001, 10, 25)]
    [InlineData(102001, 33001, 10, 10)]
    [InlineData(1010031, 33001, 10, 10)]
    [InlineData(103001, 33001, 10, 17)]
    [InlineData(103001, 34001, 3, 17)]
    [InlineData(103001, 35002, 2, 17)]
    [InlineData(1030011, 34001, 2, 2)]
    public void A_building_gives_the_hero_time_to_come_and_save_it(int stage, int kind, float alone, float guarded)
    {
        foreach (var (rides, least) in (ReadOnlySpan<(bool, float)>)[(false, alone), (true, guarded)])
        {
            using var battle = Battle.Start(stage);
            var house = battle.Build(kind, 2);
            // who stays away is there before the night
            BattleManager.mainHero!.UnitTransform.Position = house.UnitTransform.Position + new Vector2(0, -12);
            battle.GoNight();
            var struck = BattleManager.GetWallInBattle(house.UniqueId) ?? house;
            var knocks = 0;
            for (var way = 0; rides && way < 20; way++)
            {
                BattleManager.mainHero!.UnitTransform.Position = house.UnitTransform.Position + new Vector2(way % 2, -12);
                battle.Run(.25f);
            }
            for (; struck.CurrentHealth > 0 && knocks < 300; knocks++)
            {
                BattleManager.mainHero!.UnitTransform.Position = house.UnitTransform.Position + (rides ? new Vector2(knocks % 2, knocks > 8 ? -2 : -12) : new(0, -12));
                BattleManager.TakeDamageRaw(house.MaxHealth / 8, struck);
                battle.Run(.25f);
            }
            Assert.InRange(knocks / 4f, least - 1, least + 1);
        }
    }
}
