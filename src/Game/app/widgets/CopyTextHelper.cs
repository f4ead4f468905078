namespace Lanternhold;

/// <summary>A button that copies a text for other programs: an id, a code.</summary>
public sealed class CopyTextHelper : Button
{
    [Field(Required = true)] public Text source = null!;

    public override void OnCreate()
    {
        base.OnCreate();
        Clicked += () =>
        {
            Clipboard.Write(source.text);
            UILoader.ShowNotification("common", "copied");
        };
    }
}
