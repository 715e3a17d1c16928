using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

namespace Rules;

/// <summary>What all rules share: each has one message, which is an error, and no opinion about generated code.</summary>
/// <param name="message">Says what to write instead.</param>
public abstract class Rule(string id, string title, string message) : DiagnosticAnalyzer
{
    readonly DiagnosticDescriptor descriptor = new(id, title, message, "Rules", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public sealed override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [descriptor];

    public sealed override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        Begin(context);
    }

    /// <summary>Says which places of the code it wants to see.</summary>
    protected abstract void Begin(AnalysisContext context);

    /// <summary>A place that breaks it, with the words that the message leaves open.</summary>
    protected Diagnostic At(Location place, params object?[] words) => Diagnostic.Create(descriptor, place, words);
}
