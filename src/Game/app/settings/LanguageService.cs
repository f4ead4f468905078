namespace Lanternhold;

/// <summary>The languages that the player can choose, in the order in which they are shown.</summary>
public static class LanguageService
{
    static readonly (int Code, string Key)[] languages =
    [
        (10, "english"), (39, "vietnamese"), (34, "spanish"), (40, "chinesesimplified"), (23, "korean"), (14, "french"), (30, "russian"), (22, "japanese"),
        (36, "thai"), (20, "indonesian"), (15, "german"),
    ];

    /// <summary>Only those that the game has texts for.</summary>
    public static List<int> systemSupportList => [.. languages.Select(language => language.Code).Where(Locale.SupportLanguages.Contains)];

    public static int GetSystemDefault() => Locale.English;

    /// <summary>Each is written in its own letters, so that it can be found from any other.</summary>
    public static string NameOf(int code) => Texts.Get("language", languages.FirstOrDefault(language => language.Code == code).Key ?? "english");
}
