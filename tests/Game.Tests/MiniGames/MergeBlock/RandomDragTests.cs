/*
 * Plays thousands of random drags on the bare rules, without any page, and keeps its own account
 * of blocks and score from the game's events. Begin makes a game and subscribes to it; each round
 * then may disturb the board, rests, drags and rests again. Step checks counts and overlaps after
 * every update, while Rest checks score, links and support once nothing moves. All chance comes
 * from one seeded source, so a failure can be repeated.
 */
using System.Numerics;

namespace Game.Tests.MiniGames;

using MergeBlock;

/// <summary>Whole games by a player who is by turns sensible and wild, with the board checked in every frame.</summary>
public sealed class RandomDragTests
{
    const int Drags = 2500;

    /// <summary>
    /// Numbers made since the last Scored event, in order; the score is worked out from them.
    /// </summary>
    readonly List<int> chain = [];
    /// <summary>
    /// Survivors of merges since the last rest. Their number has changed, so Step still allows them
    /// the closer distance of equals.
    /// </summary>
    readonly HashSet<GameItem> merged = [];
    Random random = null!;
    GameManager game = null!;
    Func<float> frame = null!;
    int blocks, score, merges, revivals;

    /// <summary>
    /// Frame times in seconds: steady short, ordinary and long ones, then a wild mix from 1 ms to
    /// half a second.
    /// </summary>
    [Theory, InlineData(1, 0.004f, 0.004f), InlineData(2, 0.016f, 0.017f), InlineData(3, 0.1f, 0.1f), InlineData(4, 0.001f, 0.5f)]
    public void TheBoardStaysSound(int seed, float shortestFrame, float longestFrame)
    {
        random = new(Luck.Of(seed));
        frame = () => float.Lerp(shortestFrame, longestFrame, random.NextSingle());
        Begin();
        for (int drag = 0; drag < Drags; drag++)
        {
            // The order matters: a lost game is replaced or revived before anything else is tried
            // on it.
            if (game.isOver && game.ReviveCount == GameManager.MaxReviveCount) Begin();
            else if (game.isOver) Revive();
            else if (game.IsTopReached && random.Next(6) == 0) Step(GameManager.interval);
            else if (random.Next(60) == 0) game.UseSaw();
            else if (random.Next(12) == 0) game.MoveUp();
            // The drag needs settled blocks, as it finds its block again by exact position.
            Rest();
            Drag(random.Next(2) == 0 && game.FindMove() is { } way ? way : WildWay());
            Rest();
        }
        // Guards against a run that passes because little happened: it needs over 500 merges and
        // over 5 revivals.
        Assert.True(merges > Drags / 5 && revivals > 5, $"Only {merges} merges and {revivals} revivals were tried");
    }

    void Begin()
    {
        int start = random.Pick([5, 10, 18]);
        game = new(random.Pick([GameMode.Normal, GameMode.Endless]), random.Pick([20, 25]), GameCalc.GetInitBlocks(start, random),
            GameCalc.RowsPushed(start), BlockBoards.Odds, random);
        (blocks, score) = (game.GameItems.Count, 0);
        // Subscribed after the count was read, so the initial blocks aren't counted twice.
        game.Added += _ => blocks++;
        game.Shaken += _ => blocks--;
        game.GoalReached += _ => blocks--;
        game.Merged += (consumed, survivor, _) =>
        {
            Assert.Equal(consumed.Number + 1, survivor.Number);
            chain.Add(survivor.Number);
            merged.Add(survivor);
            (blocks, merges) = (blocks - 1, merges + 1);
        };
        game.Scored += (_, _) =>
        {
            // One or two merges score their sum, so 6 and 7 give 13. Longer chains score twice the
            // sum plus the last number, so 2, 3, 4 give 22. Everything doubles once the highest
            // number is 18 or more.
            score += (chain.Count < 3 ? chain.Sum() : 2 * chain.Sum() + chain[^1]) * (game.MaxNumber < 18 ? 1 : 2);
            chain.Clear();
        };
    }

    void Revive()
    {
        revivals++;
        game.Revive();
    }

    /// <summary>
    /// Starts on a block and adds one to eight points from column -2 to 7 and row -2 to 10, so many
    /// lie off the board.
    /// </summary>
    Vector2[] WildWay() =>
    [
        random.Pick(game.GameItems).Pos,
        .. Enumerable.Range(0, random.Next(1, 9)).Select(_ => BlockBoards.At(random.NextSingle() * 9 - 2, random.NextSingle() * 12 - 2)),
    ];

    void Drag(Vector2[] way)
    {
        // The game may refuse the block, and then there is nothing to drag or release.
        if (!game.SetMoveItem(game.GameItems.First(item => item.Pos == way[0]))) return;
        foreach (var place in way)
            for (int frames = random.Next(1, 4); frames > 0; frames--)
            {
                game.Move(place);
                Step(frame());
            }
        game.ResetMoveItem();
    }

    void Step(float seconds)
    {
        game.Update(seconds);
        Assert.Equal(blocks, game.GameItems.Count);
        foreach (var held in game.MidItem?.MoveItem.Items ?? [])
        {
            Assert.Equal(game.MidItem!.Shift, held.Shift);
            // Clamping to the board changes nothing only if the block is already inside it.
            Assert.Equal(Vector2.Clamp(held.Pos, default, BlockBoards.At(5, 8)), held.Pos);
            foreach (var other in game.GameItems.Where(other => other.MoveItem != held.MoveItem))
            {
                // An equal block lets it in a little, and may have merged since.
                int nearest = other.Number == held.Number || merged.Contains(other) ? 82 : 138;
                var apart = Vector2.Abs(held.Pos - other.Pos);
                // Two squares overlap only when both gaps are small, so the larger one decides:
                // (20, 138) passes, (100, 120) fails for unequal numbers.
                Assert.True(Math.Max(apart.X, apart.Y) >= nearest, $"A {held.Number} is inside a {other.Number}");
            }
        }
    }

    void Rest()
    {
        // Runs at least one frame, so that a change made just before is taken up even if the board
        // still looks finished.
        for (int frames = 0; frames == 0 || !game.OperatorIsOver; frames++)
        {
            Assert.True(frames < 5000, "The board doesn't come to rest");
            Step(frame());
        }
        merged.Clear();
        Assert.Equal((score, 0), (game.GameScore, chain.Count));
        Assert.Distinct(game.GameItems.Select(static item => item.Index));
        foreach (var item in game.GameItems)
        {
            Assert.True(item is { X: >= 0 and < 6, Y: >= 0 and < 9, Shift: { X: 0, Y: 0 } } && item.Number <= game.MaxNumber);
            // Links must point to the actual neighbour and back; the left and down checks add that
            // both share one group.
            Assert.True(item.Right is null || item.Right == game[item.X + 1, item.Y] && item.Right.Left == item);
            Assert.True(item.Up is null || item.Up == game[item.X, item.Y + 1] && item.Up.Down == item);
            Assert.True(item.Left is null || item.Left == game[item.X - 1, item.Y] && item.Left.MoveItem == item.MoveItem);
            Assert.True(item.Down is null || item.Down == game[item.X, item.Y - 1] && item.Down.MoveItem == item.MoveItem);
            Assert.True(item.MoveItem.Items.Exists(Stands), "A group floats, or lies on its equals only");
        }
    }

    /// <summary>
    /// A block resting on its own group proves nothing, and one on its equal should have merged, so
    /// neither counts as support.
    /// </summary>
    bool Stands(GameItem item) =>
        item.Y == 0 || game[item.X, item.Y - 1] is { } below && below.MoveItem != item.MoveItem && below.Number != item.Number;
}
