using System.Globalization;

namespace Lanternhold;

/// <summary>All favors, and which of them are offered.</summary>
[Content("Collection/favor/favor_config")]
public sealed class FavorCollection
{
    public FavorConfig[] dataGroups = [];

    /// <summary>By rarity, the families from which an offer is drawn.</summary>
    public Dictionary<int, FavorIdList> dict = [];

    /// <summary>What lies on the table before a boss, by his id: three ways to meet him, and of each the first card that is of any use.</summary>
    public Dictionary<int, CardOfHand[][]> hands = [];

    /// <summary>The same on the morning before that: plans for two nights.</summary>
    public Dictionary<int, CardOfHand[][]> eves = [];

    public FavorStatConfig? GetFavorConfig(int id, Rarity rarity) => Array.Find(dataGroups, family => family.id == id)?.GetFavorConfig(rarity);
}

public sealed class FavorIdList { public int[] poolList = []; }

/// <summary>A family, at the rarity that it names or else at its highest.</summary>
public sealed class CardOfHand
{
    public int id;
    public Rarity? rarity;
}

/// <summary>A family: one idea, at several rarities.</summary>
public sealed class FavorConfig
{
    public int id;
    public FavorStatConfig[] favorConfigs = [];

    public FavorStatConfig? GetFavorConfig(Rarity rarity)
    {
        if (Array.Find(favorConfigs, row => row.rarityUnlock == rarity) is not { } found) return null;
        found.FavorId = id;
        return found;
    }
}

/// <summary>
/// Whose fight a favor changes, of one or of several. No two cards on the table share any, so at most one of them is for the <see cref="Home"/>: it brings silver, gold or works.
/// </summary>
[Flags]
public enum FavorKind { None, Hero = 1, Troops = 2, Buildings = 4, Gloam = 8, Home = 16 }

/// <summary>A favor: a family at one rarity, with the values that its class takes.</summary>
public sealed class FavorStatConfig
{
    public Rarity rarityUnlock;
    public FavorKind kind;
    public float a, b, c, d, e, f, g;

    /// <summary>How its value is meant, and shown: <see cref="FavorScale"/>. "%" for a part of a whole, "strength" for damage.</summary>
    public string aType = "", bType = "", cType = "", dType = "", eType = "", fType = "", gType = "";

    /// <summary>1 at the place of each value that grows with the campaign.</summary>
    public float[] scaleCampaignParams = [];

    /// <summary>What it does about thieves, beside all else.</summary>
    public Ward? ward;

    /// <summary>What it takes where it is too mighty for nothing.</summary>
    public Catch? but;

    /// <summary>What it wants of him, in two or three words that stand above it: <c>ask_WORD</c>.</summary>
    public string ask = "";

    /// <summary>It changes a rule and not only a figure, so one builds or fights in another way.</summary>
    public bool odd;

    /// <summary>What it is about: two that share a word go well together, and <c>with_WORD</c> says why.</summary>
    public string[] about = [];

    [NotStored] public int FavorId { get; internal set; }

    string[] Types => [aType, bType, cType, dType, eType, fType, gType];

    /// <summary>From a to g, as large as they are for this player in this battle.</summary>
    public float[] Values(FavorScale scale) => [.. new[] { a, b, c, d, e, f, g }.Select((value, place) => scale.Of(value, Types[place], scaleCampaignParams.ElementAtOrDefault(place) == 1))];

    public string IconPath => $"Graphics/IconFavor/icon_favor_{FavorId}";

    /// <summary>Where it does something else than its family, it has a name of its own.</summary>
    public string Name => Texts.Find("favor", $"favor_{FavorId}_rarity_{(int)rarityUnlock}_name") ?? Texts.Get("favor", $"favor_{FavorId}_name");

    /// <summary>Why it takes something, with a wink.</summary>
    public string Excuse(float[] values) => but == null ? "" : U.Plain(Say("but", "", values));

    public string GetLocalize(string colour, float[] values) => Say($"rarity_{(int)rarityUnlock}_des", colour, values);

    /// <param name="values">As its words tell them.</param>
    string Say(string words, string colour, float[] values)
    {
        object[] shown = [.. values.Select((value, place) => U.GetValueLocalize(value, Types[place], colour))];
        return string.Format(CultureInfo.InvariantCulture, Texts.Get("favor", $"favor_{FavorId}_{words}"), shown);
    }
}

/// <summary>
/// What the values of a row are measured by, so that a favor is worth taking on any day of any battle.
/// </summary>
/// <param name="Campaign">For what grows with the campaign.</param>
/// <param name="Nights">Won when it was picked. A value of the type "silver" is for the first morning, and grows with them as the purse does.</param>
/// <param name="Gold">That winning this battle pays. A value of the type "gold" is a part of it.</param>
public readonly record struct FavorScale(float Campaign, int Nights = 1, float Gold = 100)
{
    public float Of(float value, string type, bool grows) => type switch
    {
        "gold" => MathF.Max(1, MathF.Round(value * Gold / 10)) * 10,
        "silver" => MathF.Ceiling(value * (3 + Math.Max(1, Nights)) / 4),
        _ => grows ? value * Campaign : value,
    };
}

/// <summary>What new cards cost.</summary>
[Content("Collection/favor/favor_cost_config")]
public sealed class FavorCostCollection { public FavorCostConfig[] dataGroups = []; }

public sealed class FavorCostConfig
{
    /// <summary>How often in a battle they can be had for a film, and then for Glowstones.</summary>
    public int adsRoll, gemRoll;
    public int costGem;
}

/// <summary>How likely each rarity is.</summary>
[Content("Collection/favor/favor_random_config")]
public sealed class FavorRandomCollection { public FavorRandomConfig[] dataGroups = []; }

public sealed class FavorRandomConfig
{
    public PurchaseType type;
    public FavorRandomWaveUnlockConfig[] favorRandomWaveUnlockConfig = [];

    /// <summary>The weights for a night: its own, or the last ones from before it.</summary>
    public FavorRandomWaveUnlockConfig GetFavorRandomWaveUnlockConfig(int wave) =>
        Array.Find(favorRandomWaveUnlockConfig, row => row.waveUnlock == wave) ?? Array.FindLast(favorRandomWaveUnlockConfig, row => row.waveUnlock < wave) ?? favorRandomWaveUnlockConfig[0];
}

public sealed class FavorRandomWaveUnlockConfig
{
    public int waveUnlock;
    public FavorRandomSubConfig[] favorConfigs = [];
}

public sealed class FavorRandomSubConfig
{
    public int rarity;
    public float baseRate;
}
