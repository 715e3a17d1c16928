/*
 * Holds down the More or Less button of an AmountChooser with a fed pointer, and checks that the
 * amount stops at the end of its range, that only the button leading beyond it is grey, and how
 * often Overstepped was raised.
 */
namespace Game.Tests.Ui;

public sealed class AmountChooserTests : IDisposable
{
    readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData("More", 5, 1)]
    [InlineData("Less", 1, 0)]
    public void WhatIsHeldComesToItsEndTurnsGreyAndSaysSoOnce(string name, int end, int told)
    {
        var chooser = new Template("ui/test/Amount", "Amount.tree", "AmountChooser").Build(UI.Tip.Node).Get<AmountChooser>()!;
        int overstepped = 0;
        chooser.Overstepped.Add(() => overstepped++);
        chooser.SetRange(1, 5);
        // Moves the amount off its lower end, so that Less has some way to go too.
        for (int i = 0; i < 2; i++) chooser.Step(1);
        stage.Run();
        var held = chooser.Node.Find(name)!;
        var input = World.Current.Get<Input>();
        input.FeedPointer(held.Rect!.OnScreen.Center);
        input.Feed(PointerButton.Left, true);
        stage.Run(3);
        input.Feed(PointerButton.Left, false);
        stage.Run();
        Assert.Equal((end, told), (chooser.Amount, overstepped));
        Assert.Equal((end == 1, end == 5), (PressTests.IsGrey(chooser.less.Node), PressTests.IsGrey(chooser.more.Node)));
    }
}
