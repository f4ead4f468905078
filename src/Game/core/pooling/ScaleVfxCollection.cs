namespace Lanternhold;

/// <summary>How large effects are on units that are larger or smaller than most.</summary>
[Content("Collection/gameplay/scale_vfx/scale_vfx")]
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
        foreach (var row in Assets.Load<ScaleVfxCollection>()?.dataGroups ?? [])
            if (row.id == unitId) return row.scale;
        return 1;
    }
}
