namespace Lanternhold;

/// <summary>A value with a button for less and one for more.</summary>
public sealed class Stepper : Panel
{
    [Field(Required = true)] public Text label = null!;
    [Field(Required = true)] public Button less = null!, more = null!;

    Func<string>? tell;

    /// <param name="change">Takes -1 or 1.</param>
    public void SetData(Func<string> tell, Action<int> change)
    {
        this.tell = tell;
        less.Clicked = () => change(-1);
        more.Clicked = () => change(1);
    }

    public override void OnFrame() { if (tell != null) label.text = tell(); }
}
