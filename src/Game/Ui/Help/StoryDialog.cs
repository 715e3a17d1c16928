using System.Numerics;

namespace GameUI;

/// <summary>One line of a talk, with its speaker on the left or the right. A tap anywhere goes on; the back key skips.</summary>
public sealed class StoryDialog : HelpUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Help_Story, ["UI/Help/StoryDialog"]);
    const float LeaveSeconds = 0.25f;
    static readonly Vector3 CameraPlace = new(0.79f, 3.11f, 16.09f);

    public Node LeftSkipDialog = null!, RightSkipDialog = null!;
    public HelpOnClick Click = null!;
    public StoryContent Left = null!, Right = null!;

    /// <summary>Whether the speaker comes on with a motion: not in the middle of a talk.</summary>
    public static bool isPlayTween { get; private set; } = true;

    [NotASetting] public HelpParams param { get; private set; } = null!;

    public static void Show(HelpParams param)
    {
        isPlayTween = UI.Help.CurrentHelp != UIType.Help_Story;
        if (isPlayTween && Client.Game.MapInfo is not null) MainUICamera.instance.IgnoreLatePresses(); // they were meant for a skill
        UI.Help.ShowUI<StoryDialog>(ThisInfo, dialog => dialog.param = param);
    }

    public override void ShowUI()
    {
        base.ShowUI();
        NoticeTip.MakeRoom();
        MainTaskDetailDialog.Close();
    }

    public override void SetData()
    {
        Click.Clear();
        Click.ActClick = param.Next;
        Left.Node.Active = param.isLeft;
        Right.Node.Active = !param.isLeft;
        LeftSkipDialog.Active = param is { isLeft: true, SkipDialog: not null };
        RightSkipDialog.Active = param is { isLeft: false, SkipDialog: not null };
        (param.isLeft ? Left : Right).ShowContent(param, isPlayTween, CameraPlace);
    }

    public void SkipDialog()
    {
        param.SkipDialog?.Invoke();
        MainUICamera.instance.IgnoreLatePresses();
    }

    // What the main screen offers leaves the stage to the speakers.
    protected override void OnEnable()
    {
        if (MainUI.IsBare) FadeScreens(0);
    }

    protected override void OnDisable() => FadeScreens(1);

    static void FadeScreens(float opacity)
    {
        if (UI.Dialog is { IsDestroyed: false } screens) screens.Node.GetOrAdd<Fade>().FadeTo(opacity, LeaveSeconds);
    }
}
