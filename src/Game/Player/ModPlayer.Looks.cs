namespace GameClient;

// All frames, titles and avatars, and which of them the player has looked at.
public sealed partial class ModPlayer
{
    public OrderedDictionary<int, PlayerHeadFrameInfo> FrameDic { get; } = [];
    public OrderedDictionary<int, PlayerHeadTitleInfo> TitleDic { get; } = [];

    public List<PlayerHeadFrameInfo> GetHeadFrameList() => throw new NotImplementedException();
    public List<PlayerHeadTitleInfo> GetHeadTitleList() => throw new NotImplementedException();

    /// <summary>Keeps on this device which ones were looked at.</summary>
    public void SaveFrameIndex() => throw new NotImplementedException();
    public void SaveTitleIndex() => throw new NotImplementedException();

    /// <summary>The frame with this icon, or null.</summary>
    public PlayerHeadFrameInfo? GetPlayerHeadFrameInfo(int iconID) => FrameDic.Values.FirstOrDefault(frame => frame.Icon.ID == iconID);

    /// <summary>Marks one as new.</summary>
    public void GetHeadFrame(int headIcon) => throw new NotImplementedException();
    public void GetHeadTitle(int headIcon) => throw new NotImplementedException();

    /// <summary>The pictures of all heroes, those that the player may use first.</summary>
    public List<SpriteData> GetAvailableAvatars() => throw new NotImplementedException();
}
