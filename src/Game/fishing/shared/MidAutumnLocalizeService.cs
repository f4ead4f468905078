using System.Globalization;

namespace Lanternhold;

/// <summary>What fish, lakes and weights are called, and what they look like.</summary>
static class MidAutumnLocalizeService
{
    /// <summary>A text of the feast, with what stands in its gaps.</summary>
    public static string Get(string key, params object[] values) => string.Format(CultureInfo.CurrentCulture, Texts.Get("mid_autumn", key), values);

    public static string GetLocalizeNameFish(int fish) => Get($"name_fish_{fish}");
    public static string GetLocalizeNameLake(int lake) => Get($"name_lake_{lake}");
    public static string GetLocalizeFishRarity(FishRarity rarity) => Get($"fish_rarity_{(int)rarity}");

    public static string Kg(float kg) => kg.ToString("0.00", CultureInfo.CurrentCulture);

    public static string GetSpriteFishIcon(int fish) => $"Graphics/IconFishMidAutumn/icon_fish_{fish}";
    public static string GetSpriteLakeIcon(int lake) => $"Graphics/IconLake/icon_lake_{lake}";

    /// <summary>Of a tag with the name of a rarity. A king wears the same as special ones.</summary>
    public static string GetRarityColours(FishRarity rarity) => IconView.FrameColours(Math.Min((int)rarity, (int)FishRarity.Special));
}
