namespace Lanternhold;

public static partial class EventName { public static class Cheat { public const string BossCheatPhase = "BossCheatPhase"; } }
