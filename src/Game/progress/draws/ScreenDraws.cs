namespace Lanternhold;

/// <summary>Where items are drawn, and how much luck came of it so far.</summary>
public sealed class ScreenDraws : ModalCommon
{
    [Field(Required = true)] public Text level = null!, bonus = null!;
    [Field(Required = true)] public Bar progress = null!;

    protected override void OnPrepareSet()
    {
        EventManager.Listen(EventName.Shop.GachaItem, UpdateView);
        UpdateView();
    }

    public override void OnDestroy()
    {
        EventManager.Stop(EventName.Shop.GachaItem, UpdateView);
        base.OnDestroy();
    }

    void UpdateView()
    {
        var items = GachaService.Of(GachaMode.Item);
        level.text = string.Format(Texts.Get("gacha", "level"), items.Level);
        bonus.text = Texts.Get("gacha", "level_des");
        (progress.value, progress.text) = items.GetLevelProgress() is var (done, needed)
            ? ((float)done / needed, string.Format(Texts.Get("gacha", "level_progress"), needed - done)) : (1, Texts.Get("gacha", "level_max"));
    }
}
