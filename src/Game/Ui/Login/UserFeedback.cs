namespace GameUI;

/// <summary>Version, legal notice and the way to customer service.</summary>
public sealed class UserFeedback : LoadUI
{
    const string ChannelThatQuits = "800011";
    const int FirstYear = 2026;
    static readonly BaseUIInfo info = new(UIType.Load_UserFeedback, ["UI/Load/HomePage", "UI/Load/UserFeedback"]);

    public Label txtVersion { get; set; } = null!;

    public static void Show() => UI.Load.ShowUI<UserFeedback>(info);

    public override void SetData()
    {
        int year = Background.Clock.GetLocalNow().Year;
        // The range appears only after FirstYear: 2026 stands alone, while 2028 gives "2026-2028".
        txtVersion.Text = $"v{Client.Update.CurrentVersion}\n<size=25>灯火西行 版权所有 {FirstYear}{(year > FirstYear ? $"-{year}" : "")}</size>";
    }

    public void Quit()
    {
        if (SDKManager.GetChannelID() == ChannelThatQuits) World.Get<AppEvents>().Quit();
        else ShowEnterServer();
    }

    public void ShowEnterServer() => EnterServer.Show();

    public void DoFeedBack() => OpenPage();

    /// <summary>Opens the page of the customer service.</summary>
    public static void OpenPage() => WebPage.Open(ModLogin.FEEDBACK_URL);
}
