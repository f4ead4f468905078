namespace Lanternhold.Bench;

/// <summary>Saving a player who owns some of everything: within a step, and all of it with the wait for the disk.</summary>
static class SaveBench
{
    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("lanternhold").FullName;
        Host.Start();
        Preferences.Open(folder);
        foreach (var money in EnumService.Values<MoneyType>())
        {
            MoneyService.SetOne(money, 1000);
            MoneyService.SetEarnOrBuyMoney(money, 123456, PurchaseType.Free);
        }
        // modules of features that keep long lists
        foreach (var type in EnumService.Values<DataPlayerType>())
            if (!DataPlayer.Has(type)) Preferences.Set(type.ToString(), Json.Write(Enumerable.Range(0, 100).Select(id => new Resource(ResourceType.Item, id, 1))));
        Preferences.Flush();
        Measure.Print("save_file_kb", new DirectoryInfo(folder).GetFiles().Max(file => file.Length) / 1024);

        Measure.Print("step_with_a_coin_ms", () =>
        {
            MoneyService.AddOne(MoneyType.Gold, 1);
            Host.Step();
        });
        Measure.Print("save_full_player_ms", () =>
        {
            MoneyService.AddOne(MoneyType.Gold, 1);
            EventManager.Emit(EventName.ApplicationStatus.Pause);
        }, 50);
        Host.End();
        Directory.Delete(folder, recursive: true);
    }
}
