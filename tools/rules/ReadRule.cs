using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Lanternhold.Rules;

/// <summary>What <c>Player.Get</c> gives is read. Changed there, it would be lost with the next crash.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class ReadRule() : HouseRule("LH02", "Changed without being saved", "{0} belongs to what Player.Get gave: change it through Player.Change")
{
    static readonly HashSet<string> changes =
    [
        "Add", "AddRange", "Clear", "Dequeue", "Enqueue", "ExceptWith", "Insert", "IntersectWith", "Pop", "Push", "Remove", "RemoveAll", "RemoveAt", "RemoveRange", "Reverse",
        "Sort", "TryAdd", "UnionWith",
    ];

    /// <summary>What they give lies in what they were asked of.</summary>
    static readonly HashSet<string> picks =
    [
        "ElementAt", "ElementAtOrDefault", "Find", "FindLast", "First", "FirstOrDefault", "GetValueOrDefault", "Last", "LastOrDefault", "MaxBy", "MinBy", "OrderBy", "OrderByDescending",
        "Single", "SingleOrDefault", "Skip", "Take", "Where",
    ];

    protected override void Look(AnalysisContext context) => context.RegisterOperationAction(Check,
        OperationKind.SimpleAssignment, OperationKind.CompoundAssignment, OperationKind.CoalesceAssignment, OperationKind.Increment, OperationKind.Decrement, OperationKind.Invocation);

    void Check(OperationAnalysisContext context)
    {
        var changed = context.Operation switch
        {
            IAssignmentOperation assignment => assignment.Target,
            IIncrementOrDecrementOperation count => count.Target,
            IInvocationOperation { Instance: { } list, TargetMethod: { ContainingNamespace.Name: "Generic" } method } when changes.Contains(method.Name) => list,
            _ => null,
        };
        // a variable only points elsewhere now
        if (changed is ILocalReferenceOperation && context.Operation is not IInvocationOperation) return;
        if (changed != null && IsRead(changed)) Report(context, changed.Syntax.ToString());
    }

    /// <summary>Came out of a record that was asked for to be read, however deep it lay in there.</summary>
    static bool IsRead(IOperation? value) => value switch
    {
        IInvocationOperation call => IsGet(call.TargetMethod) || call.TargetMethod.ReturnType.IsReferenceType && OnlyReads(call.TargetMethod)
            || picks.Contains(call.TargetMethod.Name) && IsRead(call.Instance ?? call.Arguments.FirstOrDefault()?.Value),
        IPropertyReferenceOperation { Property: { IsStatic: true } property } => OnlyReads(property),
        IPropertyReferenceOperation property => IsRead(property.Instance),
        IFieldReferenceOperation { Instance: { } owner } => IsRead(owner),
        IArrayElementReferenceOperation element => IsRead(element.ArrayReference),
        IConversionOperation conversion => IsRead(conversion.Operand),
        ILocalReferenceOperation { Local.DeclaringSyntaxReferences: { Length: 1 } places, SemanticModel: { } model } when From(places[0].GetSyntax()) is { } first => IsRead(model.GetOperation(first)),
        _ => false,
    };

    /// <summary>What a variable was first given.</summary>
    static ExpressionSyntax? From(SyntaxNode variable) => variable switch
    {
        VariableDeclaratorSyntax declared => declared.Initializer?.Value,
        ForEachStatementSyntax loop => loop.Expression,
        SingleVariableDesignationSyntax { Parent: PatternSyntax { Parent: IsPatternExpressionSyntax found } } => found.Expression,
        _ => null,
    };

    static bool IsGet(IMethodSymbol method) => method is { Name: "Get", ContainingType: { Name: "Player", ContainingNamespace.Name: "Lanternhold" } };

    /// <summary>A short name for a record that is read, such as <c>static PlayerItem items => Player.Get&lt;PlayerItem&gt;();</c></summary>
    static bool OnlyReads(ISymbol symbol) => symbol.DeclaringSyntaxReferences.Length == 1 && symbol.DeclaringSyntaxReferences[0].GetSyntax() switch
    {
        PropertyDeclarationSyntax { ExpressionBody.Expression: var body } => body,
        MethodDeclarationSyntax { ExpressionBody.Expression: var body } => body,
        _ => null,
    } is { } expression && StartsWithGet(expression);

    static bool StartsWithGet(ExpressionSyntax expression) => expression switch
    {
        InvocationExpressionSyntax { Expression: MemberAccessExpressionSyntax { Expression: IdentifierNameSyntax { Identifier.ValueText: "Player" }, Name.Identifier.ValueText: "Get" } } => true,
        MemberAccessExpressionSyntax member => StartsWithGet(member.Expression),
        _ => false,
    };
}
