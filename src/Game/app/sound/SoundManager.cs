namespace Lanternhold;

/// <summary>
/// Everything the game lets the player hear, on eleven channels that live for the whole run.
/// Sounds that are asked for while their volume is set to 0 are dropped, music begins once it can be heard; what does not exist plays nothing.
/// </summary>
public static partial class SoundManager
{
    const string Music = "Audio/Music/", Interface = "Audio/SoundUI/", GamePlay = "Audio/SoundGamePlay/", Weapon = "Audio/SoundWeapon/",
        Battle = "Audio/SoundBattle/", BossCampaign = "Audio/SoundBossCampaign/", GuildBoss = "Audio/SoundGuildBoss/";

    static SoundChannel[] channels = CreateChannels();

    static SoundManager() => Host.AtEnd(Reset);

    public static SoundChannel MusicSource => channels[0];
    public static SoundChannel SoundSource => channels[1];
    public static SoundChannel SoundGamePlay => channels[2];
    public static SoundChannel SoundGamePlayWeapon => channels[3];
    public static SoundChannel SoundGamePlayImpact => channels[4];
    public static SoundChannel SoundGamePlayTroopMove => channels[5];
    public static SoundChannel SoundGamePlayHeroMove => channels[6];
    public static SoundChannel SoundGamePlayCombatLoopMelee => channels[7];
    public static SoundChannel SoundGamePlayCombatLoopRange => channels[8];
    public static SoundChannel SoundGamePlayBossAppear => channels[9];
    public static SoundChannel SoundGamePlayWeather => channels[10];

    /// <summary>The player's two settings, from 0 to 1.</summary>
    public static float MusicVolume => MusicSource.Volume;
    public static float SoundVolume => SoundSource.Volume;

    public static SoundItemCollection? soundItemCollection => Assets.Load<SoundItemCollection>("Collection/sound_item_config");
    public static SoundBossCollection? soundBossCollection => Assets.Load<SoundBossCollection>("Collection/sound_boss_config");

    static SoundChannel[] CreateChannels() =>
    [
        new(nameof(MusicSource)), new(nameof(SoundSource)), new(nameof(SoundGamePlay)), new(nameof(SoundGamePlayWeapon)), new(nameof(SoundGamePlayImpact)),
        CrowdLoop(nameof(SoundGamePlayTroopMove)), new(nameof(SoundGamePlayHeroMove)) { Soften = 0.1f },
        CrowdLoop(nameof(SoundGamePlayCombatLoopMelee)), CrowdLoop(nameof(SoundGamePlayCombatLoopRange)), new(nameof(SoundGamePlayBossAppear)) { Soften = 0.3f },
        new(nameof(SoundGamePlayWeather)) { Loop = true, Soften = 1 },
    ];

    /// <summary>Gives buttons their sounds and the loops of a battle their clips.</summary>
    public static void Initialize()
    {
        (Ui.Sound, Ui.Refused) = (Play, PlayRefusal);
        SoundGamePlayCombatLoopMelee.Clip = Mixer.Find(Battle + "melee_troop_clashing_sfx");
        SoundGamePlayCombatLoopRange.Clip = Mixer.Find(Battle + "range_troop_atk_sfx");
        SoundGamePlayTroopMove.Clip = Mixer.Find(Battle + "troops_marching_sfx");
    }

    public static void UpdateVolumes(float sound, float music)
    {
        SetVolumeMusicSource(music);
        SetVolumeSoundSource(sound);
    }

    public static void SetVolumeMusicSource(float value)
    {
        MusicSource.Volume = value;
        if (value > 0 && unheard is { } piece) ChangeMusic(piece, 0, MusicFade, loop: true);
    }

    public static void SetVolumeSoundSource(float value)
    {
        foreach (var channel in channels)
            if (channel != MusicSource) channel.Volume = value;
    }

    static void Reset()
    {
        channels = CreateChannels();
        crowd.Clear();
        Array.Clear(towerShots);
        (meleeUntil, rangeUntil, marchUntil) = (0, 0, 0);
        (meleeCrowds, rangeCrowds, unheard, said) = (null, null, null, default);
        SoundCombatLoopClearCondition();
        SoundTroopMoveLoopClearCondition();
    }
}
