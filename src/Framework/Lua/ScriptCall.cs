using System.Runtime.ExceptionServices;
using NLua;
using NLua.Exceptions;

namespace OrvPlugin.ScriptHost;

/// <summary>Calls a script's function from the host.</summary>
public static class ScriptCall
{
    /// <summary>
    /// Gives all results; none when the function's environment has ended, as callbacks may come late.
    /// What the host itself threw on the way comes back as it was thrown.
    /// </summary>
    public static object?[] Run(LuaFunction function, params object?[] arguments)
    {
        foreach (object? argument in arguments) HostTypes.LetPass(argument);
        try { return function.Call(arguments) ?? []; }
        catch (LuaScriptException fault) when (fault.InnerException is { } own)
        {
            ExceptionDispatchInfo.Throw(own);
            throw;
        }
    }
}
