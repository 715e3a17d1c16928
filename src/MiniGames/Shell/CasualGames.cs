using OrvPlugin.ScriptHost;

namespace Shell;

/// <summary>Makes the casual games known to content, scripts and the game, which know nothing of them by themselves.</summary>
[NotForScripts]
public static class CasualGames
{
    public static void Join()
    {
        var assembly = typeof(CasualGames).Assembly;
        ComponentKinds.Add(assembly, NameOf);
        HostTypes.Open(assembly);
        Screens.Add(assembly);
    }

    /// <summary>What content calls a class: "TGame.GameBoard". The games have many names in common.</summary>
    public static string NameOf(Type type) => $"{type.Namespace!.Split('.')[0]}.{type.Name}";
}
