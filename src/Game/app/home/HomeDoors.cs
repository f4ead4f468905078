namespace Lanternhold;

/// <summary>
/// Doors of one kind, in the order in which they open. Each belongs to a <see cref="Feature"/>. At home there is room for few, so that the country is
/// free to see: what is new comes first, and else the same that he has learned to find there; the last one leads to all others.
/// </summary>
public sealed class HomeDoors : Grid
{
    [Field] public HomeSide side;
    [Field(Required = true)] public Template door = null!;
    /// <summary>Of doors that are open.</summary>
    [Field] public string doorColours = "";
    /// <summary>So many there are at a time; 0 for all.</summary>
    [Field] public int most;

    List<FeatureDoor> doors = [];
    FeatureDoor? others;

    public override void OnCreate()
    {
        base.OnCreate();
        doors = Features.All.Where(feature => feature.Door?.Side == side && UILoader.CanOpen(feature.Window))
            .OrderBy(feature => feature.Door!.IsThere != null).ThenBy(feature => feature.Needs is { } type ? FeatureService.GetUnlockStage(type) : int.MaxValue).Select(Make).ToList();
        if (most > 0) others = Make(Features.Behind(ModalKey.More)!);
        // after each of them has looked for itself
        NewsButton.Listen(Choose, WhileAlive);
        Choose();
    }

    FeatureDoor Make(Feature feature)
    {
        var (made, look) = (door.Create<FeatureDoor>(Object, active: false), feature.Door!);
        (made.screenKey, made.colours, made.row) = (feature.Window, doorColours, this);
        (made.drawing.picture, made.drawing.colours) = (look.Drawing, look.Colours);
        made.title.text = Texts.Get(look.Table, look.Key);
        look.Furnish?.Invoke(made);
        made.Object.SetActive(true);
        return made;
    }

    void Choose()
    {
        var due = doors.FindAll(static door => door.IsDue);
        var isFull = most > 0 && due.Count(static door => !door.IsLocked) > most;
        var seen = due.OrderBy(static door => door.IsLocked ? 2 : door.IsNew ? 0 : 1).Take(isFull ? most - 1 : most > 0 ? most : due.Count).ToHashSet();
        foreach (var door in doors) door.Object.SetActive(seen.Contains(door));
        if (others == null) return;
        others.Object.SetActive(isFull);
        others.CallFor(due.FindAll(door => !seen.Contains(door)));
    }
}
