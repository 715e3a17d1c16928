using System.Runtime.ExceptionServices;
using NLua;
using NLua.Exceptions;

namespace OrvPlugin.ScriptHost;

/// <summary>Calls a script's function from the host.</summary>
static class ScriptCall
{
    /// <summary>Gives all results. What the host itself threw on the way comes back as it was thrown.</summary>
    public static object?[] Run(LuaFunction function, object?[] arguments)
    {
        try { return function.Call(arguments) ?? throw new ObjectDisposedException(null, "The function's environment has ended"); }
        catch (LuaScriptException fault) when (fault.InnerException is { } own)
        {
            ExceptionDispatchInfo.Throw(own);
            throw;
        }
    }
}
