namespace Lanternhold;

/// <summary>What lies fixed on the battle: banners, bars and buttons. Marks look for their place beside it, and the picture of the day leaves no sign below it.</summary>
public sealed class HudRoom : Component
{
    [Field(Required = true)] public List<Element> parts = [];

    static readonly List<Element> others = [];

    static HudRoom() => Host.AtEnd(others.Clear);

    /// <summary>Something else lies over the battle from now on.</summary>
    public static void Add(Element part) => others.Add(part);

    static bool IsSeen(Element part) => part.Exists() && part.IsActive && part.opacity > 0;

    /// <summary>How many of them are seen now.</summary>
    public int Count
    {
        get
        {
            var count = 0;
            foreach (var part in parts) if (IsSeen(part)) count++;
            foreach (var part in others) if (IsSeen(part)) count++;
            return count;
        }
    }

    /// <summary>Where they are, in pixels of the window.</summary>
    public void Collect(List<Rect> areas)
    {
        areas.Clear();
        foreach (var part in parts) if (IsSeen(part)) areas.Add(part.OnWindow);
        foreach (var part in others) if (IsSeen(part)) areas.Add(part.OnWindow);
    }
}
