namespace Lanternhold.Tests;

public sealed class HeldDoorsTests
{
    /// <summary>Seconds until a house falls to the largest crowd, for who stays away and for who rides there.</summary>
    [Theory]
    [InlineData(101003, 10, 25)]
    [InlineData(102001, 10, 10)]
    [InlineData(1010031, 10, 10)]
    public void In_the_first_map_a_house_gives_the_hero_time_to_come_and_save_it(int stage, float alone, float guarded)
    {
        foreach (var (rides, least) in (ReadOnlySpan<(bool, float)>)[(false, alone), (true, guarded)])
        {
            using var battle = Battle.Start(stage);
            var house = battle.Build(33001);
            battle.GoNight();
            var knocks = 0;
            for (; house.IsStanding && knocks < 200; knocks++)
            {
                BattleManager.mainHero!.UnitTransform.Position = house.UnitTransform.Position + new Vector2(0, rides && knocks > 8 ? -2 : -12);
                BattleManager.TakeDamageRaw(house.MaxHealth / 8, house);
                battle.Run(.25f);
            }
            Assert.InRange(knocks / 4f, least - 1, least + 1);
        }
    }
}
