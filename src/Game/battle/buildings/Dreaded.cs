namespace Lanternhold;

/// <summary>Whom of tonight's guests a building frightens: <see cref="Dread"/>. Its sign and its sheet show it, so that each morning asks for something else.</summary>
public static class Dreaded
{
    /// <summary>The boss, or the most frequent of them, by day; 0 for nobody.</summary>
    public static int By(BuildingDataContainer building) => Most(building).Guest;

    /// <summary>Whom its sheet tells of: a boss who comes soon, for whom there is silver to save, rather than tonight's guests.</summary>
    public static int Before(BuildingDataContainer building) => Next.Boss is not 0 and var boss && UnitTags.DreadOf(boss) is { } dread && building.Is(dread) ? boss : By(building);

    public static int Many(BuildingDataContainer building) => Most(building).Many;

    /// <summary>How many they are, and a little more the nearer it stands to their road.</summary>
    public static float Weight(BuildingDataContainer building) => Most(building) is { Guest: not 0 } most ? (U.IsBoss(most.Guest) ? crowd : most.Many) + 1 / (1 + most.Far) : 0;

    /// <summary>So many others matter no more than a boss.</summary>
    const float crowd = 1000;

    /// <summary>On so many mornings before his own one a boss is told already: there is silver to save for what he dreads.</summary>
    const int ahead = 2;

    /// <summary>The boss who comes next, and in how many nights after this one; 0 for nobody.</summary>
    public static (int Boss, int Nights) Next => ModeService.GetCurrentWorldMapConfig() is not { } map ? default
        : Enumerable.Range(1, ahead).Select(nights => (map.GetSpawnData(ModeService.CurrentWave + nights)?.enemies.FirstOrDefault(static one => U.IsBoss(one.enemyId))?.enemyId ?? 0, nights)).FirstOrDefault(static one => one.Item1 != 0);

    static (int Guest, int Many, float Far) Most(BuildingDataContainer building) => BattleManager.IsNight || !ModeService.CheckCondition(ModeCondition.ShowEnemyIndicator) ? default
        : EnemyIndicatorService.ListCluster.Where(road => Meets(building, road)).SelectMany(static road => road.Coming, static (road, guest) => (Road: road, Guest: guest))
            .Where(one => UnitTags.DreadOf(one.Guest.enemyId) is { } kind && building.Is(kind)).GroupBy(static one => one.Guest.enemyId)
            .Select(kind => (kind.Key, kind.Sum(static one => one.Guest.SpawnNumber), kind.Min(one => Vector2.Distance(one.Road.centerPosition, building.UnitTransform.Position))))
            .OrderByDescending(static kind => U.IsBoss(kind.Key)).ThenByDescending(static kind => kind.Item2).FirstOrDefault();

    /// <summary>Who comes from farther round the keep than a sixth of the way passes by: the cosine of that.</summary>
    const float beside = .5f;

    /// <summary>Whatever it is, unless it is a gate by which nobody comes tonight. Where no road is announced, all of them may be.</summary>
    public static bool IsOnTheirWay(BuildingDataContainer building) => EnemyIndicatorService.GetListActiveCluster() is var roads && (roads.Count == 0 || roads.Exists(road => Meets(building, road)));

    /// <summary>A gate frightens only those who come from its side of the keep.</summary>
    static bool Meets(BuildingDataContainer building, IndicatorCluster road) =>
        !building.Is(UnitTag.Gate) || Vector2.Dot(Vector2.Normalize(building.UnitTransform.Position - ModeService.CenterPoint), Vector2.Normalize(road.centerPosition - ModeService.CenterPoint)) > beside;

    /// <summary>What somebody dreads, and what that is worth, in a short sentence; none for who fears nothing.</summary>
    public static string? Words(int guest) => UnitTags.DreadOf(guest) is not { } kind ? null
        : Texts.Get("unit", $"unit_{guest}_dreads" is var own && Texts.Find("unit", own) != null ? own : $"dreads_{kind}", U.FormatPercent(Dread.Weight - 1));

    /// <summary>On the sheet of the building itself, which has one line for it.</summary>
    public static string Here(int guest) => !U.IsBoss(guest) ? Words(guest)!
        : $"{(Next is ( > 0, var nights) ? Soon(nights) : "")} {Texts.Get("unit", "dreads_this", Texts.Get("unit", $"unit_{guest}"), U.FormatPercent(Dread.Weight - 1))}".Trim();

    static string Soon(int nights) => Texts.Get("unit", nights == 1 ? "comes_tomorrow" : "comes_later", nights);

    /// <summary>Who comes on one of the next days, and what he has to fear: which building that means, the player finds out himself until his own morning.</summary>
    public static (string Words, int Boss)? Foretold => Next is ( > 0 and var boss, var nights) ? ($"{Soon(nights)} {Texts.Get("unit", $"unit_{boss}")}! {Texts.Find("unit", $"unit_{boss}_fears")}", boss) : null;

    /// <summary>Beside the face that looks out where it was pressed: who that is, and what he hates there. Right beside it one presses the price, or the ground.</summary>
    public static void Tell(Vector2 at)
    {
        const float seconds = 4;
        var pixel = Camera.ToWindow(at);
        foreach (var sign in PressedThings.Signs)
            if (sign.guest.OnWindow is { Width: > 0 } face && Vector2.Distance(face.Centre, pixel) < face.Width / 2 && By(sign.data!) is > 0 and var guest)
                TooltipView.Show(face, Texts.Get("unit", $"unit_{guest}"), Words(guest)!, seconds);
    }

    /// <summary>What is special about somebody, and what helps against him: what he dreads, or the answer to a boss's trick.</summary>
    public static string About(int guest) => $"{Manner(guest)} {Words(guest)}".Trim();

    /// <summary>The same without what he dreads.</summary>
    public static string Manner(int guest) => $"{Texts.Get("unit", $"unit_{guest}_des")} {(U.IsBoss(guest) && !U.IsGuildBoss(guest) ? BossTrick.Answer(guest) : "")}".Trim();

    /// <summary>The same for the window of a boss, with the picture of such a building.</summary>
    public static BossFact? Fact(int boss) => UnitTags.DreadOf(boss) is { } kind && UnitTags.All(kind)[0] is var building
        ? new($"{BuildingService.GetIconBuildingPath()}{building}_0", Texts.Get("building", $"building_name_{building}"), Words(boss)!) : null;
}
