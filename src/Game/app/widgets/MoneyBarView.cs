namespace Lanternhold;

/// <summary>How much the player has of one currency; it counts when that changes. A press on gold or gems leads to their shop, on money of a feast to its stall. The template is "Prefabs/money_bar".</summary>
public class MoneyBarView : Button
{
    [Field] public MoneyType currencyId = MoneyType.None;
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text value = null!;

    /// <summary>Shows that a press buys more.</summary>
    [Field] public Element? plus;

    /// <summary>In a purse: it is only there while the player has some of it, or can spend it.</summary>
    [Field] public bool comesAndGoes;

    /// <summary>Not where the door to that stall is the next thing one sees.</summary>
    [Field] public bool leads = true;

    const float countTime = .4f;

    float seen = -1;
    Tween counting;

    public Resource? Resource { get; private set; }

    string Shop => currencyId switch { MoneyType.Gold => ModalKey.GoldPack, MoneyType.Gem => ModalKey.GemPack, _ => "" };
    string Stall => FeatureMoney.WindowOf(currencyId);

    public override void OnCreate()
    {
        base.OnCreate();
        var buys = Shop != "" && UILoader.CanOpen(Shop) && FeatureService.IsUnlockFeature(FeatureType.Shop);
        plus?.Object.SetActive(buys);
        interactable = buys || leads && Stall != "" && Features.Behind(Stall) is { IsUnlocked: true } && Object.GetAbove<Window>()?.Object.Name != Stall;
        Clicked += () => UILoader.ShowModal(buys ? Shop : Stall).Forget($"Where {currencyId} leads");
        if (currencyId != MoneyType.None) Object.Add<Tooltip>().Tell = () => (Resource!.GetNameLocalize(), Resource.GetDescriptionLocalize());
        if (!comesAndGoes) return;
        new Listeners { { EventName.Resources.UpdateResource, ComeAndGo }, { EventName.Ui.PopModalHomeCheck, ComeAndGo } }.Begin(EventManager, WhileAlive);
        ComeAndGo();
    }

    /// <summary>Only battles that were won before take oil: it is nothing to look at until he wants one of them again.</summary>
    void ComeAndGo() => Object.SetActive(currencyId switch
    {
        MoneyType.Stamina => WorldMapService.GetRequireCost(WorldMapService.stagePlaying).number > 0,
        MoneyType.Gem or MoneyType.ResearchPoint => MoneyService.GetMoney(currencyId).number > 0,
        _ => true,
    });

    public override void OnEnable()
    {
        base.OnEnable();
        new Listeners { { EventName.Resources.UpdateResource, UpdateView } }.Begin(EventManager, WhileActive);
        UpdateView();
    }

    public virtual void UpdateView()
    {
        if (currencyId != MoneyType.None) SetData(MoneyService.GetMoney(currencyId));
    }

    public void SetData(Resource resource)
    {
        Resource = resource;
        drawing.picture = resource.ResourceKey;
        counting.Kill();
        if (seen < 0 || seen == resource.number) Count(resource.number);
        else counting = Tween.Run(this, seen, resource.number, countTime, Count).On(Clock.Unscaled);
    }

    void Count(float number)
    {
        seen = number;
        value.text = TextOf(MathF.Round(number));
    }

    protected virtual string TextOf(float number) => U.FormatAmount(number);
}

/// <summary>Stamina against its maximum.</summary>
public sealed class StaminaBarView : MoneyBarView
{
    public StaminaBarView() => currencyId = MoneyType.Stamina;

    protected override string TextOf(float number) => $"{U.FormatAmount(number)}/{MoneyService.GetStaminaMax()}";
}
