namespace Lanternhold;

/// <summary>What the player sees between two battles: the keep at dusk, and all ways that lead from it.</summary>
public sealed class ScreenMainMenu : ScreenCommon;
