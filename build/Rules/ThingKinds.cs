using Microsoft.CodeAnalysis;

namespace Rules;

static class ThingKinds
{
    /// <summary>The base of all that can be destroyed. Null for the engine itself, which unhooks what it destroys.</summary>
    public static INamedTypeSymbol? ThingOf(Compilation compilation) =>
        compilation.AssemblyName == "Engine" ? null : compilation.GetTypeByMetadataName("Engine.Thing");

    public static bool IsA(this ITypeSymbol? type, INamedTypeSymbol kind) => type switch
    {
        null => false,
        ITypeParameterSymbol parameter => parameter.ConstraintTypes.Any(bound => bound.IsA(kind)),
        _ => SymbolEqualityComparer.Default.Equals(type, kind) || type.BaseType.IsA(kind),
    };
}
