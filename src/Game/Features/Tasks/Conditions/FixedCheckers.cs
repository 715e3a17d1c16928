namespace GameClient;

/// <summary>A condition whose answer never changes.</summary>
public abstract class FixedChecker(bool isMet) : TaskChecker
{
    public override int TaskProgress => isMet ? 1 : 0;
    public override int TaskGoal { get => 1; set => base.TaskGoal = value; }
}

/// <summary>Takes the place of a condition that doesn't exist; never met.</summary>
public sealed class NullTaskChecker() : FixedChecker(false);

/// <summary>Asks for nothing; always met.</summary>
public sealed class DefaultTaskChecker() : FixedChecker(true);

/// <summary>Keeps a task closed; never met.</summary>
public sealed class NotOpenChecker() : FixedChecker(false);

/// <summary>Tasks with such a condition are never listed.</summary>
public interface INotShowInTaskList;

/// <summary>Tasks with such a condition are never listed, yet light their red dot.</summary>
public interface INotShowInTaskListButShowRedPoint;
