namespace Lanternhold.Tests;

public sealed class AfterKeepTests
{
    [Theory, InlineData(101005, 1), InlineData(102005, 1), InlineData(105005, 1), InlineData(105005, 2)]
    public void The_sheet_of_the_keep_shows_what_can_be_built_once_it_has_grown(int stage, int level)
    {
        using var battle = Battle.Start(stage, waves: true);
        Town.Grow(level);
        battle.Run(.5f);
        var (keep, shown, before) = (BuildingService.Keep!, AfterKeep.Of(BuildingService.Keep!), Open());
        battle.Build(keep.UnitId, level + 1);
        battle.Run(.5f);
        Assert.NotEmpty(shown);
        Assert.Equal(Told(Open().Except(before).CountBy(static one => one.UnitId)), Told(shown.GroupBy(static kind => kind.UnitId).Select(static kind => KeyValuePair.Create(kind.Key, kind.Sum(static one => one.Many)))));

        static string Told(IEnumerable<KeyValuePair<int, int>> kinds) => string.Join(' ', kinds.OrderBy(static kind => kind.Key));

        // on the last morning only what the silver is enough for, too
        ModeService.SetWave(ModeService.GetMaxWave() - 1);
        EconomyInGameService.SetCoin(keep.Price);
        Assert.Empty(AfterKeep.Of(keep));

        List<BuildingDataContainer> Open() => [.. BuildingService.buildingDict.Values.Where(one => one != BuildingService.Keep && BuildingService.IsOpen(one))];
    }
}
