namespace Lanternhold;

public static partial class EventName
{
    public static class MapEditor
    {
        public const string
            DeleteUnit = "DeleteUnit", AddOpenBuilding = "AddOpenBuilding", RemoveOpenBuilding = "RemoveOpenBuilding",
            HighLightBuilding = "HighLightBuilding", LowLightBuilding = "LowLightBuilding";
    }
}
