namespace Lanternhold;

/// <summary>What heroes are before they wear anything.</summary>
[Content("Collection/gameplay/hero/hero_config")]
public sealed class HeroConfigCollection
{
    public HeroConfigModel[] dataGroups = [];

    public static HeroConfigCollection? Current => Assets.Load<HeroConfigCollection>();

    /// <summary>Those of the player's hero.</summary>
    public static RPGStatCollection GetStats() => StatManager.InitNewStatCollection(BattleManager.ConvertRPGStat(Current?.GetById(GameConstant.HERO_ID).stats ?? []));

    /// <summary>An empty record for a hero without.</summary>
    public HeroConfigModel GetById(int heroId) => Array.Find(dataGroups, hero => hero.heroId == heroId) ?? new();
}

public sealed class HeroConfigModel
{
    public int heroId;
    public ResourceType resourceType;
    public int resourceId;
    public long resourceValue;
    public string iapAndroid = "", iapApple = "";
    public StatModel[] stats = [];
}
