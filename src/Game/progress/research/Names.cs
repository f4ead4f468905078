namespace Lanternhold;

public static partial class EventName { public static partial class Ui { public const string ResearchSuccess = "ResearchSuccess"; } }
public static partial class ModalKey { public const string BuildingResearch = "screen_building_research"; }
