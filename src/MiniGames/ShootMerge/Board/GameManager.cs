/*
 * Turns the steps of a finished move into timed motion of the block nodes. InitGame must come
 * first, as it makes the rules and one item for each block of the map. Play then takes steps that
 * the rules have already applied: it books tasks, gems and the save at once, and starts the
 * routine that acts the steps out one after another. Until that ends, the map is ahead of the
 * items and of shownScore. The routine announces each new score and, at the end, the number of
 * merges.
 */
namespace ShootMerge;

/// <summary>Holds the game that is played, keeps it in the save, and acts its moves out with the blocks below its node.</summary>
public sealed class GameManager : Component
{
    /// <summary>The width and height of a cell.</summary>
    public const float Offset = 78;

    const float MoveDelay = 0.1f, MergeMoveDelay = 0.15f, VanishSeconds = 0.3f, Swell = 1.4f;

    /// <summary>Brings the place in the world where a block has given up its gems.</summary>
    public static readonly ClientEvent GemCollected = new();

    /// <summary>Brings the score that the move has come to so far.</summary>
    public static readonly ClientEvent RefreshScore = new();

    /// <summary>A move has come to rest; brings the number of its merges.</summary>
    public static readonly ClientEvent OperatorOverEvent = new();

    public Template block = null!;
    public BoardEffects effects = null!;

    /// <summary>
    /// Finds the item that shows a block. An absorbed or vanished block keeps its entry until its
    /// motion has ended, since the steps look their items up here.
    /// </summary>
    readonly Dictionary<Block, GameItem> items = [];
    Routine? acting;
    bool hadGems;
    double shownScore;

    [NotASetting] public BoardRules Rules { get; private set; } = null!;

    public MapInfo Map => Rules.Map;

    public bool IsMoving => acting is { IsDone: false };

    public IReadOnlyCollection<GameItem> Items => items.Values;

    /// <summary>
    /// Cells count from the top left, row by row, and the whole-number divisions put the middle
    /// cell at zero. Each column adds 78 to X and each row takes 78 from Y. A cell number past the
    /// last gives a place below the board, which Fly uses.
    /// </summary>
    public static Vector3 PlaceOf(int cell) =>
        new Vector3(cell % BoardRules.Columns - BoardRules.Columns / 2, BoardRules.Rows / 2 - cell / BoardRules.Columns, 0) * Offset;

    public void InitGame(MapInfo map)
    {
        // The old routine has to stop before the items are cleared, or its next step would look
        // for blocks that are gone.
        acting?.Stop();
        Node.DestroyChildren();
        items.Clear();
        Rules = new(map, ModMenu.Progress.Random, !ModMenu.Progress.TutorialIsFinished);
        shownScore = map.Score;
        hadGems = map.GemItem is not null;
        foreach (var kept in map.Items) Spawn(kept, PlaceOf(kept.Index)).Init(kept.Number, kept.GemCount);
    }

    /// <summary>Takes a move that the rules have just made. It counts and is saved at once, and then shown.</summary>
    public void Play(List<Step> steps)
    {
        var merges = steps.OfType<MergePass>().SelectMany(static pass => pass.Merges).ToList();
        foreach (var merge in merges)
        {
            EventManager.TaskTrigger(TaskType.MergeNum);
            EventManager.TaskTrigger(TaskType.MergeBlock, merge.Number);
        }
        // The map already shows the state after the move, so hadGems remembers the one before:
        // gems are paid out only when a gem item was there and has now gone.
        if (hadGems && Map.GemItem is null) ModMenu.Bag.CollectGems();
        hadGems = Map.GemItem is not null;
        // Saving comes before the report below, because it may set TutorialIsFinished, which the
        // report asks for.
        Save();
        if (Map.Mode == GameMode.Normal && ModMenu.Progress.TutorialIsFinished) ModMenu.Progress.Report(Map.Score);
        acting = Run(Act(steps, merges.Count));
    }

    /// <summary>The tutorial isn't kept: it begins anew until it was played through.</summary>
    public void Save()
    {
        if (Rules.TutorialColumn is not null) return;
        ModMenu.Progress.TutorialIsFinished = true;
        Host.Save[MapInfo.GetPath(Map.Mode)] = Map.ToJson();
        if (Map.IsOver) ModMenu.Progress.KeepBest(Map.Mode, Map.Score, Map.MaxNumber);
    }

    GameItem Spawn(Block of, Vector3 place)
    {
        var item = items[of] = block.Build(Node, top => top.Position = place).Get<GameItem>()!;
        item.Block = of;
        return item;
    }

    IEnumerator<Wait> Act(List<Step> steps, int mergeCount)
    {
        int links = 0;
        // The parts run lazily: what follows a yield in one of them happens only after its seconds
        // have passed. A step therefore ends fully before the next begins.
        foreach (var step in steps)
            foreach (float seconds in step switch
            {
                Shot shot => Fly(shot),
                Slide slide => MoveUp(slide),
                MergePass pass => MergeAni(pass.Merges, links++),
                Vanish vanish => Shrink(vanish.Blocks),
                _ => ChangeNum((Change)step),
            })
                yield return Wait.Seconds(seconds);
        OperatorOverEvent.Trigger(mergeCount);
    }

    // Each of these gives the seconds that it waits between its parts.

    IEnumerable<float> Fly(Shot shot)
    {
        // Adding the column to the number of cells gives the place one row below the last,
        // straight under the target.
        var from = PlaceOf(BoardRules.Cells + shot.Index % BoardRules.Columns);
        var to = PlaceOf(shot.Index);
        var item = Spawn(shot.Block, from - Node.Position); // the bow stays where it is when the board sinks
        item.Init(shot.Number, shot.GemCount);
        AudioManager.Play("shootmerge/launch");
        effects.ShowStreak(Node.ToWorld(to), item.Node.WorldPosition, shot.Number);
        item.Node.MoveTo(to, MoveDelay).Ease(Easing.Linear);
        yield return MoveDelay;
        AudioManager.Play(Themes.Of(ModMenu.Bag.UsedTheme).Bump);
        item.Pop(1.12f, 0.8f, 2 * MoveDelay);
        yield return MoveDelay;
    }

    IEnumerable<float> MoveUp(Slide slide)
    {
        foreach (var (moved, cell) in slide.Moves) items[moved].Node.MoveTo(PlaceOf(cell), MoveDelay).Ease(Easing.Linear);
        yield return MoveDelay;
    }

    IEnumerable<float> MergeAni(List<Merge> merges, int link)
    {
        bool hasGem = false;
        foreach (var merge in merges)
            foreach (var item in merge.Absorbed.Append(merge.Block).Select(part => items[part]))
            {
                // CollectGem stands on the right of |=, so it runs for each item, even once a gem
                // was found.
                hasGem |= CollectGem(item);
                item.Node.SiblingIndex = Node.Children.Count - 1;
                item.Node.MoveTo(PlaceOf(merge.Index), MergeMoveDelay).Ease(Easing.InQuad);
            }
        yield return MergeMoveDelay;
        foreach (var merge in merges)
        {
            var item = items[merge.Block];
            // The splinters take their colour from the item's number, so they must come before
            // Init changes it; the points below need the new number and come after.
            effects.ShowBreakEffect(item);
            merge.Absorbed.ForEach(Despawn);
            item.Init(merge.Number, 0);
            item.Pop(Swell, Swell, 2 * MergeMoveDelay);
            effects.ShowScore(item);
            // Adds 2 to the power of the number, so a merge into 5 brings 32. The sum starts from
            // the map's score in InitGame and grows merge by merge, while Map.Score is already
            // final.
            shownScore += Math.ScaleB(1, merge.Number);
            RefreshScore.Trigger(shownScore);
        }
        AudioManager.Play(hasGem ? "shootmerge/merge-gem" : "shootmerge/merge", RisingNotes.PitchOf(link + 1));
        yield return MergeMoveDelay;
    }

    IEnumerable<float> Shrink(List<Block> blocks)
    {
        foreach (var item in blocks.Select(gone => items[gone]))
        {
            CollectGem(item);
            effects.ShowBreakEffect(item);
            item.Node.ScaleTo(0.1f, VanishSeconds).Ease(Easing.InBack);
        }
        yield return VanishSeconds;
        // The items must outlast the wait, or nothing would be seen to shrink.
        blocks.ForEach(Despawn);
    }

    IEnumerable<float> ChangeNum(Change change)
    {
        var item = items[change.Block];
        item.Init(change.Number, change.GemCount);
        item.Pop(0.2f, 0.2f, 2 * MergeMoveDelay);
        yield return MergeMoveDelay;
    }

    /// <summary>
    /// Hiding the gem makes sure that a second call for the same item returns false and triggers
    /// nothing.
    /// </summary>
    static bool CollectGem(GameItem item)
    {
        if (!item.HasGem) return false;
        item.gem.Active = false;
        GemCollected.Trigger(item.gem.WorldPosition);
        return true;
    }

    void Despawn(Block gone)
    {
        items[gone].Node.Destroy();
        items.Remove(gone);
    }
}
