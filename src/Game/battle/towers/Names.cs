namespace Lanternhold;

public static partial class EventName
{
    public static class MapEditor
    {
        public static readonly Event<BuildingLinkingDelivery>
            DeleteUnit = new("DeleteUnit"), AddOpenBuilding = new("AddOpenBuilding"), RemoveOpenBuilding = new("RemoveOpenBuilding");
        public static readonly Event<Unit> HighLightBuilding = new("HighLightBuilding"), LowLightBuilding = new("LowLightBuilding");
    }
}
