namespace Lanternhold;

/// <summary>Whom one can meet beside the road. Their words stand in the table "home", by the number of their story.</summary>
[Content("Collection/home_map/home_event_config")]
public sealed class HomeEventCollection { public HomeEventConfig[] dataGroups = []; }

public sealed class HomeEventConfig
{
    /// <summary>Also the number of its look.</summary>
    public int homeEventId;

    /// <summary>The number of its story.</summary>
    public int viewId;
    public DialogConfig dialogConfig = new();

    public string Name => Texts.Get("home", $"story_{viewId}_name");

    /// <summary>How it looks at a step.</summary>
    public string Picture(int step) => $"story_{viewId}_{step}";
}

[Content("Collection/home_map/home_event_common_config")]
public sealed class HomeEventCommonCollection { public HomeEventCommonConfig[] dataGroups = []; }

public sealed class HomeEventCommonConfig
{
    public int id;
    public HomeEventUnlockConfig[] unlockConfigArr = [];
}

public sealed class HomeEventUnlockConfig : HomeUnlockConfig
{
    public int intervalRandomEvent, maxNumberEvent, minNumberRandomEvent, maxNumberRandomEvent;

    internal override (int, int, int, int) Rate => (intervalRandomEvent, maxNumberEvent, minNumberRandomEvent, maxNumberRandomEvent);
}
