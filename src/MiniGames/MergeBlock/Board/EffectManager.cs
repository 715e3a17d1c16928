/*
 * Turns what happens in the game and on the board into sounds, bursts and floating points. Follow
 * subscribes to one game, so each new game needs its own call, while the lift sound is bound to
 * the board once. Merged has to come before Scored, since the points appear at the survivor
 * remembered from the merge. While a block is held, OnLateFrame feeds the trail.
 */
namespace MergeBlock;

/// <summary>The sparks, trails and sounds of the board. Each step of a chain rings a note higher.</summary>
public sealed class EffectManager : Component
{
    const float BetweenSparks = 0.05f;

    static readonly MusicEnum[] MergeSounds = [MusicEnum.Merge, MusicEnum.Merge_02, MusicEnum.Merge_03];

    GameItem? lastMerged;
    float untilSpark;
    int landedFrame;

    public BoardView board = null!;
    public Template burst = null!, points = null!;

    [NotASetting] public TrailEffect? Trail { get; private set; }

    public void Follow(GameManager game)
    {
        game.Merged += (_, survivor, step) => ShowEffect(survivor, step);
        game.Scored += (_, won) => ShowPoints(won);
        game.Pushed += () => Sound.Play(MusicEnum.Change);
        game.PutDown += _ => Trail?.Stop();
        game.Landed += _ =>
        {
            // Blocks that land in the same frame share one sound.
            if (landedFrame != Time.Frame) Sound.Play(MusicEnum.Land);
            landedFrame = Time.Frame;
        };
    }

    /// <summary>Changes the trail that held blocks leave to that of an item.</summary>
    public void SpawnEffect(int id)
    {
        Trail?.Node.Destroy();
        // Null for an item without a trail, so users of Trail must check for it.
        Trail = TrailEffect.Build(id, Node);
    }

    protected override void OnCreate() => board.Lifted += static _ => Sound.Play(MusicEnum.Lift);

    protected override void OnLateFrame()
    {
        if (Trail == null || board.Game.MidItem is not { } held) return;
        untilSpark -= Time.Delta;
        if (untilSpark > 0) return;
        // Starts a full interval and drops the overshoot: at 30 frames a second sparks come every
        // second frame, 15 a second.
        untilSpark = BetweenSparks;
        Trail.ShowParticleRandom(PlaceOf(held));
    }

    Vector3 PlaceOf(GameItem item) => new(board.ToLocal(item.Pos), 0);

    void ShowEffect(GameItem survivor, int step)
    {
        // The survivor is remembered at once for ShowPoints. Place and color are also taken now,
        // as the block may have moved or merged again when the delay ends.
        var place = PlaceOf(lastMerged = survivor);
        var color = ClientData.Game.SkinOf(survivor.Number).EffectColor;
        After(BlockView.SlideTime, () =>
        {
            Sound.Play(Random.Shared.Pick(MergeSounds), RisingNotes.PitchOf(step));
            burst.Build(Node, sparks => sparks.Position = place).Get<BlockMergeEffect>()!.SetColor(color);
        });
    }

    void ShowPoints(int won)
    {
        var words = points.Build(Node, top => top.Position = PlaceOf(lastMerged!));
        words.GetBelow<Label>()!.Text = $"+{won}";
        words.DestroyAfter(1);
    }
}

/// <summary>The burst of a merge, part of which has the color of the new block.</summary>
public sealed class BlockMergeEffect : Component
{
    public List<Particles> Effects = [];

    public void SetColor(Color color)
    {
        foreach (var sparks in Effects) sparks.Color = new(color);
    }
}
