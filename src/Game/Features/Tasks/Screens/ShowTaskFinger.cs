namespace GameUI;

/// <summary>Points at the tasks on the main screen in the chapters after the guide has let the player go.</summary>
public sealed class ShowTaskFinger : Component
{
    const int FirstChapter = 5, LastChapter = 11;
    const float Delay = 0.5f;

    public Node finger = null!;
    DelayedCall? coming;

    protected override void OnCreate()
    {
        this.Hear((ScreenEntered entered) => Follow(entered.Screen));
        this.Hear((MainTaskFollowed next) => Follow(next.Screen));
    }

    protected override void OnEnable() => ComeAnew();

    // One finger is enough.
    protected override void OnFrame()
    {
        if (finger.Active && UI.Help.CurrentHelp != UIType.None) finger.Active = false;
    }

    static bool IsDue => Client.MainTask.CurTaskInfo.mTaskData is { } task && !Client.Script.IsScriptRunning
        && int.Parse(task.ID.Split('-')[0]) is >= FirstChapter and <= LastChapter;

    void Follow(UIType screen)
    {
        if (screen == UIType.Dialog_MainMenu_Main) ComeAnew();
    }

    void ComeAnew()
    {
        finger.Active = false;
        coming?.Cancel();
        coming = After(Delay, () => finger.Active = IsDue);
    }
}
