namespace Lanternhold;

public static partial class EventName { public static partial class Resources { public static readonly Event<FlyCoinData> CoinFly = new("CoinFly"); } }
