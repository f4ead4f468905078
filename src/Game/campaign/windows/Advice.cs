namespace Lanternhold;

/// <summary>After a defeat: what helps on this stage.</summary>
public sealed class Advice : Panel
{
    [Field(Required = true)] public Text words = null!;

    public override void OnCreate()
    {
        base.OnCreate();
        words.text = ModeService.ModeGamePlay.Names.GetReason() is { Length: > 0 } reason ? reason : LastNight.Advice() ?? ModeService.ModeGamePlay.Names.GetHint(ModeService.CurrentStage);
        Object.SetActive(words.text != "");
    }
}
