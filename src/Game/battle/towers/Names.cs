namespace Lanternhold;

public static partial class EventName
{
    public static class MapEditor
    {
        public static readonly Event<BuildingLinkingDelivery> AddOpenBuilding = new("AddOpenBuilding"), RemoveOpenBuilding = new("RemoveOpenBuilding");
        public static readonly Event<Unit> HighLightBuilding = new("HighLightBuilding");
        public static readonly Event LowLightBuilding = new("LowLightBuilding"), DeleteUnit = new("DeleteUnit");
    }
}
