namespace TGame;

/// <summary>The lives as a row of lanterns, the children of its node. Each has a picture named "Lit" and one named "Promised".</summary>
public sealed class Life : Component
{
    /// <summary>Blinks while one life is left.</summary>
    public Node flash = null!;

    /// <summary>Lights so many lanterns, and lets those up to another number glimmer.</summary>
    public void Show(int lives, int promised = 0)
    {
        foreach (var (i, lantern) in Node.Children.Index())
        {
            var lit = lantern.Find("Lit")!;
            if (lit.Active != i < lives)
            {
                lantern.Scale = new(i < lives ? 1.4f : 0.7f);
                lantern.ScaleTo(1, 0.3f).Ease(Easing.OutBack);
            }
            lit.Active = i < lives;
            lantern.Find("Promised")!.Active = i >= lives && i < promised;
        }
        flash.Active = lives == 1;
    }
}
