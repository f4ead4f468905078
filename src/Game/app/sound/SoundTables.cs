namespace Lanternhold;

/// <summary>The sounds of a hero weapon or a mount. Of several names one is drawn each time; without names it is silent.</summary>
public sealed class SoundItemConfig
{
    public int idItem;
    [Field(Names = typeof(Sound))] public string[] keySoundPassive = [], keySoundActive = [], keySoundImpact = [], keySoundRun = [];
}

[Content("Collection/sound_item_config")]
public sealed class SoundItemCollection
{
    public SoundItemConfig[] dataGroups = [];
    Dictionary<int, SoundItemConfig>? rows;

    public SoundItemConfig? GetSoundItemConfig(int id) => (rows ??= dataGroups.DistinctBy(row => row.idItem).ToDictionary(row => row.idItem)).GetValueOrDefault(id);
}

public sealed class SoundBossConfig
{
    public int idBoss;
    [Field(Names = typeof(Sound))] public string[] keySoundAppear = [];
}

[Content("Collection/sound_boss_config")]
public sealed class SoundBossCollection
{
    public SoundBossConfig[] dataGroups = [];
    Dictionary<int, SoundBossConfig>? rows;

    public SoundBossConfig? GetSoundBossConfig(int id) => (rows ??= dataGroups.DistinctBy(row => row.idBoss).ToDictionary(row => row.idBoss)).GetValueOrDefault(id);
}
