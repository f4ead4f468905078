namespace Lanternhold;

public enum SourceType
{
    Effect = 0, Shrine = 1, Card = 2, BlessAndCurse = 3, Relic = 4, Item = 5, BuildingResearch = 6, Attribute = 7, Challenge = 8, Story = 9, Perk = 10,
    Trait = 11, Favor = 12, Enemy = 13, Environment = 14, DailyChallengeMutator = 15, BuildingSet = 16, AbilityBoss = 17, AbilityBossGuild = 18,
    PetPassiveBonus = 19, PetUpgradeEffectBuff = 20,
}

/// <summary>Something that changes a battle, as the battle's windows list it: a card, a favor, a shrine.</summary>
public interface ISource
{
    SourceType SourceType { get; }
    int Rarity { get; }
    string GetIconPath();
    string GetLocalizeName();
    string GetLocalizeDes();
}

/// <summary>The sources that are at work in this battle.</summary>
public static class SourceService
{
    /// <summary>Kinds in the list of all sources, in its order.</summary>
    static readonly SourceType[] shown =
    [
        SourceType.Item, SourceType.Perk, SourceType.Favor, SourceType.Story, SourceType.Shrine, SourceType.BlessAndCurse, SourceType.Challenge,
        SourceType.DailyChallengeMutator, SourceType.PetPassiveBonus,
    ];

    static readonly Dictionary<SourceType, List<ISource>> sources = [];

    static SourceService() => Host.AtEnd(OnDestroy);

    public static void AddSource(ISource source)
    {
        if (!sources.TryGetValue(source.SourceType, out var list)) sources[source.SourceType] = list = [];
        list.Add(source);
    }

    public static void RemoveSource(ISource source) => sources.GetValueOrDefault(source.SourceType)?.Remove(source);

    /// <summary>Those of one kind, in the order in which they came.</summary>
    public static IReadOnlyList<ISource> GetSourceListWithType(SourceType type) => sources.TryGetValue(type, out var list) ? list : [];

    /// <summary>Those that players are told of, kind after kind.</summary>
    public static List<ISource> GetSourceList() => [.. shown.SelectMany(GetSourceListWithType)];

    /// <summary>One of them that the hero did not bring along, the latest of its kind. Whoever shows it asks again and again, so this makes no list.</summary>
    public static ISource? GetLatest()
    {
        for (var i = shown.Length - 1; i >= 0; i--)
            if (shown[i] != SourceType.Item && sources.TryGetValue(shown[i], out var list) && list.Count > 0) return list[^1];
        return null;
    }

    /// <summary>Forgets all of them at the end of a battle.</summary>
    public static void OnDestroy() => sources.Clear();
}
