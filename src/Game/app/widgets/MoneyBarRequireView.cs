namespace Lanternhold;

/// <summary>A price beside a button: its currency and amount, or with <see cref="isShowWithCurrent"/> what the player has of it, green when it is enough.</summary>
public class MoneyBarRequireView : Group
{
    [Field(Required = true)] public Image icon = null!;
    [Field(Required = true)] public Text value = null!;
    [Field] public bool isShowWithCurrent;

    Resource? resource;

    public override void OnEnable()
    {
        base.OnEnable();
        if (isShowWithCurrent) new Listeners { { EventName.Resources.UpdateResource, UpdateView } }.Begin(EventManager, WhileActive);
    }

    /// <summary>Shows a price; null hides the view.</summary>
    public void SetData(Resource? resource)
    {
        this.resource = resource;
        UpdateView();
        Object.SetActive(resource != null);
    }

    void UpdateView()
    {
        if (resource == null) return;
        icon.picture = resource.ResourceKey;
        var needed = Short(resource.number);
        if (!isShowWithCurrent) { value.text = needed; return; }
        var owned = MoneyService.GetMoney((MoneyType)resource.id).number;
        value.text = Compare(owned, resource.number);
    }

    /// <summary>"120/50", green when it is enough.</summary>
    protected static string Compare(float owned, float needed) => ColorUtils.GetStringWithColor(owned >= needed ? "#A6F25B" : "#FF9C8A", $"{Short(owned)}/{Short(needed)}");

    static string Short(float number) => U.FormatAmount(MathF.Floor(number));
}
