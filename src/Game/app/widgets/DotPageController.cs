namespace Lanternhold;

/// <summary>A dot for each page of a view that turns pages, the current one lit.</summary>
public sealed class DotPageController : Row
{
    [Field] public Tint disableColor = Tint.Parse("#5D6488"), enableColor = Tint.Parse("#FFC436");
    [Field] public float dotSize = 24;

    public void InitDot(int number)
    {
        while (Object.Children.Count > 0) Object.Children[^1].Destroy();
        for (var i = 0; i < number; i++)
        {
            var dot = new SceneObject("dot", Object).Add<Image>();
            (dot.Shown, dot.width, dot.height) = (Pictures.Disc, dotSize, dotSize);
        }
        UpdateDot(0);
    }

    public void UpdateDot(int currentDot)
    {
        for (var i = 0; i < Object.Children.Count; i++) Object.Children[i].Get<Image>()!.tint = i == currentDot ? enableColor : disableColor;
    }
}
