/*
 * Prefixes log messages with a node's name and hands them to the engine's log at three levels, all
 * through Line.
 */
using System.Globalization;
using Engine;

namespace OrvPlugin.Common;

/// <summary>Log lines that begin with the name of the node they are about.</summary>
public static class DebugLogExtensionMethods
{
    public static void Log(this Node node, string format, params object?[] args) => Engine.Log.Info(Line(node, format, args));
    public static void LogWarning(this Node node, string format, params object?[] args) => Engine.Log.Warning(Line(node, format, args));
    public static void LogError(this Node node, string format, params object?[] args) => Engine.Log.Error(Line(node, format, args));

    /// <summary>
    /// Without arguments the text skips string.Format, so braces in it, as in "{x}", are logged as
    /// they stand.
    /// </summary>
    static string Line(Node node, string format, object?[] args) =>
        $"{node.Name} : {(args.Length == 0 ? format : string.Format(CultureInfo.InvariantCulture, format, args))}";
}
