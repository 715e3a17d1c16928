namespace GameClient;

/// <summary>A condition made of others.</summary>
public abstract class ComboChecker : TaskChecker
{
    public List<TaskChecker> CheckerList { get; } = [];

    public void Add(TaskChecker checker) => throw new NotImplementedException();
}

/// <summary>Met when all of its conditions are.</summary>
public sealed class ComboAndChecker : ComboChecker
{
    public override int TaskProgress => throw new NotImplementedException();
}

/// <summary>Met when one of its conditions is.</summary>
public sealed class ComboOrChecker : ComboChecker
{
    public override int TaskProgress => throw new NotImplementedException();
}
