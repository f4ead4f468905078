namespace Lanternhold;

/// <summary>One source in the list of damage.</summary>
public sealed class DealDamageView : AutoElementGenericView<DealDamageStatistic>
{
    [Field(Required = true)] public Image icon = null!;
    [Field(Required = true)] public Text title = null!, damage = null!;
    [Field] public Text? share;
    [Field(Required = true)] public Bar bar = null!;

    protected override void OnSetData()
    {
        icon.picture = property.iconPath;
        title.text = property.Name;
        var isHeld = property.held > 0 && property.dealDamage < 1;
        damage.text = isHeld ? Texts.Get("common", "best_held", property.held) : U.FormatStrength(property.dealDamage);
        share?.text = isHeld ? "" : U.FormatPercent(property.percentTotalDamage);
        // of all guests so far
        bar.value = isHeld ? Math.Min(1, (float)property.held / Math.Max(1, StatisticInGameService.EnemyDefeated)) : property.percentTotalDamage;
    }
}

/// <summary>The battle's figures when the list is first opened: each source of damage, the best one first, and the sums.</summary>
public sealed class ScrollerDealDamageInGame : Component
{
    [Field(Required = true)] public ListView list = null!;
    [Field] public Text? totalDamage, totalKill, totalSilver, silverPerDay;

    public override void OnCreate()
    {
        var records = StatisticInGameService.GetDealDamageStatisticList();
        list.Load<Group, DealDamageStatistic>("Prefabs/deal_damage_view", records, static (row, record, _) => row.Get<DealDamageView>()!.SetData(record));
        totalDamage?.text = U.FormatStrength(records.Sum(r => r.dealDamage));
        totalKill?.text = StatisticInGameService.EnemyDefeated.ToString();
        totalSilver?.text = $"{(int)EconomyInGameService.coinGainInGamePlay}";
        silverPerDay?.text = EconomyInGameService.NextMorning().ToString();
    }
}
