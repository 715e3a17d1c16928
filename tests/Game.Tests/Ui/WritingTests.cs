/*
 * Checks that the dialogs for names clean what was typed and refuse forbidden words before asking
 * about the price.
 */
namespace Game.Tests.Ui;

public sealed class WritingTests
{
    [Theory, InlineData(typeof(ChangeNameDialog)), InlineData(typeof(PetRenameDialog)), InlineData(typeof(GuildOptionDialog))]
    public void AForbiddenNameIsRefusedBeforeThePriceIsAsked(Type screen)
    {
        using var stage = new SignedInStage();
        ScreenSamples.Of(screen)!();
        stage.Run(1);
        var field = UI.Dialog.CurrentScreen!.Node.GetBelow<TextField>()!;
        // The spaces and the invisible variation selector would hide the forbidden word from a
        // plain comparison, so they must be gone before it is checked.
        field.Text = " 管 理员\uFE0F"; // as behind a heart
        field.Submitted.Send(field.Text);
        stage.Run(0.2f);
        Assert.Equal("管理员", field.Text);
        Assert.Contains(stage.Texts(), static text => text.Contains("敏感字符"));
        Assert.DoesNotContain(stage.Texts(), static text => text.Contains("是否继续"));
    }
}
