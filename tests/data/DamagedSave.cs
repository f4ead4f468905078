using System.Text;
using System.Text.RegularExpressions;

namespace Lanternhold.Tests;

/// <summary>
/// What disks, old machines and curious hands do to a save. Whatever it is, the game comes to its main menu without one failing part.
/// </summary>
sealed partial class DamagedSave : IDisposable
{
    static readonly string[] numbers = ["2147483647", "-2147483648", "99999999999999999999999", "-1", "0", "1e300", "7000000000", "253402300800", "null"];

    readonly string folder = Directory.CreateTempSubdirectory("lanternhold").FullName;
    readonly byte[] whole = File.ReadAllBytes(OldSaveTests.FileOf("first"));
    readonly List<string> faults = [];

    /// <summary>So many damaged saves, one after the other; says what each of them broke.</summary>
    public static void Run(int saves, int first = 1)
    {
        using var damaged = new DamagedSave();
        var broken = 0;
        for (var seed = first; seed < first + saves; seed++)
        {
            if (damaged.Start(seed, isCurious: true) is not { Count: > 0 } found) continue;
            broken++;
            Console.WriteLine($"save {seed}: {string.Join("\n    ", found)}");
        }
        Console.WriteLine($"{broken} of {saves} went wrong");
    }

    public DamagedSave() => Log.Written += Hear;

    public void Dispose()
    {
        Host.End();
        Log.Written -= Hear;
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>That something is damaged may be said; nothing else may go wrong.</summary>
    void Hear(LogLevel level, string text) { if (level == LogLevel.Error && !text.Contains("damaged")) faults.Add(text); }

    /// <summary>Damages a save in its own way and starts the game with it; what went wrong. Who is curious looks behind every door, and goes on with the battle.</summary>
    public List<string> Start(int seed, bool isCurious = false)
    {
        var chance = new Random(seed);
        Host.End();
        foreach (var file in Directory.GetFiles(folder)) File.Delete(file);
        File.WriteAllBytes(Path.Combine(folder, "preferences.json"), Damage(chance));
        if (chance.Next(3) > 0) File.WriteAllBytes(Path.Combine(folder, "preferences.previous.json"), chance.Next(2) == 0 ? whole : Damage(chance));
        faults.Clear();
        try
        {
            Host.Start();
            Preferences.Open(folder);
            TimeService.Ask().Forget();
            AppScenes.Register();
            BattleSceneInit.Register();
            Scenes.Load(SceneConstant.HomeScene).Forget();
            Host.Run(isCurious ? 1.2f : .1f);
            if (UILoader.TopScreen is not ScreenMainMenu { Object.ActiveInHierarchy: true }) faults.Add("There is no main menu");
            else if (isCurious) LookAround();
            Host.End();
        }
        catch (Exception cause) { faults.Add(cause.ToString()); }
        return faults;
    }

    static void LookAround()
    {
        UILoader.RemoveAllModals();
        Host.Run(.5f);
        foreach (var door in UILoader.TopScreen!.Object.GetAll<FeatureDoor>().ToList())
        {
            UILoader.ShowModal(door.screenKey).Forget();
            Host.Run(.6f);
            UILoader.RemoveAllModals();
            Host.Run(.4f);
        }
        if (!ResumeCampaignService.Ask(ModeType.Campaign)) return;
        Host.Run(1);
        (UILoader.TopModal as ScreenConfirm)?.Object.Find("buttonYes")?.Get<Button>()?.Press();
        Host.Run(5);
    }

    byte[] Damage(Random chance)
    {
        byte[] text = [.. whole];
        for (var times = chance.Next(1, 4); times > 0; times--) text = DamageOnce(text, chance);
        return text;
    }

    static byte[] DamageOnce(byte[] text, Random chance)
    {
        var (at, length) = (chance.Next(text.Length), chance.Next(1, 200));
        switch (chance.Next(10))
        {
            case 0: return text[..at];
            case 1: return [.. text[..at], .. text[Math.Min(text.Length, at + length)..]];
            case 2: text.AsSpan(at, Math.Min(length, text.Length - at)).Clear(); return text;
            case 3: text[at] ^= (byte)(1 << chance.Next(8)); return text;
            case 4: return Replace(Member(), "null");
            default: return Replace(Number(), numbers[chance.Next(numbers.Length)]);
        }

        byte[] Replace(Regex what, string by)
        {
            var all = Encoding.UTF8.GetString(text);
            return what.Matches(all) is { Count: > 0 } found && found[chance.Next(found.Count)] is var one ? Encoding.UTF8.GetBytes(all[..one.Index] + by + all[(one.Index + one.Length)..]) : text;
        }
    }

    [GeneratedRegex("""(?<=":)-?\d+(\.\d+)?""")] private static partial Regex Number();
    /// <summary>An innermost record or list.</summary>
    [GeneratedRegex("""(?<=":)(\{[^{}\[\]]*\}|\[[^{}\[\]]*\])""")] private static partial Regex Member();
}
