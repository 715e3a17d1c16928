namespace ShootMerge;

/// <summary>A block as it is seen on the board, which lags behind the rules while a move is acted out.</summary>
[Needs(typeof(BlockItem))]
public sealed class GameItem : Component
{
    const float GreyWave = 0.3f, GreySeconds = 0.9f, GreyOpacity = 0.72f;

    public Node gem = null!, CircleEffect = null!;
    public Fade GreyImg = null!;

    Tween? greying;

    [NotASetting] public Block Block { get; set; } = null!;

    public int Number => Get<BlockItem>()!.Number;

    public bool HasGem => gem.Active;

    public void Init(int number, int gemCount)
    {
        Get<BlockItem>()!.Init(number);
        gem.Active = gemCount > 0;
    }

    /// <summary>Springs from a size back to its own.</summary>
    public void Pop(float width, float height, float seconds)
    {
        Node.Scale = new(width, height, 1);
        Node.ScaleTo(1, seconds).Ease(Easing.OutBack);
    }

    /// <summary>Shakes its head.</summary>
    public void Refuse()
    {
        AudioManager.Play("ui/refuse");
        var shake = Tween.Sequence(this);
        foreach (float angle in (float[])[9, -9, 5, 0]) shake.Next(Node.TurnTo(new(0, 0, angle), 0.05f));
    }

    /// <summary>The board greys in three waves.</summary>
    public void ShowGrey()
    {
        GreyImg.Node.Active = true;
        GreyImg.Opacity = 0;
        greying = GreyImg.FadeTo(GreyOpacity, GreySeconds).Delay(GreyWave * Random.Shared.Next(1, 4));
    }

    public void ClearGrey()
    {
        greying?.Kill();
        GreyImg.Node.Active = false;
    }

    /// <summary>Whirls away, to come back as another.</summary>
    public void ShowRotate(float seconds)
    {
        CircleEffect.Active = false;
        AudioManager.Play("shootmerge/spanner");
        Node.ScaleTo(0, seconds).Ease(Easing.InCubic);
        Tween.Number(this, 0, -720, seconds, angle => Node.Angles = new(0, 0, angle));
    }
}
