namespace Lanternhold;

public static partial class SoundManager
{
    const float MusicFade = 2, FirstFade = 0.3f;

    // A fight leaves room for its blows: 3 dB less.
    const float InFight = 0.708f;

    /// <summary>How often other music was asked for.</summary>
    static int changes;

    static int jingles;

    /// <summary>What would be playing if the music were not muted.</summary>
    static string? unheard;

    static readonly HashSet<string> fights = ["battle_night", "battle_night_1", "battle_night_2", "battle_night_3", "battle_night_4", "boss_battle_bgm", "boss_bgm_1", "boss_bgm_2", "boss_bgm_3"];

    /// <summary>Fades the music out, and this piece in meanwhile; also when it is the one that plays.</summary>
    public static void Play(MusicType musicType, bool isLoop) => Play(musicType, MusicFade, MusicFade, isLoop);

    public static void Play(MusicType musicType, float durationFadeOut, float durationFadeIn, bool isLoop) =>
        ChangeMusic(Music + musicType, durationFadeOut, durationFadeIn, isLoop);

    /// <summary>The music of home. It begins with the splash screen, and goes on when home opens.</summary>
    public static void PlayHome()
    {
        if (MusicSource is not { IsPlaying: true, Clip.Name: nameof(MusicType.main) }) Play(MusicType.main, isLoop: true);
    }

    /// <summary>Music that has no number of its own, such as that of the map.</summary>
    public static void PlayMusic(string name, bool isLoop) => ChangeMusic(Music + name, MusicFade, MusicFade, isLoop);

    public static void PlayBgmBossCampaign(string musicType, bool isLoop) => ChangeMusic(BossCampaign + musicType, MusicFade, MusicFade, isLoop);

    /// <summary>The short piece that leads from the day into the night. It may not wait for a long fade: the night is near.</summary>
    public static void PlayNightfall() => ChangeMusic(Music + MusicType.music_go_night, 0.4f, 0.1f, loop: false);

    /// <summary>Begins once a piece that plays only once has ended, unless something else is asked for meanwhile.</summary>
    public static async Task PlayNext(string piece)
    {
        var asked = changes;
        await Wait.Until(() => changes != asked || MusicSource.Loop || !MusicSource.IsPlaying);
        if (changes == asked) ChangeMusic(Music + piece, MusicSource.IsPlaying ? MusicFade : 0, 0.5f, loop: true);
    }

    /// <summary>The last word of a battle, said once; soon, since the result is already seen. Who goes on looking at that hears the music of home.</summary>
    internal static void PlayEnding(string piece)
    {
        if (MusicSource.Clip?.Name == piece) return;
        ChangeMusic(Music + piece, 0.4f, 0.1f, loop: false);
        PlayNext(nameof(MusicType.main)).Forget("The music after a battle");
    }

    /// <summary>Plays a sound that may have a tune of its own. The music steps back for a long one.</summary>
    public static async Task PlayJingle(string name)
    {
        const float isLong = 2, aside = 1 / 3f;
        Play(name);
        if (SoundVolume == 0 || Mixer.Find(Interface + name) is not { Seconds: > isLong } jingle || MusicSource.Target == 0) return;
        var level = LevelOf(MusicSource.Clip) * aside;
        var mine = ++jingles;
        MusicSource.FadeTo(level, 0.2f).Forget();
        await Wait.Seconds(jingle.Seconds, Clock.Unscaled);
        // other music may have begun, or another jingle
        if (jingles == mine && MusicSource.Target == level) MusicSource.FadeTo(LevelOf(MusicSource.Clip), 1).Forget();
    }

    public static void StopMusic()
    {
        changes++;
        unheard = null;
        MusicSource.ChangeTo(null, 0.5f, 0);
    }

    static void ChangeMusic(string path, float fadeOut, float fadeIn, bool loop)
    {
        changes++;
        // a piece that plays only once would be over by then
        unheard = MusicVolume == 0 && loop ? path : null;
        MusicSource.Loop = loop;
        var piece = MusicVolume == 0 ? null : Mixer.Find(path);
        // the first one has nobody to wait for
        MusicSource.ChangeTo(piece, fadeOut, MusicSource.IsPlaying ? fadeIn : Math.Min(fadeIn, FirstFade));
        MusicSource.FadeTo(LevelOf(piece), fadeOut).Forget();
    }

    static float LevelOf(Sound? clip) => clip != null && fights.Contains(clip.Name) ? InFight : 1;
}
