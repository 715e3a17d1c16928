namespace GameClient;

// What players see of requests: that one is under way, and how it failed.
public sealed partial class ModNetwork
{
    int waitingCount;

    /// <summary>Shows the waiting mark until it was closed as often as it was shown.</summary>
    public void ShowWaiting()
    {
        if (waitingCount == 0) WaitingTip.Show("连接中...");
        waitingCount++;
        if (!Client.IsInited) Window.IsHurried = true; // each answer on the way in would wait for a picture of the title
    }

    public void CloseWaiting()
    {
        if (waitingCount > 0) waitingCount--; // some close it who never showed it
        if (waitingCount > 0) return;
        WaitingTip.Close();
        Window.IsHurried = LoadingBar.IsShowing;
    }

    /// <summary>Shows an error as its type says; next follows when the player may go on, retry when they try again.</summary>
    public void ShowErrorDialog(ErrorCode code, Action? next, Action? retry)
    {
        if (code.Type != ErrorCodeType.Success) Log.Error($"[Client] ErrorCode:{code.Code} Message:{code.Desc}");
        switch (code.Type)
        {
            case ErrorCodeType.Success:
                next?.Invoke();
                break;
            case ErrorCodeType.Tip:
                TextTip.Show(code.Info);
                next?.Invoke();
                break;
            case ErrorCodeType.Notify:
                NoticeTip.Show(new(code.Info, 1, "确定", next));
                break;
            case ErrorCodeType.Retry:
                NoticeTip.Show(new(code.Info, 2, "重试", "退出", retry, Client.Login.Logout) { MustBeAnswered = true });
                break;
            case ErrorCodeType.Logout:
                NoticeTip.Show(new(code.Info, 1, "退出", Client.Login.Logout) { MustBeAnswered = true });
                break;
        }
    }
}
