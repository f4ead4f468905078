namespace Lanternhold.Engine.Synth;

/// <summary>Plays a song block by block, for as long as it is asked. Nothing is rendered ahead: it starts at once and needs next to no memory.</summary>
/// <param name="repeat">A song without a place to go on from begins anew. Without it, any song ends after its last part.</param>
public sealed class SongPlayer(Song song, bool repeat = true)
{
    const int Block = Voice.Block;

    readonly List<Voice>[] voices = [.. song.Tracks.Select(_ => new List<Voice>(32))];
    readonly Stack<Voice> ended = new();
    readonly Room leftRoom = new(1.5f, 0), rightRoom = new(1.5f, 29);
    readonly Echo echo = new(song.EchoSeconds);
    readonly float[] left = new float[Block], right = new float[Block], toRoom = new float[Block], toEcho = new float[Block], bus = new float[Block];
    readonly double loopStart = Math.Max(0, song.LoopStart);
    int next;                  // the note to come
    long now, roundStart;      // samples played; where the current round began, as if it had begun with the song

    /// <summary>A time in samples, always whole blocks, so that each round is the same to the last sample.</summary>
    public static int Samples(double seconds) => (int)Math.Round(seconds * Voice.Rate / Block) * Block;

    /// <summary>True when a song that is not repeated has played its last note to the end.</summary>
    public bool Finished => !repeat && now > Samples(song.Seconds + 1.5) && Array.TrueForAll(voices, static track => track.Count == 0);

    /// <summary>Fills both arrays, whose length is a multiple of 64.</summary>
    public void Fill(Span<float> toLeft, Span<float> toRight)
    {
        for (int from = 0; from < toLeft.Length; from += Block, now += Block)
        {
            StartNotes();
            Mix();
            for (int i = 0; i < Block; i++)
            {
                toLeft[from + i] = Limiter.Soft(left[i] * song.Gain);
                toRight[from + i] = Limiter.Soft(right[i] * song.Gain);
            }
        }
    }

    void StartNotes()
    {
        while (true)
        {
            if (next == song.Notes.Count)
            {
                if (!repeat || now < roundStart + Samples(song.Seconds) - Block) return;
                roundStart += Samples(song.Seconds) - Samples(loopStart);
                for (next = 0; song.Notes[next].Start < loopStart - 0.001;) next++;
            }
            Note note = song.Notes[next];
            if (roundStart + Samples(note.Start) > now) return;
            uint stroke = (uint)++next * 2654435761;                            // nobody strikes twice alike
            float force = note.Force * (0.94f + 0.12f * (stroke >> 8) / (1 << 24));
            foreach (Layer layer in note.Track.Layers)
                voices[note.Track.Index].Add((ended.TryPop(out Voice? voice) ? voice : new Voice()).Start(layer, Pitch.Hz(note.Pitch), (float)note.Length, force, stroke >> 4));
        }
    }

    void Mix()
    {
        Array.Clear(left);
        Array.Clear(right);
        Array.Clear(toRoom);
        Array.Clear(toEcho);
        foreach (Track track in song.Tracks)
        {
            if (!Play(voices[track.Index])) continue;
            float toLeft = track.Gain * MathF.Sqrt(1 - track.Pan), toRight = track.Gain * MathF.Sqrt(1 + track.Pan);
            for (int i = 0; i < Block; i++)
            {
                left[i] += bus[i] * toLeft;
                right[i] += bus[i] * toRight;
                toRoom[i] += bus[i] * track.Gain * track.Room;
                toEcho[i] += bus[i] * track.Gain * track.Echo;
            }
        }
        echo.Mix(toEcho, left, right);
        leftRoom.Mix(toRoom, left);
        rightRoom.Mix(toRoom, right);
    }

    // One track's voices onto the bus. False when it is silent.
    bool Play(List<Voice> playing)
    {
        if (playing.Count == 0) return false;
        Array.Clear(bus);
        int kept = 0;
        for (int i = 0; i < playing.Count; i++)
        {
            Voice voice = playing[i];
            if (voice.Mix(bus)) playing[kept++] = voice;
            else ended.Push(voice);
        }
        playing.RemoveRange(kept, playing.Count - kept);
        return true;
    }
}
