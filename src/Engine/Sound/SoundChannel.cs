namespace Lanternhold.Engine;

/// <summary>
/// Plays one current clip, started and stopped at will, and any number of one-shots beside it.
/// How loud it is, is the product of its <see cref="Volume"/> (the player's setting) and its <see cref="Level"/> (what fades).
/// </summary>
public sealed class SoundChannel(string name)
{
    internal readonly ChannelMix Mix = new();
    float volume = 1, levelFrom = 1, levelTo = 1, fadeSeconds;
    double fadeStart, started;
    bool isOn = true, playing;
    int fades;

    public string Name { get; } = name;

    /// <summary>What <see cref="Play"/> starts.</summary>
    public Sound? Clip { get; set; }

    /// <summary>Whether the clip that is started next goes round.</summary>
    public bool Loop { get; set; }

    /// <summary>Seconds in which the current clip comes in when it is started, and goes out when it is stopped.</summary>
    public float Soften { get; init; }

    public float Volume
    {
        get => volume;
        set
        {
            if (volume == value) return;
            volume = value;
            Mixer.Send(new(Order.Volume, Mix, value));
        }
    }

    /// <summary>From 0 to 1, at this moment of a fade.</summary>
    public float Level => fadeSeconds <= 0 ? levelTo : levelFrom + (levelTo - levelFrom) * (float)Math.Clamp((Time.UnscaledNow - fadeStart) / fadeSeconds, 0, 1);

    /// <summary>Where the level is going.</summary>
    public float Target => levelTo;

    /// <summary>Moves the level evenly, in unscaled seconds. True at the end; false if a newer fade, which begins where this one stands, has taken over.</summary>
    public async Task<bool> FadeTo(float level, float seconds)
    {
        (levelFrom, levelTo, fadeSeconds, fadeStart) = (Level, level, seconds, Time.UnscaledNow);
        Mixer.Send(new(Order.Fade, Mix, level, seconds));
        var fade = ++fades;
        await Wait.Seconds(seconds, Clock.Unscaled);
        return fade == fades;
    }

    /// <summary>Switched on, it starts its clip from the beginning; while it is off, nothing plays on it.</summary>
    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value) return;
            isOn = value;
            if (value) Play();
            else
            {
                playing = false;
                Mixer.Send(new(Order.Silence, Mix, Soften));
            }
        }
    }

    public bool IsPlaying => playing && Clip != null && (Loop || Time.UnscaledNow < started + Clip.Seconds);

    /// <summary>Starts the clip from its beginning, in place of what played.</summary>
    public void Play()
    {
        Stop();
        Begin(Soften);
    }

    public void Stop() => End(Soften);

    /// <summary>Goes over to another clip, or to none: it comes in while the old one goes out, whatever else the game is busy with meanwhile.</summary>
    public void ChangeTo(Sound? clip, float fadeOut, float fadeIn)
    {
        End(fadeOut);
        Clip = clip;
        Begin(fadeIn);
    }

    void Begin(float fade)
    {
        if (!isOn || Clip == null) return;
        playing = true;
        started = Time.UnscaledNow;
        Mixer.Play(this, Clip, isCurrent: true, volume: 1, pitch: 1, fade);
    }

    void End(float fade)
    {
        if (!playing) return;
        playing = false;
        Mixer.Send(new(Order.Stop, Mix, fade));
    }

    public void PlayOneShot(Sound sound, float volume = 1, float pitch = 1)
    {
        if (isOn) Mixer.Play(this, sound, isCurrent: false, volume, pitch);
    }
}
