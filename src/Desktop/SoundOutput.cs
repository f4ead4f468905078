using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Lanternhold.Desktop;

/// <summary>Lets the mixer be heard. The device asks for sound on a thread of its own, so that a slow frame is never heard.</summary>
sealed unsafe class SoundOutput : IDisposable
{
    const int Block = 2048;
    const ushort Float32 = 0x8120;

    static readonly float[] left = new float[Block], right = new float[Block];
    static bool failed;
    readonly uint device;

    public SoundOutput()
    {
        var wanted = new Sdl.AudioSpec { Frequency = Mixer.Rate, Format = Float32, Channels = 2, Samples = Block, Callback = &Fill };
        device = Sdl.OpenAudio(wanted, out var error);
        if (device == 0) Log.Info($"The game is silent, since no sound device answers: {error}");
        else Mixer.Open();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint data, float* samples, int bytes)
    {
        var all = new Span<float>(samples, bytes / sizeof(float));
        all.Clear();
        if (failed) return;
        try
        {
            while (all.Length >= 2)
            {
                var count = Math.Min(Block, all.Length / 2);
                Mixer.Fill(left.AsSpan(0, count), right.AsSpan(0, count));
                for (var i = 0; i < count; i++) (all[2 * i], all[2 * i + 1]) = (left[i], right[i]);
                all = all[(2 * count)..];
            }
        }
        catch (Exception cause)
        {
            failed = true;
            Log.Error("The sound ended", cause);
        }
    }

    public void Dispose()
    {
        if (device == 0) return;
        Sdl.CloseAudio(device);
        Mixer.Close();
    }
}
