/*
 * Checks that texts come from the CSV tables of the chosen language and that gaps are filled and
 * reported.
 */
namespace Lanternhold.Tests;

public class TextsTests
{
    [Fact]
    public void Come_from_the_tables_of_the_language()
    {
        // A quoted cell may hold a comma, and the two characters \n in it become a line break.
        using var assets = new AssetsFolder(
            ("Localization/en/common.csv", "yes,Yes\nwarn,\"Careful, now\\nreally\"\n"), ("Localization/de/common.csv", "yes,Ja\n"), ("Collection/a.json", "{}"));
        var logged = new List<string>();
        void Listen(LogLevel level, string text) => logged.Add(text);
        Log.Written += Listen;
        var changes = 0;
        Texts.Changed += () => changes++;

        Assert.Equal(("Yes", "Careful, now\nreally"), (Texts.Get("common", "yes"), Texts.Get("common", "warn")));
        Texts.Language = "de";
        Texts.Language = "de";
        // The German table has no "warn", so the English text is used.
        Assert.Equal(("Ja", "Careful, now\nreally"), (Texts.Get("common", "yes"), Texts.Get("common", "warn")));
        Assert.Equal(("#common-no", "#common-no", "#shop-buy"), (Texts.Get("common", "no"), Texts.Get("common", "no"), Texts.Get("shop", "buy")));
        Log.Written -= Listen;
        Assert.Equal(1, changes);
        // Setting the same language twice counts as one change, and a key that is missing twice is
        // logged once.
        Assert.Equal(["category: common, Key is not exist: no", "not have category: shop"], logged);
    }
}
