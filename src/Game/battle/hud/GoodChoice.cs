namespace Lanternhold;

/// <summary>Whoever built today what tonight's guests dread reads above it, when the night is won, how many of them it has frightened to bed: the face on its sign was right.</summary>
public sealed class GoodChoice : BattleListener
{
    /// <summary>So many are worth a word, and where it is read.</summary>
    const int least = 3;
    const float above = 2.6f;

    readonly Dictionary<BuildingDataContainer, int> frightened = [];

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.Building.BuildOrUpgradeSuccess, built => { if (Dreaded.By(built) != 0) frightened.TryAdd(built, 0); });
        Hear(EventName.GamePlay.Struck, Count);
        Hear(EventName.GamePlay.FieldClear, Tell);
    }

    void Count(TakeDamageBaseDelivery hit)
    {
        if (frightened.Count == 0 || !hit.DefenderIsDie() || !Dread.Counts(hit.GetAttacker(), hit.defender)) return;
        foreach (var built in frightened.Keys)
            if (Dread.IsBy(built, hit.GetAttacker(), hit.defender)) { frightened[built]++; return; }
    }

    void Tell()
    {
        if (frightened.Count > 0 && frightened.MaxBy(static one => one.Value) is { Value: >= least } best && !best.Key.buildingData.isDie)
            PoolService.Spawn<DmgTextController>("GamePlay/Misc/heap_words", best.Key.UnitTransform.Position + new Vector2(0, above))
                ?.InitData(Texts.Get("battle", "frightened", best.Value, Texts.Get("building", $"building_name_{best.Key.UnitId}")), HeapStrike.Gold);
        frightened.Clear();
    }
}
