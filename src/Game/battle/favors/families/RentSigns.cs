namespace Lanternhold;

/// <summary>The silver that a building pays each morning because of a favor, above it. The template is "GamePlay/Favor/rent_sign".</summary>
public sealed class RentSign : Component
{
    [Field(Required = true)] public WordsView number = null!;
}

/// <summary>A favor by which buildings pay each morning. By day a sign above them says how much.</summary>
abstract class DueMornings : FavorBase
{
    readonly List<RentSign> signs = [];

    /// <summary>Who pays now, and how much.</summary>
    protected abstract IEnumerable<(BuildingDataContainer From, float Silver)> Dues();

    public override FavorNow? Now => FavorNow.Morning(NextMorning);
    public override float NextMorning => Dues().Sum(static due => due.Silver);
    public override bool IsUnfelt => IsLittle(NextMorning);

    protected override void OnInit() => Hear(EventName.GamePlay.Building.BuildOrUpgradeSuccess, Show);

    protected override void OnStartDay()
    {
        foreach (var (from, silver) in Dues()) Pay(silver, from);
        Show();
    }

    protected override void OnStartNight() => Hide();
    protected override void OnRemove() => Hide();

    void Show()
    {
        Hide();
        if (LastingBonuses.IsNight) return;
        // what pays silver anyway has a sign of its own
        foreach (var (from, silver) in Dues().Where(static due => due.Silver > 0 && !due.From.Is(UnitTag.Income)))
            if (PoolService.Spawn<RentSign>("GamePlay/Favor/rent_sign", from.UnitTransform.Position) is { } sign)
            {
                sign.number.text = $"+{silver:0.##}";
                signs.Add(sign);
            }
    }

    void Hide()
    {
        foreach (var sign in signs) if (sign.Exists()) sign.Object.SetActive(false);
        signs.Clear();
    }
}
