namespace Lanternhold;

/// <summary>Shows that something sleeps that could help.</summary>
public sealed class Sleeper : Component
{
    [Field(Required = true)] public SceneObject snore = null!;

    public void SetAwake(bool isAwake) => snore.SetActive(!isAwake);
}
