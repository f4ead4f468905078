namespace Lanternhold;

/// <summary>What the player is told of the things that a <see cref="Resource"/> counts. Currencies are known here; every other kind by the feature that owns it.</summary>
public static class ResourceInfo
{
    readonly record struct Owner(Func<int, string> Name, Func<int, string> Description, Action<Resource>? Show);

    static readonly Dictionary<ResourceType, Owner> owners = [];

    static readonly Dictionary<ResourceType, Func<Resource, string?>> deeds = [], steps = [];

    static ResourceInfo() => Host.AtEnd(static () => { owners.Clear(); deeds.Clear(); steps.Clear(); });

    /// <summary>Says who knows the things of a kind, by their id; <paramref name="show"/> opens the feature's own window about one.</summary>
    public static void SetOwner(ResourceType type, Func<int, string> name, Func<int, string> description, Action<Resource>? show = null) =>
        owners[type] = new(name, description, show);

    /// <summary>Says who knows what things of a kind do, where their description is only what people say of them.</summary>
    public static void SetDeed(ResourceType type, Func<Resource, string?> deed) => deeds[type] = deed;

    /// <summary>Says who knows what things of a kind are, or how far from something better, in a few words.</summary>
    public static void SetStep(ResourceType type, Func<Resource, string?> step) => steps[type] = step;

    /// <summary>What it is, or how far from something better.</summary>
    public static string Step(Resource resource) => steps.GetValueOrDefault(resource.type)?.Invoke(resource) ?? "";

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

    /// <summary>What a currency is for, in a few words. Boxes of a kind differ in their rarity alone, which their name tells.</summary>
    public static string? Use(int money) => Texts.Find("money", $"use_{money}") ?? Texts.Find("money", $"use_{money / 10}x");

    /// <summary>What it does for whoever has it, in a line without colours: that may stand on any ground.</summary>
    public static string Deed(Resource resource) => deeds.GetValueOrDefault(resource.type)?.Invoke(resource) is { } deed ? U.Plain(deed) : Description(resource);

    /// <summary>Opens the window that tells more about a thing.</summary>
    public static void Show(Resource resource, bool isShowNumber = true)
    {
        if (owners.GetValueOrDefault(resource.type).Show is { } show) show(resource);
        else Notice.Open(ModalKey.ResourceInfo, new ResourceInfoProperty(resource, isShowNumber));
    }
}

/// <summary>What the window about a resource shows.</summary>
public sealed record ResourceInfoProperty(Resource resource, bool isShowNumber);
