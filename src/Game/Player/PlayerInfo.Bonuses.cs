namespace GameClient;

// What a worn frame and title, and all titles owned, add in battles.
public partial class PlayerInfo
{
    public BuffInfo? FrameBuff => FrameID == -1 ? null : Client.Player.GetPlayerHeadFrameInfo(FrameID)?.Buff;
    public BuffInfo? TitleBuff => TitleID == 0 ? null : HeadDecoration.BuffOf(Client.Item[TitleID]?.ItemParam);

    /// <summary>The bonuses for owning titles, worn or not.</summary>
    public List<BuffInfo> TitleCollectBuff =>
        [.. Client.Player.GetHeadTitleList().Where(title => title.CanUse).Select(title => title.CollectBuff).OfType<BuffInfo>()];
}
