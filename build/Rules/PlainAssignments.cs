using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Rules;

/// <summary>A tuple may swap things; whoever reads two others side by side has to count which value goes where.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class PlainAssignments() : Rule("LAMP04", "Assign one thing a line",
    "Write these {0} assignments below one another; tuples are for swapping, and for what one call gives together")
{
    protected override void Begin(AnalysisContext context) =>
        context.RegisterSyntaxNodeAction(Check, SyntaxKind.SimpleAssignmentExpression);

    void Check(SyntaxNodeAnalysisContext found)
    {
        if (found.Node is not AssignmentExpressionSyntax { Right: TupleExpressionSyntax values } assignment) return;
        if (assignment.Left is TupleExpressionSyntax targets && Swaps(targets.Arguments, values.Arguments)) return;
        if (assignment.Left is not (TupleExpressionSyntax or DeclarationExpressionSyntax)) return;
        found.ReportDiagnostic(At(found.Node.GetLocation(), values.Arguments.Count));
    }

    /// <summary>Whether a value reads what the statement gives to another, so that lines below one another may do something else.</summary>
    static bool Swaps(SeparatedSyntaxList<ArgumentSyntax> targets, SeparatedSyntaxList<ArgumentSyntax> values) =>
        targets.Where((target, place) => values.Where((_, other) => other != place).Any(value => Reads(value, target))).Any();

    static bool Reads(ArgumentSyntax value, ArgumentSyntax target) =>
        value.DescendantNodes().OfType<ExpressionSyntax>().Any(part => part.ToString() == target.Expression.ToString());
}
