namespace Lanternhold;

/// <summary>What a floor of the pumpkin mine that is thrown in the workshop may have.</summary>
[Content("Collection/events/halloween/halloween_mining_random_config")]
public sealed class HMC_RandomCollection { public HMC_RandomData1[] listRandomData = []; }

/// <summary>One of these kinds, so many times.</summary>
public sealed class HMC_RandomData1
{
    public HalloweenMiningCellType[] listRandomCellType = [];

    /// <summary>From the first on, and less than the second.</summary>
    public int minSpawnCount, maxSpawnCount;
}

/// <summary>Floors of the pumpkin mine for a spreadsheet.</summary>
public static class HMC_Service
{
    /// <summary>Stands for the floor until somebody gives it a number.</summary>
    const int anyLevel = 666;

    public static void ShowNewMiningLevelConfig(List<HalloweenMiningCellData> listLevelCellConfig)
    {
        if (listLevelCellConfig.Count == 0) throw new FormatException("Chưa spawn level");
        ShowCsvInExcel(ToCsv(listLevelCellConfig), "halloween_mining_level_config");
    }

    public static string ToCsv(List<HalloweenMiningCellData> cells) =>
        "level,position_id,cell_type\n" + string.Concat(cells.Select(static (cell, index) => $"{(index == 0 ? anyLevel : "")},{cell.positionId},{(int)cell.cellType}\n"));

    /// <summary>Writes a table to a file of its own and opens that with whatever the system has for it.</summary>
    static void ShowCsvInExcel(string csvString, string baseName)
    {
        var path = Path.Combine(Path.GetTempPath(), $"{baseName}_{TimeUtils.ToDate(TimeService.GetCurrentTime()):yyyyMMdd_HHmmss}.csv");
        try { File.WriteAllText(path, csvString); }
        catch (Exception cause) when (cause is IOException or UnauthorizedAccessException) { throw new FormatException($"{path} can't be written: {cause.Message}"); }
        Log.Info($"CSV file created: {path}");
        UILoader.ShowNotification(path);
        Host.OpenFile(path);
    }
}
