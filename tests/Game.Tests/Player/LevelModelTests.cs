/*
 * Checks how experience and levels keep in step, first in LevelModel through a small subclass,
 * then in PlayerLevel's advanced levels. GetExpByLevel gives the total at which a level ends, so a
 * level begins where the one before it ends: level 3 runs from 300 to 600. SetValue keeps the
 * level and fits the experience to it, while SetExp and AddExp let the experience choose the
 * level. Level.Listen writes both events into one list, so that their order can be checked too.
 */
using Game.Tests.Core;

namespace Game.Tests.Player;

public sealed class LevelModelTests
{
    /// <summary>Four levels, complete at 100, 300, 600 and, unless it holds no experience, 1000.</summary>
    sealed class Level(int level, int exp, int lastEnd = 1000) : LevelModel(level, exp)
    {
        public List<string> Heard { get; } = [];
        public override int MaxLevel => 4;
        public override int GetExpByLevel(int level) => level switch { 1 => 100, 2 => 300, 3 => 600, _ => lastEnd };

        public Level Listen()
        {
            OnLevelChange += (old, now) => Heard.Add($"{old}>{now}");
            OnExpChange += () => Heard.Add("exp");
            return this;
        }
    }

    /// <summary>
    /// Only the lower bound is applied on construction: 20 at level 3 becomes 300, but 9999 stays,
    /// though the level ends at 600.
    /// </summary>
    [Theory]
    [InlineData(1, -5, -5)] // the lowest level takes what it is given
    [InlineData(3, 20, 300)]
    [InlineData(3, 9999, 9999)]
    public void BeginsAtLeastAtTheBeginningOfItsLevel(int level, int exp, int expected) =>
        Assert.Equal(expected, new Level(level, exp).Exp);

    [Theory]
    [InlineData(2, 250, 250)]
    [InlineData(2, 999, 300)] // a full bar, and no further level
    [InlineData(2, 50, 100)]
    [InlineData(4, 5000, 1000)]
    public void ASetValueStaysWithinItsLevel(int level, int exp, int expected)
    {
        var model = new Level(1, 0).Listen();
        model.SetValue(level, exp);
        Assert.Equal((level, expected), (model.Level, model.Exp));
        // The experience event comes before the level event, and both values are in place after a
        // single call.
        Assert.Equal(["exp", $"1>{level}"], model.Heard);
    }

    [Theory]
    [InlineData(99, 1)]
    [InlineData(100, 2)]
    [InlineData(300, 3)]
    [InlineData(999999, 4)]
    public void ExperienceFindsItsLevel(int exp, int expected)
    {
        // It begins at level 3, so the rows show that SetExp can lower a level as well as raise
        // it.
        var model = new Level(3, 0);
        model.SetExp(exp);
        Assert.Equal(expected, model.Level);
    }

    [Fact]
    public void GainedExperienceRaisesSeveralLevelsAtOnceUpToTheTop()
    {
        var model = new Level(1, 50).Listen();
        // AddExp returns the number of levels gained. 50 + 260 = 310 lies in level 3, 10 past its
        // beginning at 300, and the bar is 600 - 300 = 300 long.
        Assert.Equal(2, model.AddExp(260));
        Assert.Equal((3, 310, 10, 300), (model.Level, model.Exp, model.NowLevelExp, model.NowLevelMaxExp));
        Assert.Equal(1, model.AddExp(5000));
        Assert.Equal((4, 1000, true), (model.Level, model.Exp, model.IsMaxExp));
        // At the top nothing more is taken, and no event is raised.
        Assert.Equal(0, model.AddExp(1));
        Assert.Equal(["exp", "1>3", "exp", "3>4"], model.Heard);
    }

    [Fact]
    public void ALastLevelWithoutAnEndHoldsNoExperience()
    {
        // With an end of 0 the last level stays at its beginning, 600, so both numbers of its bar
        // are 0 and it counts as full.
        var model = new Level(3, 300, lastEnd: 0);
        Assert.Equal(1, model.AddExp(5000));
        Assert.Equal((4, 600, 0, 0, true), (model.Level, model.Exp, model.NowLevelExp, model.NowLevelMaxExp, model.IsMaxExp));
        model.SetValue(4, 9999);
        Assert.Equal(600, model.Exp);
    }

    [Fact]
    public void AdvancedLevelsGetDearerInBlocksAndNeverOutgrowTheNumber()
    {
        using var host = new TestHost(typeof(ModPlayer));
        // The formula takes its constants from this table: a is the price of a level in the first
        // block, b the number of levels in a block, c the exponent's growth from block to block.
        host.ReadData(Client.System, ("Misc", """
            Key:text key | Value:text
            Version | 1
            AdvancedLevel.UpgradeExp_a | 100
            AdvancedLevel.UpgradeExp_b | 10
            AdvancedLevel.UpgradeExp_c | 0.1
            """));
        var level = new PlayerLevel(1, 0);
        var heard = new List<(int, int)>();
        level.OnAdvanedLevelChange += (old, now) => heard.Add((old, now));
        // The second block takes floor(100 * e^0.1) = 110 for each level.
        Assert.Equal([100, 1000, 1110], new[] { 0, 9, 10 }.Select(level.getExpByAdvancedLevel));
        // A total too large for an int is held at the largest int instead of wrapping to a
        // negative number.
        Assert.Equal(int.MaxValue, level.getExpByAdvancedLevel(5000));
        // Experience is fitted to the level here too: level 10 begins at 1000, so 5 becomes 1000,
        // and level 3 ends at 400, so 9999 becomes 400. The old pair keeps the state before the
        // last call. The fall from 10 to 3 raises no event.
        level.setAdvancedValue(10, 5);
        level.setAdvancedValue(3, 9999);
        Assert.Equal((3, 400, 10, 1000), (level.advancedLevel, level.advancedExp, level.oldAdvancedLevel, level.oldAdvancedExp));
        Assert.Equal([(0, 10)], heard);
    }
}
