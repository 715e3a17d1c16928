namespace ShootMerge;

/// <summary>Calls out praise for a long chain.</summary>
public sealed class PraisePage : Component
{
    public Label Txt = null!, count = null!;

    /// <summary>While it is still seen, only its words change.</summary>
    public void Show(int merges)
    {
        Txt.Text = (Random.Shared.Next(2) == 1 ? "Beautiful" : "Perfect").ToLocalized();
        count.Text = "COMBO_X".ToLocalized(merges);
        AudioManager.Play("tgame/praise");
        if (Node.Active) return;
        Node.Active = true;
        Node.Scale = new(0.8f);
        Tween.Sequence(this).Next(Node.ScaleTo(1, 0.2f)).Wait(0.5f).Next(Node.ScaleTo(1.2f, 0.2f)).Next(Node.ScaleTo(1, 0.2f))
            .Then(() => Node.Active = false);
    }
}
