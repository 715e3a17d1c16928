/*
 * Shows one block of the rules: its node takes the position, while scale and tilt are mostly
 * tweened on the body below it, so swelling never disturbs the place. BoardView calls Init once
 * after building the view, then Draw in each step; Glide only sets a flag that the next Draw uses
 * up. MergeInto and Throw move the node by tween and destroy it at the end, so the board drops the
 * view from its dictionary first and Draw no longer reaches it.
 */
namespace MergeBlock;

/// <summary>A block on the board. Its node stands where the rules say; its body swells, squashes and trembles on that.</summary>
public sealed class BlockView : Component
{
    /// <summary>The seconds in which a block slides into its equal.</summary>
    public const float SlideTime = 0.07f;
    const float GlideRate = 32, HeldScale = 1.07f;

    GameItem item = null!;
    Vector2 drift;
    bool isGliding, wasHeld;

    public BlockItem tile = null!;
    public Fade fade = null!;
    public Node ImgTip = null!, light = null!;
    public Picture corner = null!;

    Node Body => tile.Node;
    Vector2 Place => new(Node.Position.X, Node.Position.Y);

    public void Init(GameItem shown, Vector2 place)
    {
        item = shown;
        Node.Position = new(place, 0);
        RefreshSkin();
    }

    public void RefreshSkin()
    {
        tile.Init(item.Number);
        corner.Node.Active = item.PropType != PropEnum.None;
        if (corner.Node.Active) corner.Path = GetPropPage.IconOf(item.PropType);
    }

    public void Draw(Vector2 place, bool isHeld, bool isHinted)
    {
        // A glide starts with the offset between the place drawn last and the new one, so the
        // block doesn't jump. The offset then decays by the frame's length: at 1/60 s about 0.59
        // of it is left, so 100 units become 59. A held block has none and keeps to its place
        // exactly.
        drift = isHeld ? default : (isGliding ? Place - place : drift) * MathF.Exp(-GlideRate * Time.Delta);
        Node.Position = new(place + drift, 0);
        ImgTip.Active = isHinted;
        light.Active = isHeld;
        isGliding = false;
        // Only a change of hold goes on, or the tween would start anew in each frame.
        if (isHeld == wasHeld) return;
        wasHeld = isHeld;
        if (isHeld) Node.SiblingIndex = int.MaxValue;
        Body.ScaleTo(isHeld ? HeldScale : 1, 0.12f).Ease(Easing.OutBack);
    }

    /// <summary>The rules are about to put it into a cell; it follows softly.</summary>
    public void Glide() => isGliding = true;

    public void Appear(float delay)
    {
        Body.Scale = Vector3.Zero;
        Body.ScaleTo(1, 0.25f).Delay(delay).Ease(Easing.OutBack);
    }

    public void Land() => Spring(new(1.08f, 0.86f), 0.18f);

    public void MergeInto(BlockView survivor)
    {
        survivor.Node.SiblingIndex = int.MaxValue;
        Node.MoveTo(survivor.Node.Position, SlideTime).Ease(Easing.InQuad).Then(Node.Destroy);
        // Scheduled on the survivor because this node is destroyed when the slide ends; the new
        // number shows only once the blocks meet.
        survivor.After(SlideTime, () =>
        {
            survivor.RefreshSkin();
            survivor.Spring(new(1.4f), 0.22f);
        });
    }

    /// <summary>The blocks of a lost game turn grey one after another.</summary>
    public void SetGray(bool isGray)
    {
        if (isGray) After(0.3f + Random.Shared.NextSingle(), () => fade.Grey = true);
        else fade.Grey = false;
    }

    public void Shake()
    {
        float phase = Random.Shared.NextSingle() * MathF.Tau;
        Node.SiblingIndex = int.MaxValue;
        Tween.Number(this, 0, 1, GameManager.ShakeTime, part =>
        {
            // The swing grows from 3 to 11 degrees and quickens; the random phase keeps shaken
            // blocks out of step.
            Body.Angles = new(0, 0, MathF.Sin(phase + 40 * part * (1 + part)) * (3 + 8 * part));
            Body.Scale = new(1 + 0.1f * part * part);
        }).Ease(Easing.Linear);
    }

    /// <summary>Hops up and tumbles off the board, across its middle.</summary>
    public void Throw(float pitch)
    {
        var from = Place;
        // Columns 0 and 1 fly right, those from 4 on left, 2 and 3 either way.
        int side = item.X switch { < 2 => 1, > 3 => -1, _ => Random.Shared.Next(2) * 2 - 1 };
        float reach = side * pitch * (2 + 2 * Random.Shared.NextSingle());
        Tween.Number(this, 0, 1, 0.8f, part =>
        {
            // Peaks about 0.72 of a cell up, near a fifth of the time, and ends 10 cells below the
            // start.
            Node.Position = new(from + new Vector2(reach * part, pitch * (7 * part - 17 * part * part)), 0);
            Body.Angles = new(0, 0, -side * 400 * part);
        }).Ease(Easing.Linear).Then(Node.Destroy);
    }

    void Spring(Vector2 from, float seconds)
    {
        Body.Scale = new(from, 1);
        Body.ScaleTo(1, seconds).Ease(Easing.OutBack);
    }
}
