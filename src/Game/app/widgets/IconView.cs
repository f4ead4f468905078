namespace Lanternhold;

/// <summary>One resource as a drawing in a frame of its rarity, with its amount. A press tells more about it. The template is "Prefabs/icon_view".</summary>
public class IconView : Button
{
    /// <summary>So wide is the drawing of a frame.</summary>
    const float frame = 140;

    static readonly string[] frames =
        ["main=grey,trim=white", "main=blue,trim=sky", "main=purple,trim=pink", "main=orange,trim=gold", "main=crimson,trim=gold", "main=cyan,trim=white"];

    [Field(Required = true)] public Image drawing = null!;
    /// <summary>Over the frames of the two highest rarities.</summary>
    [Field] public Image? crest;
    [Field(Required = true)] public Text value = null!;
    /// <summary>How often an item was upgraded.</summary>
    [Field] public Text? upgrades;
    /// <summary>A prize on things of grade S, which are made better than others.</summary>
    [Field] public Element? grade;
    [Field] public Element? claimLabel, bonusLabel, firstLabel, darkBackground;

    bool hasNumber;
    Action? callBackOnClick;

    public Resource? Resource { get; private set; }

    public IconView() => explains = true;

    /// <summary>Colours of a frame or card of that rarity.</summary>
    public static string FrameColours(int rarity) => frames[Math.Clamp(rarity, 0, frames.Length - 1)];

    /// <summary>The two highest rarities wear a crest.</summary>
    public static void Crown(Image crest, int rarity)
    {
        crest.Object.SetActive(rarity >= (int)Rarity.Legendary);
        crest.colours = rarity == (int)Rarity.Divine ? "trim=white,main=cyan" : "main=crimson";
    }

    public override void OnCreate()
    {
        base.OnCreate();
        Clicked += ShowInfo;
        Object.Add<Tooltip>().Tell = () => Resource is { } shown ? (shown.GetNameLocalize(), shown.GetDeedLocalize()) : ("", "");
    }

    /// <summary>A press calls this instead of telling more, or to tell it in another way.</summary>
    public void SetCallBack(Action? callBackOnClick, bool explains = false) => (this.callBackOnClick, this.explains) = (callBackOnClick, explains || callBackOnClick == null);

    /// <summary>
    /// Shows a resource. A currency has the rarity given, if above 0, else its own with <paramref name="autoGetRarity"/>.
    /// The amount is left out of things that one has only once, and of a single thing with <paramref name="removeIfNumberEqualOne"/>.
    /// </summary>
    public virtual void SetData(Resource resource, bool removeIfNumberEqualOne = true, int rarity = -1, bool autoGetRarity = true, bool isShowNumber = true)
    {
        (Resource, hasNumber) = (resource, isShowNumber);
        var isMoney = resource.type == ResourceType.MoneyType;
        if (!isMoney || (rarity <= 0 && !autoGetRarity)) rarity = resource.rarity;
        else if (rarity <= 0 || resource.id == (int)MoneyType.CardExchangePoint) rarity = (int)MoneyService.Rarity(resource.id);
        colours = FrameColours(rarity);
        if (crest != null) Crown(crest, rarity);

        drawing.picture = resource.ResourceKey;
        grade?.Object.SetActive(resource.type is ResourceType.Item or ResourceType.Pet or ResourceType.PetFragment && ItemService.ItemGrade(resource.id) == Grade.S);

        var isBare = isMoney ? MoneyService.MoneyNotShowValueList.Contains((MoneyType)resource.id) : removeIfNumberEqualOne && resource.number == 1;
        value.text = isShowNumber && !isBare ? U.FormatAmount(resource.number) : "";
        if (upgrades == null) return;
        var count = (resource as ItemResource)?.GetUpgradeCount() ?? 0;
        upgrades.text = count > 0 ? $"+{count}" : "";
    }

    /// <summary>Writes the amount in letters of that size: whoever shows icons smaller keeps it readable by this.</summary>
    public void SetLetters(float size) => (value.size, value.height) = (size, size * 1.12f);

    /// <summary>Drawing, crest and amount as large as they fit an icon of that width.</summary>
    public void FitInto(float width)
    {
        drawing.width = drawing.height = width * 0.72f;
        if (crest != null) (crest.width, crest.height, crest.y) = (width * 0.6f, width * 0.3f, width * -0.14f);
        // edges that would meet are drawn smaller
        slice = Math.Min(1, width / frame);
        value.width = width - 12;
        SetLetters(Math.Max(width / 4, 38));
    }

    public void ShowInfo()
    {
        if (callBackOnClick != null) callBackOnClick();
        else if (Resource != null) ResourceInfo.Show(Resource, hasNumber);
    }

    public void SetClaimLabel(bool shown) => claimLabel?.Object.SetActive(shown);
    public void SetBonusLabel(bool shown) => bonusLabel?.Object.SetActive(shown);
    public void SetFirstLabel(bool shown) => firstLabel?.Object.SetActive(shown);
    public void SetDarkBackgroundLabel(bool shown) => darkBackground?.Object.SetActive(shown);

    public override void OnDisable()
    {
        base.OnDisable();
        SetClaimLabel(false);
        SetBonusLabel(false);
        SetDarkBackgroundLabel(false);
    }
}
