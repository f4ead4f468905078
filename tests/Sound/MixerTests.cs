namespace Lanternhold.Tests;

/// <summary>What a window would hear.</summary>
public class MixerTests : IDisposable
{
    readonly float[] left = new float[Mixer.Rate], right = new float[Mixer.Rate];
    readonly SoundChannel channel = new("test");

    public MixerTests()
    {
        Host.Start();
        Mixer.Open();
    }

    public void Dispose()
    {
        Mixer.Close();
        Host.End();
    }

    // The loudest sample of the next stretch.
    float Hear(float seconds)
    {
        var samples = (int)(seconds * Mixer.Rate);
        Mixer.Fill(left.AsSpan(0, samples), right.AsSpan(0, samples));
        return left.AsSpan(0, samples).ToArray().Max(MathF.Abs);
    }

    void PlaySong()
    {
        (channel.Clip, channel.Loop) = (Mixer.Find("Audio/Music/battle_night"), true);
        channel.Play();
    }

    [Fact]
    public void A_song_streams_fades_and_stops()
    {
        PlaySong();
        Hear(1);
        Assert.InRange(Hear(1), 0.02f, 1);
        channel.FadeTo(0, 0.5f).Forget();
        Hear(0.55f);
        Assert.Equal(0, Hear(0.3f));
        channel.FadeTo(1, 0).Forget();
        Assert.InRange(Hear(0.5f), 0.02f, 1);
        channel.Stop();
        Hear(0.01f);
        Assert.Equal(0, Hear(0.3f));
    }

    /// <summary>They are read beside the game, and whoever comes later must not hear of what somebody before him had asked for.</summary>
    [Fact]
    public void What_is_wrong_with_sounds_is_told_to_who_asks_for_one()
    {
        using var assets = new AssetsFolder();
        Mixer.Prepare();
        Thread.Sleep(100);
        Assert.Empty(assets.Errors);
        Assert.Null(Mixer.Find("Audio/Music/main"));
        Assert.Contains("there is no folder", Assert.Single(assets.Errors));
    }

    /// <summary>The game may stand still while a scene loads: the sound goes on by itself.</summary>
    [Fact]
    public void One_song_goes_over_into_the_next_without_a_gap()
    {
        PlaySong();
        Hear(1);
        Hear(1);
        channel.ChangeTo(Mixer.Find("Audio/Music/main"), fadeOut: 2, fadeIn: 2);
        for (var i = 0; i < 16; i++) Assert.InRange(Hear(.25f), 0.02f, 1);
    }

    [Fact]
    public void Notes_are_played_by_voices_that_have_ended()
    {
        PlaySong();
        for (var i = 0; i < 20; i++) Hear(1);
        // a fuller part may call a few more voices; hundreds of notes were played
        Assert.InRange(Allocation.Of(() => { for (var i = 0; i < 5; i++) Mixer.Fill(left, right); }, 100_000), 0, 100_000);
    }

    [Fact]
    public void An_effect_is_heard_as_soon_as_it_is_rendered_and_only_once()
    {
        channel.PlayOneShot(Mixer.Find("building_built")!);
        Assert.True(SpinWait.SpinUntil(() => Hear(0.02f) > 0, 5000));
        Hear(1);
        Hear(1);
        Assert.Equal(0, Hear(0.5f));
    }

    [Fact]
    public void Forty_sounds_at_once_do_not_clip()
    {
        PlaySong();
        for (var i = 0; i < 40; i++) channel.PlayOneShot(Mixer.Find(i % 2 == 0 ? "explosion" : "lightning")!);
        var loudest = 0f;
        Assert.True(SpinWait.SpinUntil(() => { loudest = Math.Max(loudest, Hear(0.05f)); return loudest > 0.7f; }, 5000));
        Assert.InRange(Math.Max(loudest, Hear(1)), 0.7f, 0.98f);
    }

    /// <summary>All sounds of the game would take a hundred megabytes.</summary>
    [Fact]
    public void What_was_heard_long_ago_is_rendered_again()
    {
        // it has a single take
        const string Name = "environment_home";
        Play(Name);
        foreach (var other in Mixer.Names) if (!other.StartsWith("environment") && Mixer.Find(other)!.Seconds < 10) Play(other);
        Play(Name);

        void Play(string name)
        {
            channel.PlayOneShot(Mixer.Find(name)!);
            Assert.True(SpinWait.SpinUntil(() => Hear(0.02f) > 0, 5000), name);
            channel.IsOn = false;
            Hear(0.02f);
            channel.IsOn = true;
        }
    }
}
