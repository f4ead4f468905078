namespace Lanternhold;

/// <summary>The picture behind a victory: those who came, now asleep, with a beaten boss in their middle, or two; in the campaign in the country of the map.</summary>
public sealed class VictoryPicture : Group
{
    /// <summary>The country, and once more beside it for wide windows.</summary>
    [Field(Required = true)] public Figure land = null!, beside = null!;
    /// <summary>The bed with a few of everybody, and an empty one with its places from left to right.</summary>
    [Field(Required = true)] public Element sleepers = null!, bed = null!, places = null!;

    /// <summary>Where a boss lies.</summary>
    const int middle = 2;

    /// <summary>What lies below the country of each map.</summary>
    static readonly Tint[] grounds = [.. ((string[])["#80B544", "#4D8950", "#D4A969", "#C7D9F0", "#6F3642", "#806FB1"]).Select(Tint.Parse)];

    public override void OnCreate()
    {
        base.OnCreate();
        PutToBed([.. LastNight.Came]);
        var map = WorldMapService.MapId(ModeService.CurrentStage);
        if (ModeService.ModeType != ModeType.Campaign || map > grounds.Length) return;
        land.rig = beside.rig = $"view-{map}";
        beside.Object.SetActive(true);
        if (Object.Parent?.Get<Veil>() is { } behind) behind.colour = grounds[map - 1];
    }

    /// <summary>Those who came that night, as often as there is room; some have no head that a pillow would hold.</summary>
    void PutToBed(int[] came)
    {
        static string Nap(int guest) => $"nap-{guest}";
        var (bosses, others) = (came.Where(U.IsBoss).Select(Nap).Where(Rigs.Exists).ToArray(), came.Where(static guest => !U.IsBoss(guest)).Select(Nap).Where(Rigs.Exists).ToArray());
        if (others.Length == 0) return;
        sleepers.Object.SetActive(false);
        bed.Object.SetActive(true);
        var last = bosses.TakeLast(2).ToArray();
        foreach (var (place, child) in places.Object.Children.Index())
            child.Get<Figure>()!.rig = last.ElementAtOrDefault(place - middle) ?? others[place % others.Length];
    }
}
