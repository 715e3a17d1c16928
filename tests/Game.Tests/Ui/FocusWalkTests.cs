/*
 * Shows screens and a yes-or-no notice on a stage, presses Enter and Escape through Remote, and
 * reads where the focus mark has gone. The constructor turns the focus manager on before either
 * test opens a screen. One test compares the focused node before and after a notice, the other
 * watches the mark's position frame by frame.
 */
using System.Numerics;
using OrvPlugin.Focus;

namespace Game.Tests.Ui;

/// <summary>Players with a remote control get everywhere and back.</summary>
public sealed class FocusWalkTests : IDisposable
{
    readonly Stage stage = new(withGame: true);

    public FocusWalkTests() => FocusManager.Ins.Enable = true;

    public void Dispose() => stage.Dispose();

    static string? Focused => FocusManager.Ins.CurrentFocusItem?.Node.Name;

    [Fact]
    public void TheBackKeyClosesADialogAndTheFocusReturns()
    {
        ConquestRuleDialog.Show();
        stage.Run(1);
        string? below = Focused;
        var answers = new List<string>();
        // The list records which callback ran and in what order, so Enter must add "yes" and the
        // later Escape "no".
        void Ask() => NoticeTip.Show(new("退出游戏？", () => answers.Add("yes"), () => answers.Add("no")));
        Ask();
        stage.Run(1);
        Assert.Equal("Ok", Focused);
        Remote.Press(Key.Enter);
        Ask();
        stage.Run(1);
        Remote.Press(Key.Escape);
        Assert.Equal(["yes", "no"], answers);
        Assert.Equal(below, Focused);
        Assert.Equal(UIType.Focus_FingerTip, UI.Focus.CurrentFocus);

        // The notice is gone, so this second Escape reaches the rule dialog beneath.
        Remote.Press(Key.Escape);
        Assert.Null(UI.Dialog.GetBaseUI(UIType.Dialog_ConquestRule));
        Assert.Equal("TaskGo", Focused); // on the main screen
        UI.Dialog.ClearUI();
        stage.Run(1);
        Assert.Equal((null, UIType.None), (Focused, UI.Focus.CurrentFocus));
    }

    [Fact]
    public void OnTheWayBackTheMarkIsNeverSeenWhereTheLastScreenHadIt()
    {
        ConquestRuleDialog.Show();
        stage.Run(1);
        NoticeTip.Show(new("退出游戏？", null));
        stage.Run(1);
        Remote.Press(Key.Escape, rest: 0);
        // Sixty steps of 1/60 second cover one second, since a misplaced mark might show for a
        // single frame only.
        for (int frame = 0; frame < 60; frame++)
        {
            stage.Run(1 / 60f);
            var mark = UI.Focus.Node.GetBelow<FocusFingerTip>();
            if (mark is { IsWorking: true } && mark.traContent.Node.IsActive)
                Assert.InRange(Vector2.Distance(mark.traContent.AnchoredPosition, mark.GetTargetPos()), 0, 20);
        }
    }
}
