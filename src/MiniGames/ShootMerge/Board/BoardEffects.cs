namespace ShootMerge;

/// <summary>The streaks, splinters and points over the board. What it shows takes itself away.</summary>
public sealed class BoardEffects : Component
{
    const float Lasts = 0.8f;

    public Template streak = null!, splinters = null!, points = null!, fireworks = null!;

    /// <summary>The light that a shot leaves below the cell where it lands; both places are in the world.</summary>
    public void ShowStreak(Vector3 to, Vector3 from, int number)
    {
        var (top, foot) = (Node.ToLocal(to) - new Vector3(0, GameManager.Offset / 2, 0), Node.ToLocal(from));
        var light = streak.Build(Node, made => made.Position = (top + foot) / 2);
        light.Rect!.Size = light.Rect.Size with { Y = Math.Max(top.Y - foot.Y, 0) };
        light.Get<Picture>()!.Color = Themes.Hue(number).Effect;
        light.DestroyAfter(Lasts);
    }

    public void ShowBreakEffect(GameItem item) =>
        Build(splinters, item).GetBelow<Particles>()!.Color = new(Color.White, Themes.Hue(item.Number).Effect);

    public void ShowScore(GameItem item)
    {
        var shown = Build(points, item);
        shown.GetBelow<Label>()!.Text = $"+{Tool.PowToString(item.Number)}";
        shown.DestroyAfter(Lasts);
    }

    public void ShowFireworks() => fireworks.Build(Node);

    Node Build(Template layout, GameItem at) => layout.Build(Node, made => made.Position = Node.ToLocal(at.Node.WorldPosition));
}

/// <summary>Calls out praise for a long chain.</summary>
public sealed class PraisePage : Component
{
    public Label Txt = null!, count = null!;

    /// <summary>While it is still seen, only its words change.</summary>
    public void Show(int merges)
    {
        (Txt.Text, count.Text) = ((Random.Shared.Next(2) == 1 ? "Beautiful" : "Perfect").ToLocalized(), "COMBO_X".ToLocalized(merges));
        AudioManager.Play("tgame/praise");
        if (Node.Active) return;
        (Node.Active, Node.Scale) = (true, new(0.8f));
        Tween.Sequence(this).Next(Node.ScaleTo(1, 0.2f)).Wait(0.5f).Next(Node.ScaleTo(1.2f, 0.2f)).Next(Node.ScaleTo(1, 0.2f))
            .Then(() => Node.Active = false);
    }
}
