namespace GameUI;

/// <summary>The top of the interface, which stays for the whole run: six layers and their common services.</summary>
public sealed class UI : Component
{
    public static UI Ins { get; private set; } = null!;

    /// <summary>What lies over the 3D scene in a battle and in the city.</summary>
    public static ModHUD HUD => throw new NotImplementedException();

    /// <summary>Menus and the dialogs over them.</summary>
    public static ModDialog Dialog => throw new NotImplementedException();

    /// <summary>Login and loading screens.</summary>
    public static ModLoad Load => throw new NotImplementedException();

    /// <summary>Stories and the guide for new players.</summary>
    public static ModHelp Help => throw new NotImplementedException();

    /// <summary>Toasts, notices and waiting marks.</summary>
    public static ModTip Tip => throw new NotImplementedException();

    public static GameUIInterface Interface => throw new NotImplementedException();
    public static UIEventManager EventMgr => throw new NotImplementedException();
    public static UIInputKeyManager Input => throw new NotImplementedException();

    [NotASetting] public bool Inited { get; private set; }

    /// <summary>Closes everything, as at a logout.</summary>
    public void ResetUI() => throw new NotImplementedException();

    /// <summary>Makes an entry such as "CommonItemIcon" below a node.</summary>
    public static Node? LoadMenuAsSceneObject(Node parent, string name, ListItemName path = ListItemName.None) => throw new NotImplementedException();

    /// <summary>Makes what lies at a path, below a node.</summary>
    public static Node? LoadSceneObject(Node parent, string name) => throw new NotImplementedException();

    /// <summary>Makes a copy below another node.</summary>
    public static Node CopySceneObject(Node parent, Node source) => throw new NotImplementedException();
}
