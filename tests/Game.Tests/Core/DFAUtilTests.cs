using OrvPlugin.Security;

namespace Game.Tests.Core;

public sealed class DFAUtilTests
{
    public DFAUtilTests() => DFAUtil.Init("ωab, ωABC ,,\r\nωc\nψ\nχyz");

    [Theory]
    [InlineData("nothing", "nothing")]
    [InlineData("ΩABc!", "*c!")] // the shorter word counts
    [InlineData("xψψy", "x**y")]
    [InlineData("ωaωc", "ωa*")] // a new word may begin where another broke off
    [InlineData("ω ab", "ω ab")]
    [InlineData("Xχy", "Xχy")]
    public void ForbiddenWordsBecomeOneMark(string input, string expected)
    {
        Assert.Equal(expected, DFAUtil.FilterWords(input, out bool isLimit));
        Assert.Equal(input != expected, isLimit);
    }
}
