/*
 * Checks that the strip with a message doesn't cover what has to be read beside it: the hero's row
 * that was pressed, or a dialog opened with the message or shortly after. Each test lets the stage
 * run first, then AssertSeen measures the overlap.
 */
namespace Game.Tests.Ui;

public sealed class BetweenLinesTests : IDisposable
{
    readonly SignedInStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void AMessageLeavesTheRowFreeOfWhichItSpeaks()
    {
        HeroLvUpDialog.Show();
        stage.Run(1);
        foreach (var row in Studio.Find<HeroLvUpItem>(UI.Dialog.Node).Take(5))
        {
            stage.Press(row.Node);
            stage.Run(0.5f);
            AssertSeen(row.Node);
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
        AssertSeen(UI.Dialog.Node);
    }

    // The strip's ends are faint.
    static void AssertSeen(Node written)
    {
        // An area: each text may lose up to 200, so 10 by 20 passes.
        const float letter = 400;
        var strip = UI.Tip.Node.GetBelow<BetweenLines>()!.Node.Rect!.OnScreen;
        Assert.All(World.Current.Get<UiSystem>().TextsBelow(written), text => Assert.InRange(text.Cut(strip).Area, 0, letter / 2));
    }
}
