using Game.Tests.State;

namespace Game.Tests.Ui;

public sealed class ReasonTests
{
    /// <summary>Their screens have words of their own for a failure, which say less.</summary>
    [Theory]
    [InlineData(typeof(SellDialog), "确认出售")]
    [InlineData(typeof(FragFuseDialog), "合成")]
    public void WhyARequestIsRefusedStaysToBeRead(Type screen, string button)
    {
        using var stage = new SignedInStage();
        ScreenSamples.Of(screen)!();
        stage.Run(1);
        _ = new Refusals(static pack => !pack.IsUnasked && !pack.NotShowWating);
        stage.Press(button);
        Assert.Equal(RandomPlayActions.No, UI.Tip.GetBaseUI<TextTip>(UIType.Tip_Text)?.labTipText.Text);
    }
}
