namespace Lanternhold.Engine;

/// <summary>Looks through all of "assets" for mistakes. Whoever reads a folder registers the check for its files.</summary>
public static class ContentCheck
{
    static readonly List<(string Folder, Func<string, IEnumerable<string>> Check)> checks = [];

    /// <summary>
    /// <paramref name="check"/> gets each file below a folder of "assets" and answers with the mistakes in it, as "line: reason" or just the reason.
    /// </summary>
    public static void Register(string folder, Func<string, IEnumerable<string>> check) => checks.Add((folder, check));
}
