namespace Lanternhold.Tests;

/// <summary>Fishing holes in the country: a minute, rivals, and what each place pays once.</summary>
public sealed class HoleTests
{
    const int place = 7001;

    public HoleTests()
    {
        Home.Begin();
        Home.OpenAll();
    }

    static PlayerMiniGameFishing Outing => Player.Get<PlayerMiniGameFishing>();

    static ScreenMiniGameFishing Open()
    {
        MiniGameCampainService.ShowMiniGame(place);
        Host.Run(3);
        return Assert.IsType<ScreenMiniGameFishing>(UILoader.TopModal);
    }

    /// <summary>A whole minute with hands that see the fish late.</summary>
    static void Fish(MiniGameFishingMainController main, float late)
    {
        while (main.goFishing.IsActive)
        {
            main.goFishing.btnStartFishing.Click();
            for (var step = 0; !main.goFishing.holdCatchFishController.IsActive && main.goFishing.IsActive && step < 300; step++) Host.Run(1 / 60f);
            if (main.goFishing.holdCatchFishController.IsActive) Angler.Reel(main.goFishing.holdCatchFishController, late);
            Host.Run(1);
        }
    }

    static float Gold => MoneyService.GetMoney(MoneyType.Gold).number;

    static ScreenMiniGameFishing Begin()
    {
        var window = Open();
        window.main.btn_play.Click();
        window.main.btnStart.Click();
        Host.Run(.1f);
        return window;
    }

    /// <summary>Takes what there is, by the way back.</summary>
    static void Leave()
    {
        for (var press = 0; press < 6 && UILoader.TopModal != null; press++)
        {
            UILoader.TopModal.OnPressPop().Forget();
            Host.Run(1);
        }
        Assert.Null(UILoader.TopModal);
    }

    [Fact]
    public void A_minute_begins_with_the_first_cast_and_each_step_of_a_place_pays_once()
    {
        var window = Open();
        window.main.btn_play.Click();
        Host.Run(20);
        Assert.Equal("60", window.main.progressViewInGame.text);
        window.main.btnStart.Click();
        Host.Run(.1f);
        Assert.True(window.main.goFishing.IsFishing);
        var before = Gold;
        Fish(window.main, late: .25f);
        Assert.InRange(Outing.totalPointFish, 30, 130);
        Assert.Equal(Outing.totalPointFish, Outing.listInfoFishSuccess.Sum(fish => fish.point));
        // it is his before he has taken it: whoever closes the game now has lost nothing
        Assert.Equal(before + 60 + 90 + 120, Gold);
        Leave();

        Fish(Begin().main, late: .25f);
        Assert.Equal(before + 60 + 90 + 120, Gold);
        // another place pays its own
        Assert.NotEmpty(MiniGameFishingService.ClaimReward(place + 1));
        Assert.Equal(before + 2 * (60 + 90 + 120), Gold);
    }

    [Fact]
    public void A_film_brings_a_second_minute_and_another_one_half_as_much_again()
    {
        MoneyService.SetOne(MoneyType.RemoveAds, 1);
        var window = Begin();
        Fish(window.main, late: .25f);
        var points = Outing.totalPointFish;
        window.main.gameEnd.btnContinue.Click();
        Assert.Equal(("60", true), (window.main.progressViewInGame.text, window.main.goFishing.IsActive));
        Fish(window.main, late: .25f);
        Assert.True(Outing.totalPointFish > points);
        var before = Gold;
        foreach (var _ in (int[])[1, 2]) window.main.gameEnd.btnBonusReward.Click();
        Assert.Equal(before + 30 + 45 + 60, Gold);
        Leave();
    }

    [Fact]
    public void Who_wants_no_film_is_asked_once()
    {
        MoneyService.SetOne(MoneyType.RemoveAds, 1);
        var window = Begin();
        Fish(window.main, late: .25f);
        Assert.True(window.main.gameEnd.btnMore.IsActive);
        window.main.gameEnd.btnNoContinue.Click();
        Host.Run(2);
        Assert.Null(UILoader.TopModal);
    }

    /// <summary>It is handed over with all else that waits at home, or in the list.</summary>
    [Fact]
    public void A_day_with_an_outing_has_one_gift()
    {
        var feature = Features.Behind(ModalKey.MiniGameFishing)!;
        Assert.False(feature.Pays!());
        Fish(Begin().main, late: .25f);
        Leave();
        Assert.True(feature.Pays());
        foreach (var _ in (int[])[1, 2]) feature.Collect!();
        Assert.Equal((1, false), (MoneyService.GetMoney(MoneyType.RandomCardRare).number, feature.Pays()));
        EventManager.Emit(EventName.Time.ResetDailyFeature);
        Assert.False(feature.Pays());
    }

    /// <summary>However short: down and up come in the same step.</summary>
    [Theory, InlineData(true), InlineData(false)]
    public void The_space_bar_or_a_press_on_the_water_casts(bool byKey)
    {
        var fishing = Begin().main.goFishing;
        Host.Run(1);
        var water = Screen.Size * new Vector2(.5f, .5f);
        Input.Push(byKey ? new(InputKind.KeyDown, Key: Key.Space) : new(InputKind.PointerDown, water));
        Input.Push(byKey ? new(InputKind.KeyUp, Key: Key.Space) : new(InputKind.PointerUp, water));
        Host.Run(.3f);
        Assert.True(fishing.IsFishing);
    }

    [Fact]
    public void Nothing_moves_while_he_thinks_about_leaving()
    {
        var window = Begin();
        window.main.goFishing.btnStartFishing.Click();
        Host.Run(5);
        var left = window.main.progressViewInGame.text;
        window.OnPressPop().Forget();
        Host.Run(10);
        Assert.Equal((left, 0), (window.main.progressViewInGame.text, Time.Scale));
        UILoader.TopModal!.OnPressPop().Forget();
        Host.Run(2);
        Assert.Equal((window, 1), (UILoader.TopModal, Time.Scale));
        Assert.NotEqual(left, window.main.progressViewInGame.text);
        window.OnPressPop().Forget();
        Host.Run(1);
        UILoader.RemoveAllModals();
        Host.Run(1);
        Assert.Equal(1, Time.Scale);
    }

    [Fact]
    public void Who_leaves_early_has_what_his_points_have_won_and_is_shown_it()
    {
        var window = Begin();
        window.main.goFishing.btnStartFishing.Click();
        Host.Run(1);
        MiniGameFishingService.AddInfoFishSuccess(new() { idFish = 1, point = MiniGameFishingService.Steps[0].pointUnlock });
        var before = Gold;
        window.OnPressPop().Forget();
        Host.Run(1);
        Assert.IsType<ScreenConfirm>(UILoader.TopModal).buttonYes.Click();
        Host.Run(3);
        Assert.Equal(before + 60, Gold);
        Assert.IsType<ScreenShowReward>(UILoader.TopModal);
        Leave();
    }

    [Fact]
    public void What_his_points_have_won_is_his_when_the_game_is_closed_in_the_middle()
    {
        var (window, before) = (Begin(), Gold);
        while (Outing.totalPointFish < MiniGameFishingService.Steps[0].pointUnlock)
        {
            window.main.goFishing.btnStartFishing.Click();
            for (var step = 0; !window.main.goFishing.holdCatchFishController.IsActive && step < 300; step++) Host.Run(1 / 60f);
            Angler.Reel(window.main.goFishing.holdCatchFishController, late: .1f);
            Host.Run(1);
        }
        Assert.True(window.main.goFishing.IsActive && Gold > before);
    }

    /// <summary>Steps that the machine could not make pass all the same, unless the game was put away.</summary>
    [Theory, InlineData(.5, 6), InlineData(600, 1)]
    public void A_minute_is_one_on_a_slow_machine(double lost, int passed)
    {
        var window = Begin();
        window.main.goFishing.btnStartFishing.Click();
        Host.Run(.1f);
        for (var i = 0; i < 10; i++)
        {
            Time.Suspended(lost);
            Host.Run(.1f);
        }
        Assert.InRange(60 - int.Parse(window.main.progressViewInGame.text), passed - 1, passed);
    }

    [Fact]
    public void What_helps_counts_for_one_outing()
    {
        Player.Get<PlayerMiniGameFishing>().BeginOuting();
        Assert.Equal(0, MiniGameFishingService.CheckActiveBuff(MiniGameFishingService.scales));
        MiniGameFishingService.AddBuff(MiniGameFishingService.scales, 3);
        MiniGameFishingService.AddBuff(MiniGameFishingService.net, 2);
        var fish = MiniGameFishingService.GetRandomFish()!;
        Assert.Equal(MiniGameFishingService.Fish.Single(row => row.fishRarity == fish.fishRarity).infoFish[0].point * 1.5f, fish.point);
        Assert.Equal(.3f, MiniGameFishingService.GetHooked(fish).Width);
        // whoever only thinks it over keeps it for when he fishes
        Open();
        Leave();
        Assert.Equal(.3f, MiniGameFishingService.GetHooked(fish).Width);
        MiniGameFishingService.AddInfoFishSuccess(fish);
        Open();
        Assert.Equal(.24f, MiniGameFishingService.GetHooked(fish).Width);
    }
}
