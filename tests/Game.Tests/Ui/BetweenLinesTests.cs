using OrvPlugin.Focus;

namespace Game.Tests.Ui;

public sealed class BetweenLinesTests : IDisposable
{
    readonly SignedInStage stage = new();

    static UiSystem Screen => World.Current.Get<UiSystem>();
    static Bounds Strip => UI.Tip.Node.GetBelow<BetweenLines>()!.Node.Rect!.OnScreen;

    public void Dispose() => stage.Dispose();

    [Theory, InlineData(false), InlineData(true)]
    public void AMessageLeavesTheRowFreeOfWhichItSpeaks(bool hasKeys)
    {
        FocusManager.Ins.Enable = hasKeys;
        HeroLvUpDialog.Show();
        stage.Run(1);
        var rows = Studio.Find<HeroLvUpItem>(UI.Dialog.Node);
        Press(rows[4]);
        float usual = Strip.Center.Y;
        Press(rows[0]);
        Assert.DoesNotContain(Screen.TextsBelow(rows[0].Node), static text => text.Touches(Strip));
        Press(rows[4]);
        Assert.Equal(usual, Strip.Center.Y);

        void Press(HeroLvUpItem row)
        {
            if (!hasKeys) stage.Press(row.Node);
            else
            {
                FocusManager.Ins.Focus(row.Node.Get<FocusItem>());
                Remote.Press(Key.Enter);
            }
            stage.Run(0.5f);
        }
    }

    /// <summary>The board of a new level comes a moment after the message.</summary>
    [Theory, InlineData(0), InlineData(0.3f)]
    public void AMessageLeavesFreeWhatOpensWithIt(float later)
    {
        TextTip.Show("充值成功！");
        stage.Run(later);
        VIPUpDialog.Show(12);
        stage.Run(0.8f);
        Assert.DoesNotContain(Screen.TextsBelow(UI.Dialog.Node), static text => text.Touches(Strip));
    }
}
