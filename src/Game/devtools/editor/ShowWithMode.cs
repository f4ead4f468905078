namespace Lanternhold;

/// <summary>Its object is there while the editor is in that mode, and if it names a tool, while that is in hand.</summary>
public sealed class ShowWithMode : Component
{
    [Field] public MapEditorMode mode;
    [Field] public MapEditorStatus? status;

    public override void OnCreate()
    {
        MapEditorService.OnModeChange += UpdateView;
        MapEditorService.OnStatusChange += UpdateView;
        UpdateView();
    }

    public override void OnDestroy()
    {
        MapEditorService.OnModeChange -= UpdateView;
        MapEditorService.OnStatusChange -= UpdateView;
    }

    void UpdateView() => Object.SetActive(MapEditorService.Mode == mode && (status == null || status == Tool));

    /// <summary>What was taken from the palette is set down beside it.</summary>
    static MapEditorStatus Tool => MapEditorService.Status == MapEditorStatus.MoveBuildingFromUI ? MapEditorStatus.MoveUnit : MapEditorService.Status;
}
