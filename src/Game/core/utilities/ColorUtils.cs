namespace Lanternhold;

/// <summary>Colours of words and of rarities.</summary>
public static class ColorUtils
{
    public const string
        Color1 = "#FFFFFF",
        Color2 = "#A7B7E0",
        Color3 = "#78DB5C",
        Color4 = "#7B7B7B",
        Color5 = "#CB1000",
        Color6 = "#5E5E5E",
        BLUE_GAME_STAT = "#684424",
        ColorBlack = "#000000",
        Grey = "#E7E7E7",
        Violet = "#E500EF",
        Blue = "#00C6FF",
        Yellow = "#CCBF14",
        Orange = "#CD7515",
        Red = "#A92642",
        Green = "#43A926",
        GreenSoft = "#8cdb79",
        GreenSofter = "#00FF15",
        GreySoft = "#E5E5E5",
        ColorLockMap = "#808080";

    public static string GetColorHexWithRarity(Rarity rarity) => rarity switch
    {
        Rarity.Rare => Green,
        Rarity.Epic => Blue,
        Rarity.Unique => Violet,
        Rarity.Legendary => Yellow,
        Rarity.Divine => Red,
        _ => Grey,
    };

    /// <summary>The three steps of the Halloween event.</summary>
    public static Tint GetColorWithRarityHalloween(int rarity) => GetColorWithHex(rarity switch { 0 => Grey, 1 => Green, 2 => Blue, _ => "" });

    /// <summary>White where the text is no colour.</summary>
    public static Tint GetColorWithHex(string hexColor)
    {
        if (!Tint.TryParse(hexColor, out var colour)) Log.Info($"\"{hexColor}\" is no colour");
        return colour;
    }

    /// <summary>The words in a colour tag; as they are where the text is no colour.</summary>
    public static string GetStringWithColor(string hexColor, string content) => Tint.TryParse(hexColor, out _) ? $"<color={hexColor}>{content}</color>" : content;

    public static string GetStringWithRarity(Rarity rarity, string content) => GetStringWithColor(GetColorHexWithRarity(rarity), content);
}
