using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>
/// A feature of the game with the condition that opens it: one of up to two requirements, once the feature before it is open.
/// </summary>
public sealed class SystemFunc
{
    readonly ComboOrChecker checker = TaskChecker.CreateChecker<ComboOrChecker>("", 1, null);

    /// <summary>Reads a row of the table "SystemFunc".</summary>
    public SystemFunc(SqlReader row)
    {
        FuncName = row.GetValue<string>("FuncName");
        DisplayName = row.GetValue<string>("DisplayName");
        Description = row.GetValue<string>("Description");
        Icon = Client.Icon[row.GetNullable<int>("Icon")];
        bool isMissing = FuncName == "GameCenter" && Client.Config is { IsTVMode: true }; // there the main screen has no entry for it
        IsNortify = row.GetValue<bool>("IsNortify") && !isMissing;
        RequireFuncName = row.GetNullableString("RequireFunc");
        for (int slot = 1; slot <= 2; slot++)
            if (row.GetNullableString($"RequireType_{slot}") is { Length: > 0 } type)
                checker.Add(TaskChecker.CreateChecker(type, row.GetNullableString($"RequireParam_{slot}") ?? "",
                    row.OptValue<int>($"RequireGoal_{slot}"), NormalTaskStat.Create())); // a main task's counters end with it
        if (checker.CheckerList.Count == 0) checker.Add(TaskChecker.CreateDefaultChecker());
        checker.OnTaskComplete += Announce;
    }

    public string FuncName { get; }
    public string DisplayName { get; }

    /// <summary>What players read while it is locked.</summary>
    public string Description { get; }

    public SpriteData Icon { get; }

    /// <summary>Whether its opening is announced.</summary>
    public bool IsNortify { get; }

    public string? RequireFuncName { get; }

    /// <summary>The feature that has to be open before this one can be.</summary>
    public SystemFunc? RequireFunc { get; private set; }

    public TaskChecker Checker => checker;

    /// <summary>Whether the player may use it.</summary>
    public bool Unlocked => checker.Completed;

    /// <summary>When it opens; null if it has.</summary>
    public string? WhyLocked => Unlocked ? null : Description;

    public bool IsVIPFunc => Find<VIPLevelChecker>() is not null;

    /// <summary>The VIP level that opens it, 0 for none.</summary>
    public int TargetVIP => Find<VIPLevelChecker>()?.TaskGoal ?? 0;

    /// <summary>The player's level that opens it, 0 for none.</summary>
    public int TargetPlayerLevel => Find<PlayerLevelChecker>()?.TaskGoal ?? 0;

    /// <summary>What opens it, each requirement by itself.</summary>
    internal IReadOnlyList<TaskChecker> Requirements => checker.CheckerList;

    /// <summary>Finds the feature that it requires.</summary>
    public void Init()
    {
        if (RequireFunc is not null) RequireFunc.checker.OnTaskComplete -= Begin;
        RequireFunc = RequireFuncName is null ? null : Client.FuncMgr.GetFunc(RequireFuncName);
        if (RequireFunc is not null) RequireFunc.checker.OnTaskComplete += Begin;
    }

    /// <summary>Watches its requirements from now on.</summary>
    internal void Begin() => checker.Enabled = true;

    void Announce()
    {
        Client.FuncMgr.TellOpened();
        if (IsNortify) Client.EventMgr.Send(new FeatureOpened(this));
    }

    T? Find<T>() where T : TaskChecker
    {
        foreach (var requirement in checker.CheckerList) if (requirement is T found) return found;
        return null;
    }
}
