namespace Lanternhold;

/// <summary>What the five places stand on. In a wide window it is only as long as those that there are by now: the country goes on beside it.</summary>
public sealed class PlacesPlate : Panel
{
    const float edges = 120;

    [Field(Required = true)] public Row places = null!;

    public override void OnFrame()
    {
        if (Wide.IsNow) width = edges + places.Object.Children.Where(static place => place.ActiveSelf).Sum(static place => place.Get<Element>()!.width);
    }
}
