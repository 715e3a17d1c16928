using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Rules;

/// <summary>
/// What a static remembers outlives its scene, so it hands out null once that was destroyed: then <c>?.</c>, <c>??</c> and patterns can be
/// trusted. Whatever else remembers a node or component mostly dies with it, or has destroyed it itself.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class RememberedThings() : Rule("LAMP03", "Hand out null for what was destroyed",
    "{0} may be destroyed while it is remembered: write \"{1} {0} {{ get => field.OrNull(); set; }}\"")
{
    protected override void Begin(AnalysisContext context) => context.RegisterCompilationStartAction(start =>
    {
        if (ThingKinds.ThingOf(start.Compilation) is { } thing)
            start.RegisterSymbolAction(found => Check(found, thing), SymbolKind.Field, SymbolKind.Property);
    });

    void Check(SymbolAnalysisContext found, INamedTypeSymbol thing)
    {
        var type = found.Symbol is IFieldSymbol field ? field.Type : ((IPropertySymbol)found.Symbol).Type;
        if (!found.Symbol.IsStatic || type.NullableAnnotation != NullableAnnotation.Annotated) return;
        if (type.IsA(thing) && Keeps(found.Symbol))
            found.ReportDiagnostic(At(found.Symbol.Locations[0], found.Symbol.Name, $"{type.Name}?"));
    }

    /// <summary>Whether it is a field, or a property that gives what it was given.</summary>
    static bool Keeps(ISymbol member) => member is not IPropertySymbol property
        || property.GetMethod?.DeclaringSyntaxReferences is [var getter]
            && getter.GetSyntax() is AccessorDeclarationSyntax { Body: null, ExpressionBody: null };
}
