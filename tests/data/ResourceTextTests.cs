using System.Globalization;

namespace Lanternhold.Tests;

public sealed class ResourceTextTests
{
    [Fact]
    public void Texts_for_other_machines_read_back_in_every_language()
    {
        var before = CultureInfo.CurrentCulture;
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de");
        try
        {
            Reward[] rewards = [new(MoneyType.Gem, 2.5f), new(ResourceType.Card, 50104, 10_000_000, 3, 1)];
            var code = ResourceDecodeHelper.GetResourcesCode(rewards);
            Assert.Equal("0-1-2.5-0-0,2-50104-1E+07-3-1", code);
            Assert.Equal(Json.Write(rewards), Json.Write(ResourceDecodeHelper.DecodesToReward(code).ToArray()));

            var item = new ItemResource(ResourceType.Item, 4010, 1, 7, 12, 3) { upgradeRarityDict = new() { [3] = 2 } };
            Assert.Equal("1-4010-1-3-7", ResourceDecodeHelper.Encode(item, withRarityLevel: false));
            Assert.Equal(2, ResourceDecodeHelper.DecodeItem(ResourceDecodeHelper.Encode(item, withRarityLevel: true))!.GetUpgradeCount());

            var stats = new RpgStatModifierDelivery();
            stats.AddModifier(RPGStatType.Attack, [new(RPGStatModType.BaseAdd, 10), new(RPGStatModType.TotalPercent, .25f)]);
            var text = ResourceDecodeHelper.Encode(stats);
            Assert.Equal($"{(int)RPGStatType.Attack},0-10,3-0.25;", text);
            Assert.Equal(text, ResourceDecodeHelper.Encode(ResourceDecodeHelper.DecodeRpgStatModifierDelivery(text + "x,1-1;7;")));
        }
        finally { CultureInfo.CurrentCulture = before; }
    }

    [Theory]
    [InlineData("", 0)]
    [InlineData("0-1-5-0-0,bad,0-2-3-0-0", 2)]
    [InlineData("0-1-2.5-0", 0)]
    [InlineData("0--1-5-0-0", 0)]
    public void What_does_not_fit_is_left_out(string code, int read) => Assert.Equal(read, ResourceDecodeHelper.Decodes(code).Count);
}
