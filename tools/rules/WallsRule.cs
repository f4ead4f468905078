using System.Runtime.CompilerServices;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Lanternhold.Rules;

/// <summary>
/// Who may know whom in src/Game. The house has floors: a folder may use all that lies below it, and nothing beside or above it. A folder that is
/// not named here is a feature and lives on the top floor, a new one too: it may use core, data, app, battle, campaign, and of progress what is named here, but no other feature.
/// Who needs something of another feature listens to its event, lets it register itself, or moves what both need a floor down.
/// A constant text does not count: whoever writes one knows only a word, such as the name of a window. Events are there for everybody to hear; who raises one names it, or lies above who does.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class WallsRule() : HouseRule("LH03", "Through the wall", "{0} may not know {1}, but uses {2}")
{
    /// <summary>From the ground up. Core and data are kept by the compiler, too: src/Foundation.</summary>
    static readonly string[] floors =
    [
        "core", "data", "owned", "app", "fishing/shared",
        "battle/core", "battle/skills", "battle/weapons", "battle/enemies", "battle/allies", "battle/buildings", "battle/boons", "battle/resume", "battle/hud", "battle/modifiers",
        "campaign", "progress/power", "progress/draws", "progress/shop", "progress/funds", "progress/cards", "progress/quests", "progress/wheel", "feasts/hub", "modes/guildboss",
    ];

    /// <summary>So many of them stand side by side at the bottom, and know each other.</summary>
    const int ground = 2;

    /// <summary>These hold one feature a folder.</summary>
    static readonly string[] shelves = ["battle", "progress", "feasts", "fishing", "modes"];

    protected override void Look(AnalysisContext context)
    {
        context.RegisterOperationAction(CheckUse, OperationKind.Invocation, OperationKind.MethodReference, OperationKind.PropertyReference, OperationKind.FieldReference, OperationKind.ObjectCreation,
            OperationKind.TypeOf, OperationKind.DefaultValue, OperationKind.ArrayCreation, OperationKind.IsType, OperationKind.DeclarationPattern, OperationKind.TypePattern, OperationKind.RecursivePattern, OperationKind.Conversion);
        context.RegisterSymbolAction(CheckDeclaration, SymbolKind.Field, SymbolKind.Property, SymbolKind.Method, SymbolKind.NamedType);
    }

    void CheckUse(OperationAnalysisContext context)
    {
        if (!HasWalls(context.Operation.Syntax.SyntaxTree, out var own)) return;
        foreach (var used in context.Operation switch
        {
            IInvocationOperation call => [.. Member(call.TargetMethod), .. call.TargetMethod.TypeArguments.SelectMany(Parts)],
            IMethodReferenceOperation method => Member(method.Method),
            IPropertyReferenceOperation property => Member(property.Property),
            IFieldReferenceOperation { Field: { IsConst: true, Type.SpecialType: SpecialType.System_String } } => [],
            IFieldReferenceOperation { Field: var field } one when field.Type.Name != "Event" || IsRaised(one) => Member(field),
            IObjectCreationOperation { Constructor: { } made } => Member(made),
            // what an attribute says a member names
            ITypeOfOperation { Syntax.Parent: AttributeArgumentSyntax { NameEquals: not null } } => [],
            ITypeOfOperation { TypeOperand: var type } => Parts(type),
            IDefaultValueOperation { Type: { } type } => Parts(type),
            IArrayCreationOperation { Type: { } type } => Parts(type),
            IIsTypeOperation { TypeOperand: var type } => Parts(type),
            IDeclarationPatternOperation { MatchedType: { } type } => Parts(type),
            ITypePatternOperation { MatchedType: var type } => Parts(type),
            IRecursivePatternOperation { MatchedType: var type } => Parts(type),
            IConversionOperation { IsImplicit: false, Type: { } type } => Parts(type),
            _ => (IEnumerable<ISymbol>)[],
        }) if (Above(own, used) is { } room) Report(context, own, room, NameOf(used));
    }

    static bool IsRaised(IOperation name)
    {
        while (name.Parent is IConversionOperation or IConditionalOperation or IArgumentOperation) name = name.Parent;
        return name.Parent is IInvocationOperation { TargetMethod.Name: "Emit" };
    }

    void CheckDeclaration(SymbolAnalysisContext context)
    {
        if (context.Symbol.DeclaringSyntaxReferences.Length == 0 || !HasWalls(context.Symbol.DeclaringSyntaxReferences[0].SyntaxTree, out var own)) return;
        foreach (var type in context.Symbol switch
        {
            IFieldSymbol { Type: { Name: not "Event" } type } => [type],
            IPropertySymbol property => [property.Type],
            IMethodSymbol { AssociatedSymbol: null } method => [method.ReturnType, .. method.Parameters.Select(static one => one.Type)],
            INamedTypeSymbol { BaseType: { } parent } type => [parent, .. type.Interfaces],
            _ => (IEnumerable<ITypeSymbol>)[],
        })
            foreach (var used in Parts(type)) if (Above(own, used) is { } room) context.ReportDiagnostic(Found(context.Symbol.Locations[0], own, room, NameOf(used)));
    }

    /// <summary>What starts the game and what shows it to developers knows everybody.</summary>
    static bool HasWalls(SyntaxTree file, out string own) => (own = Room(file)) is not ("" or "devtools" or outside);

    static string NameOf(ISymbol used) => used is ITypeSymbol ? used.Name : $"{used.ContainingType?.Name}.{used.Name}";

    /// <summary>What the compiler adds to a record or a class has no place of its own.</summary>
    static IEnumerable<ISymbol> Member(ISymbol member) => member.ContainingType is not { } owner ? [member]
        : member.DeclaringSyntaxReferences.Length > 0 ? [member, .. owner.TypeArguments.SelectMany(Parts)] : Parts(owner);

    /// <summary>Of List&lt;Card>, Card[] and Get&lt;Card>() the card counts.</summary>
    static IEnumerable<ISymbol> Parts(ITypeSymbol type) => type switch
    {
        IArrayTypeSymbol array => Parts(array.ElementType),
        INamedTypeSymbol named => [named, .. named.TypeArguments.SelectMany(Parts)],
        _ => [],
    };

    /// <summary>Where that lies, if its room may not be known. A class in several files is at home in each.</summary>
    static string? Above(string own, ISymbol used)
    {
        var places = used.OriginalDefinition.DeclaringSyntaxReferences;
        foreach (var place in places) if (IsAllowed(own, Room(place.SyntaxTree))) return null;
        return places.Length > 0 ? Room(places[0].SyntaxTree) : null;
    }

    static bool IsAllowed(string from, string to)
    {
        if (to == outside || from == to) return true;
        var (own, other) = (Array.IndexOf(floors, from), Array.IndexOf(floors, to));
        return other >= 0 && (own < 0 || other < Math.Max(own, ground));
    }

    const string outside = "outside";

    /// <summary>Asked for each word of the code, so it is worked out once a file.</summary>
    static readonly ConditionalWeakTable<SyntaxTree, string> rooms = new();

    static string Room(SyntaxTree file) => rooms.GetValue(file, static file =>
        Folders(file) is { } folders ? string.Join("/", folders.Take(folders.Length > 1 && shelves.Contains(folders[0]) ? 2 : 1)) : outside);
}
