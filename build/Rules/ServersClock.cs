/*
 * Reports reads of the current time from DateTime and DateTimeOffset, but only while the assembly
 * Game or Realm is compiled. Begin decides this by the assembly's name, so in others Check is
 * never registered.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Rules;

/// <summary>The game and its services live by the server's clock, which tests can set and players can't.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class ServersClock() : Rule("LAMP02", "Ask the server's clock",
    "{0}.{1} is the device's clock: ask Client.System.NowTime in the game, Now in the realm, or TimeProvider.System where it is meant")
{
    static readonly string[] clocks = ["Now", "UtcNow", "Today"];

    protected override void Begin(AnalysisContext context) => context.RegisterCompilationStartAction(start =>
    {
        if (start.Compilation.AssemblyName is "Game" or "Realm") start.RegisterOperationAction(Check, OperationKind.PropertyReference);
    });

    void Check(OperationAnalysisContext found)
    {
        var property = ((IPropertyReferenceOperation)found.Operation).Property;
        // Compares the resolved property, not the written text, so an alias or "using static" is
        // found too. DateTime.UtcNow fills the message with "DateTime" and "UtcNow".
        if (clocks.Contains(property.Name)
            && property.ContainingType is { Name: "DateTime" or "DateTimeOffset", ContainingNamespace.Name: "System" } type)
            found.ReportDiagnostic(At(found.Operation.Syntax.GetLocation(), type.Name, property.Name));
    }
}
