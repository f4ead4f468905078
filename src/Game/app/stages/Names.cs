namespace Lanternhold;

public static partial class EventName
{
    public static partial class WorldMap
    {
        public static readonly Event<int> PassedMap = new("PassedMap"), PassedMapWithStage = new("PassedMapWithStage");
        public static readonly Event PassedStage = new("PassedStage");
    }
}
