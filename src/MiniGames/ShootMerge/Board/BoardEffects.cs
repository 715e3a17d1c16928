namespace ShootMerge;

/// <summary>The streaks, splinters and points over the board. What it shows takes itself away.</summary>
public sealed class BoardEffects : Component
{
    const float Lasts = 0.8f;

    public Template streak = null!, splinters = null!, points = null!, fireworks = null!;

    /// <summary>The light that a shot leaves below the cell where it lands; both places are in the world.</summary>
    public void ShowStreak(Vector3 to, Vector3 from, int number)
    {
        var top = Node.ToLocal(to) - new Vector3(0, GameManager.Offset / 2, 0);
        var foot = Node.ToLocal(from);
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
