namespace Lanternhold;

/// <summary>A window that tells something about the battle in rows, while it waits. It is as high as they need.</summary>
/// <param name="row">Their template.</param>
public abstract class BattleList<TView, T>(string row) : ModalCommon where TView : Element
{
    const float rowHeight = 176, edges = 128, highest = 1300;

    [Field(Required = true)] public ListView list = null!;

    protected abstract IReadOnlyList<T> All { get; }
    protected abstract void Show(TView view, T one);

    protected override void OnPrepareSet()
    {
        ModeService.Pause();
        veil!.Touch.Click += finger => PressBehind(finger.Position).Forget("A button beside a list");
        var all = All;
        panel!.height = Math.Min(highest, edges + all.Count * (rowHeight + list.gap));
        list.Load<TView, T>(row, all, (view, one, _) => Show(view, one));
    }

    /// <summary>Who presses a button beside it has read enough, and means that.</summary>
    async Task PressBehind(Vector2 pixel)
    {
        if (!Leaves || Ui.At(pixel, without: this)?.Object.GetAbove<Button>() is not { } button) return;
        await Wait.Until(UILoader.IsNoModalShowed, SceneLoadAsync.WhileScene);
        if (button.Exists()) button.Press();
    }

    public override void OnDestroy()
    {
        ModeService.GoOn();
        base.OnDestroy();
    }
}
