namespace Lanternhold;

public static partial class ModalKey { public const string Wheel = "screen_lucky_wheel"; }
