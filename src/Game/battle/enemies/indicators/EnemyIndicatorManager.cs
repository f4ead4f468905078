/*
 * Turns battle events into pooled EnemyIndicator objects and keeps them in Dictionary under the
 * number of their place. A new announcement hides what that place showed before and adds its own
 * indicator to the list. The start of a night, a win and a loss hide them all but keep the lists,
 * which the end of the night empties.
 */
namespace Lanternhold;

/// <summary>By day it shows at the end of each road what will come there.</summary>
public sealed class EnemyIndicatorManager : BattleListener
{
    public static EnemyIndicatorManager? Instance { get; private set; }

    static EnemyIndicatorManager() => Host.AtEnd(() => Instance = null);

    /// <summary>By the number of the place, since the last night.</summary>
    public readonly SortedDictionary<int, List<EnemyIndicator>> Dictionary = [];

    public override void OnCreate()
    {
        // While another instance exists, this one registers for no events, so no announcement is
        // shown twice.
        if (Instance.Exists()) return;
        Instance = this;
        Hear(EventName.GamePlay.IndicatorShow, IndicatorShow);
        Hear(EventName.GamePlay.IndicatorReset, ResetIndicator);
        Hear(EventName.GamePlay.FinishNight, Dictionary.Clear);
        Hear(EventName.GamePlay.StartNight, HideAll);
        Hear(EventName.GamePlay.Win, HideAll);
        Hear(EventName.GamePlay.Lose, HideAll);
    }

    void IndicatorShow(IndicatorDelivery coming)
    {
        if (!ModeService.CheckCondition(ModeCondition.ShowEnemyIndicator)) return;
        // Without an array the place keeps what it shows; an empty one gets past here and replaces
        // it with an indicator whose views are all off.
        if (coming.enemyDatas == null) return;
        if (!Dictionary.TryGetValue(coming.id, out var shown)) Dictionary[coming.id] = shown = [];
        // what was told before has changed
        foreach (var old in shown) old.Object.SetActive(false);
        if (PoolService.Spawn<EnemyIndicator>("GamePlay/Indicators/enemy_indicator", coming.flagPosition) is not { } indicator) return;
        indicator.position = coming.flagPosition;
        indicator.SetData(coming.id, coming.enemyDatas);
        shown.Add(indicator);
    }

    void ResetIndicator()
    {
        // Hiding comes first, since SetAll reaches the indicators only through Dictionary.
        HideAll();
        Dictionary.Clear();
    }

    public void HideAll() => SetAll(false);
    public void ShowAll() => SetAll(true);

    void SetAll(bool active)
    {
        foreach (var shown in Dictionary.Values) foreach (var indicator in shown) indicator.Object.SetActive(active);
    }
}
