using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Rules;

/// <summary>What is called again and again rests while its node is off and goes on with it, so it is begun once.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class RepeatedCalls() : Rule("LAMP06", "Begin repeated calls once",
    "Call {0} in OnStart: it rests while its node is off, and here each switching on would add another")
{
    static readonly string[] repeating = ["Every", "EachSecond"];

    protected override void Begin(AnalysisContext context) => context.RegisterOperationAction(Check, OperationKind.Invocation);

    void Check(OperationAnalysisContext found)
    {
        string called = ((IInvocationOperation)found.Operation).TargetMethod.Name;
        if (found.ContainingSymbol.Name == "OnEnable" && repeating.Contains(called))
            found.ReportDiagnostic(At(found.Operation.Syntax.GetLocation(), called));
    }
}
