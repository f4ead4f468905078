namespace Lanternhold.Tests;

public sealed class StarsLeftTests : AnyBoss
{
    /// <summary>With too little light one goes out, and it comes back with that.</summary>
    [Fact]
    public void Beside_a_boss_one_sees_which_stars_can_still_be_won()
    {
        using var battle = Night();
        var keep = BattleManager.mainBuilding!;
        EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, Boss(battle, 100007, new(0, 20)).Stay());
        battle.Run(1);
        var view = Scenes.Find<StarsLeft>()!;
        Assert.Equal(3, Lit());
        keep.HealthChange(-.3f * keep.MaxHealth);
        Assert.Equal(2, Lit());
        Assert.Contains(Texts.Get("battle", "star_out_keep"), Scenes.Find<BossWords>()!.text);
        keep.HealthChange(-.5f * keep.MaxHealth);
        Assert.Equal(1, Lit());
        keep.ResetHealth();
        Assert.Equal(3, Lit());

        int Lit()
        {
            battle.Run(.3f);
            return view.stars.Count(static star => star.colours == "");
        }
    }

    [Fact]
    public void Before_a_ruin_costs_a_star_one_reads_how_many_there_may_be_and_then_which_it_was()
    {
        using var battle = Battle.Start(105005, land: true);
        Town.Grow(3);
        battle.GoNight();
        var boss = Boss(battle, 100007, new(0, 20)).Stay();
        boss.Unit.Get<BossTrick>()!.Enabled = false;
        EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, boss);
        battle.Run(1);
        var (words, view, ruins, warned) = (Scenes.Find<BossWords>()!, Scenes.Find<StarsLeft>()!, 0, 0);
        foreach (var house in BuildingService.buildingDict.Values.Where(static one => one.IsBuilt && !one.isDependency && one.IsTown()).ToList())
        {
            house.HealthChange(float.MinValue);
            ruins++;
            HashSet<string> said = [];
            for (var step = 0; step < 60 * 5; step++)
            {
                Host.Step();
                said.Add(words.text);
            }
            if (view.stars.Exists(static star => star.colours != ""))
            {
                Assert.Equal((ruins - 1, true), (warned, Has("star_out_town", Texts.Get("building", $"building_name_{house.UnitId}"))));
                return;
            }
            if (Has("star_next", ruins)) warned = ruins;

            bool Has(string text, object what) => said.Any(one => one.Contains(Texts.Get("battle", text, what), StringComparison.Ordinal));
        }
        Assert.Fail("No star was lost");
    }
}
