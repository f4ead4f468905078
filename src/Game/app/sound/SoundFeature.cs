namespace Lanternhold;

/// <summary>Sounds of buttons, and the crowds that every battle knows.</summary>
sealed class SoundFeature : Feature
{
    public SoundFeature()
    {
        MeleeCrowds = [new(4, UnitTag.Clatter)];
        RangeCrowds = [new(3, UnitTag.Twang), new(6, UnitTag.Volley), new(3, UnitTag.Rumble)];
    }

    public override Task AtStart()
    {
        SoundManager.Initialize();
        return Task.CompletedTask;
    }
}
