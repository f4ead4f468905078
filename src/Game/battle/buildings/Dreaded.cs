namespace Lanternhold;

/// <summary>Whom of tonight's guests a building frightens: <see cref="Dread"/>. Its sign and its sheet show it, so that each morning asks for something else.</summary>
public static class Dreaded
{
    /// <summary>The most frequent of them, by day; 0 for nobody. On the day of a boss whom something makes sleepy, signs tell of him alone.</summary>
    public static int By(BuildingDataContainer building) => BattleManager.IsNight || ShyGuests.IsTheirDay || !ModeService.CheckCondition(ModeCondition.ShowEnemyIndicator) ? 0
        : EnemyIndicatorService.ListCluster.Where(road => Meets(building, road)).SelectMany(static road => road.Coming).Where(guest => UnitTags.DreadOf(guest.enemyId) is { } kind && building.Is(kind))
            .GroupBy(static guest => guest.enemyId, static guest => guest.SpawnNumber).MaxBy(static guests => guests.Sum())?.Key ?? 0;

    /// <summary>A gate frightens only those who come from its side of the keep.</summary>
    static bool Meets(BuildingDataContainer building, IndicatorCluster road) =>
        !building.Is(UnitTag.Gate) || Vector2.Dot(building.UnitTransform.Position - ModeService.CenterPoint, road.centerPosition - ModeService.CenterPoint) > 0;

    /// <summary>What somebody dreads, and what that is worth, in a short sentence; none for who fears nothing.</summary>
    public static string? Words(int guest) => UnitTags.DreadOf(guest) is { } kind ? Texts.Get("unit", $"dreads_{kind}", $"{(Dread.Weight - 1) * 100:0}\u00a0%") : null;

    /// <summary>Beside the face that looks out where it was pressed: who that is, and what he hates there.</summary>
    public static void Tell(Vector2 at)
    {
        const float seconds = 4, finger = 12;
        var pixel = Camera.ToWindow(at);
        foreach (var sign in PressedThings.Signs)
            if (sign.GuestOnWindow is { Width: > 0 } face && face.Grow(finger * Screen.Scale).Contains(pixel) && By(sign.data!) is > 0 and var guest)
                TooltipView.Show(face, Texts.Get("unit", $"unit_{guest}"), Words(guest)!, seconds);
    }

    /// <summary>What is special about somebody, and what he dreads.</summary>
    public static string About(int guest) => $"{Texts.Get("unit", $"unit_{guest}_des")} {Words(guest)}".TrimEnd();
}
