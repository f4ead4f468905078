using System.Globalization;

namespace Lanternhold;

/// <summary>What the stranger talks about in each land: a class is a scene, and its slots are the things he has.</summary>
[Content("Collection/story/story_config")]
public sealed class StoryCollection { public StoryConfig[] dataGroups = []; }

public sealed class StoryConfig
{
    /// <summary>Of the stage's map.</summary>
    public int theme;
    public StoryConfigContainer[] storyConfigs = [];
}

public sealed class StoryConfigContainer
{
    public int group;
    public float groupWeight;
    public StorySubContainer[] classList = [];
}

public sealed class StorySubContainer
{
    /// <summary>Also the number of its text, "scene_7".</summary>
    public int classId;
    public float classWeight;
    public StorySubConfig[] storySubConfigs = [];

    /// <summary>All that can be had in one way, in the order of the slots.</summary>
    public List<StoryOption> Options(PickStoryType pick) =>
        [.. storySubConfigs.SelectMany(slot => StoryService.GetStorySubSubConfig(slot.storyType, slot.version).Where(option => option.storyPick == pick),
            static (slot, option) => new StoryOption(slot.storyType, slot.version, slot.storyWeight, option))];
}

public sealed class StorySubConfig
{
    public StoryType storyType;
    public int index, version;
    public float storyWeight;
}

/// <summary>What each story is worth.</summary>
[Content("Collection/story/story_version_config")]
public sealed class StoryVersionCollection { public StoryVersionConfig[] dataGroups = []; }

public sealed class StoryVersionConfig
{
    public StoryType storyType;
    public StorySubVersionConfig[] storyConfigs = [];
}

public sealed class StorySubVersionConfig
{
    public int version, rarity;
    public StorySubSubConfig[] storyConfigs = [];
}

public sealed class StorySubSubConfig
{
    public PickStoryType storyPick;
    public float aStat, bStat, cStat, dStat, eStat;

    /// <summary>"%" for a part of a whole.</summary>
    public string aType = "", bType = "", cType = "", dType = "", eType = "";
}

/// <summary>One of the things that the stranger has.</summary>
public sealed record StoryOption(StoryType Type, int Version, float Weight, StorySubSubConfig Config)
{
    public int Rarity => StoryService.GetRarityStorySubSubConfig(Type, Version);
    public string IconPath => $"Graphics/IconStory/sub_icon_{(int)Type}";
    public string Name => Texts.Get("story", $"story_{(int)Type}");

    /// <summary>The five values that its class reads.</summary>
    public float[] Values => [Config.aStat, Config.bStat, Config.cStat, Config.dStat, Config.eStat];

    public string GetLocalizeStory(string? colour = null, float[]? values = null)
    {
        string[] types = [Config.aType, Config.bType, Config.cType, Config.dType, Config.eType];
        object[] shown = [.. (values ?? Values).Select((value, place) => Shown(value, types[place], colour))];
        // whoever sells his nights reads what the next one would pay
        if (Type is StoryType.Story19 or StoryType.Story20) shown[2] = Shown(EconomyInGameService.UsualPrice, "", colour);
        // for a film it is mostly more of the same
        var words = Config.storyPick == PickStoryType.Ads ? Texts.Find("story", $"story_des_ads_{(int)Type}") : null;
        return string.Format(CultureInfo.InvariantCulture, words ?? Texts.Get("story", $"story_des_free_{(int)Type}"), shown);
    }

    /// <summary>Large numbers are units, those below them items.</summary>
    static string Shown(float value, string type, string? colour) => value switch
    {
        > 9999 and < 70000 => U.GetValueLocalize(Texts.Get("unit", $"unit_{value}"), colour),
        > 1000 and < 9999 => U.GetValueLocalize(Texts.Get("item", $"item_name_{value}"), colour),
        _ => U.GetValueLocalize(value, type, colour),
    };
}
