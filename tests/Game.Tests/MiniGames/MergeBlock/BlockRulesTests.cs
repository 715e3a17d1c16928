/*
 * Checks the rules of the block game on GameManager alone, without pages or a stage. Begin makes a
 * game from a board text, Drag carries a block along a way and waits for the board to rest, and
 * Run lets time pass. The outcome is compared as board text, score, hint or events. In a board
 * text "/" parts the rows from the top down, "." is an empty cell and "-" links two neighbours
 * into a group. Random draws are seeded, and rules about new rows are checked over hundreds of
 * them.
 */
using System.Numerics;

namespace Game.Tests.MiniGames;

using MergeBlock;

public sealed class BlockRulesTests
{
    /// <summary>
    /// Step of one update in seconds; tests that wait for a rule count their time in these.
    /// </summary>
    const float Frame = 1 / 60f;

    // Each board keeps a pair of 9s out of the way, or a new row would come as soon as it rests.
    [Theory]
    [InlineData("1 . 1 . 9 9", "0,0 5,0", ". . 2 . 9 9", 2)] // the one that is dragged goes into the other
    [InlineData("1 2 1 . 9 9", "0,0 2,0", "1 2 1 . 9 9", 0)] // not through another
    [InlineData("1 2 1 . 9 9", "0,0 0,1 2,1", ". 2 2 . 9 9", 2)] // but over it
    [InlineData("3 / 1 . . . 9 9", "0,0 2.4,0", "3 . 1 . 9 9", 0)] // what stood on it falls
    [InlineData("3-4 . 4 . / 1 2 5 6 9 9", "0,1 3,1", ". . 3 5 / 1 2 5 6 9 9", 5)] // the rest of a group stays beside the merge
    [InlineData("3-4 / 3 7 . . 9 9", "4,0 4,0", "3-4 / 3 7 . . 9 9", 0)] // a group held up by another number doesn't sink
    [InlineData("3-4 / 3 7 . . 9 9", "1,0 3,0", "4 4 . 7 9 9", 4)] // until that is gone
    [InlineData("3-4 / 1 1 3 4 9 9", "0,1 2,1", "1 1 4 5 9 9", 9)] // two at once
    [InlineData(". 4 / 4 5 . . 9 9", "0,0 0,1 1,1", ". 6 . . 9 9", 11)] // a chain of two is the plain sum
    [InlineData(". 4 / . 5 / 4 6 . . 9 9", "0,0 0,2 1,2", ". 7 . . 9 9", 43)] // a longer one is worth more
    [InlineData("4 4 . 17 9 9", "0,0 1,0", ". 5 . 17 9 9", 5)]
    [InlineData("4 4 . 18 9 9", "0,0 1,0", ". 5 . 18 9 9", 10)]
    [InlineData(". 2-3 / 1 . 4 . 9 9", "0,0 0,0.4 1.2,0.4", ". 2-3 / . 1 4 . 9 9", 0)] // it slips into a gap that was missed a little
    [InlineData("1 2 / 3 4 . . 9 9", "0,1 -40,900", "1 2 / 3 4 . . 9 9", 0)] // the board has walls
    public void ADragEndsLikeThis(string before, string way, string after, int score)
    {
        // The result must not depend on the frame rate, so each drag is played in steps of 2 ms, a
        // sixtieth and a tenth of a second. A merge scores its new number: 4 + 4 makes 5, which
        // then meets a 5 and makes 6, so the chain gives 5 + 6 = 11. The chain of three would sum
        // to 5 + 6 + 7 = 18 but gives 43.
        foreach (float frame in (float[])[0.002f, Frame, 0.1f])
        {
            var game = Begin(before);
            Drag(game, BlockBoards.Way(way), frame);
            Assert.Equal((after, score), (game.Text(), game.GameScore));
        }
    }

    [Fact]
    public void ABlockStopsEdgeToEdgeAndHoldsUpWhatLiesOnIt()
    {
        var game = Begin("7 / 1 . 2 . 9 9");
        var (held, upper) = (game[0, 0]!, game[0, 1]!);
        game.SetMoveItem(held);
        // At nine tenths of a cell the 1 still reaches under the 7, which therefore must not fall.
        game.Move(BlockBoards.At(0.9f, 0));
        Run(game, 1);
        Assert.Equal(BlockBoards.At(0, 1), upper.Pos);

        game.Move(BlockBoards.At(5, 0));
        Run(game, 1);
        // Cells are 148 apart and blocks 138 wide. The 2 stands at 2 * 148 = 296, so the held
        // block stops at 296 - 138 = 158 however far it is pulled. That clears column 0, and the 7
        // drops to the floor.
        Assert.Equal((new Vector2(2 * 148 - 138, 0), Vector2.Zero), (held.Pos, upper.Pos));
    }

    [Fact]
    public void AGroupMergesWithWhatHasFallenToWhereItStood()
    {
        var game = Begin(". 4 / 4-7 . . 9 9");
        game.Update(0);
        game.SetMoveItem(game.GameItems[0]);
        // With the group at column 2, the lone 4 falls from the 7 it lay on to the floor of column
        // 1. On the way back the group's 4 meets it there, and the 5 and the 7 stay in columns 1
        // and 2.
        foreach (int column in new[] { 2, 0 })
        {
            game.Move(BlockBoards.At(column, 0));
            Run(game, 1);
        }
        Assert.Equal((". 5 7 . 9 9", 4), (game.Text(), game.GameItems.Count));
    }

    [Fact]
    public void RowsComeWhenDueOrWhenNothingCanMergeButNotUnderAHeldBlock()
    {
        var game = Begin("1 2 1");
        Run(game, 3.9f);
        Assert.Null(game.Tip);
        // That makes 14.9 seconds in all, just short of the 15 after which a row is due. The hint
        // has come in the meantime.
        Run(game, 11);
        Assert.Equal((3, 1, 1), (game.GameItems.Count, game.Tip?.One.Number, game.Tip?.Other.Number));
        game.SetMoveItem(game[1, 0]!);
        // The row is overdue by now but waits while a block is held, and the hint is gone too.
        // Letting go brings the row: 3 + 6 = 9 blocks.
        Run(game, 5);
        Assert.Equal((3, null), (game.GameItems.Count, game.Tip));
        game.ResetMoveItem();
        Run(game, 0.5f);
        Assert.Equal(9, game.GameItems.Count);

        // Linked 1s can't merge with each other, so this board has no move left and gets its row
        // at once instead of after 15 seconds.
        var barren = Begin("1-1 2");
        Run(barren, 0.1f);
        Assert.Equal(9, barren.GameItems.Count);
    }

    [Theory]
    [InlineData("2 1 3 1 4 2 / 1 5 6 7 8 1", "0,1 5,1")] // not those that lie buried
    [InlineData("2 3 / 1 1", "0,0 1,0")] // side by side
    [InlineData("2 3 4 / 1 5 1", "0,0 2,0")] // rather than none
    public void AHintShowsTwoThatCanMeet(string board, string pair)
    {
        var game = Begin(board);
        // A hint needs an undisturbed wait of interval_Tip; the tenth of a second on top keeps
        // rounding from missing it.
        Run(game, GameManager.interval_Tip + 0.1f);
        Assert.Equal(pair, $"{game.Tip!.Value.One.X},{game.Tip.Value.One.Y} {game.Tip.Value.Other.X},{game.Tip.Value.Other.Y}");
    }

    [Theory]
    [InlineData(8, "2 3 4 5 6 8")]
    [InlineData(12, "6 12")]
    public void AFullBoardEndsWhenItsRowIsDueAndARevivalClearsTheSmallNumbers(int highest, string left)
    {
        // Eight linked 1s stand on the highest number, which makes column 0 nine blocks high and
        // leaves no room for a row. MoveUp refuses, yet the game only ends when the row falls due
        // after 15 seconds.
        var game = Begin($"1 / 1^ / 1^ / 1^ / 1^ / 1^ / 1^ / 1^ . . . . 5 / {highest}-1 3 4 6-2");
        Assert.False(game.MoveUp());
        Run(game, 14.9f);
        Assert.False(game.isOver);
        Run(game, 0.2f);
        Assert.True(game.isOver);
        Assert.False(game.SetMoveItem(game[2, 0]!));

        var before = game.GameItems.ToList();
        game.Revive();
        while (game.isOver) game.Update(Frame);
        // Blocks that arrive with the revival don't count, only those that were there before. With
        // 8 as the highest number just the 1s go; with 12 everything up to 5 goes. Links between
        // the survivors are dissolved.
        var kept = game.GameItems.Intersect(before).ToList();
        Assert.Equal(left, string.Join(' ', kept.Select(static item => item.Number).Order()));
        Assert.DoesNotContain(kept, static item => item.Right is not null);
        Assert.Equal((false, 1, 0), (game.isOver, game.ReviveCount, game.GameScore));
    }

    [Theory]
    [InlineData(GameMode.Normal, 25, 9, "stage 10")]
    [InlineData(GameMode.Normal, 25, 10, "")]
    [InlineData(GameMode.Normal, 25, 24, "goal 25")]
    [InlineData(GameMode.Normal, 26, 24, "")]
    [InlineData(GameMode.Normal, 26, 25, "goal 26")]
    [InlineData(GameMode.Endless, 25, 22, "")]
    [InlineData(GameMode.Endless, 25, 24, "stage 25")]
    [InlineData(GameMode.Endless, 25, 27, "stage 28")]
    public void AHighestNumberMayBeAStageOrTheGoal(GameMode mode, int goal, int merged, string told)
    {
        var game = new GameManager(mode, goal, BlockBoards.Read($"{merged} {merged}"), 0, BlockBoards.Odds, new(1));
        // Both events write into one text, so a second event, or one of the wrong kind, would show
        // in the comparison.
        string heard = "";
        game.StageReached += number => heard += $"stage {number}";
        game.GoalReached += item => heard += $"goal {item.Number}";
        Drag(game, BlockBoards.Way("0,0 1,0"), Frame);

        Assert.Equal(told, heard);
        // Reaching the goal leaves the highest number one below it: 24 + 24 with goal 25 keeps 24.
        // No block on the board may then be above that, so the goal block itself is gone.
        Assert.Equal(told.StartsWith("goal") ? goal - 1 : merged + 1, game.MaxNumber);
        Assert.All(game.GameItems, item => Assert.InRange(item.Number, 1, game.MaxNumber));
        Assert.True(game.GameItems.Count >= 6, "even an empty board gets its next row");
    }

    [Theory, InlineData(5, 0, 3), InlineData(10, 2, 8), InlineData(18, 3, 16)]
    public void AFirstRowHasItsStartNumberOnceAndSomethingToMerge(int start, int links, int nextHighest)
    {
        var random = new Random(Luck.Of(start));
        for (int i = 0; i < 300; i++)
        {
            var row = GameCalc.GetInitBlocks(start, random);
            Assert.Equal([0, 1, 2, 3, 4, 5], row.Items.Keys.Order());
            // The start number is the only one above nextHighest: a row for 10 has one 10 and
            // otherwise at most 8.
            Assert.Equal([start], row.Items.Values.Where(number => number > nextHighest));
            Assert.Equal(links, row.Relations.Distinct().Count());
            Assert.All(row.Relations, link => Assert.NotEqual(row.Items[link.From], row.Items[link.To]));
            // Six cells with at most five different numbers mean that at least two are equal and
            // can merge.
            Assert.InRange(row.Items.Values.Distinct().Count(), 1, 5);
        }
    }

    [Theory]
    [InlineData(5, 3, 1, 1), InlineData(9, 7, 1, 1), InlineData(12, 10, 2, 2), InlineData(18, 16, 3, 3), InlineData(21, 20, 3, 4)]
    [InlineData(24, 24, 3, 4)]
    public void NewRowsGrowWithTheHighestNumberAndDoNotMergeAtOnce(int highest, int highestNew, int fewestLinked, int mostLinked)
    {
        var random = new Random(Luck.Of(highest));
        HashSet<int> numbers = [], largestGroups = [];
        for (int i = 0; i < 300; i++)
        {
            // The fourth argument brings rows in from below, none for 0; it runs through 1 to 6
            // here, so that rows of different age are looked at.
            var game = new GameManager(GameMode.Normal, 25, BlockBoards.Read($"1 2 1 2 3 {highest}"), 1 + i % 6, BlockBoards.Odds, random);
            var row = Enumerable.Range(0, 6).Select(x => game[x, 0]!).ToList();
            numbers.UnionWith(row.Select(static item => item.Number));
            largestGroups.Add(row.Max(static item => item.MoveItem.Items.Count));
            // Right and Up are the linked neighbours. Equal numbers in a group could never meet.
            Assert.DoesNotContain(row, item => item.Right?.Number == item.Number || item.Up?.Number == item.Number);
            // A block above that is linked to neither side must differ too, or it would merge
            // before the player has moved.
            Assert.DoesNotContain(row, item => game[item.X, 1] is { Left: null, Right: null } lone && lone.Number == item.Number);
        }
        // Over the 300 draws each number up to highestNew has to turn up and none above it: for a
        // highest of 12 that is 1 to 10, with groups of exactly two as the largest.
        Assert.Equal(Enumerable.Range(1, highestNew), numbers.Order());
        Assert.Equal((fewestLinked, mostLinked), (largestGroups.Min(), largestGroups.Max()));
    }

    [Fact]
    public void ARowIsFoundBelowANearlyHighestNumberThatIsAlone()
    {
        var random = new Random(Luck.Of());
        // Two blocks and a row of six make eight. So many draws are made because one without a
        // fitting row may be rare.
        for (int i = 0; i < 2000; i++)
            Assert.Equal(8, new GameManager(GameMode.Normal, 25, BlockBoards.Read("11 12"), 1, BlockBoards.Odds, random).GameItems.Count);
    }

    static GameManager Begin(string board)
    {
        var game = new GameManager(GameMode.Normal, 25, BlockBoards.Read(board), 0, BlockBoards.Odds, new(1));
        game.Update(0);
        return game;
    }

    static void Drag(GameManager game, Vector2[] way, float frame)
    {
        game.Update(0);
        // The way has to start exactly on a block's cell, or no block is found to pick up.
        Assert.True(game.SetMoveItem(game.GameItems.First(item => item.Pos == way[0])));
        foreach (var place in way)
        {
            game.Move(place);
            game.Update(frame);
        }
        // Falling and merging go on after the release, so the board is read only when the game
        // reports that it rests.
        game.ResetMoveItem();
        while (!game.OperatorIsOver) game.Update(frame);
    }

    static void Run(GameManager game, float seconds)
    {
        // Whole frames are played until the time is used up, so slightly more than the given
        // seconds may pass.
        for (; seconds > 0; seconds -= Frame) game.Update(Frame);
    }
}
