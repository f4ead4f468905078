namespace Lanternhold;

/// <summary>Where everything is drawn, page by page, and how much luck came of it so far.</summary>
public sealed class ScreenDraws : ModalCommon
{
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public MoneyBarView plainKeys = null!, goldenKeys = null!;
    [Field(Required = true)] public Gacha1Controller golden = null!, plain = null!;
    [Field(Required = true)] public Text level = null!, bonus = null!;
    [Field(Required = true)] public Bar progress = null!;

    readonly List<GachaMode> modes = [GachaMode.Item];

    protected override void OnPrepareSet()
    {
        if (FeatureService.IsUnlockFeature(FeatureType.CardEquipment)) modes.Add(GachaMode.Card);
        UpdateOn(EventName.Shop.GachaItem, EventName.Shop.GachaCard, EventName.Time.ResetDailyFeature);
        bonus.text = Texts.Get("gacha", "level_des");
        tabs.Load([.. modes.Select(mode => Texts.Get("gacha", $"tab_{mode.ToString().ToLowerInvariant()}"))], number =>
        {
            golden.SetMode(modes[number]);
            plain.SetMode(modes[number]);
            UpdateView();
        });
        tabs.Object.SetActive(modes.Count > 1);
    }

    protected override void UpdateView()
    {
        var system = GachaService.Of(golden.gachaMode);
        goldenKeys.SetData(MoneyService.GetMoney(system.GetKey(GachaType.Premium)));
        var key = system.GetKey(GachaType.Normal);
        plainKeys.Object.SetActive(key != MoneyType.Gem);
        plainKeys.SetData(MoneyService.GetMoney(key));
        for (var i = 0; i < modes.Count; i++) if (tabs.Tabs[i].badge is { } badge) badge.Count = GachaService.Of(modes[i]).CountWaiting();
        level.text = string.Format(Texts.Get("gacha", "level"), system.Level);
        (progress.value, progress.text) = system.GetLevelProgress() is var (done, needed)
            ? ((float)done / needed, string.Format(Texts.Get("gacha", "level_progress"), needed - done)) : (1, Texts.Get("gacha", "level_max"));
    }
}
