/*
 * UpdateManager calls these methods, since Begin hands it this module as the listener. Each call
 * becomes a progress text or a dialog whose button takes the next step. A round ends well in
 * OnPassUpdate, which runs Pass; until then isRunning stays true and DoUpdate does nothing, so the
 * retry buttons go through TryAgain, which calls Begin directly.
 */
using System.Globalization;
using OrvPlugin.Update;

namespace GameClient;

// What the player sees and decides while the update manager works.
public sealed partial class ModUpdate : IUpdateListener
{
    /// <summary>
    /// Finds one to three go on to the download and the fourth shows the failure. Begin sets the
    /// count back to 0, so a retry by the player allows three more.
    /// </summary>
    const int MostDownloads = 3;
    const string DownloadFailed = "资源下载失败，请重试！";

    public void OnPassUpdate(JObject reply)
    {
        Client.Config.IsInReview = reply["IsInReview"].OptBool(false);
        Run(Pass());
    }

    public void OnFindMainUpdate(string info)
    {
        Log.Info("[Client] Find Main Update!");
        UpdateUI.Show("检查到大版本更新，请安装最新游戏包...", 0);
        NoticeTip.Show(new(info, 1, "更新", () =>
        {
            // OnFocusChanged looks for this mark when the player comes back, and checks again.
            // Begin clears it, so one press leads to one new check.
            isTryToMainUpdate = true;
            UpdateManager.Ins.GoToMainUpdate();
        }));
    }

    public void OnFindPatchUpdate(string info, float size, JObject? reply)
    {
        Log.Info("[Client] Find Patch Update!");
        // Without a reply the earlier setting stays; a reply that lacks the entry sets it to
        // false.
        if (reply is not null) Client.Config.IsInReview = reply["IsInReview"].OptBool(false);
        // Files that are damaged each time would be fetched for ever.
        if (++downloads > MostDownloads) NoticeTip.Show(new(DownloadFailed, 1, "重试", TryAgain));
        else if (SDKManager.IsWifi() || Client.Config.IsTVMode) UpdateManager.Ins.GotoPatchUpdate();
        else NoticeTip.Show(new($"{info}，资源大小:{size.ToString(CultureInfo.InvariantCulture)}KB", 1, "下载",
            UpdateManager.Ins.GotoPatchUpdate));
    }

    public void OnPatchDownloadProgress(string patchName, float currentProgress, int currentPatch, int totalPatch)
    {
        Log.Info($"[Client] Download Patch:{patchName} Progress:{currentProgress} Count:{currentPatch}/{totalPatch}");
        // The progress is a fraction, which the percent format multiplies by 100: 0.256 reads
        // 25.60%, while the bar takes 0.256 itself.
        UpdateUI.Show($"下载资源:{currentProgress.ToString("0.00%", CultureInfo.InvariantCulture)}({currentPatch}/{totalPatch})",
            currentProgress);
    }

    public void OnPatchDownloadFail(string error)
    {
        Log.Error($"Patch Download Fail : {error}");
        // Trying again repeats the whole check, not only the patch that failed.
        NoticeTip.Show(new(DownloadFailed, 1, "重试", TryAgain));
    }

    public void OnPatchDownloadFinish() => UpdateUI.Show("下载资源完成...", 1);
    public void OnVerifyStart() => UpdateUI.Show("验证内容...", 0.5f);

    /// <summary>The download has been started or offered by then.</summary>
    public void OnVerifyFail() => UpdateUI.Show("验证失败，重新尝试下载...", 1);

    public void OnVerifySuccess() => UpdateUI.Show("验证内容通过...", 1);

    public void OnError(ErrorCode code)
    {
        Log.Error($"[Client] Update Error Code:{code.Code} Desc:{code.Desc}");
        // Errors here offer to quit rather than to log out as ShowErrorDialog does, because the
        // login comes only after the update.
        Action quit = World.Get<AppEvents>().Quit;
        // Nothing goes on by itself here, so every error has to leave the player a way.
        NoticeTip.Show(code.Type switch
        {
            ErrorCodeType.Retry => new(code.Info, 2, "重试", "退出", TryAgain, quit),
            ErrorCodeType.Logout => new(code.Info, 1, "退出", quit),
            _ => new(code.Info, 1, "重试", TryAgain),
        });
    }
}
