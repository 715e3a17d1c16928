using Engine;
using NLua;

namespace OrvPlugin.ScriptHost;

/// <summary>
/// A component whose behaviour is written as a script's class: <c>+ LuaComponent class=Fair.Lantern _json="{...}"</c>.
/// It makes an object of that class, fills the fields that the class declares, and calls its methods at each step.
/// </summary>
public class LuaComponent : Component, ITouching
{
    static readonly LinkedList<LuaComponent> LuaComList = [];
    static readonly string[] collisionMethods = ["OnCollisionEnter", "OnCollisionStay", "OnCollisionExit"];
    static readonly string[] methods =
    [
        "Awake", "OnEnable", "OnDisable", "Start", "Update", "FixedUpdate", "LateUpdate", "OnDestroy",
        "OnTriggerEnter", "OnTriggerStay", "OnTriggerExit", .. collisionMethods,
    ];

    readonly Dictionary<string, LuaFunction> functions = [];
    List<Collider> contacts = [], earlierContacts = [];

    /// <summary>The bundle that defines the class; it is loaded when the class isn't there yet.</summary>
    public string LuaAsm = "";

    /// <summary>The class's path among the scripts' global values. Without one the component does nothing.</summary>
    public string Class = "";

    /// <summary>The values of the class's fields; for a node or component, its index in <see cref="_objects"/>.</summary>
    public string _json = "";

    public List<ObjectSet> _objects = [];

    [NotASetting] public LuaTable? Script { get; private set; }

    /// <summary>Puts an object that a script has made on a node; no stored values are loaded.</summary>
    public static LuaComponent? AddToTarget(LuaTable script, Node? target, Type? type = null)
    {
        if (target == null)
        {
            Log.Error("LuaComponent:AddToTarget() target is null !");
            return null;
        }
        if (type is null || type == typeof(LuaComponent)) return AddToTarget<LuaComponent>(script, target);
        if (type == typeof(LuaUIEvent)) return AddToTarget<LuaUIEvent>(script, target);
        if (type == typeof(LuaGUIComponent)) return AddToTarget<LuaGUIComponent>(script, target);
        throw new ArgumentException($"A {type.Name} carries no script");
    }

    public static T AddToTarget<T>(LuaTable script, Node target) where T : LuaComponent, new() => target.Add<T>(made =>
    {
        made.Script = script;
        made.LuaAsm = script["Assembly"] as string ?? "";
        made.Class = script.GetClass() ?? "";
        LuaComList.AddLast(made); // on a node that is off it isn't created yet, but it has to end with its script
    });

    /// <summary>Ends them all, before the environment of their scripts goes.</summary>
    public static void DestroyAll()
    {
        while (LuaComList.First?.Value is { } first)
        {
            LuaComList.RemoveFirst();
            if (!first.IsDestroyed) first.Destroy();
        }
    }

    /// <summary>Makes the script's object and loads its fields.</summary>
    public virtual void Init()
    {
        Script = null;
        functions.Clear();
        if (Class.Length == 0) return;
        LuaApp.Ins.Init();
        if ((FindClass() ?? LoadClass()) is not { } found) Log.Error($"Lua Class {Class} can not be loaded!");
        else if ((Script = found.New()) is null) Log.Error($"Lua Class {Class} create instance failed!");
        else
        {
            var stored = new LuaComSerializer(this);
            foreach (var field in Script.GetLFields()) field.Init(stored);
            FindLuaFunction();
        }
    }

    /// <summary>Stores the present values of the script's fields.</summary>
    public virtual void Save()
    {
        if (Script is null) return;
        _json = "";
        _objects = [];
        var stored = new LuaComSerializer(this);
        foreach (var field in Script.GetLFields()) field.Save(stored);
        stored.Flush();
    }

    public virtual void FindLuaFunction()
    {
        Script!["Com"] = this;
        foreach (string method in methods) Find(method);
    }

    void ITouching.OnTouchBegin(Collider other) => Call("OnTriggerEnter", other);
    void ITouching.OnTouchStay(Collider other) => Call("OnTriggerStay", other);
    void ITouching.OnTouchEnd(Collider other) => Call("OnTriggerExit", other);

    protected override void OnCreate()
    {
        if (Script is not null) FindLuaFunction();
        else
        {
            LuaComList.AddLast(this);
            Init();
        }
        Call("Awake");
    }

    protected override void OnStart() => Call("Start");
    protected override void OnEnable() => Call("OnEnable");
    protected override void OnDisable() => Call("OnDisable");
    protected override void OnFrame() => Call("Update");
    protected override void OnLateFrame() => Call("LateUpdate");

    protected override void OnFixedStep()
    {
        Call("FixedUpdate");
        foreach (string method in collisionMethods)
            if (functions.ContainsKey(method))
            {
                TellCollisions();
                return;
            }
    }

    protected override void OnDestroy()
    {
        LuaComList.Remove(this);
        Call("OnDestroy");
        functions.Clear();
        Script?["Com"] = null;
    }

    private protected void Find(string method)
    {
        if (Script![method] is LuaFunction function) functions[method] = function;
    }

    private protected void Call(string method, Collider? other = null)
    {
        if (functions.TryGetValue(method, out var function)) ScriptCall.Run(function, other == null ? [Script] : [Script, other]);
    }

    LuaTable? FindClass() => Class.Split('.').Aggregate(LuaApp.Ins.Global, static (table, name) => table?[name] as LuaTable);

    LuaTable? LoadClass() => LuaAsm.Length > 0 && LuaAssembly.Load(LuaAsm) is not null ? FindClass() : null;

    // Nothing in the world pushes back, so a collision lasts for as long as two solid colliders share a point.
    void TellCollisions()
    {
        (contacts, earlierContacts) = (earlierContacts, contacts);
        contacts.Clear();
        if (Get<Collider>() is { IsTrigger: false, IsWorking: true } own) World.Get<Physics>().Overlap(own, contacts);
        contacts.RemoveAll(static other => other.IsTrigger);
        foreach (var other in earlierContacts) if (!contacts.Contains(other)) Call("OnCollisionExit", other);
        foreach (var other in contacts) Call(earlierContacts.Contains(other) ? "OnCollisionStay" : "OnCollisionEnter", other);
    }
}

/// <summary>A script that a button calls: <c>clicked=OnClick</c> finds it on the elements above.</summary>
public sealed class LuaUIEvent : LuaComponent
{
    public void OnClick() => Call("OnClick");

    public override void FindLuaFunction()
    {
        base.FindLuaFunction();
        Find("OnClick");
    }
}

/// <summary>A script with a debug window, which its "OnGUI" fills through <see cref="Label"/> and <see cref="Button"/>.</summary>
public sealed class LuaGUIComponent : LuaComponent
{
    string title = "";
    bool isFilling; // the windows' library ends the program when it is called outside a window

    public void Label(string text)
    {
        if (isFilling) ImGuiNET.ImGui.TextUnformatted(text);
    }

    /// <summary>Says whether it was clicked.</summary>
    public bool Button(string text) => isFilling && text.Length > 0 && ImGuiNET.ImGui.Button(text);

    public override void FindLuaFunction()
    {
        base.FindLuaFunction();
        Find("OnGUI");
    }

    protected override void OnEnable()
    {
        World.Get<DebugWindows>().Add(title = $"{Class} on {Node.Path}", Fill);
        base.OnEnable();
    }

    protected override void OnDisable()
    {
        World.Get<DebugWindows>().Remove(title);
        base.OnDisable();
    }

    void Fill()
    {
        isFilling = true;
        try { Call("OnGUI"); }
        finally { isFilling = false; }
    }
}
