namespace Lanternhold;

/// <summary>
/// Of each kind of building that he dreads a boss says why, and the player finds out which one that is. He knows the answer when he has put silver into one since he heard the riddle,
/// when he has asked for it, and after that boss's night. Whatever shows a boss's face asks here.
/// </summary>
public static class Riddles
{
    public static bool IsKnown(int boss, UnitTag kind) => Player.Get<PlayerBosses>().told.Contains(Key(boss, kind));

    /// <summary>The same of something that may be about some kinds. What is about none of his own he shows with the last answer.</summary>
    public static bool IsKnown(int boss, Func<UnitTag, bool> isAbout)
    {
        var kinds = UnitTags.DreadsOf(boss);
        return (kinds.Any(isAbout) ? kinds.Where(isAbout) : kinds).All(kind => IsKnown(boss, kind));
    }

    /// <summary>The riddle itself.</summary>
    public static string Words(int boss, UnitTag kind) => Texts.Get("unit", $"unit_{boss}_dreads_{kind}");

    public static void Tell(int boss, UnitTag kind)
    {
        if (IsKnown(boss, kind)) return;
        Player.Change<PlayerBosses>().told.Add(Key(boss, kind));
        EventGamePlayManager.Emit(EventName.GamePlay.Building.RiddleTold);
    }

    /// <summary>The window of a boss names what is owned of it: whoever has read that knows.</summary>
    public static void TellOwned(int boss)
    {
        foreach (var kind in UnitTags.DreadsOf(boss)) if (BossActs.Best(kind) != null) Tell(boss, kind);
    }

    /// <summary>The answers that were missing until the end of this night: from now on they are known, as all others of its boss. What was there has told itself by what it did, also if it lies in ruins.</summary>
    public static List<(BuildingDataContainer Building, string Riddle)> TellRest()
    {
        List<(BuildingDataContainer, string)> rest = [];
        foreach (var boss in ModeService.Bosses)
            foreach (var kind in UnitTags.DreadsOf(boss))
            {
                var all = BuildingService.buildingDict.Values.Where(one => one.Is(kind)).ToList();
                if (!IsKnown(boss, kind) && !all.Exists(static one => one.IsBuilt) && all.MinBy(static one => one.UnitId) is { } answer) rest.Add((answer, Words(boss, kind)));
                Tell(boss, kind);
            }
        return rest;
    }

    /// <summary>What a boss who is expected says of a building as somebody finds an answer with it; null where that is none, or is known.</summary>
    public static (int Boss, string Words)? Solve(BuildingDataContainer built)
    {
        foreach (var boss in ModeService.Bosses.Append(Dreaded.Next.Boss))
            if (Dreaded.Of(built, boss) is { } kind && !IsKnown(boss, kind))
            {
                Tell(boss, kind);
                return (boss, Words(boss, kind).Replace('.', '!'));
            }
        return null;
    }

    /// <summary>Twins share theirs.</summary>
    static int Key(int boss, UnitTag kind) => Math.Max(boss, BossActs.TwinOf(boss)) * 2 + (UnitTags.DreadsOf(boss)[0] == kind ? 0 : 1);
}
