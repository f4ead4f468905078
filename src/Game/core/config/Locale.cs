using System.Globalization;

namespace Lanternhold;

/// <summary>The languages by the codes that the player's settings store.</summary>
public static class Locale
{
    public const int English = 10;

    static readonly (int Code, string Culture)[] languages =
    [
        (0, "af"), (1, "ar"), (2, "eu"), (3, "be"), (4, "bg"), (5, "ca"), (6, "zh-CN"), (40, "zh-CN"), (41, "zh-TW"), (7, "cs"), (8, "da"), (9, "nl"),
        (10, "en"), (11, "et"), (12, "fo"), (13, "fi"), (14, "fr"), (15, "de"), (16, "el"), (17, "he"), (18, "hu"), (19, "is"), (20, "id"),
        (21, "it"), (22, "ja"), (23, "ko"), (24, "lv"), (25, "lt"), (26, "no"), (27, "pl"), (28, "pt"), (29, "ro"), (30, "ru"), (31, "hr"),
        (32, "sk"), (33, "sl"), (34, "es"), (35, "sv"), (36, "th"), (37, "tr"), (38, "uk"), (39, "vi"),
    ];

    static Locale() => Host.AtEnd(() => CultureInfo.DefaultThreadCurrentCulture = null);

    /// <summary>Codes of the languages that we have texts for; only those are offered.</summary>
    public static List<int> SupportLanguages =>
        [.. languages.Where(l => Assets.File($"Localization/{Folder(l.Culture)}/common", ".csv") != null).Select(l => l.Code)];

    /// <summary>English for a code that is not known.</summary>
    public static CultureInfo GetCultureInfoByLanguage(int code)
    {
        foreach (var language in languages) if (language.Code == code) return CultureInfo.GetCultureInfo(language.Culture);
        Log.Warn($"There is no language with the code {code}; it is English instead");
        return CultureInfo.GetCultureInfo("en");
    }

    /// <summary>Switches texts and numbers to a language.</summary>
    public static void Use(int code)
    {
        var culture = (CultureInfo)GetCultureInfoByLanguage(code).Clone();
        (culture.NumberFormat.NumberGroupSeparator, culture.NumberFormat.NumberDecimalSeparator) = Separators(Folder(culture.Name));
        CultureInfo.DefaultThreadCurrentCulture = culture;
        Texts.Language = Folder(culture.Name);
    }

    /// <summary>
    /// Between thousands, and before what is less than one. Said here, since not every machine has tables of languages. French has a narrow space, and our fonts don't have that.
    /// </summary>
    public static (string Group, string Point) Separators(string language) => language switch
    {
        "de" or "es" or "vi" => (".", ","),
        "fr" => ("\u00A0", ","),
        _ => (",", "."),
    };

    static string Folder(string culture) => culture == "zh-CN" ? "zhcn" : culture;
}
