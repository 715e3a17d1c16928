using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Rules;

/// <summary>A pattern may test a value or name what it finds. One that does both hides a variable among conditions.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class PlainQuestions() : Rule("LAMP05", "Name a value before testing it",
    "Give \"{0}\" a line of its own, and test it below")
{
    protected override void Begin(AnalysisContext context) => context.RegisterSyntaxNodeAction(Check, SyntaxKind.AndPattern);

    void Check(SyntaxNodeAnalysisContext found)
    {
        if (found.Node.DescendantNodes().OfType<SingleVariableDesignationSyntax>().FirstOrDefault() is { } variable)
            found.ReportDiagnostic(At(found.Node.GetLocation(), variable.Identifier));
    }
}
