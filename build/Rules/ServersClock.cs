using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Rules;

/// <summary>The game and its services live by the server's clock, which tests can set and players can't.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class ServersClock : DiagnosticAnalyzer
{
    static readonly string[] clocks = ["Now", "UtcNow", "Today"];

    static readonly DiagnosticDescriptor rule = new("LAMP02", "Ask the server's clock",
        "{0}.{1} is the device's clock: ask Client.System.NowTime in the game, Now in the realm, or TimeProvider.System where it is meant",
        "Rules", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(static start =>
        {
            if (start.Compilation.AssemblyName is "Game" or "Realm") start.RegisterOperationAction(Check, OperationKind.PropertyReference);
        });
    }

    static void Check(OperationAnalysisContext found)
    {
        var property = ((IPropertyReferenceOperation)found.Operation).Property;
        if (clocks.Contains(property.Name)
            && property.ContainingType is { Name: "DateTime" or "DateTimeOffset", ContainingNamespace.Name: "System" } type)
            found.ReportDiagnostic(Diagnostic.Create(rule, found.Operation.Syntax.GetLocation(), type.Name, property.Name));
    }
}
