namespace Lanternhold;

/// <summary>How much the player has of one currency, always up to date. A press on gold or gems leads to their shop. The template is "Prefabs/money_bar".</summary>
public class MoneyBarView : Button
{
    [Field] public MoneyType currencyId = MoneyType.None;
    [Field(Required = true)] public Image drawing = null!;
    [Field(Required = true)] public Text value = null!;

    public Resource? Resource { get; private set; }

    public override void OnCreate()
    {
        base.OnCreate();
        Clicked += () =>
        {
            if (currencyId == MoneyType.Gold) UILoader.ShowModal(ModalKey.GoldPack).Forget();
            if (currencyId == MoneyType.Gem) UILoader.ShowModal(ModalKey.GemPack).Forget();
        };
    }

    public override void OnEnable()
    {
        base.OnEnable();
        EventManager.Listen(EventName.Resources.UpdateResource, UpdateView, replace: true);
        UpdateView();
    }

    public override void OnDisable()
    {
        EventManager.Stop(EventName.Resources.UpdateResource, UpdateView);
        base.OnDisable();
    }

    public virtual void UpdateView()
    {
        if (currencyId != MoneyType.None) SetData(MoneyService.GetMoney(currencyId));
    }

    public void SetData(Resource resource)
    {
        Resource = resource;
        drawing.picture = resource.ResourceKey;
        UpdateNumber();
    }

    protected virtual void UpdateNumber() => value.text = U.FormatNumber(Resource!.number);
}

/// <summary>Stamina against its maximum.</summary>
public sealed class StaminaBarView : MoneyBarView
{
    public StaminaBarView() => currencyId = MoneyType.Stamina;

    protected override void UpdateNumber() => value.text = $"{U.FormatNumber(Resource!.number)}/{MoneyService.GetStaminaMax()}";
}
