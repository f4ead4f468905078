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
        damage.text = U.FormatStrength(property.dealDamage);
        share?.text = U.FormatPercent(property.percentTotalDamage);
        bar.value = property.percentTotalDamage;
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

/// <summary>Those who did most, side by side.</summary>
public sealed class BestFighters : Row
{
    const int most = 3;

    /// <summary>False where nobody has hit anybody.</summary>
    public bool Show()
    {
        var best = StatisticInGameService.GetDealDamageStatisticList().Where(static one => one.percentTotalDamage >= .01f).Take(most).ToList();
        this.Fill<BestFighter, DealDamageStatistic>("Prefabs/best_fighter", best, (view, one) => view.SetData(one));
        return best.Count > 0;
    }
}

/// <summary>One of them. The template is "Prefabs/best_fighter".</summary>
public sealed class BestFighter : Group
{
    [Field(Required = true)] public Image icon = null!;
    [Field(Required = true)] public Text name = null!, share = null!;

    public void SetData(DealDamageStatistic one) => (icon.picture, name.text, share.text) = (one.iconPath, one.Name, U.FormatPercent(one.percentTotalDamage));
}
