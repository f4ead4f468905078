using System.Collections.Immutable;
using Lanternhold.Rules;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Lanternhold.Tests;

/// <summary>What is red while one types, and what is not. The rules see a house of these few files.</summary>
public class RulesTests
{
    const string house = """
        //core/Player.cs
        public class Record { public int count; public List<int> all = []; public List<Record> others = []; }
        public static class Player { public static T Get<T>() where T : new() => new(); public static T Change<T>() where T : new() => new(); }
        //core/Bus.cs
        public class Event { }
        public static class Bus { public static void Listen(Event name) { } public static void Emit(Event name) { } }
        //battle/core/Fight.cs
        public class Fight { public const string Name = "fight"; public const int Most = 3; public static int Wave; public static readonly Event Won = new(); }
        public static partial class Word { public static void Below() { } }
        //campaign/Map.cs
        public class Map { public static int Stage; }
        public static partial class Word { public static void Above() { } }
        //feasts/moon/Moon.cs
        public class Moon { public static int Light; }
        """;

    static readonly MetadataReference[] libraries =
    [
        .. ((string)AppContext.GetData("TRUSTED_PLATFORM_ASSEMBLIES")!).Split(Path.PathSeparator)
            .Where(static file => Path.GetFileNameWithoutExtension(file) is "System.Private.CoreLib" or "System.Runtime" or "System.Collections").Select(static file => MetadataReference.CreateFromFile(file)),
    ];

    [Theory]
    [InlineData("app/A.cs", "_ = DateTime.UtcNow;", "LH01")]
    [InlineData("Launch.cs", "_ = DateTime.UtcNow;", "")]
    [InlineData("app/A.cs", "Player.Get<Record>().count++;", "LH02")]
    [InlineData("app/A.cs", "var mine = Player.Get<Record>(); mine.all.Add(1);", "LH02")]
    [InlineData("app/A.cs", "foreach (var one in Player.Get<Record>().others) one.count = 1;", "LH02")]
    [InlineData("app/A.cs", "if (Player.Get<Record>().others.Find(static one => one.count > 0) is { } one) one.all.Clear();", "LH02")]
    [InlineData("app/A.cs", "var mine = Player.Get<Record>(); mine = new(); _ = mine.all.Count;", "")]
    [InlineData("app/A.cs", "Player.Get<Record>().others.ToArray()[0] = new();", "")]
    [InlineData("app/A.cs", "Player.Change<Record>().all.Add(1);", "")]
    [InlineData("app/A.cs", "_ = Fight.Wave;", "LH03")]
    [InlineData("app/A.cs", "_ = new List<Fight>();", "LH03")]
    [InlineData("app/A.cs", "object one = 1; _ = one is Fight;", "LH03")]
    [InlineData("app/A.cs", "} Fight? one; void Next() {", "LH03")]
    [InlineData("app/A.cs", "_ = Fight.Name;", "")]
    [InlineData("app/A.cs", "_ = Fight.Most;", "LH03")]
    [InlineData("app/A.cs", "_ = default(Fight);", "LH03")]
    [InlineData("app/A.cs", "Bus.Listen(Fight.Won);", "")]
    [InlineData("app/A.cs", "Bus.Emit(Fight.Won);", "LH03")]
    [InlineData("data/A.cs", "_ = Fight.Wave;", "LH03")]
    [InlineData("data/A.cs", "_ = Player.Get<Record>().count;", "")]
    [InlineData("campaign/A.cs", "_ = Fight.Wave + Map.Stage;", "")]
    [InlineData("battle/hud/A.cs", "Word.Below();", "")]
    [InlineData("battle/hud/A.cs", "Word.Above();", "LH03")]
    [InlineData("feasts/eggs/A.cs", "_ = Map.Stage; _ = Moon.Light;", "LH03")]
    [InlineData("devtools/A.cs", "_ = Moon.Light;", "")]
    public async Task Who_breaks_a_rule_of_the_house_is_told(string place, string step, string told)
    {
        var files = $"{house}\n//{place}\npublic class A {{ void Act() {{ {step} }} }}".Split("//", StringSplitOptions.RemoveEmptyEntries).Select(static file => file.Split('\n', 2));
        var code = CSharpCompilation.Create("house", files.Select(static file => CSharpSyntaxTree.ParseText($"using System; using System.Collections.Generic; namespace Lanternhold;\n{file[1]}", path: $"/src/Game/{file[0]}")), libraries, new(OutputKind.DynamicallyLinkedLibrary));
        Assert.DoesNotContain(code.GetDiagnostics(), static one => one.Severity == DiagnosticSeverity.Error);
        ImmutableArray<DiagnosticAnalyzer> rules = [new ClockRule(), new ReadRule(), new WallsRule()];
        Assert.Equal(told, string.Join(" ", (await code.WithAnalyzers(rules).GetAnalyzerDiagnosticsAsync()).Select(static one => one.Id).Distinct()));
    }
}
