namespace Lanternhold;

public static partial class EventName
{
    public static partial class Shop
    {
        /// <summary>Something may wait at home that opens by itself.</summary>
        public static readonly Event CheckAutoShowOffer = new("CheckAutoShowOffer");
    }
}
