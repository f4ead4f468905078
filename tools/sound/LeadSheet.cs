using System.Text;

using Lanternhold.Engine.Synth;

namespace Lanternhold.Tools;

/// <summary>A song as a musician would read it, and what a strict teacher would mark in it.</summary>
static class LeadSheet
{
    public static string Write(string name, Song song)
    {
        var text = new StringBuilder($"{name}: {song.Seconds:0.0} s, loops from {song.LoopStart:0.0} s, {song.Notes.Count} notes\n");
        string part = "";
        for (int i = 0; i < song.Bars.Count; i++)
        {
            SongBar bar = song.Bars[i];
            double end = i + 1 < song.Bars.Count ? song.Bars[i + 1].Start : song.Seconds;
            if (bar.Part != part) text.Append($"  [{part = bar.Part}]\n");
            text.Append($"  {i + 1,3} {(int)bar.Start / 60}:{(int)bar.Start % 60:00} {string.Join(' ', bar.Chords.Select(c => c.Chord.Name)),-12}");
            foreach (Track track in song.Tracks)
            {
                // Lines only: chords and running figures follow from the chord names.
                var notes = song.Notes.Where(n => n.Track == track && !n.Beaten && n.Start >= bar.Start - 0.01 && n.Start < end - 0.01).ToList();
                bool line = notes.Count is > 0 and < 7 && notes.Zip(notes.Skip(1)).All(pair => pair.Second.Start > pair.First.Start + 0.05);
                if (line) text.Append($" {track.Name}: {string.Join(' ', notes.Select(n => Pitch.Name(n.Pitch))),-20}");
            }
            text.AppendLine();
        }
        return text.ToString();
    }

    public static List<string> Check(Song song)
    {
        var marks = new List<string>();
        int BarOf(double time) => song.Bars.FindLastIndex(bar => bar.Start <= time + 0.01) + 1;
        string Say(Note note) => $"{note.Track.Name} {Pitch.Name(note.Pitch)}";
        Chord At(double time) => song.Bars[BarOf(time) - 1].Chords.Last(c => c.Start <= time + 0.01).Chord;

        var pitched = song.Notes.Where(note => !note.Beaten).ToList();
        foreach (var track in pitched.GroupBy(note => note.Track))
        {
            var line = track.ToList();
            for (int i = 0; i < line.Count; i++)
            {
                // A note outside the chord is a visitor: it is short, or it goes on by a step.
                Note note = line[i];
                if (At(note.Start).Has(note.Pitch)) continue;
                int leave = i + 1 < line.Count ? Math.Abs(line[i + 1].Pitch - note.Pitch) : 0, come = i > 0 ? Math.Abs(line[i - 1].Pitch - note.Pitch) : 0;
                if (leave > 2 || come > 2 && note.Length > 0.4) marks.Add($"bar {BarOf(note.Start)}: {Say(note)} is foreign to {At(note.Start).Name} and does not move by steps");
            }
        }
        for (int i = 0; i < pitched.Count; i++)
            for (int j = i + 1; j < pitched.Count && pitched[j].Start < pitched[i].Start + pitched[i].Length; j++)
            {
                Note a = pitched[i], b = pitched[j];
                double together = Math.Min(a.Start + a.Length, b.Start + b.Length) - b.Start;
                int apart = Math.Abs(a.Pitch - b.Pitch), low = Math.Min(a.Pitch, b.Pitch);
                if (together < 0.16) continue;
                if (apart is 1 or 13) marks.Add($"bar {BarOf(b.Start)}: {Say(a)} rubs against {Say(b)} for {together:0.00} s");
                if (low < 50 && apart is > 0 and < 7) marks.Add($"bar {BarOf(b.Start)}: {Say(a)} and {Say(b)} are mud");
            }
        foreach (var (one, other) in Voices(song)) marks.AddRange(Parallels(one, other).Select(at => $"bar {BarOf(at.Start)}: {Say(at)} and {other[0].Track.Name} move in step, a fifth or an octave apart"));
        var tune = pitched.Where(note => note.Track == song.Tracks[0]).ToList();
        for (int i = 1; i < tune.Count; i++)
            if (Math.Abs(tune[i].Pitch - tune[i - 1].Pitch) > 12) marks.Add($"bar {BarOf(tune[i].Start)}: the tune leaps from {Pitch.Name(tune[i - 1].Pitch)} to {Pitch.Name(tune[i].Pitch)}");
        return [.. marks.Distinct()];
    }

    // Two lines, the upper first. Those who accompany may double whom they like.
    static IEnumerable<(List<Note> Upper, List<Note> Lower)> Voices(Song song)
    {
        var lines = song.Notes.Where(note => !note.Beaten && note.Track.Name is not ("strum" or "squeeze" or "held" or "bells" or "hour"))
            .GroupBy(note => note.Track).Select(track => track.ToList()).OrderByDescending(line => line.Average(note => note.Pitch)).ToList();
        return lines.SelectMany((line, i) => lines.Skip(i + 1).Select(lower => (line, lower)));
    }

    /// <summary>Where both strike anew after striking together, and keep a pure fifth or octave on the way in the same direction: then two voices are heard as one.</summary>
    static IEnumerable<Note> Parallels(List<Note> upper, List<Note> lower)
    {
        for (int i = 1; i < upper.Count; i++)
        {
            Note now = upper[i], before = upper[i - 1];
            int under = lower.FindIndex(note => Math.Abs(note.Start - now.Start) < 0.015);
            if (under < 1 || Math.Abs(lower[under - 1].Start - before.Start) > 0.015 || now.Start > before.Start + 1.6) continue;
            int width = now.Pitch - lower[under].Pitch, was = before.Pitch - lower[under - 1].Pitch, step = now.Pitch - before.Pitch;
            if (width > 0 && was > 0 && width % 12 is 0 or 7 && width % 12 == was % 12 && step * (lower[under].Pitch - lower[under - 1].Pitch) > 0) yield return now;
        }
    }
}
