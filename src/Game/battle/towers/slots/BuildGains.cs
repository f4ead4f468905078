using static Lanternhold.EnumBase;

namespace Lanternhold;

/// <summary>The name of a building, and what its next level brings: a picture and a number each. Seen while the hero stands at its build slot.</summary>
public sealed class BuildGains : Component
{
    static readonly (string Picture, Func<StraitInfo, float> Value)[] kinds =
    [
        ("heal", form => form.GetStat(BuildingStatTypeInCsv.Hp)),
        ("stat-attack", form => form.GetStat(BuildingStatTypeInCsv.Attack)),
        ("people", form => form.numberSpawn),
        ("silver", form => form.GetStat(BuildingStatTypeInCsv.Income)),
    ];

    const float apart = 1.3f;

    [Field(Required = true)] public WordsView title = null!;
    [Field(Required = true)] public List<PictureView> pictures = [];
    [Field(Required = true)] public List<WordsView> numbers = [];

    public void Show(BuildingDataContainer building)
    {
        title.text = Texts.Get("building", $"building_name_{building.UnitId}");
        var next = BuildingService.GetBuildingStatConfig(BuildingSetService.CurrentSet(), building.UnitId, building.Level + 1).straitInfo;
        var form = Array.Find(next, f => f.indexStrait == building.buildingData.GetStraitWithLevel(building.Level)) ?? next.FirstOrDefault();
        var count = 0;
        foreach (var (picture, value) in kinds)
        {
            var gain = form == null ? 0 : MathF.Round(value(form) - (building.Strait is { } now ? value(now) : 0));
            if (gain <= 0 || count == numbers.Count) continue;
            (pictures[count].picture, numbers[count].text) = (picture, $"+{gain}");
            count++;
        }
        for (var i = 0; i < numbers.Count; i++)
        {
            numbers[i].Object.SetActive(i < count);
            numbers[i].Object.LocalPosition.X = (i - (count - 1) / 2f) * apart + .2f;
        }
        Object.SetActive(true);
    }

    public void Hide() => Object.SetActive(false);
}
