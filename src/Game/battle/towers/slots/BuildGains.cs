namespace Lanternhold;

/// <summary>The name of a building, and what its next level brings: a picture and a number each. Seen while the hero stands at its build slot.</summary>
public sealed class BuildGains : Component
{
    const float apart = 1.3f;

    [Field(Required = true)] public WordsView title = null!;
    [Field(Required = true)] public List<PictureView> pictures = [];
    [Field(Required = true)] public List<WordsView> numbers = [];

    public void Show(BuildingDataContainer building)
    {
        title.text = Texts.Get("building", $"building_name_{building.UnitId}");
        var gains = BuildingGain.Of(building);
        var count = Math.Min(gains.Count, numbers.Count);
        for (var i = 0; i < count; i++) (pictures[i].picture, numbers[i].text) = (gains[i].Picture, gains[i].Text);
        for (var i = 0; i < numbers.Count; i++)
        {
            numbers[i].Object.SetActive(i < count);
            numbers[i].Object.LocalPosition.X = (i - (count - 1) / 2f) * apart + .2f;
        }
        Object.SetActive(true);
    }

    public void Hide() => Object.SetActive(false);
}
