/*
 * Checks that a RunningNumber on its way between two whole numbers shows no fractions, whatever
 * its format allows.
 */
namespace Game.Tests.Ui;

public sealed class RunningNumberTests : IDisposable
{
    readonly Stage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(580, 922, false)]
    [InlineData(1.02f, 1.57f, true)]
    public void ANumberOnItsWayHasFractionsOnlyWhenItEndsWithOne(float from, float to, bool hasFractions)
    {
        var number = new Template("ui/test/Number", "Number.tree", "Label Number\n  + RunningNumber format=\"{0:0.##}\"")
            .Build(UI.Tip.Node).GetBelow<RunningNumber>()!;
        number.Show(from);
        number.Show(to, run: true);
        bool hadFractions = false;
        // Runs for twice the number's own duration and looks every 0.05 seconds, since the
        // fractions may be seen only on the way.
        for (float ran = 0; ran < 2 * number.seconds; ran += 0.05f)
        {
            stage.Run(0.05f);
            hadFractions |= number.Get<Label>()!.Text.Contains('.');
        }
        Assert.Equal(hasFractions, hadFractions);
    }
}
