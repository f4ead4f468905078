namespace Lanternhold;

/// <summary>Shows how many of its characters a field holds; nothing for a field without a limit.</summary>
public sealed class CountCharInText : Text
{
    [Field(Required = true)] public InputField inputField = null!;

    (int, int) count = (-2, 0);

    public override void OnFrame()
    {
        var shown = inputField.limit == 0 ? (-1, 0) : (inputField.text.Length, inputField.limit);
        if (shown == count) return;
        count = shown;
        text = inputField.limit == 0 ? "" : $"{shown.Item1}/{shown.Item2}";
    }
}
