/*
 * Draws one server entry and, when it is chosen, selects that server and opens the entry screen.
 * RefreshData passes on the list's Info, while ServerList fills its lastServer directly; both end
 * in SetServerItemData, which keeps the server in serverInfo for Choose.
 */
using System.Globalization;
using OrvPlugin.Focus;
using OrvPlugin.UI;

namespace GameUI;

/// <summary>A server with the player's character on it.</summary>
public sealed class ServerItem : ListItem<ServerInfo>
{
    ServerInfo? serverInfo;

    public Label txtName { get; set; } = null!;
    public Label txtTag { get; set; } = null!;
    public Label txtLevel { get; set; } = null!;
    public Label txtVIPLevel { get; set; } = null!;
    public Picture imgState { get; set; } = null!;
    public Picture imgSelectedTag { get; set; } = null!;
    public Picture imgIcon { get; set; } = null!;
    public Node goNewTag { get; set; } = null!;
    public Node goPlayerInfo { get; set; } = null!;

    public override void RefreshData() => SetServerItemData(Info);

    /// <summary>Shows a server, or an empty entry.</summary>
    public void SetServerItemData(ServerInfo? server)
    {
        serverInfo = server;
        // Null hides all four nodes at once; for a server, goNewTag and goPlayerInfo are narrowed
        // down further below.
        imgState.Node.Active = txtTag.Node.Parent!.Active = goNewTag.Active = goPlayerInfo.Active = server is not null;
        txtName.Text = "";
        if (server is null) return;
        imgState.Image = AtlasManager.GetSprite(UIData.GetServerStateTag(server.State));
        imgSelectedTag.Image =
            AtlasManager.GetSprite(Client.Network.NowServer?.ID == server.ID ? "Frame_BG_OutLine_0_Orange" : "Frame_BG_Context_1");
        goNewTag.Active = server.State == ServerState.NewServer;
        txtName.Text = $"{server.ID}区  {server.Name}";
        txtTag.Text = server.FirstTag;
        goPlayerInfo.Active = server.MeInfo is not null;
        if (server.MeInfo is { } me) Show(me);
    }

    public void Choose()
    {
        // An empty entry can still be pressed, and then does nothing.
        if (serverInfo is null) return;
        // Goes by Index, not by the ID that txtName shows, and comes before EnterServer.Show,
        // which presents the chosen server.
        Client.Network.SelectServer(serverInfo.Index);
        FocusManager.Ins.ForgetAll(); // the mark goes on to the game
        EnterServer.Show();
    }

    void Show(ServerPlayerInfo me)
    {
        // A null avatar fails the pattern, so it hides the icon just as an unknown sprite does.
        imgIcon.Node.Active = me.Avatar is { } avatar && AtlasManager.HasSprite(avatar.AtlasName, avatar.SpriteName);
        if (imgIcon.Node.Active) imgIcon.Show(me.Avatar);
        txtLevel.Text = $"Lv{me.Level}";
        txtVIPLevel.Text = me.VIPLevel.ToString(CultureInfo.InvariantCulture);
        // Level 0 is written too, but its parent is hidden; from 1 on it is seen.
        txtVIPLevel.Node.Parent!.Active = me.VIPLevel > 0;
    }
}
