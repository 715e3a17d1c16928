namespace MergeBlock;

/// <summary>The sparks that a held block leaves: the part BlockTrail. Places are those on its layer of effects.</summary>
public sealed class TrailEffect : Component
{
    const int FirstTrail = 402, AtPress = 4, AtStep = 2, Stars = 6;

    /// <summary>Presses take turns between the two groups.</summary>
    public List<Particles> Items = [], OtherItems = [];

    public Particles StarParticle = null!;

    int randomIndex;
    bool showStar, isOthersTurn;

    /// <summary>Builds the trail of an item: ui/MergeBlock/TrailEffect/ and its number. The first item has none.</summary>
    public static TrailEffect? Build(int id, Node layer) =>
        id < FirstTrail ? null : Host.Menu.GetTemplate($"UI/TrailEffect/{id}").Build(layer).Get<TrailEffect>();

    /// <summary>The board was pressed.</summary>
    public void ShowParticle(Vector3 pos)
    {
        Node.Position = pos;
        showStar = false;
        foreach (var item in isOthersTurn ? OtherItems : Items) item.Emit(AtPress);
        isOthersTurn = !isOthersTurn && OtherItems.Count > 0;
    }

    /// <summary>Comes twenty times a second while a block is held; the first time brings stars.</summary>
    public void ShowParticleRandom(Vector3 pos)
    {
        Node.Position = pos;
        randomIndex = (randomIndex + 1) % (Items.Count + OtherItems.Count);
        (randomIndex < Items.Count ? Items[randomIndex] : OtherItems[randomIndex - Items.Count]).Emit(AtStep);
        if (!showStar) StarParticle.Emit(Stars);
        showStar = true;
    }

    public void Stop() => StarParticle.Clear();
}

/// <summary>Lets the trail sparkle wherever its node is pressed, on a block or beside one.</summary>
public sealed class EffectClick : Component, IPressable
{
    public EffectManager effects = null!;

    public void OnPress(Pointer pointer) => effects.Trail?.ShowParticle(new(effects.Node.Rect!.FromScreen(pointer.Position), 0));

    public void OnRelease(Pointer pointer) { }
}
