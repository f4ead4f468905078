namespace Lanternhold;

/// <summary>Sounds of buttons, and the crowds that every battle knows.</summary>
sealed class SoundFeature : Feature
{
    public SoundFeature()
    {
        MeleeCrowds = [new(4, 21001, 21002, 21003, 11001, 11002, 11009)];
        RangeCrowds = [new(3, 22001), new(6, 12001, 12003, 12004), new(3, 12005)];
    }

    public override Task AtStart()
    {
        SoundManager.Initialize();
        return Task.CompletedTask;
    }
}
