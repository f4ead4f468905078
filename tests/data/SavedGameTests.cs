/*
 * Plays out what happens to a player's saved data: it is changed through the services, then read
 * back as Preferences text or after a new start in the same folder. Each test has its own folder
 * from OwnFolder, and errors that the log reports are gathered so that a test can demand none or
 * exactly one. The tests go from plain saving to damage, transfer between devices, launches that
 * must not write, and a process killed while it trades. For the last, this assembly is run as a
 * second process, and FullPlayer holds the balances whose sum is checked.
 */
using System.Diagnostics;
using PlayerHome = Lanternhold.Engine.Home;

namespace Lanternhold.Tests;

public sealed class SavedGameTests : OwnFolder
{
    /// <summary>
    /// Holds only what was logged as Error, so a warning fails no test here. xUnit makes a new
    /// instance for each case, so it begins empty.
    /// </summary>
    readonly List<string> errors = [];

    public SavedGameTests()
    {
        // Listening begins before Start, so that errors from opening the save are gathered too.
        Log.Written += Listen;
        Start();
    }

    public override void Dispose()
    {
        // Log.Written is static: without the removal that follows, this instance would go on
        // hearing the tests after it.
        base.Dispose();
        Log.Written -= Listen;
    }

    void Listen(LogLevel level, string text) { if (level == LogLevel.Error) errors.Add(text); }

    /// <summary>
    /// Called again within a test, it stands for the next launch: what the test expects afterwards
    /// has to be found in the same folder.
    /// </summary>
    void Start()
    {
        Host.Start();
        Preferences.Open(folder);
    }

    static float Gold => MoneyService.GetMoney(MoneyType.Gold).number;

    /// <summary>Texts that older versions and other devices read.</summary>
    [Theory]
    [InlineData("PlayerSetting", """{"0":1.0,"1":1.0,"2":10,"3":1.0,"4":true,"5":true,"6":false,"7":true,"8":true}""")]
    [InlineData("PlayerTime", """{"0":0,"1":0,"2":-1,"3":false,"4":-1,"5":null,"7":0,"8":0,"9":0,"10":0,"11":0}""")]
    [InlineData("PlayerDailyReward", """{"dailyRewards":[]}""")]
    [InlineData("PlayerSpeedGameNew", """{"0":1}""")]
    [InlineData("PlayerMoney", """{"0":[{"0":0,"1":0,"2":0.0,"3":0,"4":0},{"0":0,"1":1,"2":0.0,"3":0,"4":0}],"EarnDict":{},"BuyDict":{},"SpentDict":{}}""")]
    public void A_new_player_is_saved_at_once(string key, string text)
    {
        DataPlayer.InitNew();
        // One step is enough for the text to be there; nothing is flushed by hand.
        Host.Step();
        Assert.Equal(text, Preferences.GetText(key));
    }

    [Fact]
    public void Everything_is_there_again_the_next_day()
    {
        MoneyService.AddOne(MoneyType.Gold, 100);
        MoneyService.SubOne(MoneyType.Gold, 30, "shop");
        MoneyService.AddDailyReward(new Reward(ResourceType.Card, 50104, 3, 2, 1));
        SettingService.SetSpeed(3);
        Start();
        // 100 earned less 30 spent leaves 70, and speed 3 is played at 1.8. The 30 is also booked
        // in SpentDict under 0, the number of Gold.
        Assert.Equal((70, 1.8f), (Gold, SettingService.GetRealSpeed()));
        Assert.Equal("""[{"resType":2,"resId":50104,"resNumber":3.0,"resRarity":2,"resLevel":1}]""", Json.Write(Player.Get<PlayerDailyReward>().dailyRewards));
        Assert.Equal("""{"0":30.0}""", Json.Write(Player.Get<PlayerMoney>().SpentDict));
    }

    /// <summary>What damage leaves in a record that can still be read.</summary>
    [Theory]
    [InlineData("""{"0":[null,{"0":0,"1":0,"2":7.0}],"EarnDict":null,"SpentDict":{"0":99999999999999999999999}}""", 7)]
    [InlineData("""{"0":null}""", 0)]
    [InlineData("""{"0":[{"0":0,"1":0,"2":1e39},{"0":0,"1":99999999999,"2":-5}]}""", 1e9f)]
    public void Nothing_and_too_much_are_put_right(string text, float gold)
    {
        Preferences.Set("PlayerMoney", text);
        // No new start is needed, as the balance follows the text just set. The null entry is
        // passed over and 7 is found; a missing list gives 0; 1e39 is beyond a float and ends at
        // the limit of 1e9.
        Assert.Equal(gold, Gold);
        MoneyService.SetEarnOrBuyMoney(MoneyType.Gold, 3, PurchaseType.Free);
        // Spending the whole balance must work, even when it is 0, although the dictionaries came
        // as null or with a number too large to hold.
        Assert.True(MoneyService.SubOne(MoneyType.Gold, gold));
        Assert.Empty(errors);
    }

    [Fact]
    public void A_damaged_part_is_taken_from_the_state_before()
    {
        MoneyService.AddOne(MoneyType.Gold, 70);
        Preferences.Flush();
        // The flush has put 70 into a good state, so the broken text after it can be replaced from
        // there. That counts as neither damage nor error.
        Preferences.Set("PlayerMoney", "{");
        Start();
        Assert.Equal(70, Gold);
        Assert.Empty(DataPlayer.TakeDamaged());
        Assert.Empty(errors);
    }

    [Theory]
    [InlineData("""{"0":[{"0":0,"1":0,"2":70.""")]
    [InlineData("""{"0":"much"}""")]
    [InlineData("null")]
    [InlineData("{}")]
    [InlineData("""{"dailyRewards":[{"0":7}]}""")]
    public void A_part_that_is_damaged_in_both_begins_anew_and_is_kept(string damaged)
    {
        SettingService.SetSpeed(2);
        Host.Step();
        Preferences.Set("PlayerMoney", damaged);
        // Two flushes are needed: the first writes the damage, and the second, caused by another
        // part, makes the state before it damaged as well. With one flush the balance could still
        // be recovered, as in the test above.
        Preferences.Flush();
        Preferences.Set("PlayerMail", "a letter");
        Preferences.Flush();
        Start();
        Assert.Equal(0, Gold);
        MoneyService.AddOne(MoneyType.Gold, 5);
        // Only the money is reported, with one error; the speed set before the damage must
        // survive.
        Assert.Equal([DataPlayerType.PlayerMoney], DataPlayer.TakeDamaged());
        Assert.Single(errors);

        Start();
        Assert.Equal((5, 2), (Gold, SettingService.GetSpeed()));
        Assert.Empty(DataPlayer.TakeDamaged());
        // The unreadable text stays under a key of its own, while the new balance of 5 is saved
        // under the usual one.
        Assert.Equal(damaged, Preferences.GetText("PlayerMoney" + DataPlayer.Damaged));
    }

    [Fact]
    public void Another_device_brings_everything_or_nothing()
    {
        // a part that this version does not have travels as it is
        Preferences.Set("PlayerMail", "letters of a newer version");
        MoneyService.AddOne(MoneyType.Gold, 100);
        // Each part is a text inside one JSON object, so its quotes are escaped. The replacements
        // below have to match them in that form.
        var all = DataPlayer.GetAllData();

        DataPlayer.ClearData();
        Assert.False(Preferences.Has("PlayerMail"));
        MoneyService.AddOne(MoneyType.Gold, 7);
        // Each of these spoils one thing: a number, the start of a part, the version, a list
        // holding only null, or the whole text. The balance of 7 and the missing letter show that
        // no other part got in first.
        Assert.False(DataPlayer.SetJson(all.Replace("\\\"2\\\":100.0", "\\\"2\\\":lots")));
        Assert.False(DataPlayer.SetJson(all.Replace("\"PlayerTime\":\"{", "\"PlayerTime\":\"null{")));
        Assert.False(DataPlayer.SetJson(all.Replace("\"SaveVersion\":\"1\"", "\"SaveVersion\":\"2\"")));
        Assert.False(DataPlayer.SetJson("""{"PlayerMoney": "{\"0\":[null]}"}"""));
        Assert.False(DataPlayer.SetJson(""));
        Assert.Equal(7, Gold);
        Assert.False(Preferences.Has("PlayerMail"));

        // a part with nothing in it, or with nothing of its own, keeps nobody from the others
        foreach (var nothing in (string[])["{}", "null", """{\"dailyRewards\":[]}"""])
        {
            // The balance differs in each pass, 8, 9 and then 10, so keeping it can't be mistaken
            // for a value from an earlier pass.
            MoneyService.AddOne(MoneyType.Gold, 1);
            var had = Gold;
            Assert.True(DataPlayer.SetJson($$"""{"PlayerMoney":"{{nothing}}","PlayerSpeedGameNew":"{\"0\":3}"}"""));
            Assert.Equal((had, 3), (Gold, SettingService.GetSpeed()));
            // Back to 1, so that the 3 in the next pass must have been brought again.
            SettingService.SetSpeed(1);
        }

        // it also brings the language that was spoken there
        SettingService.setting.SetLanguage(15);
        // The settings travel under a number here instead of their name and are still recognised,
        // which the language shows.
        Assert.True(DataPlayer.SetJson(all.Replace("{\"0\"", "{\"NextWeek\":\"{}\",\"0\"").Replace("\"PlayerSetting\"", "\"2\"")));
        Assert.Equal((100, "letters of a newer version", "en"), (Gold, Preferences.GetText("PlayerMail"), Texts.Language));
        // Compared as dictionaries, because the order of the parts doesn't matter.
        Assert.Equal(Json.Read<Dictionary<string, string>>(all), Json.Read<Dictionary<string, string>>(DataPlayer.GetAllData()));
    }

    [Fact]
    public void What_a_newer_game_has_saved_is_left_to_it()
    {
        Host.End();
        (var home, PlayerHome.Folder) = (PlayerHome.Folder, folder);
        var (file, text) = (Path.Combine(PlayerHome.Saves, "preferences.json"), $$"""{"PlayerMoney": "bags of it", "SaveVersion": {{DataPlayer.Version + 1}}}""");
        File.WriteAllText(file, text);
        // The exception is kept rather than asserted at once, so that the static folder is put
        // back before an assertion can end the test.
        var refusal = Record.Exception(() => Launch.Start());
        Host.End();
        PlayerHome.Folder = home;
        Assert.Contains(folder, Assert.IsType<NotSupportedException>(refusal).Message);
        Assert.Equal(text, File.ReadAllText(file));
    }

    [Fact]
    public void A_window_that_is_only_looked_at_leaves_the_save_alone()
    {
        Host.End();
        (var home, PlayerHome.Folder) = (PlayerHome.Folder, folder);
        var (file, text) = (Path.Combine(PlayerHome.Saves, "preferences.json"), """{"PlayerMoney": "{\"0\":{\"0\":7}}"}""");
        File.WriteAllText(file, text);
        Launch.Start(switches: ["--window", ModalKey.Shop]);
        Host.Run(2);
        var isOpen = UILoader.IsShowModal(ModalKey.Shop);
        Host.End();
        // Listed before the folder is put back, since Saves follows it. A single file means that
        // no copy was written beside the save either.
        var files = Directory.GetFiles(PlayerHome.Saves);
        PlayerHome.Folder = home;
        Assert.True(isOpen);
        Assert.Equal(file, Assert.Single(files));
        Assert.Equal(text, File.ReadAllText(file));
    }

    [Fact]
    public void Who_changes_something_without_saying_so_is_named_and_nothing_is_lost()
    {
        DataPlayer.InitNew();
        // This settles what InitNew changed, so the one error can only concern the list that is
        // altered next.
        Host.Step();
        Player.Get<PlayerBuildingSet>().buildingSetOwnedList.Add(3);
        Host.Step();
        Start();
        Assert.Contains("PlayerBuildingSet", Assert.Single(errors));
        Assert.Equal([3], Player.Get<PlayerBuildingSet>().buildingSetOwnedList);
    }

    /// <summary>A player who trades without a pause, killed in the middle: the sum of all balances never changes.</summary>
    [Fact]
    public void A_kill_in_the_middle_of_a_trade_leaves_both_sides_of_it()
    {
        Host.End();
        var trades = 0f;
        for (var kill = 0; kill < 8; kill++)
        {
            using var player = Process.Start(new ProcessStartInfo("dotnet", [typeof(SavedGameTests).Assembly.Location, "trade", folder]) { RedirectStandardOutput = true })!;
            // Waits for "ready", which comes after the first trade is flushed. Each round
            // therefore leaves at least one more star, however early the kill comes.
            player.StandardOutput.ReadLine();
            // The delays run from 0 to 35 ms, so that the kills fall at different moments of the
            // trading.
            Thread.Sleep(kill * 5);
            player.Kill();
            player.WaitForExit();

            Start();
            // Stars are left out because they only grow. Half a trade on disk would make the sum
            // differ by 1.
            Assert.Equal(FullPlayer.Wealth, MoneyService.playerMoney.dataList.Where(balance => balance.id != (int)MoneyType.CampaignStar).Sum(balance => balance.number));
            Assert.True(MoneyService.GetMoney(MoneyType.CampaignStar).number > trades);
            trades = MoneyService.GetMoney(MoneyType.CampaignStar).number;
            Host.End();
        }
        Assert.Empty(errors);
    }
}

/// <summary>A player who owns some of everything.</summary>
static class FullPlayer
{
    /// <summary>
    /// The stars count trades and so can't be traded; they are left out of Wealth for the same
    /// reason.
    /// </summary>
    static readonly MoneyType[] monies = [.. EnumService.Values<MoneyType>().Where(money => money is not (MoneyType.None or MoneyType.CampaignStar))];

    public static float Wealth => monies.Length * 1000;

    public static void Make()
    {
        foreach (var money in monies)
        {
            MoneyService.SetOne(money, 1000);
            MoneyService.SetEarnOrBuyMoney(money, 123456, PurchaseType.Free);
        }
        // modules of features, as large as they get
        foreach (var type in EnumService.Values<DataPlayerType>())
            if (!DataPlayer.Has(type)) Preferences.Set(type.ToString(), Json.Write(Enumerable.Range(0, 100).Select(id => new Resource(ResourceType.Item, id, 1))));
    }

    /// <summary>Gives one of a currency for one of another, each step; counts the trades in stars.</summary>
    internal static void TradeForEver(string folder)
    {
        Host.Start();
        Preferences.Open(folder);
        // Only a folder without stars is filled. Later rounds must go on from what the kill left,
        // or Make would cover up a loss.
        if (MoneyService.GetMoney(MoneyType.CampaignStar).number == 0) Make();
        for (var trade = 0; ; trade++)
        {
            // The second index runs seven times as fast, so the pairs keep changing. Trade 0 takes
            // and gives the same currency.
            var (from, to) = (monies[trade % monies.Length], monies[trade * 7 % monies.Length]);
            // Giving depends on taking: an empty balance then leaves the sum as it was.
            if (MoneyService.SubOne(from, 1)) MoneyService.AddOne(to, 1);
            MoneyService.AddOne(MoneyType.CampaignStar, 1);
            // Both sides and the star are changed before the step, so that they belong to one
            // state.
            Host.Step();
            if (trade != 0) continue;
            Preferences.Flush();
            Console.WriteLine("ready");
        }
    }
}
