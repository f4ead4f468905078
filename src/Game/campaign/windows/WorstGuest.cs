namespace Lanternhold;

/// <summary>After a victory that cost a star: who took the light of the keep.</summary>
public sealed class WorstGuest : Text
{
    public override void OnCreate()
    {
        base.OnCreate();
        text = LastNight.Worst();
        Object.SetActive(text != "");
    }
}
