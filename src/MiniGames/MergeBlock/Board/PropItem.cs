namespace MergeBlock;

/// <summary>
/// The button of the saw or of the clock: locked until the first was given or bought, then with its stock or the sign of a video.
/// </summary>
public sealed class PropItem : Component
{
    public ItemType type;
    public Picture Img = null!;
    public Node ImgLock = null!, video = null!, ObjFinger = null!;
    public Label count = null!;

    /// <summary>Whether the player has had the free one.</summary>
    public bool IsGiven => type == ItemType.Saw ? ClientData.Game.UnlockSaw : ClientData.Game.UnlockTimer;

    public bool IsUnlocked => IsGiven || ClientData.GameData.Stock(type) > 0;

    public void Refresh()
    {
        int stock = ClientData.GameData.Stock(type);
        Img.Node.Active = IsUnlocked;
        ImgLock.Active = !IsUnlocked;
        count.Node.Parent!.Active = IsUnlocked && stock > 0;
        video.Active = IsUnlocked && stock == 0;
        count.Write(stock);
    }
}
