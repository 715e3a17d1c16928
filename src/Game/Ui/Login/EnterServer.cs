using Game;
using OrvPlugin.UI;

namespace GameUI;

/// <summary>The last screen before the game: the chosen server and the button that leads in.</summary>
public sealed class EnterServer : LoadUI
{
    static readonly BaseUIInfo info = new(UIType.Load_EnterServer, ["UI/Load/HomePage", "UI/Load/EnterServer"]);

    public Label txtCurrentServer { get; set; } = null!;
    public Label txtTag { get; set; } = null!;
    public Picture imgStateTag { get; set; } = null!;
    public Node goAgreement { get; set; } = null!;

    /// <summary>Shows it; while a store reviews the game, the way leads straight in.</summary>
    public static void Show()
    {
        if (Client.Config.IsInReview) DoEnter();
        else UI.Load.ShowUI<EnterServer>(info);
    }

    /// <summary>Takes the player into the chosen server.</summary>
    public static void DoEnter()
    {
        if (Client.Login.NeedsCard) BindCardUI.Show(); // the list of servers may have come after they closed it
        else Client.Network.DoEnterGame(static isIn =>
        {
            if (isIn) ShowGame();
            else if (Client.Network.NowServer is not null) Client.Login.ShowLogin(); // or a logout is on its way there
        });
    }

    /// <summary>Leads into the city, to where the player last stood.</summary>
    public static void ShowCity()
    {
        Client.Scene.CurrentStayScene = SpawnRule.LastPosition()?.Region ?? PortalEnum.ZhuCheng;
        GameUIInterface.LoadSceneAsync(Client.Scene.StayScene);
        MainUI.Show();
    }

    public override void SetData()
    {
        goAgreement.Active = !Client.Config.IsInReview && Client.Config.GetValue("ShowAgreement", "true") == "true";
        var server = Client.Network.NowServer;
        imgStateTag.Node.Active = server is not null;
        txtTag.Node.Parent!.Active = server is { Tag: not ("" or ServerInfo.Unnamed) };
        txtCurrentServer.Text = server?.Name ?? "暂无服务器";
        if (server is null) return;
        txtTag.Text = server.FirstTag;
        imgStateTag.Image = AtlasManager.GetSprite(UIData.GetServerStateTag(server.State));
    }

    public void ChangeServer() => ServerList.Show();
    public void ShowGameNotice() => GameNotice.Show(true);
    public void ShowUserAgreement() => UserFeedback.Show();
    public void ChangeUser() => Client.Login.ChangeUser();
    public void EnterCurrentServer() => DoEnter();
    public void Show16Tip() => AgeAppropriateTip.Show();

    static void ShowGame()
    {
        LoadingBar.Show(Client.Guide.GetTip(), null);
        UIInfo.RegisterPlayerUpgrade();
        UI.EventMgr.RegisterListener();
        Client.EventMgr.SendEvent(EventEnum.System_EnterGame, []);
        if (Client.Me.MyHerosCount > 0) ShowCity();
        else if (!Client.Game.IsOpening) FirstHeroBoard.Begin(); // else a script has begun the opening, which ends there
    }
}
