namespace GameUI;

/// <summary>The board of a task's battle, which gives no stars.</summary>
public sealed class TaskVictoryBoard : ExpResultBoard
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Task_Victory, ["UI/Dialog/Adventure/BattleOverBackGround", "UI/Dialog/Adventure/TaskVictoryBoard"]) { SortIndex = 0 };

    public static void Show() => ResultBoards.Show<TaskVictoryBoard>(ThisInfo);
}
