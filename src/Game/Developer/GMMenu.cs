using ImGuiNET;
using OrvPlugin.Cache;

namespace GameClient;

/// <summary>
/// The console with which the test account is reset, before it enters a server. It also decides who may use F12: that account alone.
/// </summary>
public sealed class GMMenu : Component, IWindowOwner
{
    const string DoorTitle = "GM";
    const string NoRuntime = "开发者窗口需要微软的C++运行库，这台电脑上没有。请安装Visual C++ Redistributable (x64)后再试。";
    const float Width = 90, ButtonHeight = 30;

    public GUIWindow Window { get; } = new("GM控制台", 0, 0, dragable: false);

    static bool IsTestAccount => Client.Login.Info is { UserID: not 0 } account && Client.Config.IsTestAccount(account.Account);

    public void OnWinOpen()
    {
        Window.Position = ClientGUI.Ins.OriginPos;
        Window.Size = ClientGUI.Ins.VisibleSize with { X = Width };
    }

    public void WinFunc()
    {
        ImGui.TextWrapped(Client.IsInited ? "未打开GM功能\n请定义CLIENT_GM！" : "Client\n未初始化");
        if (!Client.IsInited && Client.Login.Info.UserID != 0)
        {
            ImGui.TextUnformatted($"UID:{Client.Login.Info.UserID}");
            if (Button("重置账号"))
            {
                ClientGUI.Ins.CloseWindow(this); // it would lie over what the game says of it
                ResetAccount(static isDone => { if (isDone) TextTip.Show("账号已重置"); });
            }
        }
        ImGui.SetCursorPosY(ImGui.GetWindowHeight() - 1.5f * ButtonHeight * ClientGUI.Ins.Scale);
        if (Button("关闭")) ClientGUI.Ins.CloseWindow(this);
    }

    /// <summary>The server hears only those who are signed in, so this visits it without starting the game.</summary>
    public static void ResetAccount(Action<bool> onDone)
    {
        if (Client.Network.NowServer is null) onDone(false);
        else Client.Network.SignInAtServer(login =>
        {
            if (login.Success) Client.DataPack.Ask("System", "GM_ResetAll", null, Leave, static _ => ForgetSettings());
            else onDone(false);
        });

        void Leave(bool isDone)
        {
            Client.DataPack.ClearPack();
            Client.Ins.ForgetTables(); // whoever has read them ahead listens to the server, which is over with this connection
            onDone(isDone);
        }
    }

    // Only those of the account that was reset: others play on this computer too.
    static void ForgetSettings()
    {
        string before = CacheFile.RootDir;
        CacheFile.RootDir = CommonInfo.CachePathOn(Client.Network.NowServer!);
        CacheFile.Clear();
        CacheFile.RootDir = before;
    }

    protected override void OnEnable()
    {
        var windows = World.Get<DebugWindows>();
        windows.IsAllowed = static () => IsTestAccount;
        windows.Undrawable = static () => { if (!NoticeTip.IsAsking) NoticeTip.Show(new(NoRuntime, 1, "确定", null)); };
        windows.Add(DoorTitle, () =>
        {
            if (!ImGui.Button(Window.WinTitle)) return;
            windows.Shown = false;
            ClientGUI.Ins.ShowWindow(this);
        });
    }

    protected override void OnDisable()
    {
        World.Get<DebugWindows>().Remove(DoorTitle);
        ClientGUI.Ins.CloseWindow(this);
    }

    static bool Button(string text) => ImGui.Button(text, new(-1, ButtonHeight * ClientGUI.Ins.Scale));
}
