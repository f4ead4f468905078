namespace Lanternhold.Tests;

/// <summary>What perks promise in their texts, each with the night that shows it.</summary>
public interface IPerkPromises
{
    static abstract Dictionary<(int Item, Rarity Rarity), Action<Wearing>> Promises { get; }
}

/// <summary>Lets the hero wear one after the other and holds each to its word.</summary>
public abstract class PerkPromises<T> where T : IPerkPromises
{
    public static TheoryData<int, Rarity> All()
    {
        var all = new TheoryData<int, Rarity>();
        foreach (var (item, rarity) in T.Promises.Keys) all.Add(item, rarity);
        return all;
    }

    [Theory, MemberData(nameof(All))]
    public void It_keeps_its_promise(int item, Rarity rarity)
    {
        // some need a weapon that shoots, or one whose skill leaves something behind
        using var night = Wearing.Item(item, rarity, also: item switch { 2018 => [1001], 2030 => [1014], _ => [] });
        T.Promises[(item, rarity)](night);
    }
}
