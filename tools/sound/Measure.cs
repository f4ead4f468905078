using Lanternhold.Engine.Synth;

namespace Lanternhold.Tools;

static class Measure
{
    /// <summary>The whole piece. With a loop, it is the second round, which begins with the tail of the first and so meets its own end.</summary>
    public static Rendering Play(Song song)
    {
        bool loops = song.LoopStart >= 0;
        int skip = loops ? SongPlayer.Samples(song.Seconds) : 0, end = loops ? 2 * skip - SongPlayer.Samples(song.LoopStart) : SongPlayer.Samples(song.Seconds + 3);
        float[] left = new float[end], right = new float[end];
        new SongPlayer(song, loops).Fill(left, right);
        return new Rendering(left[skip..], right[skip..]);
    }

    /// <summary>The jump over the seam, measured against the largest jump in the 20 ms around it: a click would be well above 1.</summary>
    public static float Seam(Rendering clip)
    {
        float[] side = clip.Left;
        float around = 1e-6f;
        for (int i = 1; i < 441; i++) around = MathF.Max(around, MathF.Max(MathF.Abs(side[i] - side[i - 1]), MathF.Abs(side[^i] - side[^(i + 1)])));
        return MathF.Abs(side[0] - side[^1]) / around;
    }
}
