namespace Lanternhold;

public static partial class EventName { public static partial class Ui { public static readonly Event ResearchSuccess = new("ResearchSuccess"); } }
public static partial class ModalKey { public const string BuildingResearch = "screen_building_research"; }
