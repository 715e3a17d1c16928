using System.Reflection;

namespace GameUI;

/// <summary>A screen class with its registration.</summary>
public sealed record Screen(Type Class, BaseUIInfo Info)
{
    readonly MethodInfo? show = Class.GetMethod("Show", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy, []);

    /// <summary>The layer on which it is shown.</summary>
    public UIModule Layer =>
        typeof(DialogUI).IsAssignableFrom(Class) ? UI.Dialog :
        typeof(TipUI).IsAssignableFrom(Class) ? UI.Tip :
        typeof(LoadUI).IsAssignableFrom(Class) ? UI.Load :
        typeof(HelpUI).IsAssignableFrom(Class) ? UI.Help : UI.Focus;

    /// <summary>Whether it opens by itself, without being told what to show.</summary>
    public bool CanShow => show is not null;

    /// <summary>Opens it.</summary>
    public void Show() => show!.Invoke(null, BindingFlags.DoNotWrapExceptions, null, null, null);
}

/// <summary>
/// Every screen of the game by the name of its class. Names that come from game data or the server open these and nothing else.
/// </summary>
public static class Screens
{
    static readonly Lazy<Dictionary<string, Screen>> byName =
        new(() => Find(typeof(Screens).Assembly).ToDictionary(static screen => screen.Class.Name));

    public static IReadOnlyCollection<Screen> All => byName.Value.Values;

    /// <summary>Makes the screens of an assembly known that builds on the game.</summary>
    [OrvPlugin.ScriptHost.NotForScripts]
    public static void Add(Assembly assembly)
    {
        foreach (var screen in Find(assembly)) byName.Value[screen.Class.Name] = screen;
    }

    /// <summary>Whether a screen is part of the game; a door to one that isn't stays out of sight.</summary>
    public static bool Has(string name) => byName.Value.ContainsKey(name);

    /// <summary>Opens the screen of this name; false when there is none that opens by itself, which the log then says.</summary>
    public static bool Show(string name)
    {
        if (byName.Value.GetValueOrDefault(name.Trim()) is { CanShow: true } screen)
        {
            screen.Show();
            return true;
        }
        Log.Error($"NotFindTypeOf {name}");
        return false;
    }

    /// <summary>The screens of an assembly: classes that keep their registration in a static field.</summary>
    public static IEnumerable<Screen> Find(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            if (type.IsAbstract || !type.IsSubclassOf(typeof(BaseUI))) continue;
            var fields = type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly);
            if (Array.Find(fields, static field => field.FieldType == typeof(BaseUIInfo))?.GetValue(null) is BaseUIInfo info)
                yield return new(type, info);
        }
    }
}
