namespace Lanternhold;

/// <summary>Whom a card makes stronger, or weaker.</summary>
public enum CardTarget { Hero, Melee, Range, Troops, Everybody, Towers, Keep, Fences, Buildings, Barracks, Loft, Enemies, FlyingEnemies, ShootingEnemies, StrikingEnemies }

[Content("Collection/card/card_info_config")]
public sealed class CardCollection
{
    public CardInfoConfig[] dataGroups = [];

    /// <summary>How cards of each rarity grow.</summary>
    public CardGrowth[] growth = [];

    public CardInfoConfig? GetCardInfo(int id) => Array.Find(dataGroups, card => card.id == id);
    public CardGrowth Of(Rarity rarity) => Array.Find(growth, row => row.rarity == rarity) ?? growth[0];
}

public sealed class CardGrowth
{
    public Rarity rarity;
    public int starMax, fragmentStar;
}

/// <summary>The power that a star of a card is worth.</summary>
[Content("Collection/card/card_convert_stat_config")]
public sealed class CardConvertStatCollection
{
    public CardConvertStatConfig[] dataGroups = [];

    public float GetValueRarityConvert(Rarity rarity) => Array.Find(dataGroups, row => row.rarity == rarity)?.value ?? 0;
}

public sealed class CardConvertStatConfig
{
    public Rarity rarity;
    public float value;
}

public sealed class CardInfoConfig
{
    public int id;
    public Rarity rarity;
    public CardBuffDelivery[] buffs = [];
}

/// <summary>One thing that a card does, as long as the battle lasts.</summary>
public sealed class CardBuffDelivery
{
    /// <summary>What each star after the first adds, as part of the first.</summary>
    const float growth = .25f;

    public CardTarget target;
    public RPGStatType statType;
    public RPGStatModType statModType = RPGStatModType.BasePercent;
    public float value;

    public float At(int star) => value * (1 + growth * Math.Max(0, star - 1));
}
