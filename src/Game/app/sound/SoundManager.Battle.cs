namespace Lanternhold;

public static partial class SoundManager
{
    const int TowerShotsAtOnce = 3;

    static readonly Crowd crowd = new();

    /// <summary>The last word of the interface.</summary>
    static (Sound? Clip, double At) said;

    /// <summary>When the shots of towers that are heard now end.</summary>
    static readonly double[] towerShots = new double[TowerShotsAtOnce];

    // The interface, bosses, tower shots and a blow to the hero are always heard; the rest of a battle asks the crowd.

    public static void Play(SoundUI _sound)
    {
        if (_sound != SoundUI.none) Play(_sound.ToString());
    }

    public static void Play(string _sound) => PlaySound(Mixer.Find(Interface + _sound));

    /// <summary>What several things say in the same moment is heard once.</summary>
    public static void PlaySound(Sound? clip)
    {
        if (SoundVolume == 0 || clip == said.Clip && Time.UnscaledNow < said.At + Crowd.Apart) return;
        said = (clip, Time.UnscaledNow);
        OneShot(SoundSource, clip);
    }

    /// <summary>Not for a press that was heard already, before anybody knew that it does nothing.</summary>
    static void PlayRefusal()
    {
        const double pressed = .1;
        if (Time.UnscaledNow > said.At + pressed) Play("sfx_ui_denied");
    }

    /// <summary>Silent: the blows of single units are heard as the loops of the battle.</summary>
    public static void Play(SoundGamePlay _sound) { }

    public static void PlaySoundGamePlay(string _sound)
    {
        if (SoundVolume > 0) InCrowd(SoundGamePlay, GamePlay + _sound);
    }

    public static void PlaySoundBuildingDie(string _sound) => InCrowd(SoundGamePlay, GamePlay + _sound);

    public static void PlaySoundWeapon(string _sound) => InCrowd(SoundGamePlayWeapon, Weapon + _sound);
    public static void PlaySoundWeaponImpact(string _sound) => InCrowd(SoundGamePlayImpact, Weapon + _sound);

    public static void PlaySoundBossAttack(string _sound) => OneShot(SoundGamePlay, Mixer.Find(BossCampaign + _sound));

    /// <summary>One of the boss's cries, drawn anew each time; null when it has none.</summary>
    public static string? GetSoundBossAppear(int idBoss) =>
        soundBossCollection?.GetSoundBossConfig(idBoss) is { keySoundAppear: { Length: > 0 } cries } ? Rng.Game.Pick(cries) : null;

    public static void PlaySoundBossAppear(int idBoss)
    {
        if (GetSoundBossAppear(idBoss) is { } cry) OneShot(SoundGamePlay, Mixer.Find(BossCampaign + cry));
    }

    /// <summary>Starts or stops the sound of a boss's presentation.</summary>
    public static void PlayBossCampaignAppearLoop(string musicType, bool isStop, bool isLoop)
    {
        if (SoundVolume == 0 && !isStop) return;
        var channel = SoundGamePlayBossAppear;
        (channel.Loop, channel.Clip) = (isLoop, Mixer.Find(BossCampaign + musicType));
        if (isStop) channel.Stop(); else channel.Play();
    }

    /// <summary>Lies under a whole night.</summary>
    public static void PlayWeather(string name)
    {
        SoundGamePlayWeather.Clip = Mixer.Find(GamePlay + name);
        SoundGamePlayWeather.Play();
    }

    public static void StopWeather() => SoundGamePlayWeather.Stop();

    public static void PlayOneShot(SoundGuildBoss soundGuildBoss)
    {
        if (SoundVolume > 0) OneShot(SoundGamePlay, Mixer.Find(GuildBoss + soundGuildBoss));
    }

    /// <summary>Takes the place of the battle's current clip, and of all that sounds there, between two fades.</summary>
    public static void Play(SoundGuildBoss soundGuildBoss, float durationFade)
    {
        if (SoundVolume > 0 && Mixer.Find(GuildBoss + soundGuildBoss) is { } clip) Swap(clip, durationFade).Forget();
    }

    /// <summary>A later one takes the place of one that is not finished.</summary>
    static async Task Swap(Sound clip, float fade)
    {
        if (!await SoundGamePlay.FadeTo(0, fade)) return;
        SoundGamePlay.Clip = clip;
        SoundGamePlay.Play();
        SoundGamePlay.FadeTo(1, fade).Forget();
    }

    /// <summary>The hooves of the hero's mount, asked for as often as one likes.</summary>
    public static void PlaySoundHeroMove(string _sound, bool playSound)
    {
        if (Mixer.Find(Weapon + _sound) is not { } clip) return;
        var channel = SoundGamePlayHeroMove;
        (channel.Clip, channel.Loop) = (clip, true);
        if (!playSound) channel.Stop();
        else if (!channel.IsPlaying) channel.Play();
    }

    /// <summary>A battle begins.</summary>
    public static void SoundHeroEnable()
    {
        SoundGamePlayHeroMove.IsOn = SoundGamePlayWeapon.IsOn = SoundGamePlayImpact.IsOn = true;
        BattleSounds.Listen();
    }

    /// <summary>The hooves stay: the hero rides at home, too.</summary>
    public static void SoundHeroStop() => SoundGamePlayWeapon.IsOn = SoundGamePlayImpact.IsOn = false;

    public static void PlayTowerAttack(string _sound)
    {
        var quiet = Array.FindIndex(towerShots, static end => end <= Time.UnscaledNow);
        if (quiet < 0 || Mixer.Find(Battle + _sound) is not { } clip) return;
        OneShot(SoundGamePlay, clip);
        towerShots[quiet] = Time.UnscaledNow + clip.Seconds;
    }

    static void OneShot(SoundChannel channel, Sound? clip)
    {
        if (clip != null) channel.PlayOneShot(clip);
    }

    static void InCrowd(SoundChannel channel, string path)
    {
        if (!channel.IsOn || Mixer.Find(path) is not { } clip) return;
        if (clip.Name == "hero_hit") channel.PlayOneShot(clip);
        else if (crowd.Ask(clip, Time.UnscaledNow) is { } gain) channel.PlayOneShot(clip, MathF.Pow(10, gain / 20));
    }
}
