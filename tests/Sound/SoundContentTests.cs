using System.Text.RegularExpressions;
using Lanternhold.Engine.Synth;

namespace Lanternhold.Tests;

/// <summary>All of assets/Audio, rendered: what is heard is what the guide in docs/sound.md asks for.</summary>
public class SoundContentTests
{
    static readonly Bank bank = new(Path.Combine(Assets.Root, "Audio"));

    [Fact]
    public void Every_file_can_be_read() => Assert.Empty(bank.Errors);

    [Fact]
    public void A_mistake_is_named_with_file_and_line_and_leaves_the_rest()
    {
        var folder = Directory.CreateTempSubdirectory("sounds");
        try
        {
            File.WriteAllText(Path.Combine(folder.FullName, "a.txt"), "effect good\n  sine d=0.1\n\neffect bad\n  sine d=0.1 lowd=3\neffect worse like nobody\n"
                + "instrument flute\n  sine d=0.1\nsong endless\n  track tune flute\n  part a\n  chords C\n  tune C4:8\n  play a :\nsong broken\n  track tune flute\n  part a\n  chords C\n  tune C4+:8\n  play a\n");
            File.CreateSymbolicLink(Path.Combine(folder.FullName, "gone.txt"), "nowhere");
            var broken = new Bank(folder.FullName);
            Assert.Equal(["good"], broken.Effects.Keys);
            Assert.Equal(["a.txt:5", "a.txt:6", "a.txt:9", "a.txt:15", "gone.txt"], broken.Errors.Select(error => error.Split(": ")[0]).Order(StringComparer.Ordinal).OrderBy(place => place.Length));
            Assert.Contains(broken.Errors, error => error.Contains("unknown value 'lowd'"));
        }
        finally { folder.Delete(recursive: true); }
    }

    [Fact]
    public void Each_name_that_the_game_asks_for_has_a_sound()
    {
        string[] spoken = ["melee_troop_clashing_sfx", "range_troop_atk_sfx", "troops_marching_sfx", "tower_arrow_atk_sfx", "battle_day_boss", "boss_battle_bgm",
            "boss_warning_toss", "100009_boss_atk_sfx", "wheel_tick_1", "wheel_tick_2", "wheel_tick_3", "wheel_tick_4", "wheel_tick_5", "wheel_tick_6"];
        var items = SoundManager.soundItemCollection!.dataGroups.SelectMany(row => (string[])[.. row.keySoundPassive, .. row.keySoundActive, .. row.keySoundImpact, .. row.keySoundRun]);
        var bosses = SoundManager.soundBossCollection!.dataGroups.SelectMany(row => row.keySoundAppear);
        var asked = Enum.GetNames<MusicType>().Concat(Enum.GetNames<SoundUI>().Where(name => name != "none")).Concat(Enum.GetNames<SoundGuildBoss>())
            .Concat(spoken).Concat(items).Concat(bosses);
        Assert.Empty(asked.Except(Mixer.Names));
    }

    /// <summary>A sound that nobody asks for is never heard. What others are "like" is a family; names.txt keeps names for those who will ask.</summary>
    [Fact]
    public void Each_sound_is_asked_for()
    {
        IEnumerable<string> Read(string folder, string files) => Directory.EnumerateFiles(Path.Combine(Assets.Root, folder), files, SearchOption.AllDirectories).Where(static file => !file.Contains("/obj/")).Select(File.ReadAllText);
        string[] asking = [.. Read("../src", "*.cs"), .. Read("", "*.xml"), .. Read("Collection", "*.json")];
        var families = Read("Audio", "*.txt").SelectMany(static text => Regex.Matches(text, @"^effect \S+ like (\w+)", RegexOptions.Multiline)).Select(static found => found.Groups[1].Value);
        var kept = Read("Audio", "names.txt").SelectMany(static text => Regex.Matches(text, @"^effect (\S+)", RegexOptions.Multiline)).Select(static found => found.Groups[1].Value);
        var words = asking.SelectMany(static text => Regex.Matches(text, "\"(\\w+)\"")).Select(static found => found.Groups[1].Value)
            .Concat(Enum.GetNames<MusicType>()).Concat(Enum.GetNames<SoundUI>()).Concat(Enum.GetNames<SoundGuildBoss>()).Concat(Enum.GetNames<SoundGamePlay>()).ToHashSet();
        // $"wheel_tick_{number}"
        var begun = asking.SelectMany(static text => Regex.Matches(text, "\\$\"(\\w*)\\{[^\"]*\\}(\\w*)\"")).Select(static found => (Start: found.Groups[1].Value, End: found.Groups[2].Value))
            .Where(static part => part.Start.Length + part.End.Length > 3).Distinct().ToList();
        var idle = Mixer.Names.Except(families).Except(kept).Except(words)
            .Where(name => !begun.Exists(part => name.StartsWith(part.Start, StringComparison.Ordinal) && name.EndsWith(part.End, StringComparison.Ordinal))).ToList();
        Assert.True(idle.Count == 0, $"Nobody asks for {string.Join(", ", idle)}");
    }

    [Fact]
    public void Effects_are_as_loud_as_planned_and_never_clip() => Parallel.ForEach(bank.Effects, effect =>
    {
        float planned = effect.Value.Level, apart = effect.Value.Render() is var sound ? sound.Loudness(0.1f) - planned : 0;
        Assert.True(planned is >= -30 and <= -19 && apart is > -1.5f and < 0.5f && sound.Peak < -0.2f, $"{effect.Key}: planned {planned}, {apart:0.0} apart, peak {sound.Peak:0.0}");
    });

    [Fact]
    public void Songs_are_equally_loud() => Parallel.ForEach(new Bank(Path.Combine(Assets.Root, "Audio")).Songs, song =>
    {
        // ten seconds from the middle of each
        double from = song.Value.Seconds * 0.4;
        var notes = song.Value.Notes.Where(note => note.Start >= from && note.Start < from + 10).Select(note => note with { Start = note.Start - from }).ToList();
        song.Value.Notes.Clear();
        song.Value.Notes.AddRange(notes);
        float[] left = new float[SongPlayer.Samples(10)], right = new float[left.Length];
        new SongPlayer(song.Value, repeat: false).Fill(left, right);
        var heard = new Rendering(left, right);
        Assert.True(heard.Loudness(0.4f) is > -25 and < -17, $"{song.Key} has {heard.Loudness(0.4f):0.0} dB");
        Assert.True(heard.Peak < -2, $"{song.Key} peaks at {heard.Peak:0.0} dB");
    });

    [Fact]
    public void The_same_text_and_seed_give_the_same_samples()
    {
        var hit = bank.Effects["hero_hit"];
        Assert.Equal(hit.Render(2).ToPcm(), hit.Render(2).ToPcm());
        Assert.NotEqual(hit.Render(2).ToPcm(), hit.Render(3).ToPcm());
    }
}
