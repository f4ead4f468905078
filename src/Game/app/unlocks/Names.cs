namespace Lanternhold;

public static partial class EventName { public static class Feature { public static readonly Event UnlockFeature = new("UnlockFeature"), PopUnlockFeature = new("PopUnlockFeature"); } }
public static partial class ModalKey { public const string NotiUnlockFeature = "screen_noti_unlock_feature"; }
