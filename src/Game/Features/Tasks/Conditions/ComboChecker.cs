namespace GameClient;

/// <summary>A condition made of others.</summary>
public abstract class ComboChecker : TaskChecker
{
    public List<TaskChecker> CheckerList { get; } = [];
    public override int TaskGoal { get => 1; set => base.TaskGoal = value; }

    public void Add(TaskChecker checker)
    {
        CheckerList.Add(checker);
        checker.OnTaskComplete += () => Check();
    }

    protected override void OnEnable()
    {
        // One of them may decide the matter at once; then the others needn't begin to listen.
        foreach (var checker in CheckerList) if (Enabled) checker.Enabled = true;
    }

    protected override void OnDisable()
    {
        foreach (var checker in CheckerList) checker.Enabled = false;
    }
}

/// <summary>Met when all of its conditions are.</summary>
public sealed class ComboAndChecker : ComboChecker
{
    public override int TaskProgress => CheckerList.TrueForAll(static c => c.Completed) ? 1 : 0;
}

/// <summary>Met when one of its conditions is.</summary>
public sealed class ComboOrChecker : ComboChecker
{
    public override int TaskProgress => CheckerList.Exists(static c => c.Completed) ? 1 : 0;
}
