namespace MergeBlock;

static class Flight
{
    const float Seconds = 0.6f, Bend = 90;

    /// <summary>
    /// Shows a node at one place of the window; after a delay it flies to another, changing its size, and vanishes there.
    /// </summary>
    public static Tween Fly(this Node node, Vector3 from, Node to, float startScale, float endScale, float delay)
    {
        node.Active = true;
        node.WorldPosition = from;
        node.Scale = new(delay > 0 ? startScale * 0.7f : startScale);
        Tween.Sequence(node.Rect!).Next(node.ScaleTo(startScale, delay).Ease(Easing.OutBack)).Next(node.ScaleTo(endScale, Seconds));
        return node.FlyTo(to.WorldPosition, Seconds, Bend).Delay(delay).Then(() => node.Active = false);
    }
}

/// <summary>Carries what a block has given to its place.</summary>
public sealed class GetPropPage : Component
{
    public Picture icon = null!;
    public Node CoinTransform = null!, PackageTransform = null!;

    /// <summary>The glow behind all but coins.</summary>
    public Node eff = null!;

    /// <summary>Greets a key at the wardrobe.</summary>
    public Effect ParticlePackge = null!;

    public static string IconOf(PropEnum type) => type switch
    {
        PropEnum.Coin => "icons/currency/gold",
        PropEnum.Key => "icons/item/key",
        PropEnum.Turntable => "icons/feature/wheel",
        _ => "icons/feature/film",
    };

    public void Init(PropEnum type, Vector3 from, Action onDone)
    {
        icon.Path = IconOf(type);
        eff.Active = type != PropEnum.Coin;
        Node.Fly(from, type == PropEnum.Coin ? CoinTransform : PackageTransform, 1.2f, 0.7f, 0.5f).Then(() =>
        {
            Sound.Play(type == PropEnum.Coin ? MusicEnum.Coin : MusicEnum.Prop);
            if (type == PropEnum.Key) Greet();
            onDone();
        });
    }

    void Greet()
    {
        ParticlePackge.Node.Active = true;
        ParticlePackge.Replay();
    }
}
