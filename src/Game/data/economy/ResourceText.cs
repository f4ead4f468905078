namespace Lanternhold;

/// <summary>Names and descriptions of what a <see cref="Resource"/> counts. Currencies are known here; every other kind is named by the feature that owns it.</summary>
public static class ResourceText
{
    static readonly Dictionary<ResourceType, (Func<int, string> Name, Func<int, string> Description)> owners = [];

    static ResourceText() => Host.AtEnd(owners.Clear);

    /// <summary>Says who names the things of a kind, by their id.</summary>
    public static void SetOwner(ResourceType type, Func<int, string> name, Func<int, string> description) => owners[type] = (name, description);

    public static string Name(Resource resource) => resource.type switch
    {
        ResourceType.MoneyType => Texts.Get("money", $"money_{resource.id}"),
        var type when owners.TryGetValue(type, out var owner) => owner.Name(resource.id),
        _ => "{0}",
    };

    public static string Description(Resource resource) => resource.type switch
    {
        ResourceType.MoneyType => Texts.Get("money", $"description_money_{resource.id}"),
        var type when owners.TryGetValue(type, out var owner) => owner.Description(resource.id),
        _ => "{0}",
    };
}
