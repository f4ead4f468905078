namespace Lanternhold;

/// <summary>What all buildings of one form with their soldiers, or one card, have done in this night.</summary>
/// <param name="HasHelped">It has spared the hero an answer to a boss.</param>
public sealed record Deed(string Picture, string Name, float InBed, bool HasHelped = false);

/// <summary>
/// What the player's choices were worth in this night: the window after the last one shows the best. After each other one he reads above what he has built that day
/// how many have dreaded it, and gone to bed: the face on its sign was right.
/// </summary>
public sealed class GoodChoice : BattleListener
{
    /// <summary>So many are worth a word, and where it is read.</summary>
    const int least = 3;
    const float above = 2.6f;

    readonly Dictionary<BuildingDataContainer, int> frightened = [];

    /// <summary>How many each building and each card has put to bed, and which buildings have helped against a boss.</summary>
    readonly Dictionary<object, float> inBed = [];
    readonly HashSet<object> helpers = [];

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.StartDay, () => { inBed.Clear(); helpers.Clear(); });
        Hear(EventName.GamePlay.Building.BuildOrUpgradeSuccess, built => { if (Dreaded.By(built) != 0) frightened.TryAdd(built, 0); });
        Hear(EventName.GamePlay.LastHit, Count);
        Hear(EventName.GamePlay.BossHelped, building => { helpers.Add(building); Add(building, 0); });
        Hear(EventName.GamePlay.CardHelped, help => Add(help.Card, help.Many));
        Hear(EventName.GamePlay.FieldClear, Tell);
    }

    void Add(object by, float many) => inBed[by] = inBed.GetValueOrDefault(by) + many;

    /// <summary>The newest card that did anything, and the best buildings: those that have helped against the boss, then those that did most.</summary>
    public IEnumerable<Deed> Best(int most)
    {
        var card = SourceService.GetSourceListWithType(SourceType.Favor).LastOrDefault(card => inBed.GetValueOrDefault(card) >= least);
        var best = inBed.Keys.OfType<BuildingDataContainer>().GroupBy(static one => new TraitInfoContainer(one.Strait ?? new(), one.UnitId, one.Level).nameLocalize)
            .Select(same => new Deed($"{BuildingService.GetIconBuildingPath()}{same.First().UnitId}_{same.First().Level - 1}", same.Key, same.Sum(one => inBed[one]), same.Any(helpers.Contains)))
            .Where(static deed => deed.InBed >= least || deed.HasHelped).OrderByDescending(static deed => deed.HasHelped).ThenByDescending(static deed => deed.InBed).Take(card == null ? most : most - 1);
        return (card == null ? best : best.Append(new(card.GetIconPath(), card.GetLocalizeName(), inBed[card]))).OrderByDescending(static deed => deed.InBed);
    }

    void Count(Hit last)
    {
        if (last.Defender is not EnemyDataContainer guest || last.Attacker is not { } by) return;
        if (BattleManager.HomeOf(by) is BuildingDataContainer home) Add(home, 1);
        if (frightened.Count == 0 || !Dread.Counts(by, guest)) return;
        foreach (var built in frightened.Keys)
            if (Dread.IsBy(built, by, guest)) { frightened[built]++; return; }
    }

    void Tell()
    {
        if (frightened.Count > 0 && frightened.MaxBy(static one => one.Value) is { Value: >= least } best && !best.Key.buildingData.isDie)
            PoolService.Spawn<DmgTextController>("GamePlay/Misc/heap_words", best.Key.UnitTransform.Position + new Vector2(0, above))
                ?.InitData(Texts.Get("battle", "frightened", best.Value, Texts.Get("building", $"building_name_{best.Key.UnitId}")), HeapStrike.Gold);
        frightened.Clear();
    }
}
