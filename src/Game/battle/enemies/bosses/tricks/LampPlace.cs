namespace Lanternhold;

/// <summary>What the place of the lantern is good for: there a ruin stands again, which is seen. Else it mends light, and once that is full the same puts some aside, which nobody reads as a number.</summary>
public sealed class LampPlace : Component
{
    [Field(Required = true)] public SceneObject mends = null!, spare = null!, raises = null!;
    [Field(Required = true)] public PictureView house = null!;

    /// <summary>What would stand again next.</summary>
    public UnitBattleInterface? Ruin { get; set; }

    public override void OnEnable()
    {
        Ruin = null;
        Show();
    }

    public override void OnFrame() => Show();

    void Show()
    {
        if (Ruin != null) house.picture = $"Graphics/IconBuilding/unit_{Ruin.UnitId}_{Ruin.Level - 1}";
        var isFull = WeakSide.Lack <= 0;
        raises.SetActive(Ruin != null);
        mends.SetActive(Ruin == null && !isFull);
        spare.SetActive(Ruin == null && isFull);
    }
}
