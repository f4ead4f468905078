using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Lanternhold.Rules;

/// <summary>A run has one virtual clock and one source of chance, or the same input would not give the same battle. Only what starts the game knows the machine's.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class ClockRule() : HouseRule("LH01", "The machine's clock", "{0} is the machine's: ask Time, TimeService, Wait or Rng")
{
    /// <summary>Classes of which nothing is allowed, and single members.</summary>
    static readonly HashSet<string> machine =
    [
        "System.Diagnostics.Stopwatch", "System.Threading.Thread.Sleep", "System.Threading.Tasks.Task.Delay", "System.Random.Shared", "System.Random..ctor",
        "System.DateTime.Now", "System.DateTime.UtcNow", "System.DateTime.Today", "System.DateTimeOffset.Now", "System.DateTimeOffset.UtcNow",
        "System.Environment.TickCount", "System.Environment.TickCount64", "System.TimeProvider.System",
    ];

    protected override void Look(AnalysisContext context) => context.RegisterOperationAction(Check, OperationKind.Invocation, OperationKind.PropertyReference, OperationKind.ObjectCreation);

    void Check(OperationAnalysisContext context)
    {
        ISymbol? used = context.Operation switch
        {
            IInvocationOperation call => call.TargetMethod,
            IPropertyReferenceOperation property => property.Property,
            // chance that was given a seed is none
            IObjectCreationOperation { Arguments.Length: 0 } made => made.Constructor,
            _ => null,
        };
        if (used?.ContainingType is not { } type || type.ContainingNamespace?.Name is not ("System" or "Diagnostics" or "Threading" or "Tasks")) return;
        if (Folders(context.Operation.Syntax.SyntaxTree) is { Length: 0 }) return;
        if (machine.Contains(type.ToString()) || machine.Contains($"{type}.{used.Name}")) Report(context, $"{type.Name}.{used.Name}");
    }
}
