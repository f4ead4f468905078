namespace Lanternhold;

/// <summary>As long as it is there, nights bring nobody but those whom its scene calls. A battle afterwards has its own again.</summary>
public sealed class QuietNights : Component
{
    readonly bool before = CheatService.noSpawnEnemy;

    public override void OnCreate() => CheatService.noSpawnEnemy = true;
    public override void OnDestroy() => CheatService.noSpawnEnemy = before;
}
