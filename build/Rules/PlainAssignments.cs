using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Rules;

/// <summary>A tuple may assign a pair, or swap things; whoever reads more of them has to count.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class PlainAssignments() : Rule("LAMP04", "Assign one thing a line",
    "Write these {0} assignments below one another; tuples are for pairs and for swapping")
{
    const int Pair = 2;

    protected override void Begin(AnalysisContext context) =>
        context.RegisterSyntaxNodeAction(Check, SyntaxKind.SimpleAssignmentExpression);

    void Check(SyntaxNodeAnalysisContext found)
    {
        var assignment = (AssignmentExpressionSyntax)found.Node;
        if (assignment is not { Left: TupleExpressionSyntax targets, Right: TupleExpressionSyntax values }) return;
        if (targets.Arguments.Count <= Pair || Swaps(targets, values)) return;
        found.ReportDiagnostic(At(found.Node.GetLocation(), targets.Arguments.Count));
    }

    /// <summary>Whether a value is read that the same statement changes, so that lines below one another would do something else.</summary>
    static bool Swaps(TupleExpressionSyntax targets, TupleExpressionSyntax values)
    {
        var changed = targets.Arguments.Select(static target => target.Expression.ToString()).ToImmutableHashSet();
        return values.DescendantNodes().OfType<ExpressionSyntax>().Any(part => changed.Contains(part.ToString()));
    }
}
