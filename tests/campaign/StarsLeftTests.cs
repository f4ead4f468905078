/*
 * Checks what the player is told about the stars of a victory: how many are still to be won, what
 * the next one wants, and why one went out. Each test starts a battle, most often in its last
 * wave, then changes the health of the keep or of the houses and lets time run before it reads the
 * views. The numbers come from VictoryStars, while StarsLeft, BossWords and LightLoss show them.
 * The battle belongs to the test that started it and is disposed at its end.
 */
namespace Lanternhold.Tests;

public sealed class StarsLeftTests : AnyBoss
{
    /// <summary>
    /// Jumps straight to the last wave; it is still day until the caller asks for GoNight. The
    /// caller must dispose the battle.
    /// </summary>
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
        // One wave before the last; the event then has the wave data set up again for the wave
        // just chosen, before the battle runs on.
        ModeService.SetWave(ModeService.GetMaxWave() - 1);
        EventGamePlayManager.Emit(EventName.GamePlay.ReInitWaveData);
        battle.Run(3);
        var means = (Text)Scenes.Find<StarForecast>()!.means;
        means.text = Texts.Get("battle", "before_boss");
        TooltipView.Show(means, means.text, Texts.Get("battle", "before_boss_des"), 9);
        battle.Run(1);
        var told = Scenes.Find<TooltipView>()!;
        // The forecast must be visible and neither it nor the title and text of its tooltip may be
        // squeezed, in each language listed.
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
        // The losses add up: 70 of 100 left keeps two stars, and 20 left keeps one.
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

        // Lets the views catch up before it counts, so each call also moves the battle on by .3
        // seconds.
        int Lit()
        {
            battle.Run(.3f);
            return view.stars.Count(static star => star.colours == "");
        }
    }

    /// <summary>It is read only where one hangs on it, and can still be had.</summary>
    [Theory, InlineData(.16f, 6), InlineData(.08f, 0), InlineData(.5f, 0)]
    public void As_a_boss_comes_one_reads_how_much_light_the_next_star_wants(float robbed, int wants)
    {
        using var battle = RoadGuardTests.Start(105005);
        battle.GoNight();
        battle.Run(1);
        Rob(battle, robbed);
        battle.Run(1);
        var boss = Boss(battle, 100007, new(0, 20)).Stay();
        // Both events are sent for the same boss, first the one for enemies in general, then the
        // one for bosses.
        foreach (var spawn in (Event<EnemyDataContainer>[])[EventName.GamePlay.EnemySpawn, EventName.GamePlay.BossSpawn]) EventGamePlayManager.Emit(spawn, boss);
        battle.Run(.5f);
        var loss = Scenes.Find<LightLoss>()!;
        Assert.Equal(wants == 0 ? "" : Texts.Get("battle", "win_back", U.FormatPercent(wants / 100.0)), loss.words.text);
        if (wants == 0) return;
        // some comes home while that is read, and then enough
        foreach (var left in (int[])[wants - 3, 0])
        {
            BattleManager.mainBuilding!.HealthChange((wants - left) / 100f * BattleManager.mainBuilding.MaxHealth);
            wants = left;
            battle.Run(.3f);
            // While something is wanted the text matches and the view is visible; at zero both
            // turn round.
            Assert.Equal((left > 0, left == 0), (loss.words.text == Texts.Get("battle", "win_back", U.FormatPercent(left / 100.0)), loss.view.opacity == 0));
        }
    }

    /// <summary>His answers have brought most of it home.</summary>
    [Fact]
    public void Whoever_beats_a_boss_misses_no_star_by_part_of_a_hundredth()
    {
        using var battle = LastNight(105005);
        battle.GoNight();
        var (keep, boss) = (BattleManager.mainBuilding!, Boss(battle, 100007, new(0, 20)).Stay());
        Rob(battle, .13f);
        // 87 and 2.62 make 89.62 of 100, less than half a hundredth short of the star at 90: two
        // stars now, three in reach.
        keep.HealthChange(.0262f * keep.MaxHealth);
        battle.Run(.1f);
        Assert.Equal((2, 3), (VictoryStars.Now, VictoryStars.InReach));
        // Winning the rest of the boss's trick must close that small gap, so that the third star
        // is there two seconds later.
        boss.Unit.Get<BossTrick>()!.WinRest();
        battle.Run(2);
        Assert.Equal(3, VictoryStars.Now);
    }

    [Fact]
    public void On_its_day_one_reads_how_many_houses_each_star_wants()
    {
        using var battle = LastNight(105005);
        Town.Grow(3);
        battle.Run(1);
        var all = VictoryStars.TownNow.All;
        // Both formulas round up in whole numbers: a third of the houses, and 17 in 20 of them.
        // With 7 houses that is 9/3 = 3 and 138/20 = 6.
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
        // Houses fall one after the other until a star goes out. The list is copied first, as the
        // town changes inside the loop.
        foreach (var house in VictoryStars.Town.ToList())
        {
            var (name, from) = (Texts.Get("building", $"building_name_{house.UnitId}"), Texts.Get("battle", "from_north"));
            // A wound comes first, with its event sent by hand, because the warning has to be read
            // while the house still stands.
            house.HealthChange(-.3f * house.MaxHealth);
            EventGamePlayManager.Emit(EventName.GamePlay.BuildingHurt, new TakeDamageByUnitDelivery { attacker = guest, defender = house });
            var isWarned = Reads(Texts.Get("battle", "star_house", name), out _);
            house.HealthChange(float.MinValue);
            var isOut = Reads(Texts.Get("battle", "star_out_town", name, from), out var isNearly);
            // All four must agree with isOut. For a house that costs no star there was no warning,
            // no mark and no star out; for the one that does, all are there. isNext still holds
            // what was read when the house before it fell.
            Assert.Equal((isOut, isOut, isOut, isOut), (isWarned, isMarked, isNext, view.stars.Exists(static star => star.colours != "")));
            if (isOut) return;
            // Kept for the next round only after the check, so the hint is always compared with
            // the house that follows it.
            isNext = isNearly;
        }
        Assert.Fail("No star was lost");

        // Watches for 240 steps, four seconds, and never stops early, because isMarked and
        // isNearly are gathered on the same way. isMarked belongs to the test and stays true once
        // set, so a mark on any earlier house would fail the check.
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
