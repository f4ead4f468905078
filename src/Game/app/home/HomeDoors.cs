namespace Lanternhold;

/// <summary>
/// Doors of one kind, in the order in which they open. Each belongs to a <see cref="Feature"/>. At home there is room for few, so that the country is
/// free to see: the first one, and one that leads to all others. So each is always where he has learned to find it.
/// </summary>
public sealed class HomeDoors : Grid
{
    [Field] public HomeSide side;
    [Field(Required = true)] public Template door = null!;
    /// <summary>Of doors that are open.</summary>
    [Field] public string doorColours = "";
    /// <summary>There is room for the first one, and for one to all others.</summary>
    [Field] public bool isShort;

    List<FeatureDoor> doors = [];
    FeatureDoor? others;

    public override void OnCreate()
    {
        base.OnCreate();
        doors = Features.All.Where(feature => feature.Door?.Side == side && UILoader.CanOpen(feature.Window))
            .OrderBy(feature => feature.Door!.IsThere != null).ThenBy(feature => feature.Needs is { } type ? FeatureService.GetUnlockStage(type) : int.MaxValue).Select(Make).ToList();
        if (isShort) others = Make(Features.Behind(ModalKey.More)!);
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
        var (first, more) = (isShort ? 1 : doors.Count, doors.Skip(1).Where(static door => door.IsDue).ToList());
        foreach (var (place, door) in doors.Index()) door.Object.SetActive(door.IsDue && place < first);
        if (others == null) return;
        // the way to the map lies beside the battle, too
        others.Object.SetActive(more.Count(static door => !door.IsLocked) > 1);
        others.CallFor(more);
    }
}
