namespace Lanternhold;

/// <summary>A night was won although the keep was nearly lost: one reads who has done the most since then.</summary>
public sealed class NarrowEscape : BattleListener
{
    /// <summary>With so much of the keep left.</summary>
    const float low = .35f;

    /// <summary>What each had done when it came to that.</summary>
    Dictionary<string, DealDamageStatistic>? before;

    public override void OnCreate()
    {
        Hear(EventName.GamePlay.StartNight, () => before = null);
        Hear(EventName.GamePlay.FieldClear, Tell);
    }

    public override void OnFrame()
    {
        if (before == null && BattleManager.IsNight && BattleManager.mainBuilding is { } keep && keep.CurrentHealth < low * keep.MaxHealth) before = StatisticInGameService.GetDealDamageStatistic();
    }

    void Tell()
    {
        if (before == null || BattleManager.IsDie(BattleManager.mainBuilding)) return;
        // the keep that was saved has a cannon, too
        var own = $"{DamageSource.building}_{BattleManager.mainBuilding!.UnitId}";
        var saver = StatisticInGameService.GetDealDamageStatistic().Where(one => one.Key != own).MaxBy(one => one.Value.dealDamage - (before.GetValueOrDefault(one.Key)?.dealDamage ?? 0)).Value;
        if (saver != null) UILoader.ShowNotificationWithIcon(Texts.Get("battle", "keep_saved", saver.Name), saver.iconPath);
    }
}
