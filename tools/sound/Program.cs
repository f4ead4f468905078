// Shows what the sounds of assets/Audio are like, for those who write them.
//
//   dotnet run -c Release --project tools/sound -- [sheet | mix | alike | crowd] [NAME...]
//
// Without a word it renders all sounds, or those whose names begin so, to WAV and PNG files (waveform over spectrum) and prints their figures.
// sheet: writes songs as lead sheets, with doubtful notes marked.  mix: prints how loud each track of a song is alone.
// alike: for each effect the one that sounds most like it, and what would tire the ear.  crowd: 20 seconds of a battle with 60 blows a second, as the player would hear them.
// The files go to the folder named by OUT, or to the temporary one. docs/sound.md has the targets.
using System.Diagnostics;
using Lanternhold.Engine.Synth;
using Lanternhold.Tools;

string content = Path.Combine(Assets.Root, "Audio");
string output = Environment.GetEnvironmentVariable("OUT") ?? Path.Combine(Path.GetTempPath(), "lanternhold-sound");
Directory.CreateDirectory(output);
string mode = args.FirstOrDefault(arg => arg is "sheet" or "mix" or "alike" or "crowd") ?? "";
string[] wanted = [.. args.Where(arg => arg != mode)];
bool Wanted(string name) => wanted.Length == 0 || wanted.Any(name.StartsWith);

var clock = Stopwatch.StartNew();
var bank = new Bank(content);
Console.WriteLine($"{bank.Effects.Count} effects and {bank.Songs.Count} songs, read in {clock.ElapsedMilliseconds} ms\n");
foreach (string mistake in bank.Errors) Console.WriteLine($"! {mistake}");
var songs = bank.Songs.Where(song => Wanted(song.Key)).ToList();

switch (mode)
{
    case "crowd":
        Save("crowd", Crowded.Battle());
        break;
    case "mix":
        foreach (var (name, _) in songs)
        {
            Console.WriteLine(name);
            foreach (Track track in bank.Songs[name].Tracks)
            {
                Song alone = new Bank(content).Songs[name];
                alone.Notes.RemoveAll(note => note.Track.Name != track.Name);
                if (alone.Notes.Count == 0) continue;
                Rendering clip = Measure.Play(alone);
                Console.WriteLine($"  {track.Name,-10} {clip.Loudness(0.4f) - Decibel.From(alone.Gain),6:0.0}   {Spectrogram.Bands(clip)}");
            }
        }
        break;
    case "alike":
        var heard = bank.Effects.Where(effect => effect.Value.Loop == 0).AsParallel().AsOrdered().Select(effect => Ear.Hear(effect.Key, effect.Value.Render())).ToList();
        Console.WriteLine("                             2-5 kHz   edge   apart from");
        foreach (var one in heard.Where(one => Wanted(one.Name)))
        {
            var (near, apart) = heard.Where(other => other != one).Select(other => (other.Name, Ear.Apart(one, other))).MinBy(other => other.Item2);
            Console.WriteLine($"{one.Name,-28} {one.Sharp,6:0 %} {one.Edge,6:0 %} {apart,7:0.0} {near}{(one.Sharp > 0.5 || one.Edge > 0.03 || apart is > 0.05 and < 1.5 ? "  !" : "")}");
        }
        break;
    case "sheet":
        foreach (var (name, song) in songs)
        {
            Console.WriteLine(LeadSheet.Write(name, song));
            foreach (string mark in LeadSheet.Check(song)) Console.WriteLine($"  ! {mark}");
            Console.WriteLine();
        }
        break;
    default:
        Console.WriteLine("                             seconds    peak  loudness   seam   ms    below 150 | 500 | 2k | 6k | above");
        foreach (var (name, song) in songs) Show(name, () => Measure.Play(song), song.LoopStart >= 0);
        foreach (var (name, effect) in bank.Effects.Where(effect => Wanted(effect.Key))) Show(name, () => effect.Render(), effect.Loop > 0);
        break;
}

void Show(string name, Func<Rendering> render, bool loops)
{
    clock.Restart();
    Rendering clip = render();
    double time = clock.Elapsed.TotalMilliseconds;
    Console.WriteLine($"{name,-28} {clip.Seconds,7:0.00} {clip.Peak,7:0.0} {clip.Loudness(clip.Seconds > 6 ? 0.4f : 0.1f),9:0.0} " +
        $"{(loops ? Measure.Seam(clip).ToString("0.0") : "-"),6} {time,5:0}     {Spectrogram.Bands(clip)}");
    Save(name, clip);
}

void Save(string name, Rendering clip)
{
    using (var file = new BinaryWriter(File.Create(Path.Combine(output, name + ".wav"))))
    {
        short[] data = clip.ToPcm();
        file.Write("RIFF"u8); file.Write(data.Length * 2 + 36); file.Write("WAVEfmt "u8); file.Write(16);
        file.Write((short)1); file.Write((short)2); file.Write(Voice.Rate); file.Write(Voice.Rate * 4); file.Write((short)4); file.Write((short)16);
        file.Write("data"u8); file.Write(data.Length * 2);
        foreach (short sample in data) file.Write(sample);
    }
    Spectrogram.Save(clip, Path.Combine(output, name + ".png"));
}
