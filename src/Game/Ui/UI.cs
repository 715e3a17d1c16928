using OrvPlugin.Update;

namespace GameUI;

/// <summary>
/// The top of the interface, which stays for the whole run: six layers and their common services. It is laid out in content/ui/UI.tree.
/// </summary>
public sealed class UI : Component
{
    readonly List<UIModule> modules = [];
    ModHUD hud = null!;
    ModDialog dialog = null!;
    ModLoad load = null!;
    ModHelp help = null!;
    ModTip tip = null!;
    ModFocus focus = null!;
    GameUIInterface uiInterface = null!;
    UnaskedDialogs unasked = null!;
    UIEventManager eventMgr = null!;
    UIInputKeyManager input = null!;

    public static UI Ins { get; private set; } = null!;

    /// <summary>What lies over the 3D scene in a battle and in the city.</summary>
    public static ModHUD HUD => Ins.hud;

    /// <summary>Menus and the dialogs over them.</summary>
    public static ModDialog Dialog => Ins.dialog;

    /// <summary>Login and loading screens.</summary>
    public static ModLoad Load => Ins.load;

    /// <summary>Stories and the guide for new players.</summary>
    public static ModHelp Help => Ins.help;

    /// <summary>Toasts, notices and waiting marks.</summary>
    public static ModTip Tip => Ins.tip;

    /// <summary>The mark on the control that has the focus.</summary>
    public static ModFocus Focus => Ins.focus;

    public static GameUIInterface Interface => Ins.uiInterface;
    public static UnaskedDialogs Unasked => Ins.unasked;
    public static UIEventManager EventMgr => Ins.eventMgr;
    public static UIInputKeyManager Input => Ins.input;

    [NotASetting] public bool Inited { get; private set; }

    protected override void OnCreate()
    {
        if (Ins != null) return;
        Ins = this;
        Node.KeepAcrossScenes();
        FindModules();
        InitUI();
    }

    public void InitUI()
    {
        if (Inited) return;
        foreach (var module in modules) module.InitUI();
        Inited = true;
    }

    /// <summary>Closes everything, as at a logout.</summary>
    public void ResetUI()
    {
        foreach (var module in modules)
        {
            module.ClearUI();
            module.ResetData();
        }
        Inited = false;
    }

    /// <summary>Makes an entry such as "CommonItemIcon" below a node.</summary>
    public static Node? LoadMenuAsSceneObject(Node parent, ListItemName entry) => LoadMenuAsSceneObject(parent, entry.ToString());

    public static Node? LoadMenuAsSceneObject(Node parent, string name)
    {
        if (name == "")
        {
            Log.Error("*****MenuName为空!*****");
            return null;
        }
        var entry = EntryOf(name)?.Build(parent, top => top.Name = name);
        if (entry == null) Log.Error($"*****Menu {name}不存在!*****");
        return entry;
    }

    /// <summary>The layout of an entry, by its bare name; features keep theirs in folders of their own below content/ui/Item.</summary>
    public static Template? EntryOf(string name) => Template.FindBelow("ui/Item/", name);

    /// <summary>Makes what lies at a path, below a node.</summary>
    public static Node? LoadSceneObject(Node parent, string name) =>
        GameResources.Load(name) is { } template ? template.Build(parent, top => top.Name = name[(name.LastIndexOf('/') + 1)..]) : null;

    /// <summary>Makes a copy below another node.</summary>
    public static Node CopySceneObject(Node parent, Node source)
    {
        var copy = source.Copy(parent, false);
        copy.Scale = System.Numerics.Vector3.One;
        copy.Position = default;
        copy.Active = source.Active;
        return copy;
    }

    void FindModules()
    {
        FindModule(out focus);
        FindModule(out tip);
        FindModule(out help);
        FindModule(out load);
        FindModule(out hud);
        FindModule(out dialog);
        Find(out uiInterface);
        Find(out unasked);
        Find(out eventMgr);
        Find(out input);
    }

    void FindModule<T>(out T module) where T : UIModule
    {
        Find(out module);
        if (module != null) modules.Add(module);
    }

    void Find<T>(out T service) where T : Component
    {
        service = Node.GetBelow<T>(withInactive: false)!;
        if (service == null) Log.Error($"UI module [{typeof(T).Name}] missing!");
    }
}
