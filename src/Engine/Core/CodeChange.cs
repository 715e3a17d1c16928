using System.Reflection.Metadata;

[assembly: MetadataUpdateHandler(typeof(Engine.CodeChange))]

namespace Engine;

/// <summary>Hears of what <c>dotnet watch</c> changes in the code that runs; the runtime finds the methods by their names.</summary>
public static class CodeChange
{
    static bool hasCome;

    /// <summary>Whether the code has changed since this was last asked.</summary>
    public static bool Take() => Interlocked.Exchange(ref hasCome, false);

    static void ClearCache(Type[]? changed)
    {
        ComponentKinds.Renew();
        ComponentSettings.Forget();
        Operation.Forget();
        Lifecycle.Forget();
    }

    static void UpdateApplication(Type[]? changed) => Volatile.Write(ref hasCome, true);
}
