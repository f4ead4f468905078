namespace Lanternhold;

/// <summary>What the place of the lantern is good for: it mends light, and once that is full the same puts some aside, which nobody reads as a number.</summary>
public sealed class LampPlace : Component
{
    [Field(Required = true)] public SceneObject mends = null!, spare = null!;

    public override void OnEnable() => Show();
    public override void OnFrame() => Show();

    void Show()
    {
        var isFull = WeakSide.Lack <= 0;
        mends.SetActive(!isFull);
        spare.SetActive(isFull);
    }
}
