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
            // The engine itself unhooks what it destroys.
            if (start.Compilation.AssemblyName != "Engine" && start.Compilation.GetTypeByMetadataName("Engine.Thing") is { } thing)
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
        if (sign is not null && IsThing(question.Value.Type, thing))
            found.ReportDiagnostic(Diagnostic.Create(rule, question.Syntax.GetLocation(), question.Value.Syntax, sign));
    }

    static bool IsThing(ITypeSymbol? type, INamedTypeSymbol thing) => type switch
    {
        null => false,
        ITypeParameterSymbol parameter => parameter.ConstraintTypes.Any(bound => IsThing(bound, thing)),
        _ => SymbolEqualityComparer.Default.Equals(type, thing) || IsThing(type.BaseType, thing),
    };
}
