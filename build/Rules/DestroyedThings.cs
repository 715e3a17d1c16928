using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Rules;

/// <summary>A destroyed node or component equals null, but <c>is null</c> doesn't notice.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class DestroyedThings : DiagnosticAnalyzer
{
    static readonly DiagnosticDescriptor rule = new("LAMP01", "Ask nodes and components with == null",
        "Write \"{0} {1} null\": once destroyed, it equals null, but isn't", "Rules", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(static start =>
        {
            if (ThingKinds.ThingOf(start.Compilation) is { } thing)
                start.RegisterOperationAction(found => Check(found, (IIsPatternOperation)found.Operation, thing), OperationKind.IsPattern);
        });
    }

    static void Check(OperationAnalysisContext found, IIsPatternOperation question, INamedTypeSymbol thing)
    {
        string? sign = question.Pattern switch
        {
            IConstantPatternOperation => "==",
            INegatedPatternOperation { Pattern: IConstantPatternOperation } => "!=",
            _ => null,
        };
        if (sign is not null && question.Value.Type.IsA(thing))
            found.ReportDiagnostic(Diagnostic.Create(rule, question.Syntax.GetLocation(), question.Value.Syntax, sign));
    }
}
