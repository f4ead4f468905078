namespace Lanternhold;

/// <summary>Who else comes where somebody comes, as his template says it: the followers whom he leads, and who is only seen when he falls, or calls.</summary>
public static class Entourage
{
    const string ability = "ability";

    static readonly Dictionary<int, (int Led, int[] Friends)> known = [];

    static Entourage() => Host.AtEnd(known.Clear);

    /// <summary>So many march in behind him.</summary>
    public static int Led(int enemy) => Of(enemy).Led;

    /// <summary>All kinds that he leads, leaves behind or calls.</summary>
    public static IReadOnlyList<int> Friends(int enemy) => Of(enemy).Friends;

    static (int Led, int[] Friends) Of(int enemy)
    {
        if (known.TryGetValue(enemy, out var company)) return company;
        var template = enemy > 0 && Assets.File($"GamePlay/Unit/unit_{enemy}", ".xml") != null ? Assets.Load<Template>($"GamePlay/Unit/unit_{enemy}") : null;
        string Says(string field) => template?.Says(ability, field) ?? "";
        return known[enemy] = (int.TryParse(Says("leads"), out var led) ? led : 0,
            [.. $"{Says("friend")},{Says("friends")}".Split(',').Select(static one => int.TryParse(one, out var id) ? id : 0).Where(static id => id > 0)]);
    }
}
