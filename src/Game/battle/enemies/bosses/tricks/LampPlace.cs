namespace Lanternhold;

/// <summary>What the place of the lantern is good for: there a ruin stands again, which is seen. Else the boss loses one of his things to a bright keep, or light flies home to a dark one.</summary>
public sealed class LampPlace : Component
{
    [Field(Required = true)] public SceneObject mends = null!, takes = null!, raises = null!;
    [Field(Required = true)] public PictureView thing = null!, house = null!;

    /// <summary>What would stand again next.</summary>
    public UnitBattleInterface? Ruin { get; set; }

    /// <summary>What the boss would lose.</summary>
    public string? Thing { get; set; }

    public override void OnEnable()
    {
        (Ruin, Thing) = (null, null);
        Show();
    }

    public override void OnFrame() => Show();

    void Show()
    {
        if (Ruin != null) house.picture = $"Graphics/IconBuilding/unit_{Ruin.UnitId}_{Ruin.Level - 1}";
        if (Thing != null) thing.picture = Thing;
        raises.SetActive(Ruin != null);
        takes.SetActive(Ruin == null && Thing != null);
        var isLight = Ruin == null && Thing == null;
        mends.SetActive(isLight);
        Get<BossMark>()?.PaysLight = isLight;
    }
}
