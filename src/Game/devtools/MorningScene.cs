namespace Lanternhold;

/// <summary>The last morning of a stage, with a town that has grown and silver for all of it: <c>./play --scene Morning --stage 101005</c>, with <c>--only 2</c> one that is higher.</summary>
public sealed class MorningScene : LastDayScene
{
    [Scene("Morning")] static void Open() => Open<MorningScene>();

    protected override Task Play(int last)
    {
        Town.GoTo(last);
        Town.Grow(Scenery.Only ?? 1);
        // all others grow once the keep has
        BuildingService.Keep?.logic.UpgradeSuccess(0);
        EconomyInGameService.SetCoin(999);
        return Task.CompletedTask;
    }
}
