namespace Lanternhold;

/// <summary>Where everything is drawn, page by page.</summary>
public sealed class ScreenDraws : ModalCommon
{
    [Field(Required = true)] public TabHelper tabs = null!;
    [Field(Required = true)] public DrawPage page = null!;

    readonly List<GachaMode> modes = [.. GachaService.Modes];

    protected override void OnPrepareSet()
    {
        UpdateOn(EventName.Shop.GachaItem, EventName.Shop.GachaCard, EventName.Shop.GachaPet);
        tabs.Load([.. modes.Select(mode => Texts.Get("gacha", $"tab_{mode.ToString().ToLowerInvariant()}"))], number =>
        {
            page.SetMode(modes[number]);
            UpdateView();
        }, TabHelper.Beginning(Waiting));
        tabs.Object.SetActive(modes.Count > 1);
        UpdateView();
    }

    int[] Waiting => [.. modes.Select(static mode => GachaService.Of(mode).CountWaiting())];

    protected override void UpdateView() => tabs.Call(Waiting);
}
