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

    /// <summary>Around the doors, a press still means their list, but for who is seen between them. Everything else means the land behind them.</summary>
    const float edge = 30;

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
        if (Object.GetAbove<ScrollView>() is { } list) list.Touch.Wants = pixel => IsAmongDoors(pixel, list.OnWindow);
    }

    bool IsAmongDoors(Vector2 pixel, Rect seen)
    {
        var all = default(Rect?);
        foreach (var door in Parts)
            if (door.Object.ActiveSelf) all = all is { } others ? Rect.Between(Vector2.Min(others.Min, door.OnWindow.Min), Vector2.Max(others.Max, door.OnWindow.Max)) : door.OnWindow;
        if (all is not { } doors || !doors.Grow(edge * Screen.Scale).Cut(seen).Contains(pixel)) return false;
        return Parts.Any(door => door.Object.ActiveSelf && door.OnWindow.Contains(pixel)) || Bystanders.IsAt?.Invoke(pixel) != true;
    }
}
