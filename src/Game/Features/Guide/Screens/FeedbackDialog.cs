namespace GameUI;

/// <summary>Invites the player to say what went wrong.</summary>
public sealed class FeedbackDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_Feedback, [BackGround, "UI/Dialog/Misc/FeedbackDialog"]);

    public static void Show() => UI.Dialog.ShowUI<FeedbackDialog>(ThisInfo);

    public void FeedBackButton() => UserFeedback.OpenPage();
}
