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
        var tune = pitched.Where(note => note.Track == song.Tracks[0]).ToList();
        for (int i = 1; i < tune.Count; i++)
            if (Math.Abs(tune[i].Pitch - tune[i - 1].Pitch) > 12) marks.Add($"bar {BarOf(tune[i].Start)}: the tune leaps from {Pitch.Name(tune[i - 1].Pitch)} to {Pitch.Name(tune[i].Pitch)}");
        return [.. marks.Distinct()];
    }
}
