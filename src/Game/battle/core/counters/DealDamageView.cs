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
        title.text = Texts.Get(property.categoryDes, property.keyDes);
        damage.text = U.FormatAmount(MathF.Round(property.dealDamage));
        share?.text = $"{MathF.Round(property.percentTotalDamage * 100)} %";
        bar.value = property.percentTotalDamage;
    }
}

/// <summary>The battle's figures when the list is first opened: each source of damage in the order of its first hit, and the sums.</summary>
public sealed class ScrollerDealDamageInGame : Component
{
    const float rowHeight = 116;

    [Field(Required = true)] public ListView list = null!;
    [Field] public Text? totalDamage, totalKill, totalSilver, silverPerDay;

    public override void OnCreate()
    {
        var records = StatisticInGameService.GetDealDamageStatisticList();
        list.Load(records.Count, new RowKind(rowHeight, row => Assets.Load<Template>("Prefabs/deal_damage_view")!.Create(row)),
            (row, at) => row.Get<DealDamageView>()!.SetData(records[at]));
        totalDamage?.text = U.FormatAmount(MathF.Round(records.Sum(r => r.dealDamage)));
        totalKill?.text = StatisticInGameService.EnemyDefeated.ToString();
        totalSilver?.text = EconomyInGameService.coinGainInGamePlay.ToString();
        silverPerDay?.text = EconomyInGameService.NextMorning().ToString();
    }
}
