namespace Lanternhold.Tests;

public class MixerTests : IDisposable
{
    readonly float[] left = new float[Mixer.Rate], right = new float[Mixer.Rate];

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

    [Fact]
    public void A_song_streams_and_fades_out()
    {
        var music = new SoundChannel("music") { Clip = Mixer.Find("Audio/Music/battle_day"), Loop = true };
        music.Play();
        Mixer.Fill(left, right);
        Mixer.Fill(left, right);
        Assert.InRange(left.Max(), 0.02f, 1);

        music.FadeTo(0, 0.5f).Forget();
        Mixer.Fill(left, right);
        Assert.All(left[(Mixer.Rate * 6 / 10)..], sample => Assert.Equal(0, sample));
    }
}
