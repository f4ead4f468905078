/*
 * Throws random words at the commands of the workshop and gathers what the log reports or what is
 * thrown. Play starts the whole game with the seed, opens the workshop at home and carries out one
 * command after another, now and then going home again. Each fault carries the last deeds, and the
 * same seed draws the same commands and words.
 */
namespace Lanternhold.Tests;

/// <summary>Tries every command of the workshop, at home and in battles, with words that fit and words that don't.</summary>
public sealed class RestlessWorkshopTests
{
    const int memory = 6;

    static readonly string[] words = ["", "1", "3", "0", "-5", "40", "999999", "11001", "101003", "2-3", "7-9", "Gem", "Item", "Weapon", "Hard", "Epic", "on", "off", "PlayerCard", "a cow", "1e30"];

    /// <summary>What a scene says to a number that it doesn't know, and the server to one that can't be.</summary>
    static readonly string[] expected = [" here, only ", "There are no buildings of set", "was refused: "];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void No_command_breaks_the_game(int seed) => Assert.Empty(Play(seed));

    static List<string> Play(int seed, int moments = 250)
    {
        var (mood, deeds, faults) = (new Random(seed), new List<string>(), new List<string>());
        void Hear(LogLevel level, string text) { if (level != LogLevel.Info && !expected.Any(text.Contains)) faults.Add($"{text}\n    after: {string.Join(", ", deeds.TakeLast(memory))}"); }
        // Listening begins before the host starts and stops after it ends, so both are on trial
        // too.
        Log.Written += Hear;
        try
        {
            Host.Start((ulong)seed);
            AppScenes.Register();
            BattleSceneInit.Register();
            Scenery.Register();
            Scenes.Load(SceneConstant.HomeScene).Forget();
            Host.Run(2.5f);
            Workshop.Open();
            for (var moment = 0; moment < moments; moment++)
            {
                var command = Workshop.All[mood.Next(Workshop.All.Count)];
                // Each field gets any of the words, whether it asks for a number, a name or a
                // switch.
                string[] said = [.. command.Fields.Select(_ => words[mood.Next(words.Length)])];
                deeds.Add($"{command.Title}({string.Join("; ", said)})");
                Workshop.Do(command, said);
                Host.Run(mood.Next(3) == 0 ? Time.Step : mood.Next(1, 10) / 5f);
                // One moment in twelve, on average, ends with going home.
                if (mood.Next(12) > 0) continue;
                deeds.Add("went home");
                UILoader.RemoveAllModals();
                // A command may have changed the speed of time; at 1 the return home takes its
                // usual course.
                Time.Scale = 1;
                Scenes.Load(SceneConstant.HomeScene).Forget();
                Host.Run(1);
            }
        }
        catch (Exception cause) { faults.Add($"{cause}\n    after: {string.Join(", ", deeds.TakeLast(memory))}"); }
        finally
        {
            Host.End();
            Log.Written -= Hear;
        }
        return faults;
    }
}
