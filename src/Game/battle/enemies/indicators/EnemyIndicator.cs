/*
 * Lays out the enemy entries announced for one place in a centred row and holds that row inside
 * the camera's view. EnemyIndicatorManager sets the position and then calls SetData, which hands
 * one entry to each view.
 */
namespace Lanternhold;

/// <summary>What comes from one place: its enemies with their numbers, at the edge of the screen nearest to it.</summary>
public sealed class EnemyIndicator : Component
{
    const float Margin = 1.2f, Apart = 0.85f;

    [Field] public List<EnemyIndicatorView> views = [];

    /// <summary>The place it marks, and its number.</summary>
    public Vector2 position;
    public int index { get; private set; }

    /// <summary>
    /// IsShowNewIndicator answers true throughout, so enabling the object switches it off again at
    /// once.
    /// </summary>
    public override void OnEnable() { if (EnemyIndicatorService.IsShowNewIndicator()) Object.SetActive(false); }

    public void SetData(int index, EnemyData[] enemyDatas)
    {
        this.index = index;
        var count = Math.Min(views.Count, enemyDatas.Length);
        for (var i = 0; i < views.Count; i++)
        {
            views[i].Object.SetActive(i < count);
            if (i >= count) continue;
            // Centred on the object: three entries lie at -0.85, 0 and 0.85, two at -0.425 and
            // 0.425.
            views[i].Object.LocalPosition = new((i - (count - 1) / 2f) * Apart, 0);
            views[i].SetData(enemyDatas[i]);
        }
    }

    /// <summary>
    /// Reckoned anew each frame from the camera's bounds; the top keeps twice the margin, 2.4
    /// instead of 1.2.
    /// </summary>
    public override void OnLateFrame() => Object.Position = Vector2.Clamp(position, Camera.Min + new Vector2(Margin), Camera.Max - new Vector2(Margin, 2 * Margin));
}

public sealed class EnemyIndicatorView : Component
{
    [Field(Required = true)] public Animator icon = null!;
    [Field(Required = true)] public WordsView txtMesh = null!;

    public void SetData(EnemyData enemyData)
    {
        icon.rig = $"unit-{enemyData.enemyId}";
        txtMesh.text = enemyData.SpawnNumber.ToString(System.Globalization.CultureInfo.CurrentCulture);
    }
}
