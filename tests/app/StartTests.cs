namespace Lanternhold.Tests;

public sealed class StartTests : OwnFolder
{
    readonly List<string> asked = [], heard = [];
    float loaded;

    public StartTests() => Start();

    void Start()
    {
        Host.Start();
        Preferences.Open(folder);
        Preferences.Set("accepted_policy", 1);
        AppScenes.Register();
        BattleSceneInit.Register();
        loaded = 0;
        heard.Clear();
        asked.Clear();
        UILoader.Asked += (window, shown) => asked.Add(shown as string ?? window);
        EventManager.Listen(EventName.Ui.UpdateLoading, part => loaded += part);
        foreach (var name in new[] { EventName.Time.ResetDailyFeature, EventName.Time.ResetWeeklyFeature, EventName.Time.ResetMonthlyFeature, EventName.Time.ResetDailyFeatureGMT })
            EventManager.Listen(name, () => heard.Add($"{name}"));
    }

    static void Play(float seconds = 6)
    {
        Scenes.Load(SceneConstant.LoaderScene).Forget();
        Host.Run(seconds);
    }

    [Fact]
    public void A_new_player_comes_home_with_full_stamina()
    {
        Play();
        Assert.Equal((SceneConstant.HomeScene, 30), (Scenes.Active, MoneyService.GetMoney(MoneyType.Stamina).number));
        Assert.Equal(["screen_main_menu"], asked);
        Assert.Equal(.7f, loaded, .001f);
        Assert.Empty(heard);
    }

    /// <summary>His game came from another device, and this one never saw him.</summary>
    [Fact]
    public void Who_has_more_oil_than_fits_keeps_it_on_a_new_device()
    {
        MoneyService.SetOne(MoneyType.Stamina, 85);
        Play();
        Assert.Equal((SceneConstant.HomeScene, 85), (Scenes.Active, MoneyService.GetMoney(MoneyType.Stamina).number));
    }

    [Fact]
    public void A_new_player_has_time_to_read_and_agrees_before_the_game_opens()
    {
        Preferences.Set("accepted_policy", 0);
        Play(4);
        void Agree() { Input.Push(new(InputKind.KeyDown, Key: Key.Enter)); Input.Push(new(InputKind.KeyUp, Key: Key.Enter)); Host.Run(6); }
        Agree();
        Assert.Equal(SceneConstant.SplashScene, Scenes.Active);
        Agree();
        // his first evening comes before everything else
        Assert.Equal((SceneConstant.BattleHome, WorldMapService.firstStage, 1), (Scenes.Active, ModeService.CurrentStage, Preferences.GetInt("accepted_policy")));
        // and counts for the errands that he hears of later
        Assert.Contains(Player.Get<PlayerDailyQuest>().baseQuest.Values, errand => (errand.type, errand.progress) == (SubjectType.PlayCampaign, 1));
    }

    [Fact]
    public void A_version_that_is_too_old_says_so_and_goes_no_further()
    {
        AppVersion.Current = "1.4.2";
        CloudServicesUtility.RequiredVersion = "1.4.10";
        Play();
        Assert.Equal(["screen_force_update"], asked);
        Assert.Equal(SceneConstant.SplashScene, Scenes.Active);
        Assert.False(AppVersion.IsOlderThan("1.4.2") || AppVersion.IsOlderThan("1.4") || AppVersion.IsOlderThan("0.0.0") || AppVersion.IsOlderThan("soon"));
    }

    [Fact]
    public void Services_that_fail_or_never_answer_do_not_stop_the_start()
    {
        CloudServicesUtility.Connect = () => new TaskCompletionSource().Task;
        TimeService.Source = () => throw new IOException("no network");
        Play(13);
        Assert.Equal(SceneConstant.HomeScene, Scenes.Active);
        Assert.Equal(GameConstant.NULL_NUMBER, TimeService.GetCurrentTime());

        TimeService.Source = () => Task.FromResult<DateTime?>(new(2024, 1, 1));
        TimeService.Zone = TimeZoneInfo.CreateCustomTimeZone("7", TimeSpan.FromHours(7), null, null);
        Host.Run(1.1f);
        Assert.InRange(TimeService.GetCurrentTimeGmt0(), 1704067200, 1704067202);
        Assert.InRange(TimeService.GetCurrentTime(), 1704092400, 1704092402);
    }

    [Fact]
    public void Home_has_a_name_for_the_player_before_anybody_was_asked()
    {
        Online.Content.Folder = "";
        Scenes.Load(SceneConstant.HomeScene).Forget();
        Host.Run(1);
        Assert.Contains(' ', Scenes.Find<ScreenMainMenu>()!.player.text);
    }

    [Fact]
    public void Who_starts_while_the_server_is_away_joins_when_it_answers()
    {
        var (attempts, mails) = (0, 0);
        BackendManager.Answer(next => request =>
        {
            if (request.Procedure == "get_user_mail") mails++;
            return next(request);
        });
        CloudServicesUtility.Connect = () => ++attempts < 3 ? Task.FromException(new NoAnswerException("away")) : BackendManager.Init();
        Play(4);
        Assert.Equal((SceneConstant.HomeScene, false, 0), (Scenes.Active, BackendManager.IsOnline, mails));
        Host.Run(61);
        Assert.Equal((3, true, 1), (attempts, BackendManager.IsOnline, mails));
    }

    [Fact]
    public void A_part_of_the_start_that_fails_is_said_and_the_game_goes_on()
    {
        Preferences.Set("PlayerMoney", "{");
        Play();
        Assert.Equal(SceneConstant.HomeScene, Scenes.Active);
        Assert.Equal(Texts.Get("common", "save_damaged"), asked[^1]);
    }

    [Fact]
    public void Who_goes_on_from_the_state_before_a_damaged_one_is_told_so()
    {
        Preferences.Flush();
        Preferences.Set("coins", 1);
        Host.End();
        File.WriteAllText(Path.Combine(folder, "preferences.json"), "{");
        Start();
        Play();
        Assert.Equal(Texts.Get("common", "save_restored"), asked[^1]);
    }

    /// <summary>The first milestones are the last seconds of the 7th and the 30th day; each passed one is told once, however long ago.</summary>
    [Theory]
    [InlineData(.3, "")]
    [InlineData(1, "ResetDailyFeature, ResetDailyFeatureGMT")]
    [InlineData(7, "ResetDailyFeature, ResetWeeklyFeature, ResetDailyFeatureGMT")]
    [InlineData(95, "ResetDailyFeature, ResetWeeklyFeature, ResetMonthlyFeature, ResetDailyFeatureGMT")]
    [InlineData(-900, "")]
    public void Days_weeks_and_months_begin_while_the_game_is_closed(double daysAway, string resets)
    {
        var now = new DateTime(2026, 1, 1, 12, 0, 0);
        TimeService.Source = () => Task.FromResult<DateTime?>(now);
        Play();
        MoneyService.SetOne(MoneyType.Stamina, 0);
        Start();
        now = now.AddDays(daysAway);
        TimeService.Source = () => Task.FromResult<DateTime?>(now);
        Play();
        Assert.Equal(resets, string.Join(", ", heard));
        Assert.Equal(daysAway > 0 ? 30 : 0, MoneyService.GetMoney(MoneyType.Stamina).number);

        var player = Player.Get<PlayerTime>();
        if (daysAway < 0)
        {
            // the clock had been years ahead: this week ends in its time all the same
            Assert.InRange(player.GetWeeklyResetTime(), TimeUtils.TotalSecondTimeStamp(now), TimeUtils.TotalSecondTimeStamp(now) + 7 * TimeUtils.Day);
            Time.Suspended(7 * TimeUtils.Day);
            Host.Run(1);
            now = now.AddDays(7);
            Assert.Contains("ResetWeeklyFeature", heard);
        }
        var next = TimeUtils.TotalSecondTimeStamp(now);
        Assert.InRange(player.GetWeeklyResetTime(), next, next + 7 * TimeUtils.Day);
        Assert.InRange(player.GetMonthlyResetTime(), next, next + 30 * TimeUtils.Day);
        if (daysAway > 0) Assert.Equal(daysAway < 1 ? 1 : 2, player.GetDayLogin());
    }

    /// <summary>A drop of oil comes every six minutes, whatever happens meanwhile.</summary>
    [Fact]
    public void What_has_begun_to_grow_survives_a_restart_and_a_sleep()
    {
        var now = new DateTime(2026, 1, 1, 12, 0, 0);
        static float Oil() => MoneyService.GetMoney(MoneyType.Stamina).number;
        void Come()
        {
            var (since, begin) = (Time.RealNow, now);
            TimeService.Source = () => Task.FromResult<DateTime?>(now = begin.AddSeconds(Time.RealNow - since));
            Play();
        }
        Come();
        MoneyService.SetOne(MoneyType.Stamina, 0);
        Host.Run(30);
        Start();
        Come();
        Assert.Equal(0, Oil());
        Host.Run(30);
        Assert.Equal(1, Oil());

        // the machine sleeps, and the game's own clock with it
        var asleep = now.AddHours(13);
        TimeService.Source = () => Task.FromResult<DateTime?>(asleep);
        Host.Run(6);
        Assert.Equal((30, 2), (Oil(), Player.Get<PlayerTime>().GetDayLogin()));
        Assert.Contains("ResetDailyFeature", heard);
    }

    [Fact]
    public void A_day_begins_while_the_game_runs_or_sleeps()
    {
        Play();
        Time.Suspended(11.9 * 3600);
        Host.Run(1);
        Assert.Empty(heard);
        Time.Suspended(3600);
        Host.Run(1);
        Assert.Equal(["ResetDailyFeature", "ResetDailyFeatureGMT"], heard);
        Assert.InRange(Player.Get<PlayerTime>().GetTimeOnlineADay(), 1, 2);
    }
}
