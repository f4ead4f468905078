namespace Lanternhold.Tests;

/// <summary>
/// Who may know whom in src/Game. The house has floors: a folder may use all that lies below it, and nothing beside or above it. A folder that is
/// not named here is a feature and lives on the top floor, a new one too: it may use core, data, app, battle, campaign, and of progress what is named here, but no other feature.
/// Who needs something of another feature listens to its event, lets it register itself, or moves what both need a floor down.
/// </summary>
public class WallsTests
{
    /// <summary>From the ground up. Core and data are kept by the compiler: src/Foundation.</summary>
    static readonly string[] floors =
    [
        "core", "data", "app", "owned", "fishing", "battle/core", "battle/effects", "battle/skills", "battle/weapons", "battle/enemies", "battle/allies",
        "battle/buildings", "battle/hud", "battle/modifiers", "campaign", "progress/power", "progress/draws", "progress/shop", "progress/funds", "progress/quests",
        "progress/wheel", "feasts/hub",
        "modes/guildboss",
    ];

    /// <summary>These hold one feature a folder.</summary>
    static readonly string[] shelves = ["battle", "progress", "feasts", "modes"];

    /// <summary>Old arrows that point the wrong way. This list may get shorter, never longer.</summary>
    const string old = """
        app -> battle/core
        app -> campaign
        app -> owned
        battle/core -> battle/allies
        battle/core -> battle/buildings
        battle/core -> battle/effects
        battle/core -> battle/enemies
        battle/core -> campaign
        progress/quests -> progress/cards
        """;

    [Fact]
    public void Nobody_knows_who_lives_above_or_beside_him()
    {
        var known = old.Split('\n', StringSplitOptions.TrimEntries).ToHashSet();
        var wrong = new Arrows(typeof(Unit).Assembly).All.Where(arrow => !IsAllowed(Room(arrow.From), Room(arrow.To))).ToLookup(arrow => $"{Room(arrow.From)} -> {Room(arrow.To)}");
        Assert.True(wrong.All(arrows => known.Contains(arrows.Key)), string.Join('\n', wrong.Where(arrows => !known.Contains(arrows.Key)).OrderBy(arrows => arrows.Key)
            .SelectMany(arrows => arrows.DistinctBy(arrow => (arrow.From, arrow.Line))
                .Select(arrow => $"src/Game/{Inside(arrow.From)}:{arrow.Line}: {Room(arrow.From)} may not know {Room(arrow.To)}, but uses {arrow.What}"))));
        Assert.True(known.All(wrong.Contains), "These are gone; take them off the list, so that they never come back:\n" + string.Join('\n', known.Where(arrow => !wrong.Contains(arrow))));
    }

    static bool IsAllowed(string from, string to)
    {
        // what starts the game and what shows it to developers knows everybody
        if (from == to || from is "" or "devtools") return true;
        var (own, other) = (Array.IndexOf(floors, from), Array.IndexOf(floors, to));
        return other >= 0 && (own < 0 || other < own || own < 2);
    }

    static string Inside(string file) => file[(file.LastIndexOf("src/Game/") + "src/Game/".Length)..];

    static string Room(string file)
    {
        var folders = Inside(file).Split('/')[..^1];
        return string.Join('/', folders.Take(shelves.Contains(folders.FirstOrDefault()) ? 2 : 1));
    }
}
