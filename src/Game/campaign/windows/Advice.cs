namespace Lanternhold;

/// <summary>After a defeat: what helps on this stage.</summary>
public sealed class Advice : Panel
{
    [Field(Required = true)] public Text words = null!;

    public override void OnCreate()
    {
        base.OnCreate();
        Object.SetActive(ModeService.ModeType == ModeType.Campaign);
        words.text = LastNight.Advice() ?? Texts.Get("world_map", $"hint_{WorldMapService.StageDifficultyOriginId(ModeService.CurrentStage)}");
    }
}
