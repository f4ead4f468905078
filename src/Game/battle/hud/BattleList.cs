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
        veil!.Touch.Click += finger => { if (Leaves) PressBehind(finger.Position, mayCost: true).Forget("A button beside a list"); };
        var all = All;
        panel!.height = Math.Min(highest, edges + all.Count * (rowHeight + list.gap));
        list.Load<TView, T>(row, all, (view, one, _) => Show(view, one));
    }

    public override void OnDestroy()
    {
        ModeService.GoOn();
        base.OnDestroy();
    }
}
