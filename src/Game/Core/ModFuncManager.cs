using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModFuncManager FuncMgr => Find<ModFuncManager>();
}

/// <summary>Knows every feature of the game and when it opens: <c>Client.FuncMgr.GetFunc("Arena")?.Unlocked</c>.</summary>
public sealed class ModFuncManager : ClientModule
{
    const int HighestListedLevel = 100;

    readonly OrderedDictionary<string, SystemFunc> funcList = [];
    // Announced features in the order in which they open; several may open at once.
    readonly List<(int Key, SystemFunc Func)> funcListlockedOfLevel = [], funcListLockOfMainTaskId = [];

    /// <summary>Hears when any feature opens, announced or not; until the logout.</summary>
    public event Action? OnFuncOpened;

    /// <summary>Switches of features, as the gate sent them for the chosen server.</summary>
    [NotASetting] public JObject FuncConfig { get; set; } = new();

    /// <summary>The feature of this name, or null.</summary>
    public SystemFunc? GetFunc(string funcName) => funcList.GetValueOrDefault(funcName);

    /// <summary>The announced feature that opens next, or null.</summary>
    public SystemFunc? GetNextUnlockFunc() => FirstLocked(funcListLockOfMainTaskId) ?? GetNextUnlockFuncByLevel();

    /// <summary>The same among those that open by the player's level.</summary>
    public SystemFunc? GetNextUnlockFuncByLevel() => FirstLocked(funcListlockedOfLevel);

    /// <summary>The place of a main task such as "3-12" in the chain of all, as one number.</summary>
    public static int ConvertMainTaskId(string mainTaskId)
    {
        CommonUtil.SplitTaskId(mainTaskId, out int task, out int step);
        return task * 1000 + step;
    }

    public override void InitData(DbAccess db)
    {
        for (var row = db.ReadFullTable("SystemFunc"); row.Read();)
        {
            var func = new SystemFunc(row);
            funcList.Add(func.FuncName, func);
            if (func.IsNortify) AddToLockedList(func);
        }
    }

    public override void InitInfo(JObject json)
    {
        foreach (var func in funcList.Values) func.Init();
        foreach (var func in funcList.Values) if (func.RequireFunc is null) func.Begin();
    }

    // What the player has once done is among the counters of tasks, which are read later than the features.
    public override void InitEnd()
    {
        foreach (var requirement in funcList.Values.SelectMany(static func => func.Requirements))
            if (requirement is TaskOperateChecker { Enabled: true }) requirement.Check();
    }

    public override void ResetData()
    {
        OnFuncOpened = null;
        funcList.Clear();
        funcListlockedOfLevel.Clear();
        funcListLockOfMainTaskId.Clear();
    }

    internal void TellOpened() => OnFuncOpened?.Invoke();

    void AddToLockedList(SystemFunc func)
    {
        if (func.Requirements[0] is PlayerLevelChecker { TaskGoal: <= HighestListedLevel } level)
            Insert(funcListlockedOfLevel, level.TaskGoal, func);
        foreach (var requirement in func.Requirements)
            if (requirement is TaskCompleteChecker task)
            {
                Insert(funcListLockOfMainTaskId, task.MainTaskKey, func);
                return;
            }
    }

    static void Insert(List<(int Key, SystemFunc Func)> list, int key, SystemFunc func)
    {
        int place = list.FindIndex(entry => entry.Key > key);
        list.Insert(place < 0 ? list.Count : place, (key, func));
    }

    static SystemFunc? FirstLocked(List<(int Key, SystemFunc Func)> list)
    {
        foreach (var (_, func) in list) if (!func.Unlocked) return func;
        return null;
    }
}
