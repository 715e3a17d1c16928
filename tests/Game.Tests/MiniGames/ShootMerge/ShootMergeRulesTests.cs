/*
 * Tests the rules of shoot-merge without a screen: shots and their chains, rewards, revivals,
 * props, dealing, the sinking challenge, saving, and how numbers are written. Boards go in and
 * come out as texts, so a case reads as a picture before and after. BoardRules changes its map at
 * once and returns the steps that led there; the random test replays those steps on a board of its
 * own through Act and compares both after each move.
 */
namespace Game.Tests.MiniGames;

using ShootMerge;

public sealed class ShootMergeRulesTests
{
    /// <summary>
    /// All seven rows of column 0 are taken, so it accepts only a shot that equals the 7 at its
    /// foot.
    /// </summary>
    const string FullColumn = "1/2/3/4/5/6/7";

    /// <summary>
    /// A merge gives 2 to the power of the new number, which grows by one for each block absorbed.
    /// In the third case 3 between two 3s gives 5 (32 points), the old 5 slides up beside it, and
    /// both make 6 (64), together 96 in two merges.
    /// </summary>
    [Theory]
    [InlineData("", 3, 2, ". . 3", 0, 0)]
    [InlineData("3", 3, 0, "4", 16, 1)] // up into the cell above
    [InlineData("3 . 3/5 . 7", 3, 1, ". 6 7", 96, 2)] // the columns close up, and what has slid merges again
    [InlineData("2 3 4/3 . 3", 3, 1, "2 6 4", 64, 1)] // three neighbours, three doublings
    [InlineData("3 4/. 3", 3, 0, "5 4", 32, 1)]
    [InlineData("4/3/2/1", 1, 0, "5", 60, 4)]
    [InlineData("1 . 3*", 3, 1, "1 4", 16, 1)]
    [InlineData("1 2/2", 1, 1, "1 2/2 1", 0, 0)] // corners don't touch
    [InlineData(FullColumn, 7, 0, "1/2/3/4/5/6/8", 256, 1)]
    [InlineData(FullColumn, 6, 0, FullColumn, 0, 0)]
    [InlineData("40", 40, 0, "41", 2199023255552, 1)]
    public void AShotSetsOffItsChain(string before, int waiting, int column, string after, double score, int merges)
    {
        var rules = Rules(before, waiting);
        var steps = rules.Shoot(column);
        Assert.Equal((after, score, merges), (Boards.Write(rules.Map), rules.Map.Score, Merges(steps).Count));
    }

    [Fact]
    public void OfTwoMovedBlocksTheOneWithMoreNeighboursIsTheCentre()
    {
        var rules = Rules("1 1 3 . 14/3 3", 1);
        rules.ClearMinItems();
        // Without the 1s the lower 3s slide up and the row reads 3 3 3. The one in column 1
        // touches two others, so the 5 arises there. The waiting 1 is raised to 2 as well.
        Assert.Equal((". 5 . . 14", 2), (Boards.Write(rules.Map), rules.Map.SpawnItem.Number));
    }

    /// <summary>
    /// The 7 joins the 7 above the last free cell and so makes room again. In a challenge a full
    /// board alone doesn't end the game.
    /// </summary>
    [Theory]
    [InlineData(GameMode.Normal, 1, true)]
    [InlineData(GameMode.Normal, 7, false)]
    [InlineData(GameMode.Challenge, 1, false)]
    public void OnlyABoardThatStaysFullEndsANormalGame(GameMode mode, int waiting, bool isOver)
    {
        var rules = Rules(Boards.AlmostFull, waiting, mode);
        rules.Shoot(4);
        Assert.Equal(isOver, rules.Map.IsOver);
    }

    [Theory]
    [InlineData("5", "5")]
    [InlineData("5 2 7", "5 . 7")]
    [InlineData("9 1 2/8/7/6/5/4", "9/8/7/6")]
    public void ARevivalTakesTheLowestAndShortensColumns(string before, string after)
    {
        var rules = Rules(before, 1);
        rules.Map.IsOver = true;
        rules.Revive();
        // A single block is left alone, and a column of six ends four high. The next revival will
        // cost 200 gems.
        Assert.Equal((after, false, 200), (Boards.Write(rules.Map), rules.Map.IsOver, rules.Map.ReviveGem));
    }

    [Fact]
    public void TheSpannerTakesTheGemsAlong()
    {
        var rules = Rules("3* 5 7", 1);
        rules.Spanner(rules.Map.Items[0], rules.Map.Items[2]);
        Assert.Equal("7 5 3*", Boards.Write(rules.Map));
    }

    [Fact]
    public void AHighestNumberIsRewardedOnceAndOfferedForDoublingUntilDeclined()
    {
        var rules = Rules("7 . 8 . 8", 7);
        int Shoot(int number, int column)
        {
            rules.Map.SpawnItem = new(number);
            rules.Shoot(column);
            return rules.Map.StageDue;
        }
        // Boards.Read takes the 8 already on the board as the highest number, so making another 8
        // brings no reward.
        Assert.Equal(0, Shoot(7, 0));
        Assert.Equal(9, Shoot(8, 0));
        rules.TakeStage();
        // The tuple is evaluated from left to right, so the shot is done before DoubleItem is
        // read.
        Assert.Equal((0, 9), (Shoot(8, 2), rules.Map.DoubleItem!.Number));
        rules.DeclineDouble();
        // After the refusal a further 9 isn't offered again; only the new highest number 10 starts
        // the offers afresh.
        Assert.Equal((0, null), (Shoot(8, 4), rules.Map.DoubleItem));
        Assert.Equal(10, Shoot(9, 2));
        rules.TakeStage();
        Shoot(9, 0);
        rules.Double();
        Assert.Equal(("11 . 10 . 9", 11, null), (Boards.Write(rules.Map), rules.Map.StageDue, rules.Map.DoubleItem));
    }

    [Theory]
    [InlineData(13, 1)]
    [InlineData(14, 2)]
    [InlineData(20, 8)]
    public void SixNumbersAreDealtAndNowAndThenOneGem(int highest, int lowest)
    {
        var rules = Rules($"{highest}", lowest);
        List<Block> dealt = [];
        List<int> gemsAt = [];
        for (int shot = 1; shot <= 300; shot++)
        {
            rules.Shoot(4);
            // Removes the block just shot, so that each of the 300 shots meets the same board and
            // the highest number never changes.
            rules.Hammer(rules.Map.Items[^1]);
            dealt.Add(rules.Map.SpawnItem);
            if (rules.Map.SpawnItem.GemCount > 0) gemsAt.Add(shot);
        }
        // The lowest number dealt rises with the highest: 13 gives 1 to 6, 14 gives 2 to 7, and 20
        // gives 8 to 13.
        Assert.Equal(Enumerable.Range(lowest, 6), dealt.Select(static block => block.Number).Distinct().Order());
        Assert.NotEmpty(gemsAt.Skip(1));
        // Between two blocks with gems lie 16 to 25 without. The wait for the first one isn't
        // checked.
        Assert.All(gemsAt.Zip(gemsAt.Skip(1)), static pair => Assert.InRange(pair.Second - pair.First - 1, 16, 25));
    }

    [Fact]
    public void AChallengeSinksToItsLineAndEndsUnlessItIsPushedBackInTime()
    {
        var rules = Rules("1", 3, GameMode.Challenge);
        Danger After(float seconds)
        {
            // Steps of an eighth are exact in binary, so the loop ends at exactly zero and no
            // extra step slips in.
            for (float left = seconds; left > 0; left -= 0.125f) rules.Pass(0.125f);
            return rules.Danger;
        }
        Assert.Equal((Danger.None, 3.25f), (After(52.5f), rules.Depth));
        Assert.Equal([Danger.Near, Danger.Below], [After(50), After(4)]);
        // Any shot pushes the board back, even one that merges nothing, as here. Being below the
        // line is borne for a short time only: over 1.75 seconds later the board is below but not
        // lost, and half a second more ends it.
        rules.Shoot(4);
        Assert.Equal([Danger.Near, Danger.Below], [After(0.5f), After(1.75f)]);
        Assert.False(rules.Map.IsOver);
        After(0.5f);
        Assert.True(rules.Map.IsOver);
    }

    /// <summary>
    /// In order: two blocks in one cell, a block with none above it, a cell outside the board, a
    /// number too large, an entry that is no pair, a waiting block of the wrong kind, and a game
    /// that has ended.
    /// </summary>
    [Theory]
    [InlineData("""{"Items":[[0,3],[0,4]]}""")]
    [InlineData("""{"Items":[[5,3]]}""")]
    [InlineData("""{"Items":[[-1,3]]}""")]
    [InlineData("""{"Items":[[0,5000]]}""")]
    [InlineData("""{"Items":[7]}""")]
    [InlineData("""{"SpawnItem":"x"}""")]
    [InlineData("""{"IsEnded":true}""")]
    public void ADamagedOrEndedGameIsNotResumed(string change)
    {
        var saved = Boards.Read("3", 1).ToJson();
        // Makes sure the unchanged save can be read, so that the null below comes from the change
        // alone.
        Assert.NotNull(MapInfo.Read(GameMode.Normal, saved));
        var changed = JObject.Parse(change)!;
        foreach (string name in changed.Keys) saved[name] = changed[name].Copy();
        Assert.Null(MapInfo.Read(GameMode.Normal, saved));
    }

    [Fact]
    public void AHighScoreIsSavedToItsLastFigure()
    {
        var map = Boards.Read("3", 1);
        map.Score = 9_876_543_210;
        Assert.Equal(map.Score, MapInfo.Read(GameMode.Normal, JObject.Parse($"{map.ToJson()}")!)!.Score);
    }

    /// <summary>The steps are acted out on a board of their own, as the screen does, and have to arrive where the rules are.</summary>
    [Theory]
    [InlineData(GameMode.Normal, 1)]
    [InlineData(GameMode.Normal, 45)]
    [InlineData(GameMode.Challenge, 1)]
    public void TenThousandRandomMovesEachLeaveASoundBoard(GameMode mode, int start)
    {
        var random = new Random(Luck.Of(start));
        var rules = new BoardRules(new(mode, start), random);
        // Kept across all moves, so an error in one step is carried on and shows in the
        // comparison.
        var (map, seen, score) = (rules.Map, new Dictionary<Block, (int Index, int Number)>(), 0.0);
        for (int move = 0; move < 10_000; move++)
        {
            foreach (var step in RandomMove(rules, random)) score += Act(step, seen);
            var cells = map.Items.ToDictionary(static block => block.Index, static block => block.Number);
            Assert.Equal(cells.OrderBy(static cell => cell.Key).Select(static cell => (cell.Key, cell.Value)), seen.Values.Order());
            foreach (var (cell, number) in cells)
            {
                Assert.InRange(cell, 0, 34);
                // A block below the first row needs one above it, and neighbours must differ. A
                // free cell on the left gives 0 below, which no block bears.
                Assert.True(cell < 5 || (cells.TryGetValue(cell - 5, out int above) && above != number), Boards.Write(map));
                Assert.True(cell % 5 == 0 || cells.GetValueOrDefault(cell - 1) != number, Boards.Write(map));
            }
            Assert.InRange(map.Items.Append(map.SpawnItem).Count(static block => block.GemCount > 0), 0, 1);
            Assert.Equal(score, map.Score);
            if (mode == GameMode.Normal) Assert.Equal(cells.Count == 35, map.IsOver);
            string saved = $"{map.ToJson()}";
            // An ended game isn't resumed and is left out; any other must come back from its text
            // unchanged.
            if (!map.IsOver) Assert.Equal(saved, $"{MapInfo.Read(mode, JObject.Parse(saved)!)?.ToJson()}");
            rules.Pass(random.NextSingle() * 2);
        }
        // Guards against a run that checks little, by asking for many revivals and high numbers.
        Assert.True(map.ReviveNum > 10 && map.MaxNumber > 10, $"{map.ReviveNum} revivals, up to {map.MaxNumber}");
    }

    /// <summary>
    /// Each ten powers of two change the unit: K, M, B, T, then a to z, then aa to zz. So 63 is 2^3
    /// in the unit of 60, written 8b, and 7069 is 2^9 in the last unit.
    /// </summary>
    [Theory]
    [InlineData(13, "8192")]
    [InlineData(14, "16K")]
    [InlineData(19, "512K")]
    [InlineData(20, "1M")]
    [InlineData(40, "1T")]
    [InlineData(63, "8b")]
    [InlineData(300, "1z")]
    [InlineData(310, "1aa")]
    [InlineData(570, "1ba")]
    [InlineData(7069, "512zz")]
    public void BlocksAreWrittenInUnits(int pow, string text) => Assert.Equal(text, Tool.PowToString(pow));

    /// <summary>
    /// Figures are cut and not rounded, as 9_999_999_999 gives 9B. The running score is written out
    /// up to ten digits, the best score only below 1000.
    /// </summary>
    [Theory]
    [InlineData(999, "999", "999")]
    [InlineData(1000, "1000", "1K")]
    [InlineData(18340, "18340", "18K")]
    [InlineData(9_999_999_999, "9999999999", "9B")]
    [InlineData(1e10, "10B", "10B")]
    [InlineData(1.7e15, "1a", "1a")]
    [InlineData(1.2e100, "12ac", "12ac")]
    public void ScoresAreWrittenOutBelowTenThousandMillion(double score, string running, string best) =>
        Assert.Equal((running, best), (Tool.DoubleToString(score), Tool.DoubleToString2(score)));

    /// <summary>
    /// The number is rounded but the duration cut, so 59.9 gives 60 and 00:59. Hours appear only
    /// when there are any, and a duration of zero is empty.
    /// </summary>
    [Theory]
    [InlineData(59.9, "60", "00:59")]
    [InlineData(1500, "1.5K", "25:00")]
    [InlineData(3650, "3.6K", "01:00:50")]
    [InlineData(0, "0", "")]
    public void RoundedNumbersAndDurations(double value, string number, string duration) =>
        Assert.Equal((number, duration), (Tool.Kit_FormatBigNum((decimal)value, 1), Tool.Kit_NumToTime(value)));

    static BoardRules Rules(string board, int waiting, GameMode mode = GameMode.Normal) => new(Boards.Read(board, waiting, mode), new(1));

    static List<Merge> Merges(List<Step> steps) => [.. steps.OfType<MergePass>().SelectMany(static pass => pass.Merges)];

    /// <summary>
    /// What is due comes before a free move: the reward, a revival, a doubling, the clearing of the
    /// lowest. Otherwise one move in sixteen each is tried with the hammer and the spanner; when
    /// the board has too few blocks for them, the pattern fails and a shot is taken.
    /// </summary>
    static List<Step> RandomMove(BoardRules rules, Random random)
    {
        var map = rules.Map;
        rules.TakeStage();
        if (map.IsOver) return rules.Revive();
        if (rules.Map.DoubleItem is not null) return rules.Double();
        if (map.IsClearingDue) return rules.ClearMinItems();
        return (random.Next(16), map.Items.OrderBy(_ => random.Next()).ToArray()) switch
        {
            (0, [var one, ..]) => rules.Hammer(one),
            (1, [var one, var other, ..]) => rules.Spanner(one, other),
            _ => rules.Shoot(random.Next(BoardRules.Columns)),
        };
    }

    /// <summary>Gives the points of the step.</summary>
    static double Act(Step step, Dictionary<Block, (int Index, int Number)> seen)
    {
        if (step is Shot shot) seen.Add(shot.Block, (shot.Index, shot.Number));
        if (step is Change change) seen[change.Block] = (seen[change.Block].Index, change.Number);
        if (step is Slide slide) foreach (var (block, cell) in slide.Moves) seen[block] = (cell, seen[block].Number);
        if (step is Vanish vanish) Assert.All(vanish.Blocks, block => Assert.True(seen.Remove(block)));
        // The number is read from the replayed board before the absorbed blocks go. Each of them
        // must still be there and bear the same number, so a step that names a wrong or missing
        // block fails at once.
        foreach (var merge in Merges([step]))
        {
            int number = seen[merge.Block].Number;
            Assert.All(merge.Absorbed, block => Assert.True(seen.Remove(block, out var gone) && gone.Number == number));
            seen[merge.Block] = (merge.Index, number + merge.Absorbed.Count);
        }
        return Merges([step]).Sum(merge => Math.Pow(2, merge.Number));
    }
}
