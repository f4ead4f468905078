namespace Lanternhold;

public static partial class ModalKey { public const string Chances = "screen_chances"; }
