using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Lanternhold.Rules;

/// <summary>A rule of the house that is red while one types. A new one is a class with [DiagnosticAnalyzer] in this folder.</summary>
public abstract class HouseRule(string id, string title, string message) : DiagnosticAnalyzer
{
    // each rule hands its own name down, and nobody keeps release notes of them
#pragma warning disable RS1017, RS2008
    readonly DiagnosticDescriptor rule = new(id, title, message, "House", DiagnosticSeverity.Error, isEnabledByDefault: true);
#pragma warning restore RS1017, RS2008

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        Look(context);
    }

    protected abstract void Look(AnalysisContext context);

    protected void Report(OperationAnalysisContext context, params string[] words) => context.ReportDiagnostic(Found(context.Operation.Syntax.GetLocation(), words));

    protected Diagnostic Found(Location place, params string[] words) => Diagnostic.Create(rule, place, words);

    /// <summary>The folders of a file within src/Game; null for one that lies elsewhere. What lies in none starts the game.</summary>
    protected static string[]? Folders(SyntaxTree file)
    {
        const string house = "/src/Game/";
        var path = file.FilePath.Replace('\\', '/');
        var start = path.LastIndexOf(house, StringComparison.Ordinal);
        if (start < 0 || path.Contains("/obj/")) return null;
        var names = path.Substring(start + house.Length).Split('/');
        return [.. names.Take(names.Length - 1)];
    }
}
