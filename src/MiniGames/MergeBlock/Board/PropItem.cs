namespace MergeBlock;

/// <summary>The button of the saw or of the clock: locked at first, then with its stock or the sign of a video.</summary>
public sealed class PropItem : Component
{
    public ItemType type;
    public Picture Img = null!;
    public Node ImgLock = null!, video = null!, ObjFinger = null!;
    public Label count = null!;
    public NeedsVideo price = null!;

    public bool IsUnlocked => type == ItemType.Saw ? ClientData.Game.UnlockSaw : ClientData.Game.UnlockTimer;

    public void Refresh()
    {
        int stock = ClientData.GameData.Stock(type);
        Img.Node.Active = IsUnlocked;
        ImgLock.Active = !IsUnlocked;
        count.Node.Parent!.Active = IsUnlocked && stock > 0;
        video.Active = IsUnlocked && stock == 0;
        price.IsFree = !video.Active;
        count.Write(stock);
    }
}
