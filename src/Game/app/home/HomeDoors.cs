namespace Lanternhold;

/// <summary>The doors on one side of home, in the order in which they open. Each belongs to a <see cref="Feature"/>.</summary>
public sealed class HomeDoors : Grid
{
    /// <summary>What is seen of a single column; more doors stand two in a line.</summary>
    const int rows = 6;

    [Field] public HomeSide side;
    [Field(Required = true)] public Template door = null!;
    /// <summary>Of doors that are open.</summary>
    [Field] public string doorColours = "";

    public override void OnCreate()
    {
        base.OnCreate();
        var there = Features.All.Where(feature => feature.Door?.Side == side && UILoader.CanOpen(feature.Window))
            .OrderBy(feature => feature.Door!.IsThere != null).ThenBy(feature => feature.Needs is { } type ? FeatureService.GetUnlockStage(type) : 0).ToList();
        foreach (var feature in there)
        {
            var (made, look) = (door.Create<FeatureDoor>(Object, active: false), feature.Door!);
            (made.screenKey, made.colours, made.comesAndGoes) = (feature.Window, doorColours, true);
            (made.drawing.picture, made.drawing.colours) = (look.Drawing, look.Colours);
            made.title.text = Texts.Get(look.Table, look.Key);
            look.Furnish?.Invoke(made);
            made.Object.SetActive(true);
        }
        if (columns == 1 && there.Count > rows) columns = 2;
    }
}
