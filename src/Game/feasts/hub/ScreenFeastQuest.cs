namespace Lanternhold;

/// <summary>
/// The errands of a feast, a page for each list: <c>&lt;ScreenFeastQuest like="feast_errands" locations="MidAutumnDailyQuest,MidAutumnAchievement" /&gt;</c>
/// </summary>
public class ScreenFeastQuest : ScreenErrands
{
    [Field(Required = true)] public List<QuestLocation> locations = [];

    protected override (PlayerBaseQuest, string)[] Pages => [.. locations.Select(location => QuestService.All.First(list => list.Location == location)).Select(list => (list, list is PlayerLongQuest ? "long" : "today"))];
}
