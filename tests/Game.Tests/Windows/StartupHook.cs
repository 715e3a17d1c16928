using HarmonyLib;
using OrvPlugin.Security;

/// <summary>
/// What the runtime calls first in a program that is started with this assembly's file in DOTNET_STARTUP_HOOKS. Unlike Windows, Wine has no
/// DES: there, what the game would encipher with it stays as it is.
/// </summary>
static class StartupHook
{
    public static void Initialize()
    {
        var harmony = new Harmony("Wine");
        foreach (string name in new[] { nameof(DESUtil.Encrypt), nameof(DESUtil.Decrypt) })
        {
            var cipher = AccessTools.Method(typeof(DESUtil), name, [typeof(byte[]), typeof(string), typeof(string)]);
            harmony.Patch(cipher, new(typeof(StartupHook), nameof(Keep)));
        }
    }

    static bool Keep(byte[] data, ref byte[] __result)
    {
        __result = data;
        return false;
    }
}
