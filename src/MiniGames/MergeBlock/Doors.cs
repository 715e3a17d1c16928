using System.Reflection;

namespace MergeBlock;

/// <summary>Opens pages that may not be part of the game yet. Who adds a page makes its calls plain; the last one deletes this.</summary>
static class Doors
{
    const BindingFlags Show = BindingFlags.InvokeMethod | BindingFlags.Public | BindingFlags.Static | BindingFlags.DoNotWrapExceptions;

    /// <summary>Tells whether there is such a page.</summary>
    public static bool Open(string page, params object?[] data)
    {
        var type = typeof(Doors).Assembly.GetType($"MergeBlock.{page}");
        if (type is null) Log.Info($"[UI] {page} isn't part of the game yet");
        else type.InvokeMember("Show", Show, null, null, data);
        return type is not null;
    }
}
