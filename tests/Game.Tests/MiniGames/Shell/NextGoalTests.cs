/*
 * Checks the line that follows a result: a gap of 50 to the best score is named, a gap of 300 is
 * not, and equalling a best of 500 already counts as the best round.
 */
using Shell;

namespace Game.Tests.MiniGames.Shell;

public sealed class NextGoalTests
{
    [Theory]
    [InlineData(0, 0, "下一局，手气正好")]
    [InlineData(0, 500, "下一局，手气正好")]
    [InlineData(200, 500, "下一局，手气正好")]
    [InlineData(450, 500, "只差 50 分，就是新纪录")]
    [InlineData(500, 500, "最好的一局！还能再高一点吗？")]
    public void AResultNamesAGoalThatIsWithinReach(double score, double best, string expected) =>
        Assert.Equal(expected, NextGoal.TextFor(score, best, static points => $"{points}"));
}
