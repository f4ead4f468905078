using Lanternhold.Engine.Synth;

namespace Lanternhold.Engine;

/// <summary>A sound that can be played: an effect, rendered from its text when it is first needed, or a song, which is streamed.</summary>
public sealed class Sound
{
    /// <summary>One rendering of an effect. <see cref="Samples"/> (left and right in turn) is empty until a worker has finished it.</summary>
    internal sealed class Take(Effect effect, int seed)
    {
        /// <summary>All effects together would take many times as much. What was heard longest ago is forgotten, and rendered again when it is asked for: within a few milliseconds.</summary>
        const int MostBytes = 16 << 20;

        /// <summary>What is rendered, the last one heard at the end.</summary>
        static readonly List<Take> rendered = [];
        static int bytes;

        volatile short[] samples = [];
        volatile bool asked;
        volatile Exception? failure;

        /// <summary>Whoever plays them keeps them: they may be forgotten here meanwhile.</summary>
        public short[] Samples => samples;

        /// <summary>Somebody wants to hear it: it is rendered on another thread, unless it is there. Why one stays silent is told here: the log belongs to the game's thread.</summary>
        public void Ask()
        {
            if (failure is { } cause) Log.Error("A sound could not be rendered and stays silent", cause);
            failure = null;
            lock (rendered) if (rendered.Remove(this)) rendered.Add(this);
            if (!asked) ThreadPool.UnsafeQueueUserWorkItem(static take => take.Render(), this, preferLocal: false);
        }

        public void Render()
        {
            lock (rendered)
            {
                if (asked) return;
                asked = true;
            }
            short[] all;
            try { all = effect.Render(seed).ToPcm(); }
            catch (Exception cause)
            {
                failure = cause;
                return;
            }
            lock (rendered)
            {
                samples = effect.Loop > 0 ? all : all[..(Math.Max(1, Heard(all) / 2) * 2)];
                rendered.Add(this);
                for (bytes += 2 * samples.Length; bytes > MostBytes; rendered.RemoveAt(0))
                {
                    var oldest = rendered[0];
                    bytes -= 2 * oldest.samples.Length;
                    (oldest.samples, oldest.asked) = ([], false);
                }
            }
        }

        // The hall behind a sound rings on long after anybody could hear it: that takes a third of the memory.
        static int Heard(short[] all) => all.AsSpan().LastIndexOfAnyExceptInRange((short)-Silence, Silence) + 2;
    }

    // An effect that repeats is heard in four takes, in turn.
    const int Variants = 4;

    const short Silence = 10;

    readonly Song[] songs = [];
    internal readonly Take[] Takes = [];
    int turn = -1;

    public string Name { get; }

    /// <summary>The length of one round, known without rendering.</summary>
    public float Seconds { get; }

    internal Sound(string name, Effect effect)
    {
        Name = name;
        Seconds = effect.Seconds;
        Takes = [.. Enumerable.Range(0, effect.Varies && effect.Loop == 0 ? Variants : 1).Select(seed => new Take(effect, seed))];
    }

    internal Sound(string name, Song[] pieces) => (Name, songs, Seconds) = (name, pieces, (float)pieces[0].Seconds);

    internal bool IsSong => songs.Length > 0;

    /// <summary>The piece whose turn it is: a name can have several.</summary>
    internal Song NextSong() => songs[turn = (turn + 1) % songs.Length];

    internal Take NextTake()
    {
        turn = (turn + 1) % Takes.Length;
        Takes[turn].Ask();
        return Takes[turn];
    }

    public override string ToString() => Name;
}
