namespace Lanternhold;

public static partial class ModalKey { public const string MiniMap = "screen_mini_map"; }
