namespace Lanternhold;

/// <summary>How large effects are on units that are larger or smaller than most.</summary>
[Content(PathUtils.scaleVfx)]
public sealed class ScaleVfxCollection
{
    public struct Row
    {
        public int id;
        public float scale;
    }

    public Row[] dataGroups = [];

    public static float GetScale(int unitId)
    {
        foreach (var row in Assets.Load<ScaleVfxCollection>(PathUtils.scaleVfx)?.dataGroups ?? [])
            if (row.id == unitId) return row.scale;
        return 1;
    }
}
