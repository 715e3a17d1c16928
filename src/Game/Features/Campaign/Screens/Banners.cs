/*
 * Two dialogs that run on timers and then call the action they were opened with, if there is one.
 * The task board closes after a fixed time, while the poem reveals its lines one by one, fades and
 * then closes. Both call CloseScreen before the action.
 */
namespace GameUI;

/// <summary>Announces that the battle of a task begins or is won, and goes by itself.</summary>
public sealed class TaskCampaignStartBoard : DialogUI
{
    public const string ITEM_NAME = "UI/Dialog/MainTask/MainTaskStartBoard";
    const float Seconds = 2;
    static readonly BaseUIInfo ThisInfo = new(UIType.Task_StartGame, [BackGroundNoClick, ITEM_NAME]);

    Action? onDone;

    public Label text = null!;

    public static void show(bool isStart, Action? onDone) => UI.Dialog.ShowUI<TaskCampaignStartBoard>(ThisInfo,
        board =>
        {
            board.text.Text = isStart ? "任务开始" : "任务完成";
            board.onDone = onDone;
        });

    public void CloseUI()
    {
        CloseScreen();
        onDone?.Invoke();
    }

    protected override void OnStart() => AfterReal(Seconds, CloseUI); // the battle behind it may stand still
}

/// <summary>The poem of the opening battle: line after line, and then it fades.</summary>
public sealed class AdventurePoemDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_AdventurePoem, ["UI/Dialog/Adventure/AdventurePoemDialog"]);

    Action? _onDone;

    public Fade twePoem = null!;
    public Node[] txtSentences = [];
    public float lineSeconds = 1.4f, fadeSeconds = 0.8f;

    public static void Show() => Show(null);

    public static void Show(Action? onDone) => UI.Dialog.ShowUI<AdventurePoemDialog>(ThisInfo, dialog => dialog._onDone = onDone);

    /// <summary>
    /// Does nothing when the dialog isn't found. The action is called by PoemFinish, not from here.
    /// </summary>
    public static void Close() => UI.Dialog.GetBaseUI(ThisInfo.Type)?.CloseScreen();

    /// <summary>
    /// Shows the first inactive line and calls itself again after lineSeconds, so a line must start
    /// inactive to get its turn. With three such lines and 1.4 seconds they appear at 0, 1.4 and
    /// 2.8, and the fade starts at 4.2; with none it starts at once.
    /// </summary>
    public void ShowSentence()
    {
        if (Array.Find(txtSentences, static line => !line.Active) is { } next)
        {
            next.Active = true;
            After(lineSeconds, ShowSentence);
        }
        else twePoem.FadeTo(0, fadeSeconds).Then(PoemFinish);
    }

    protected override void OnStart() => ShowSentence();

    void PoemFinish()
    {
        CloseScreen();
        _onDone?.Invoke();
    }
}
