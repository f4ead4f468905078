using Lanternhold.Engine.Synth;

namespace Lanternhold.Engine;

enum Order { Play, OneShot, Stop, Silence, Volume, Fade, Clear }

/// <summary>What the game tells the sound thread. The value is a volume, a level, or for the two ways of stopping the seconds they take.</summary>
readonly record struct SoundOrder(Order Order, ChannelMix Channel, float Value = 0, float Seconds = 0)
{
    public Sound.Take? Take { get; init; }
    public SongPlayer? Song { get; init; }
    public bool Loop { get; init; }
    public float Pitch { get; init; }
}

/// <summary>A channel as the sound thread sees it: how loud it is now, and where that goes.</summary>
sealed class ChannelMix
{
    public float Volume = 1, Level = 1, Target = 1, Step = float.MaxValue;

    /// <summary>The gain at the beginning and the end of this block.</summary>
    public float From = 1, To = 1;

    public void Advance()
    {
        From = To;
        Level += Math.Clamp(Target - Level, -Step, Step);
        To = Volume * Level;
    }
}

/// <summary>Adds up what plays, in blocks. It belongs to the sound thread, and allocates nothing while it plays.</summary>
sealed class SoundMix
{
    const int Block = Voice.Block;
    const float Ceiling = 0.9f, Click = 0.004f, Recovery = 0.007f;

    /// <summary>What all together is raised by, so that the game is as loud as others: 5 dB.</summary>
    const float Loudness = 1.78f;

    struct Playing
    {
        public ChannelMix Channel;
        public Sound.Take? Take;
        public short[]? Samples;
        public SongPlayer? Song;
        public bool IsCurrent, Loop;
        public double At;
        public float Pitch, Gain, Soft, Step;       // Soft comes in and goes out by Step a block
    }

    readonly List<ChannelMix> channels = [];
    readonly float[] left = new float[Block], right = new float[Block], songLeft = new float[Block], songRight = new float[Block];
    Playing[] playing = new Playing[64];
    int count, ready;
    float gain = Loudness;

    public void Obey(in SoundOrder order)
    {
        var channel = order.Channel;
        if (order.Order == Order.Clear)
        {
            for (var i = 0; i < count; i++) Leave(ref playing[i], 0);
            channels.Clear();
            return;
        }
        if (!channels.Contains(channel)) channels.Add(channel);
        switch (order.Order)
        {
            case Order.Play or Order.OneShot:
                if (count == playing.Length) Array.Resize(ref playing, count * 2);
                var soft = order.Order == Order.Play && order.Seconds > 0;
                playing[count++] = new Playing
                {
                    Channel = channel, Take = order.Take, Song = order.Song, Loop = order.Loop, IsCurrent = order.Order == Order.Play, Pitch = order.Pitch, Gain = order.Value,
                    Soft = soft ? 0 : 1, Step = soft ? StepOf(order.Seconds) : 0,
                };
                break;
            case Order.Stop or Order.Silence:
                for (var i = 0; i < count; i++)
                    if (playing[i].Channel == channel && (playing[i].IsCurrent || order.Order == Order.Silence)) Leave(ref playing[i], order.Value);
                break;
            case Order.Volume:
                channel.Volume = order.Value;
                break;
            case Order.Fade:
                channel.Target = order.Value;
                channel.Step = MathF.Abs(order.Value - channel.Level) * StepOf(order.Seconds);
                break;
        }
    }

    static float StepOf(float seconds) => Block / (MathF.Max(seconds, Click) * Voice.Rate);

    static void Leave(ref Playing sound, float seconds) => (sound.IsCurrent, sound.Step) = (false, -StepOf(seconds));

    public void Fill(Span<float> toLeft, Span<float> toRight)
    {
        for (var at = 0; at < toLeft.Length;)
        {
            if (ready == 0) Mix();
            var taken = Math.Min(ready, toLeft.Length - at);
            left.AsSpan(Block - ready, taken).CopyTo(toLeft[at..]);
            right.AsSpan(Block - ready, taken).CopyTo(toRight[at..]);
            at += taken;
            ready -= taken;
        }
    }

    void Mix()
    {
        Array.Clear(left);
        Array.Clear(right);
        foreach (var channel in channels) channel.Advance();
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var more = playing[i].Song == null ? AddEffect(ref playing[i]) : AddSong(ref playing[i]);
            if (more) playing[kept++] = playing[i];
        }
        Array.Clear(playing, kept, count - kept);
        count = kept;
        Limit();
        ready = Block;
    }

    // The gain over this block. False when the sound has gone out.
    static bool Gains(ref Playing sound, out float from, out float step)
    {
        from = sound.Channel.From * sound.Gain * sound.Soft;
        if (sound.Step != 0) sound.Soft = Math.Clamp(sound.Soft + sound.Step, 0, 1);
        step = (sound.Channel.To * sound.Gain * sound.Soft - from) / Block;
        return sound.Soft > 0;
    }

    bool AddSong(ref Playing sound)
    {
        var more = Gains(ref sound, out var volume, out var step);
        sound.Song!.Fill(songLeft, songRight);
        for (var i = 0; i < Block; i++, volume += step)
        {
            left[i] += songLeft[i] * volume;
            right[i] += songRight[i] * volume;
        }
        return more && !sound.Song.Finished;
    }

    bool AddEffect(ref Playing sound)
    {
        var samples = sound.Samples ??= sound.Take!.Samples;
        if (samples.Length == 0)
        {
            // still being rendered
            sound.Samples = null;
            return sound.Step >= 0;
        }
        var more = Gains(ref sound, out var volume, out var step);
        int last = samples.Length / 2 - 1;
        for (var i = 0; i < Block; i++, volume += step)
        {
            var whole = (int)sound.At;
            if (whole > last)
            {
                if (!sound.Loop) return false;
                sound.At -= last + 1;
                whole = (int)sound.At;
            }
            var next = whole < last ? whole + 1 : sound.Loop ? 0 : last;
            float share = (float)(sound.At - whole), scale = volume / 32768;
            left[i] += scale * (samples[2 * whole] + share * (samples[2 * next] - samples[2 * whole]));
            right[i] += scale * (samples[2 * whole + 1] + share * (samples[2 * next + 1] - samples[2 * whole + 1]));
            sound.At += sound.Pitch;
        }
        return more;
    }

    // Turns all down while it is too loud together, and up again within a fifth of a second; what is left of a peak is bent under full scale.
    void Limit()
    {
        float peak = 0;
        for (var i = 0; i < Block; i++) peak = MathF.Max(peak, MathF.Max(MathF.Abs(left[i]), MathF.Abs(right[i])));
        var target = MathF.Min(Loudness, Ceiling / MathF.Max(peak, 1e-6f));
        var next = target < gain ? target : gain + (target - gain) * Recovery;
        for (var i = 0; i < Block; i++)
        {
            var now = gain + (next - gain) * (i + 1) / Block;
            left[i] = Limiter.Soft(left[i] * now);
            right[i] = Limiter.Soft(right[i] * now);
        }
        gain = next;
    }
}
