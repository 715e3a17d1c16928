/*
 * Checks the rules of the tapping game without any window: what a tap or a clearing does to tiles,
 * lives and score, how saved records are read and how new tiles are drawn. Lay turns a picture
 * into a record, recovers it into a MergeRules and queues the tiles that fall next; Picture turns
 * the outcome back into the same notation for comparing. One test leaves the drawn boards and
 * plays random moves instead, checking after each that the board, lives and score obey the rules.
 */
using TGame;

namespace Game.Tests.MiniGames;

public sealed class MergeRulesTests
{
    static readonly DropTable shipped =
        new(File.ReadAllText(Path.Combine(Engine.Tests.DrawnFrames.RepositoryRoot(), "content/config/TGame/drop.txt")));

    /// <summary>Boards are written from the top, as they are seen.</summary>
    [Theory]
    [InlineData("45454 67676 45454 67676 21289", 0, 1, "89", "85954 47476 65654 47476 63689", 40, 4, 1)] // three in a row
    [InlineData("45454 67676 45454 67676 21389", 0, 1, "", "45454 67676 45454 67676 22389", 0, 2, 0)] // a pair costs a life
    [InlineData("45454 67676 45454 27276 21289", 0, 1, "8998", "95854 87976 45454 67676 43489", 80, 4, 1)] // a U of five
    [InlineData("45454 67676 45454 37376 21289", 0, 1, "8912", "81254 45976 67454 45676 47489", 100, 5, 2)] // a chain, into its left end
    public void ATapPlaysOut(string before, int row, int col, string refills, string after, int score, int life, int steps)
    {
        // Row 0 is the bottom row. In the chain, 21289 becomes 22289 and three 2s merge into a 3
        // for 10 * 2 * 2 = 40 points. The columns beside it drop, 3s meet there, and they merge
        // into a 4 for 10 * 3 * 2 = 60. Two merging steps raise the 3 lives to 5.
        var rules = Lay(before, refills);
        int merges = rules.Tap(new(row, col)).Count(static step => step is Step.Merged);
        Assert.Equal((after, score, life, steps), (Picture(rules), rules.Score, rules.Life, merges));
    }

    [Fact]
    public void SeparateGroupsMergeInOneStepAndClearingCostsNoLife()
    {
        var rules = Lay("45454 67676 24583 98769 22133", "787878");
        var steps = rules.Clear(9).ToArray();

        // Once both 9s are gone, a 2 lands on the pair of 2s and a 3 on the pair of 3s.
        Assert.Equal([new(1, 0), new(1, 4)], ((Step.Cleared)steps[0]).Slots);
        Assert.Equal([2, 3], ((Step.Merged)steps[2]).Groups.Select(static group => group.Value));
        // The groups give 40 and 60 points, but sharing one step they bring only one life.
        Assert.Equal((4, 100), (rules.Life, rules.Score));
    }

    [Fact]
    public void TilesSlideAlongTheWayByWhichTheyWereFound()
    {
        // The tap makes a 2 of the 1. The search goes right, up and then left, so slot (1, 0) gets
        // depth 3 although it lies directly above the tapped tile.
        var group = ((Step.Merged)Lay("56565 65656 56565 22756 12878", "").Tap(new(0, 0)).First()).Groups[0];
        Assert.Equal([(new(0, 0), 0), (new(0, 1), 1), (new(1, 1), 2), (new Slot(1, 0), 3)],
            group.Nodes.Select(static node => (node.Slot, node.Depth)));
    }

    [Fact]
    public void ThousandsOfMovesLeaveASoundBoard()
    {
        for (int seed = 0; seed < 60; seed++)
        {
            var random = new Random(Luck.Of(seed));
            var rules = new MergeRules(shipped, random);
            rules.Begin();
            Assert.DoesNotContain(MergeRules.Slots, slot => SameBeside(rules, slot).Any());
            for (int move = 0; move < 100; move++)
            {
                // A life is put back where none is left, so that each move starts from a game that
                // is still running.
                var (slot, score, life) = (MergeRules.Slots[random.Next(25)], rules.Score, rules.Life = Math.Max(rules.Life, 1));
                bool isTap = random.Next(10) > 0;
                var merges = (isTap ? rules.Tap(slot) : rules.Clear(rules[slot])).OfType<Step.Merged>().ToArray();

                // Two equal neighbours would make a group of three that should have merged; one is
                // allowed, as a pair stays.
                Assert.DoesNotContain(MergeRules.Slots, place => rules[place] < 1 || SameBeside(rules, place).Count() > 1);
                // Only a tap without a merge costs a life. Each merging step gives one, up to
                // five.
                Assert.Equal(merges.Length == 0 && isTap ? life - 1 : Math.Min(life + merges.Length, 5), rules.Life);
                Assert.Equal(score + merges.SelectMany(static step => step.Groups).Sum(static g => 10 * g.Value * (g.Nodes.Count - 1)),
                    rules.Score);
            }
            var again = new MergeRules(shipped, random);
            again.Recover(JObject.Parse(rules.ToRecord().ToString())!);
            Assert.Equal((Picture(rules), rules.Life, rules.Score), (Picture(again), again.Life, again.Score));
        }
    }

    /// <summary>
    /// Missing, non-numeric, zero and negative cells are replaced by low tiles; lives that are
    /// missing, unreadable or too many become 5.
    /// </summary>
    [Theory]
    [InlineData("{}"), InlineData("""{"cells":7,"life":"x"}"""), InlineData("""{"cells":[[0,-4,"a"],null,[3]],"life":99}""")]
    public void ADamagedRecordStillGivesABoard(string record)
    {
        var rules = new MergeRules(shipped, new(1));
        rules.Recover(JObject.Parse(record)!);
        Assert.All(MergeRules.Slots, slot => Assert.InRange(rules[slot], 1, 5));
        Assert.Equal(5, rules.Life);
    }

    /// <summary>
    /// Row 5 holds value and weight in turn: lots 0 to 29 give 1, 30 to 79 give 2 and 80 to 99 give
    /// 3. A highest tile of 8 still uses row 5, and 40 uses row 9.
    /// </summary>
    [Theory]
    [InlineData(0, 29, 1), InlineData(5, 30, 2), InlineData(5, 79, 2), InlineData(5, 80, 3)]
    [InlineData(8, 99, 3), InlineData(40, 0, 7), InlineData(3, 0, 1)] // without a row of their own
    public void WhatFallsIsDrawnByWeight(int highest, int lot, int value) => Assert.Equal(value,
        new DropTable("""{"drop":{"Columes":[],"Values":[[9,7,1,null],[5,1,30,2,50,3,20]]}}""").Draw(highest, new Loaded(lot)));

    /// <summary>
    /// The rows are reversed because a record starts with the bottom one. The refills go to the
    /// emptied columns from left to right, within a column from below.
    /// </summary>
    static MergeRules Lay(string picture, string refills)
    {
        var rows = picture.Split(' ').Reverse().Select(static row => new JArray(row.Select(static digit => (JToken)(digit - '0'))));
        var rules = new MergeRules(shipped, new(1));
        rules.Recover(new() { ["cells"] = new JArray(rows), ["life"] = 3 });
        foreach (char digit in refills) rules.dropQueue.Enqueue(digit - '0');
        return rules;
    }

    static string Picture(MergeRules rules) =>
        string.Join(' ', MergeRules.Slots.Chunk(5).Reverse().Select(row => string.Concat(row.Select(slot => rules[slot]))));

    /// <summary>The neighbours with the same number; a tile with two of them would be part of a group.</summary>
    static IEnumerable<Slot> SameBeside(MergeRules rules, Slot slot) =>
        MergeRules.Slots.Where(other =>
            Math.Abs(other.Row - slot.Row) + Math.Abs(other.Col - slot.Col) == 1 && rules[other] == rules[slot]);

    sealed class Loaded(int lot) : Random
    {
        /// <summary>
        /// Ignores the limit, so that a test can name the exact lot at the border between two
        /// weights.
        /// </summary>
        public override int Next(int maxValue) => lot;
    }
}
