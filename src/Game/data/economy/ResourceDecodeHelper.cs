/*
 * Turns resources, items and stat modifiers into short text and back. Resources and items are both
 * parsed by Read, and lists go through All, which hands each piece to the decoder of a single
 * entry. Amounts use the invariant culture, so the decimal sign does not depend on the machine. A
 * single decoder answers null for what it can't read, and no state is kept between calls.
 */
using System.Globalization;

namespace Lanternhold;

/// <summary>
/// The short texts in which online services carry what players own: fields joined by "-", things by ",", stats by ";".
/// Only the value of a modifier may be negative. What does not fit is left out; it comes from other machines.
/// </summary>
public static partial class ResourceDecodeHelper
{
    /// <summary>
    /// Seven significant digits survive: 1234567 comes back exact, 12345678 as 12345680.
    /// </summary>
    public static string FloatToString(float value) => value.ToString("G7", CultureInfo.InvariantCulture);
    /// <summary>
    /// A sign or an exponent passes; NaN, infinity and amounts too large for a float do not.
    /// </summary>
    public static bool FloatTryParse(string text, out float value) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value) && float.IsFinite(value);
    /// <summary>
    /// Takes bare digits only: "-1", "+1", " 1" and anything above 2147483647 fail.
    /// </summary>
    static bool Int(string text, out int value) => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out value);

    // ---- resources, rewards and items

    public static string Encode(Resource resource) =>
        string.Create(CultureInfo.InvariantCulture, $"{(int)resource.type}-{resource.id}-{FloatToString(resource.number)}-{resource.rarity}-{resource.level}");

    /// <summary>With <paramref name="withRarityLevel"/> its upgrades at its rarity follow: only then it can be read as an item again.</summary>
    public static string Encode(ItemResource item, bool withRarityLevel) => withRarityLevel ? $"{Encode(item)}-{item.GetUpgradeCount()}" : Encode(item);

    public static string GetResourcesCode(IEnumerable<Reward> rewards) => string.Join(',', rewards.Select(reward => Encode(reward.GetResource())));
    public static string GetResourcesCode(IEnumerable<ItemResource> items, bool withRarityLevel) => string.Join(',', items.Select(item => Encode(item, withRarityLevel)));

    public static Resource? Decode(string? code) => Read(code, new Resource());
    public static Reward? DecodeToReward(string? code) => Decode(code) is { } resource ? new Reward(resource) : null;

    public static ItemResource? DecodeItem(string? code)
    {
        if (Read(code, new ItemResource()) is not { } item) return null;
        // Read ignores whatever follows the fifth field, so the sixth is fetched here, and a code
        // without it is refused. "3-12-1-2-5-4" gives rarity 2, level 5 and four upgrades under
        // key 2.
        if (code!.Split('-') is not [_, _, _, _, _, var upgrades, ..] || !Int(upgrades, out var count)) return Wrong<ItemResource>(code);
        item.upgradeRarityDict = new() { [item.rarity] = count };
        // Mended again, since the upgrades were set after Read had mended the item.
        return Json.Mend(item);
    }

    public static List<Resource> Decodes(string? codes) => All(codes, ',', Decode);
    public static List<Reward> DecodesToReward(string? codes) => All(codes, ',', DecodeToReward);
    public static List<ItemResource> DecodeItems(string? codes) => All(codes, ',', DecodeItem);

    static T? Read<T>(string? code, T resource) where T : Resource
    {
        if (string.IsNullOrEmpty(code)) return null;
        if (code.Split('-') is not [var type, var id, var number, var rarity, var level, ..]
            || !Int(type, out var kind) || !Int(id, out resource.id) || !FloatTryParse(number, out resource.number)
            || !Int(rarity, out resource.rarity) || !Int(level, out resource.level)) return Wrong<T>(code);
        resource.type = (ResourceType)kind;
        return Json.Mend(resource);
    }

    static T? Wrong<T>(string code) where T : class
    {
        Log.Error($"\"{code}\" is no {typeof(T).Name}");
        return null;
    }

    /// <summary>
    /// Null or empty text gives an empty list; a piece that reads as null is skipped and the others
    /// keep their order.
    /// </summary>
    static List<T> All<T>(string? codes, char between, Func<string, T?> read) where T : class =>
        [.. (codes ?? "").Split(between, StringSplitOptions.RemoveEmptyEntries).Select(read).OfType<T>()];

    // ---- modifiers of stats

    public static string Encode(RPGStatModifier modifier) => $"{(int)modifier.Kind}-{FloatToString(modifier.Value)}";

    public static string Encode(RpgStatModifierDelivery? delivery) =>
        string.Concat((delivery?.Groups ?? []).Select(group => $"{(int)group.Type},{string.Join(',', group.Modifiers.Select(Encode))};"));

    /// <summary>
    /// Splits at the first "-" only, so "1--0.5" gives kind 1 and value -0.5.
    /// </summary>
    public static RPGStatModifier? DecodeRpgStatModifier(string? code) =>
        (code ?? "").Split('-', 2) is [var kind, var value] && Int(kind, out var type) && FloatTryParse(value, out var amount)
            ? U.GetRpgStatModifier((RPGStatModType)type, amount) : null;

    public static RpgStatModifierDelivery? DecodeRpgStatModifierDelivery(string? code)
    {
        if (string.IsNullOrEmpty(code)) return null;
        var delivery = new RpgStatModifierDelivery();
        // The ";" that ends each encoded group leaves an empty last piece, which fails the pattern
        // and is skipped, as is a stat that the enum lacks. Text without any fitting group still
        // gives an empty delivery, not null.
        foreach (var group in code.Split(';'))
            if (group.Split(',', 2) is [var stat, var modifiers] && Int(stat, out var type) && Enum.IsDefined((RPGStatType)type))
                delivery.AddModifier((RPGStatType)type, All(modifiers, ',', DecodeRpgStatModifier));
        return delivery;
    }
}
