namespace GameClient;

// What a worn frame and title, and all titles owned, add in battles.
public partial class PlayerInfo
{
    public BuffInfo? FrameBuff => throw new NotImplementedException();
    public BuffInfo? TitleBuff => throw new NotImplementedException();
    public List<BuffInfo> TitleCollectBuff => throw new NotImplementedException();
}
