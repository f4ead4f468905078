/*
 * Checks that preferences outlast a new run, damaged files, a failed write, a second process on
 * the same folder and a kill in the middle of saving. Begin plays the start of a new run on the
 * test's folder, and the errors logged meanwhile are collected through Log.Written. Two tests
 * start this assembly again with the argument "save" and read counts from its output, in the form
 * that SaveForEver prints them. What is found in the folder afterwards is compared with those
 * counts.
 */
using System.Diagnostics;

namespace Lanternhold.Tests;

public sealed class PreferencesTests : OwnFolder
{
    readonly List<string> errors = [];

    public PreferencesTests() => Log.Written += Listen;

    /// <summary>
    /// Log.Written outlives the test, so without the removal later errors would still reach this
    /// instance.
    /// </summary>
    public override void Dispose()
    {
        base.Dispose();
        Log.Written -= Listen;
    }

    void Listen(LogLevel level, string text) { if (level == LogLevel.Error) errors.Add(text); }

    /// <summary>
    /// That "coins" is missing after Host.Start shows that nothing is left in memory from the run
    /// before; what a test reads after Begin has come from the folder.
    /// </summary>
    void Begin()
    {
        Host.Start();
        Assert.False(Preferences.Has("coins"));
        Preferences.Open(folder);
    }

    string Newest => Path.Combine(folder, "preferences.json");

    [Fact]
    public void Keeps_what_was_set_from_run_to_run()
    {
        Begin();
        Preferences.Set("coins", 7);
        Preferences.Set("note", "Zwölf \"gold\"\n");
        Preferences.Set("gone", "x");
        Begin();
        Preferences.Delete("gone");
        Begin();
        // For a deleted key GetText gives an empty text and GetInt the fallback that was passed,
        // here 10.
        Assert.Equal((7, "Zwölf \"gold\"\n", "", 10), (Preferences.GetInt("coins"), Preferences.GetText("note"), Preferences.GetText("gone"), Preferences.GetInt("gone", 10)));
        // Four lines fit two braces and one line for each of the two keys left. The line break
        // within the note has to stay escaped, or there would be five.
        Assert.Equal(3 + 1, File.ReadAllLines(Newest).Length);
        Assert.Empty(errors);
    }

    [Theory]
    [InlineData("{\"coins\":")]
    [InlineData("")]
    [InlineData("{\"coins\":[]}")]
    public void A_damaged_file_gives_way_to_the_one_before(string damaged)
    {
        Begin();
        Preferences.Set("coins", 1);
        // This flush makes a file with 1, which becomes the older one when 2 is saved. Once the
        // newest is damaged, 1 is the value to come back. The third case is valid JSON, but a list
        // is no value for a preference.
        Preferences.Flush();
        Preferences.Set("coins", 2);
        Host.End();
        File.WriteAllText(Newest, damaged);

        Begin();
        Assert.Equal((1, true, false), (Preferences.GetInt("coins"), Preferences.WasDamaged, Preferences.HasGaps));
        Assert.Single(errors);
        Assert.Equal(damaged, File.ReadAllText(Path.Combine(folder, "preferences.damaged-1.json")));
    }

    [Fact]
    public void Of_two_damaged_files_each_key_is_taken_from_where_it_is_whole()
    {
        Begin();
        Host.End();
        // a letter was broken in one, the other was cut off
        File.WriteAllBytes(Newest, [.. "{\n\"cards\": \"new\",\n\"items\": \""u8, 0xAC, .. "\",\n\"money\": 3\n}"u8]);
        File.WriteAllText(Path.Combine(folder, "preferences.previous.json"), "{\n\"cards\": \"old\",\n\"items\": \"old\",\n\"mon");
        Begin();
        // "cards" is whole in both files, so the newest wins. The lone byte 0xAC is no valid UTF-8
        // and spoils "items" in the newest, so the older one supplies it; "money" is cut off there
        // and comes from the newest.
        Assert.Equal(("new", "old", 3), (Preferences.GetText("cards"), Preferences.GetText("items"), Preferences.GetInt("money")));
        // With both files damaged there may be keys that neither has whole, so this is true
        // although the three asked for were found.
        Assert.True(Preferences.HasGaps);
    }

    [Fact]
    public void A_state_that_could_not_be_written_is_written_later()
    {
        Begin();
        // A folder of this name stands in the way of the file that is written first, so both
        // flushes fail, yet only one error is logged.
        Directory.CreateDirectory(Newest + ".new");
        Preferences.Set("coins", 3);
        Preferences.Flush();
        Preferences.Flush();
        Assert.True(Preferences.IsUnsaved);
        Assert.Single(errors);
        // From here only Host.Step can bring the state to disk. The loop gives up after 20 real
        // seconds, and the last line then fails.
        Directory.Delete(Newest + ".new");
        // nothing changes any more, and it is tried again all the same
        for (var patience = Stopwatch.StartNew(); Preferences.IsUnsaved && patience.Elapsed.TotalSeconds < 20;) Host.Step();
        Assert.Contains("\"coins\": 3", File.ReadAllText(Newest));
    }

    [Fact]
    public void Two_games_do_not_share_a_folder()
    {
        using var other = Process.Start(new ProcessStartInfo("dotnet", [typeof(PreferencesTests).Assembly.Location, "save", folder]) { RedirectStandardOutput = true })!;
        // The first line comes only after a flush, so by then the other process has opened the
        // folder and holds it.
        other.StandardOutput.ReadLine();
        Host.Start();
        Assert.Contains(folder, Assert.Throws<IOException>(() => Preferences.Open(folder)).Message);
        other.Kill();
        other.WaitForExit();
        Preferences.Open(folder);
        // Once the other process is dead the folder can be opened again, and what it flushed is
        // there.
        Assert.NotEqual(0, Preferences.GetInt("count"));
    }

    [Fact]
    public void A_kill_while_saving_leaves_a_state_that_existed()
    {
        // "sure" is the highest count known to be flushed in this round and "last" the count found
        // in the round before. The stored count may be above both, as a save can finish without
        // being announced, but not below either.
        var last = 0;
        for (var kill = 0; kill < 12; kill++)
        {
            using var saver = Process.Start(new ProcessStartInfo("dotnet", [typeof(PreferencesTests).Assembly.Location, "save", folder]) { RedirectStandardOutput = true })!;
            var sure = int.Parse(saver.StandardOutput.ReadLine()!);
            // Waits of 0 to 33 milliseconds let the kills fall at different moments of saving.
            Thread.Sleep(kill * 3);
            // Lines that were printed before the kill are still read after it, as each one raises
            // the lower limit.
            saver.Kill();
            while (saver.StandardOutput.ReadLine() is { } line) if (int.TryParse(line, out var number)) sure = number;
            saver.WaitForExit();

            Host.Start();
            Preferences.Open(folder);
            var count = Preferences.GetInt("count");
            // Both values were set in the same step, so a file that mixed two states would show a
            // filler that does not belong to its count.
            Assert.Equal(Filler(count), Preferences.GetText("filler"));
            Assert.InRange(count, Math.Max(sure, last), int.MaxValue);
            last = count;
            Host.End();
        }
        Assert.Empty(errors);
    }

    /// <summary>
    /// Letter and length both follow from the count: 27 gives 'b' (27 % 26 = 1) and 1000 + 213813 %
    /// 50000 = 14813 letters.
    /// </summary>
    static string Filler(int count) => new((char)('a' + count % 26), 1000 + count * 7919 % 50_000);

    /// <summary>Changes and saves without a pause, and says now and then what is surely on disk.</summary>
    internal static void SaveForEver(string folder)
    {
        Host.Start();
        Preferences.Open(folder);
        // Goes on from the stored count, so that counts rise from one process to the next; a
        // number is printed only after its flush.
        for (var count = Preferences.GetInt("count") + 1; ; count++)
        {
            Preferences.Set("count", count);
            Preferences.Set("filler", Filler(count));
            Host.Step();
            if (count % 10 != 0) continue;
            Preferences.Flush();
            Console.WriteLine(count);
        }
    }
}
