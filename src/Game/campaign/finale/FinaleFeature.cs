namespace Lanternhold;

/// <summary>Who has lit every stage of a difficulty comes home to a country full of lamps, once for each.</summary>
sealed class FinaleFeature : Feature
{
    public FinaleFeature()
    {
        Turn = HomeTurn.Finale;
        Window = ModalKey.AllLit;
        Preview(static () => new AllLitProperty(Difficulty.Easy));
    }

    public override Task<bool> Ask()
    {
        if (WorldMapService.NewlyLit is not { } difficulty) return Task.FromResult(false);
        UILoader.ShowModal(ModalKey.AllLit, new AllLitProperty(difficulty)).Forget("The lit country");
        return Task.FromResult(true);
    }
}
