namespace Lanternhold;

public static partial class ModalKey { public const string Quest = "screen_quest"; }
