namespace Lanternhold;

/// <summary>How something was obtained.</summary>
public enum PurchaseType { None = -1, Free = 0, Ads = 1, Currency = 2, IAP = 3 }
