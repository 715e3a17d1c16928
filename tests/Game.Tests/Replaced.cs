using System.Reflection;
using HarmonyLib;

namespace Game.Tests;

/// <summary>Takes the place of operations that would need the whole game, and hears how they are called, until disposed.</summary>
public sealed class Replaced : IDisposable
{
    static readonly Dictionary<MethodBase, Action<object[]>> substitutes = [];
    readonly Harmony harmony = new(Guid.NewGuid().ToString());

    /// <summary>Replaces all operations of this name that give nothing back.</summary>
    public void Method(Type type, string name, Action<object[]> substitute)
    {
        foreach (var method in type.GetMethods().Where(m => m.Name == name))
        {
            if (!method.MethodImplementationFlags.HasFlag(MethodImplAttributes.NoInlining))
                throw new NotSupportedException($"{type.Name}.{name} may be built into its callers; only the game's methods never are");
            substitutes[method] = substitute;
            harmony.Patch(method, new(typeof(Replaced), nameof(CallSubstitute)));
        }
    }

    public void Dispose() => harmony.UnpatchAll(harmony.Id);

    public static void UndoAll()
    {
        foreach (var method in substitutes.Keys) new Harmony(nameof(UndoAll)).Unpatch(method, HarmonyPatchType.All);
    }

    static bool CallSubstitute(MethodBase __originalMethod, object[] __args)
    {
        substitutes[__originalMethod](__args);
        return false;
    }
}
