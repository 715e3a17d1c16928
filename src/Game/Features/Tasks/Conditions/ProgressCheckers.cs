namespace GameClient;

// How far the player has come. These are read from the game's present state and keep no counters.

/// <summary>The player's level.</summary>
public sealed class PlayerLevelChecker : TaskChecker
{
    public override EventEnum[] EventEnums => [EventEnum.Player_LevelUp];
    public override int TaskProgress => Client.Me.Level;
}

/// <summary>The level of a player who came before some features moved to later levels; 0 for all others.</summary>
public sealed class VeteranLevelChecker : TaskChecker
{
    public override EventEnum[] EventEnums => [EventEnum.Player_LevelUp];
    public override int TaskProgress => Client.Me.IsVeteran ? Client.Me.Level : 0;
}

/// <summary>The player's VIP level. Its task isn't shown before the level is reached.</summary>
public sealed class VIPLevelChecker : TaskChecker
{
    public override EventEnum[] EventEnums => [EventEnum.Player_VIPLevelUp];
    public override int TaskProgress => Client.Me.VIPLevel;
    public override bool IsShow(TaskInfo taskInfo) => base.IsShow(taskInfo) && TaskProgress >= TaskGoal;
}

/// <summary>Whether the player has come to a main task, such as "3-12", or is past it.</summary>
public sealed class TaskCompleteChecker : TaskChecker
{
    /// <summary>The task's place in the chain of all.</summary>
    public int MainTaskKey { get; private set; }

    public override EventEnum[] EventEnums => [EventEnum.Task_CompleteMainTask];
    public override int TaskProgress => CurrentKey >= MainTaskKey ? TaskGoal : TaskGoal - 1;
    public override void SetTaskParam(string paramStr) => MainTaskKey = ModFuncManager.ConvertMainTaskId(paramStr);

    // Without a current task the player is through with all of them.
    static int CurrentKey => Client.MainTask.CurTaskInfo.mTaskData is { } task ? ModFuncManager.ConvertMainTaskId(task.ID) : int.MaxValue;
}

/// <summary>A switch that the gate sends for the server: "key|true", where the second part holds when it sends none.</summary>
public sealed class FuncConfigChecker : TaskChecker
{
    string key = "";
    bool def;

    public override int TaskProgress => Client.FuncMgr.FuncConfig[key].OptBool(def) ? 1 : 0;

    public override void SetTaskParam(string paramStr)
    {
        string[] parts = paramStr.Split('|');
        key = parts[0];
        def = parts.Length > 1 && bool.Parse(parts[1]);
    }
}
