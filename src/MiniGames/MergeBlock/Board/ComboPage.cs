namespace MergeBlock;

/// <summary>A banner that springs up over the board and shrinks away: for a chain, or for a new best score.</summary>
public sealed class ComboPage : Component
{
    Sequence? running;

    public Label? TxtCount, TxtScore;

    /// <summary>Flies out from behind it.</summary>
    public Effect Particle = null!;

    public void Show(int count, int score)
    {
        TxtCount!.Write(count);
        TxtScore!.Text = $"+{score}";
        Pop(MusicEnum.Reward);
    }

    public void ShowNewBest() => Pop(MusicEnum.Boom);

    void Pop(MusicEnum sound)
    {
        Sound.Play(sound);
        running?.Kill();
        Node.Active = true;
        Node.Scale = Vector3.Zero;
        Particle.Node.Active = true;
        Particle.Replay();
        running = Tween.Sequence(this).Next(Node.ScaleTo(1, 0.2f).Ease(Easing.OutBack)).Wait(0.8f)
            .Next(Node.ScaleTo(0, 0.3f).Ease(Easing.InBack)).Call(() => Node.Active = false);
    }
}
