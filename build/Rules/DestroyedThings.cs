/*
 * Reports "x is null" and "x is not null" where x is an Engine.Thing or derives from it. Begin
 * looks that type up at the start of a compilation and registers nothing if ThingOf gives null;
 * otherwise Check sees the pattern tests.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Rules;

/// <summary>A destroyed node or component equals null, but <c>is null</c> doesn't notice.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class DestroyedThings() : Rule("LAMP01", "Ask nodes and components with == null",
    "Write \"{0} {1} null\": once destroyed, it equals null, but isn't")
{
    protected override void Begin(AnalysisContext context) => context.RegisterCompilationStartAction(start =>
    {
        if (ThingKinds.ThingOf(start.Compilation) is { } thing)
            start.RegisterOperationAction(found => Check(found, (IIsPatternOperation)found.Operation, thing), OperationKind.IsPattern);
    });

    void Check(OperationAnalysisContext found, IIsPatternOperation question, INamedTypeSymbol thing)
    {
        // The constant isn't compared with null, as a Thing can hardly be matched with another.
        // Type and property patterns, such as "is { }", give no sign and pass.
        string? sign = question.Pattern switch
        {
            IConstantPatternOperation => "==",
            INegatedPatternOperation { Pattern: IConstantPatternOperation } => "!=",
            _ => null,
        };
        if (sign is not null && question.Value.Type.IsA(thing))
            found.ReportDiagnostic(At(question.Syntax.GetLocation(), question.Value.Syntax, sign));
    }
}
