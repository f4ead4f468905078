using Lanternhold.Online;

namespace Lanternhold.Tests;

/// <summary>One player on two devices, and a server between them.</summary>
public sealed class CloudSaveTests : IDisposable
{
    readonly string root = Directory.CreateTempSubdirectory("lanternhold").FullName;
    readonly Players server;
    string code = "";

    public CloudSaveTests() => server = Task.Run(() => Players.Meet("")).GetAwaiter().GetResult();

    public void Dispose()
    {
        Host.End();
        Directory.Delete(root, recursive: true);
    }

    /// <summary>Begins the game on a device, as it was left there, with the newest copy.</summary>
    void Play(string device, int days = 0)
    {
        Host.Start();
        Preferences.Open(Directory.CreateDirectory(Path.Combine(root, device)).FullName);
        server.Clock.Pass(hours: 1);
        TimeService.Source = () => Task.FromResult<DateTime?>(server.Clock.Now.UtcDateTime);
        BackendManager.Visit("http://server", server.Backend.Answer);
        Do(BackendManager.Init());
        Do(CloudStorageManager.GetDatas());
        for (var day = 0; day < days; day++) Player.Change<PlayerTime>().dayPlayList = [.. Enumerable.Range(0, days)];
    }

    static void Do(Task work)
    {
        for (var step = 0; !work.IsCompleted && step < 600; step++) Host.Step();
        Assert.True(work.IsCompletedSuccessfully, $"{work.Exception}");
    }

    static int Gold { get => (int)MoneyService.GetMoney(MoneyType.Gold).number; set => MoneyService.SetOne(MoneyType.Gold, value); }

    /// <summary>Once a minute is enough.</summary>
    static void Push()
    {
        Host.Run(60);
        Do(CloudStorageManager.PushData(isForce: true));
    }

    /// <summary>The phone has played for days and the newest copy is its own; the table knows the player's code.</summary>
    void Begin()
    {
        Play("phone", days: 5);
        Gold = 1000;
        Push();
        code = BackendManager.Account!.RecoveryCode!;
    }

    [Fact]
    public void A_code_brings_the_game_to_a_new_device_and_the_newest_goes_on()
    {
        Begin();
        Play("table");
        Gold = 7;
        Do(LoginActionWrapper.Recover(code));
        Assert.Equal(1000, Gold);
        Gold = 2000;
        Do(LoginActionWrapper.Rename(" A<da "));
        Assert.Equal("Ada", LoginActionWrapper.GetUserName());
        Push();

        Play("phone");
        Assert.Equal((2000, null, "Ada"), (Gold, CloudStorageManager.Other, LoginActionWrapper.GetUserName()));
        // nothing was played there meanwhile
        Play("table");
        Assert.Equal(2000, Gold);
    }

    [Fact]
    public void A_game_that_waited_on_the_server_since_a_feast_has_gold_for_what_was_left_of_it()
    {
        server.Clock.Now = new(2026, 10, 30, 12, 0, 0, TimeSpan.Zero);
        Play("phone", days: 5);
        EventManager.Emit(EventName.Time.ConnectTimeSuccess);
        MoneyService.SetOne(MoneyType.HalloweenPickaxe, 50);
        Push();
        code = BackendManager.Account!.RecoveryCode!;
        server.Clock.Now = new(2026, 12, 2, 12, 0, 0, TimeSpan.Zero);
        Play("table");
        Do(LoginActionWrapper.Recover(code));
        Assert.Equal(0, MoneyService.GetMoney(MoneyType.HalloweenPickaxe).number);
        Assert.Equal((int)MoneyType.Gold, Assert.Single(Player.Get<PlayerDailyReward>().dailyRewards).resId);
    }

    [Theory, InlineData(false, 1500), InlineData(true, 2000)]
    public void Who_went_on_playing_on_both_chooses(bool other, int gold)
    {
        Begin();
        Play("table");
        Do(LoginActionWrapper.Recover(code));
        Play("phone");
        Gold = 1500;
        Play("table");
        Gold = 2000;
        Push();

        Play("phone");
        Assert.Equal(1500, Gold);
        Assert.NotNull(CloudStorageManager.Other);
        // neither is changed before he has chosen
        Push();
        AppScenes.Register();
        Do(CloudStorageManager.Choose(other));
        Assert.Equal(gold, Gold);
        Play("table");
        Assert.Equal((gold, null), (Gold, CloudStorageManager.Other));
    }

    [Fact]
    public void What_comes_after_the_start_does_not_change_the_game_below_the_players_hands()
    {
        Begin();
        Play("table");
        BackendManager.Account = Players.Read<Account>(Get(BackendManager.Call("recover", new { recovery_code = code })));
        Do(CloudServicesUtility.Init());
        Do(CloudStorageManager.GetDatas(isStart: true));
        Assert.Equal((0, true), (Gold, CloudStorageManager.Other != null));
    }

    [Fact]
    public void A_device_that_was_signed_out_keeps_what_it_owes_until_the_player_is_back()
    {
        Begin();
        KeptCalls.Patience = 1;
        var fresh = SignOutOthers();
        KeptCalls.Keep("update_point", new { input_point = 100, input_item_code = "" }).Forget();
        Wait();
        Assert.True(KeptCalls.IsOpen(_ => true));
        Do(LoginActionWrapper.Recover(fresh));
        Wait();
        Assert.False(KeptCalls.IsOpen(_ => true));
        Assert.Equal(100, Get(BackendManager.GetDataFromFunction<PlayerDailyChallengeRankingTopInfo>("get_player_rank_top_info")).Point);
    }

    /// <summary>The disk is written beside the game.</summary>
    static void Wait()
    {
        for (var second = 0; second < 40; second++)
        {
            Host.Run(1);
            Thread.Sleep(2);
        }
    }

    static T Get<T>(Task<T> work)
    {
        Do(work);
        return work.GetAwaiter().GetResult();
    }

    [Fact]
    public void A_copy_whose_answer_was_lost_is_nobody_elses_game()
    {
        Begin();
        Gold = 1100;
        Host.Run(60);
        BackendManager.Answer(ask => async request =>
        {
            await ask(request);
            throw new InvalidOperationException("The server was killed");
        });
        CloudStorageManager.PushData(isForce: true).Forget();
        Host.Run(1);
        Gold = 1200;
        Play("phone");
        Assert.Equal((1200, null), (Gold, CloudStorageManager.Other));
        Push();
        Play("table");
        Do(LoginActionWrapper.Recover(code));
        Assert.Equal(1200, Gold);
    }

    [Fact]
    public void A_server_that_was_put_back_to_an_older_state_gets_copies_again()
    {
        Begin();
        Gold = 1100;
        Push();
        Do(server.Database.Change(connection => Dapper.SqlMapper.ExecuteAsync(connection, "UPDATE save SET version = 1")));
        Gold = 1200;
        Push();
        Push();
        Play("table");
        Do(LoginActionWrapper.Recover(code));
        Assert.Equal(1200, Gold);
    }

    [Fact]
    public void Whoever_signs_his_other_devices_out_gets_the_only_code_that_is_good()
    {
        Begin();
        Play("table");
        Do(LoginActionWrapper.Recover(code));
        Do(LoginActionWrapper.SignOutOthers());
        var fresh = BackendManager.Account!.RecoveryCode!;
        Assert.NotEqual(code, fresh);
        Assert.False(Get(LoginActionWrapper.Recover(code)));
        Assert.True(Get(LoginActionWrapper.Recover(fresh)));
    }

    /// <summary>On a third device, which alone knows the new code.</summary>
    string SignOutOthers() => Task.Run(async () =>
    {
        var third = Players.Read<Account>(await new Line(server.Backend.Answer).Ask("recover", new { recovery_code = code }));
        return Players.Read<string>(await new Line(server.Backend.Answer, third.Key).Ask("sign_out_others"));
    }).GetAwaiter().GetResult();

    [Fact]
    public void A_copy_of_a_newer_game_is_left_alone()
    {
        Begin();
        Preferences.Set("cloud_copy", "");
        var text = DataPlayer.GetAllData().Replace("\"SaveVersion\":\"1\"", "\"SaveVersion\":\"2\"");
        Assert.True(DataPlayer.IsOfNewer(text));
        Assert.False(DataPlayer.SetJson(text));
        Assert.Equal(1000, Gold);
    }
}
