/*
 * Connects entries of the main screen, and clicks on whatever carries a ShowGuideButton, with the
 * growth guide, the help book and the board of frequent questions.
 */
namespace GameUI;

public sealed class GuideListName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => Client.Guide.GetFunc();
    public override void Show() => GuideDialog.Show();
}

public sealed class HelperName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => Client.Helper.GetFunc();

    public override void Show()
    {
        if (FeatureDoor.IsOpen(GetSystemFunc())) QuestionHelperDialog.Show();
    }
}

public sealed class UserQuestionListName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => null;
    public override void Show() => UserQuestionBoard.Show();

    protected override void OnEnable()
    {
        base.OnEnable();
        // GetSystemFunc gives null here, so the entry's name and icon are set by hand, once the
        // base has done its own part.
        ShowAs("问答", "icons/feature/questions");
    }
}

/// <summary>Lets a click on anything open the growth guide.</summary>
public sealed class ShowGuideButton : Component, IClickable
{
    public void OnClick(Pointer pointer) => GuideDialog.Show();
}
