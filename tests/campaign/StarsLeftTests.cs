namespace Lanternhold.Tests;

public sealed class StarsLeftTests : AnyBoss
{
    static Battle LastNight(int stage = 101001)
    {
        var battle = Battle.Start(stage, land: true);
        ModeService.SetWave(ModeService.GetMaxWave());
        return battle;
    }

    /// <summary>On the morning before a boss: what goes if he only watches, and what he can do about it.</summary>
    [Theory, InlineData(10), InlineData(14), InlineData(15), InlineData(34), InlineData(39)]
    public void What_thieves_would_take_has_room_in_all_languages(int language)
    {
        using var battle = Battle.Start(106005, waves: true, land: true);
        Locale.Use(language);
        battle.Build(31001, 2);
        ModeService.SetWave(ModeService.GetMaxWave() - 1);
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
        battle.Run(3);
        var means = (Text)Scenes.Find<StarForecast>()!.means;
        means.text = Texts.Get("battle", "before_boss");
        TooltipView.Show(means, means.text, Texts.Get("battle", "before_boss_des"), 9);
        battle.Run(1);
        var told = Scenes.Find<TooltipView>()!;
        Assert.Equal((true, false, false, false), (means.IsActive, means.Squeezed, told.title.Squeezed, told.text.Squeezed));
    }

    /// <summary>With too little light one goes out, and it comes back with that.</summary>
    [Fact]
    public void In_the_last_night_one_sees_which_stars_can_still_be_won()
    {
        using var battle = LastNight();
        battle.GoNight();
        battle.Enemy(at: new(0, 20));
        var (keep, view) = (BattleManager.mainBuilding!, Scenes.Find<StarsLeft>()!);
        Assert.Equal(3, Lit());
        Assert.True(view.held.IsActive);
        keep.HealthChange(-.3f * keep.MaxHealth);
        Assert.Equal(2, Lit());
        Assert.Contains(Texts.Get("battle", "star_out_keep"), Scenes.Find<BossWords>()!.text);
        keep.HealthChange(-.5f * keep.MaxHealth);
        Assert.Equal(1, Lit());
        keep.ResetHealth();
        // what is read is never more than there is
        keep.HealthChange(-.254f * keep.MaxHealth);
        Assert.Equal((2, U.FormatPercent(.74)), (Lit(), KeepLight.Rest));
        keep.ResetHealth();
        Assert.Equal(3, Lit());
        // beside a boss they lie on the bar of the keep
        EventGamePlayManager.Emit(EventName.GamePlay.EnemySpawn, Boss(battle, 100007, new(0, 20)).Stay());
        battle.Run(.5f);
        Assert.False(view.held.IsActive);
        // there one reads it below the bar, whatever he asks for
        keep.HealthChange(-.3f * keep.MaxHealth);
        Assert.Equal(2, Lit());
        Assert.Equal(Texts.Get("battle", "star_out_keep"), Scenes.Find<LightLoss>()!.words.text);

        int Lit()
        {
            battle.Run(.3f);
            return view.stars.Count(static star => star.colours == "");
        }
    }

    [Fact]
    public void On_its_day_one_reads_how_many_houses_each_star_wants()
    {
        using var battle = LastNight(105005);
        Town.Grow(3);
        battle.Run(1);
        var all = VictoryStars.TownNow.All;
        Assert.Equal([$"{(all + 2) / 3}/{all}", $"{(17 * all + 19) / 20}/{all}"], Scenes.Find<StarsLeft>()!.wants.Object.GetAll<StarNeeds>().Select(static star => star.town.text));
    }

    /// <summary>One ruin before it, as the house that holds it is torn down, and when it has fallen; of no other.</summary>
    [Fact]
    public void Before_a_ruin_costs_a_star_one_is_warned_twice_and_then_reads_which_it_was()
    {
        using var battle = LastNight(105005);
        Town.Grow(3);
        battle.GoNight();
        var guest = battle.Enemy(at: new(0, 40)).Stay();
        var (words, view, isNext, isMarked) = (Scenes.Find<BossWords>()!, Scenes.Find<StarsLeft>()!, false, false);
        foreach (var house in VictoryStars.Town.ToList())
        {
            var (name, from) = (Texts.Get("building", $"building_name_{house.UnitId}"), Texts.Get("battle", "from_north"));
            house.HealthChange(-.3f * house.MaxHealth);
            EventGamePlayManager.Emit(EventName.GamePlay.BuildingHurt, new TakeDamageByUnitDelivery { attacker = guest, defender = house });
            var isWarned = Reads(Texts.Get("battle", "star_house", name), out _);
            house.HealthChange(float.MinValue);
            var isOut = Reads(Texts.Get("battle", "star_out_town", name, from), out var isNearly);
            Assert.Equal((isOut, isOut, isOut, isOut), (isWarned, isMarked, isNext, view.stars.Exists(static star => star.colours != "")));
            if (isOut) return;
            isNext = isNearly;
        }
        Assert.Fail("No star was lost");

        bool Reads(string text, out bool isNearly)
        {
            (var isRead, isNearly) = (false, false);
            for (var step = 0; step < 60 * 4; step++)
            {
                Host.Step();
                isRead |= words.text.Contains(text, StringComparison.Ordinal);
                isMarked |= Scenes.Find<StarOnHouse>() != null;
                isNearly |= words.text.Contains(Texts.Get("battle", "star_next"), StringComparison.Ordinal);
            }
            return isRead;
        }
    }
}
