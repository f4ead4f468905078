namespace Lanternhold;

public static partial class EventName { public static partial class Ui { public static readonly Event ResearchSuccess = new("ResearchSuccess"); } }

public static partial class ModalKey
{
    public const string BuildingResearch = "screen_building_research", BuildingResearchInfo = "screen_building_research_info", TroopPopupInfo = "screen_troop_popup_info", ResearchNext = "screen_research_next",
        ResearchPackTeam = "screen_building_research_pack_team", ResearchPackElite = "screen_building_research_pack_elite_researcher",
        ResearchPackAuto = "screen_building_research_pack_auto";
}
