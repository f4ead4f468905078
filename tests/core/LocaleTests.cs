/*
 * Switches between languages over a small folder of texts and checks both words and number
 * formats. Codes 6 and 40 are both offered though there is one Chinese file, and Hindi, which has
 * none, falls back to English words and numbers.
 */
namespace Lanternhold.Tests;

public class LocaleTests
{
    const int German = 15, Hindi = 42;

    [Fact]
    public async Task A_language_changes_texts_and_numbers_and_only_those_with_texts_are_offered()
    {
        using var assets = new AssetsFolder(("Localization/en/common.csv", "yes,Yes\n"), ("Localization/de/common.csv", "yes,Ja\n"),
            ("Localization/zhcn/common.csv", "yes,是\n"));
        Assert.Equal([6, 40, Locale.English, German], Locale.SupportLanguages);

        // set inside a flow, it must hold outside of it
        await Switch(German);
        Assert.Equal(("Ja", "15,6K"), (Texts.Get("common", "yes"), U.FormatNumber(15600, RoundingType.NotRounding)));
        await Switch(40);
        Assert.Equal("是", Texts.Get("common", "yes"));
        await Switch(Hindi);
        Assert.Equal(("Yes", "15.6K"), (Texts.Get("common", "yes"), U.FormatNumber(15600, RoundingType.NotRounding)));

        // An async method gives its caller back the caller's own execution context, so a language
        // kept only in that flow, as the current culture is, would be lost on return.
        static async Task Switch(int code) { await Task.CompletedTask; Locale.Use(code); }
    }
}
