using NLua;
using OrvPlugin.ScriptHost;

namespace GameClient;

public sealed partial class Client
{
    public static ModScript Script => Find<ModScript>();
}

/// <summary>
/// Lets scripts take part in the game: they hear its events and keep values that the server saves. A script is a table;
/// its "Class" names the group of its values, and its "OnEvent" hears what it registered for.
/// </summary>
public sealed class ModScript : ClientModule
{
    const string Bundle = "LuaScript", GlobalClass = "Global", LastGuidedTask = "5-1";
    const int LevelOfExperience = 10;

    readonly List<ScriptTrigger> triggers = [];

    /// <summary>The kept values, by class and key.</summary>
    [NotASetting] public JObject ScriptValue { get; private set; } = new();

    /// <summary>Whether a script leads the player right now, so that nothing should pop up.</summary>
    public bool IsScriptRunning => LuaApp.Ins.GetCoroutinesCount() > 0 || IsLeading;

    /// <summary>Whether the player is among the first tasks, through which the guide leads step by step.</summary>
    public bool IsLeading => Client.MainTask.CurTaskInfo.mTaskData is { } task
        && ModFuncManager.ConvertMainTaskId(task.ID) <= ModFuncManager.ConvertMainTaskId(LastGuidedTask);

    /// <summary>Whether the guide points the way as soon as the player hesitates, so that what can wait for another day should.</summary>
    public bool IsNovice => Client.Me.Level < LevelOfExperience || IsLeading;

    /// <summary>
    /// Has the script's "OnEvent" called with the script, the event and its arguments, until removed or until the player logs out.
    /// </summary>
    public void RegisterTrigger(EventEnum eventType, LuaTable script)
    {
        if (triggers.Exists(t => t.Is(eventType, script))) return;
        var trigger = new ScriptTrigger(eventType, script);
        triggers.Add(trigger);
        Client.EventMgr.AddListener(eventType, trigger.OnEvent);
    }

    /// <summary>Ends what <see cref="RegisterTrigger"/> began.</summary>
    public void RemoveTrigger(EventEnum eventType, LuaTable script)
    {
        if (triggers.Find(t => t.Is(eventType, script)) is not { } trigger) return;
        triggers.Remove(trigger);
        Client.EventMgr.RemoveListener(eventType, trigger.OnEvent);
    }

    /// <summary>A value that the script's class keeps, or null.</summary>
    public object? GetValue(LuaTable script, string key) => ScriptValue[ClassOf(script)].OptObject()[key].GetValue();

    /// <summary>Keeps a number, a text or a boolean for the script's class.</summary>
    public void SetValue(LuaTable script, string key, object? value)
    {
        string name = ClassOf(script);
        var group = ScriptValue.OpenObject(name);
        var token = JToken.Create(value is long number && number == (int)number ? (int)number : value);
        if (IsSame(group[key], token)) return;
        group[key] = token;
        Client.DataPack.Report(new() { M = "System", A = "SetScriptValue", P = [$"{name}.{key}", token] });
        Client.EventMgr.Send(new ScriptValueKept(name));
    }

    /// <summary>Each value is sent as it is set, so nothing is left to send.</summary>
    public void SyncValue(Action<bool>? onDone) => onDone?.Invoke(true);

    public override void InitInfo(JObject json) => ScriptValue = json["ScriptValue"].OptObject();

    public override void InitEnd()
    {
        LuaApp.Ins.Init();
        LuaAssembly.Load(Bundle);
    }

    public override void ResetInfo() => ScriptValue = new();

    // Not with the player's state, which is also read anew in the middle of the game.
    public override void ResetData()
    {
        foreach (var trigger in triggers) Client.EventMgr.RemoveListener(trigger.EventType, trigger.OnEvent);
        triggers.Clear();
    }

    static string ClassOf(LuaTable script) => script["Class"] as string ?? GlobalClass;

    // Scripts' whole numbers and those of the server's document are of different width.
    static bool IsSame(JToken held, JToken token) =>
        held.IsNumber && token.IsNumber ? held.AsDouble() == token.AsDouble() : held == token || !held.IsValid && !token.IsValid;
}
