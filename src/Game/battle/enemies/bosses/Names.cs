namespace Lanternhold;

public static partial class EventName { public static class Cheat { public static readonly Event BossCheatPhase = new("BossCheatPhase"); } }
