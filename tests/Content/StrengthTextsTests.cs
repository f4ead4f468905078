/*
 * Looks through the descriptions of cards, items and favors for amounts of health, damage or
 * attack, and checks that the value put there has the type "strength". All pairs each text with
 * the types of its values, Amount finds the placeholders, and the number in a placeholder is the
 * index into those types.
 */
using System.Text.RegularExpressions;

namespace Lanternhold.Tests;

/// <summary>Health and damage are shown ten times as large as battles count them. A text that names so much of them has values that say so.</summary>
public partial class StrengthTextsTests
{
    /// <summary>
    /// Each alternative has its own group and the other stays empty, so joining both gives the
    /// digit: "{1} more health" gives "1" + "", hence Types[1].
    /// </summary>
    [GeneratedRegex(@"\{(\d)\} (?:more )?(?:health|damage|attack)\b|(?:heal up to |\+)\{(\d)\}(?: more| damage)")]
    private static partial Regex Amount { get; }

    /// <summary>
    /// The types have to stand in the order in which the placeholders count them.
    /// </summary>
    static IEnumerable<(string Text, string[] Types)> All =>
    [
        .. CardService.GetAllCard().Select(static card => (Texts.Get("item", $"item_des_{card.id}"), card.data.Types)),
        .. Assets.Load<ItemCollection>()!.dataGroups.SelectMany(static item => item.perkConfigs, static (item, perk) =>
            (Texts.Get("item", $"item_4{item.id}_{perk.rarityUnlock.ToString().ToLowerInvariant()}_des"), perk.statConfigs.Select(static row => row.perkStatType).ToArray())),
        .. Assets.Load<FavorCollection>()!.dataGroups.SelectMany(static family => family.favorConfigs, static (family, row) =>
            (Texts.Get("favor", $"favor_{family.id}_rarity_{(int)row.rarityUnlock}_des"), new[] { row.aType, row.bType, row.cType, row.dType, row.eType, row.fType, row.gType })),
    ];

    [Fact]
    public void Health_and_damage_are_told_as_large_as_everywhere()
    {
        Host.Start();
        var amounts = All.SelectMany(static told => Amount.Matches(told.Text).Select(match => (told.Text, Type: told.Types[int.Parse(match.Groups[1].Value + match.Groups[2].Value)]))).ToList();
        // Without this an expression that matches nothing would pass, as Assert.All accepts an
        // empty list.
        Assert.True(amounts.Count > 30);
        Assert.All(amounts, static amount => Assert.True(amount.Type == "strength", $"{amount.Type}: {amount.Text}"));
        Assert.Equal("Footmen have 100 more health.", CardService.GetStatDesTxt(50054, 1));
    }
}
