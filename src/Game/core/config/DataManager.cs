namespace Lanternhold;

/// <summary>The collections that several features read. Each stands beside its class, in another part of this one; the rest is loaded by its <see cref="PathUtils"/>.</summary>
public static partial class DataManager
{
    public static LimitStatConfig? LimitStatConfig => Assets.Load<LimitStatConfig>(PathUtils.limitStatConfig);
}
