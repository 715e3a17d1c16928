using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Rules;

/// <summary>A pattern may test a value or name what it finds. One that does both hides a variable among conditions.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class PlainQuestions : DiagnosticAnalyzer
{
    static readonly DiagnosticDescriptor rule = new("LAMP05", "Name a value before testing it",
        "Give \"{0}\" a line of its own, and test it below", "Rules", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterSyntaxNodeAction(Check, SyntaxKind.AndPattern);
    }

    static void Check(SyntaxNodeAnalysisContext found)
    {
        if (found.Node.DescendantNodes().OfType<SingleVariableDesignationSyntax>().FirstOrDefault() is { } variable)
            found.ReportDiagnostic(Diagnostic.Create(rule, found.Node.GetLocation(), variable.Identifier));
    }
}
