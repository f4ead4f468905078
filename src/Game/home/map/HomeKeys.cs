namespace Lanternhold;

/// <summary>For who plays with keys: Space stands at whomever it greets, and Tab beside the doors to which it leads.</summary>
public sealed class HomeKeys : Component
{
    /// <summary>World units below somebody's feet, and below his title.</summary>
    const float feet = .1f, title = .95f;

    [Field(Required = true)] public KeyAim space = null!, tab = null!;

    public override void OnLateFrame()
    {
        var isOn = Input.IsByKeys && Ui.Marked == null && !UILoader.IsCovered && UILoader.IsNoModalShowed();
        var unit = isOn && Rider.Position is { } hero ? Scenes.Find<HomeUnits>()?.Nearest(hero) : null;
        (space.opacity, tab.opacity) = (unit == null ? 0 : 1, isOn ? 1 : 0);
        if (unit != null) space.WindowPosition = Camera.ToWindow(unit.Object.Position - new Vector2(0, unit.Data.Title == "" ? feet : title));
    }
}
