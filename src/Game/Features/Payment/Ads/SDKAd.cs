namespace GameClient;

/// <summary>What a device can be asked to do with advertisements, as it calls them.</summary>
public enum AdKind { ShowAdVideo, ShowInterAd, ShowBannerAd, HideBannerAd }

/// <summary>
/// Has the device show advertisements. Each kind has a caller of its own, so that a banner's end is never taken for a video's;
/// an answer whose message names no kind belongs to whoever has asked last.
/// </summary>
public sealed class SDKAd : Component, IAdPlugin
{
    readonly OrderedDictionary<AdKind, Action<bool>?> callbacks = [];

    public bool IsAdVideoReady => SDKManager.IsSupport(nameof(AdKind.ShowAdVideo)) && SDKManager.IsAdVideoReady();

    public bool HasAdverts => SDKManager.IsSupport(nameof(AdKind.ShowInterAd));

    public void ShowAdVideo(Action<bool>? onDone) => Ask(AdKind.ShowAdVideo, SDKManager.ShowAdVideo, onDone);
    public void ShowInterAds(Action<bool>? onDone) => Ask(AdKind.ShowInterAd, SDKManager.ShowInterAds, onDone);
    public void ShowBannerAds(Action<bool>? onDone) => Ask(AdKind.ShowBannerAd, SDKManager.ShowBannerAds, onDone);
    public void HideBannerAds(Action<bool>? onDone) => Ask(AdKind.HideBannerAd, SDKManager.HideBannerAds, onDone);

    /// <summary>Hears the device.</summary>
    public void _AdCallback(string text)
    {
        var code = DeviceMessage.Read<AdResultCode>(text, out string msg);
        Log.Info($"_AdCallback code={code}, msg={msg}");
        switch (code)
        {
            case AdResultCode.AdVideoReady: Client.Ad.ChangeNotify(IsAdVideoReady); break;
            case AdResultCode.ShowAdVideoStart: Client.Ad.ChangeNotify(false); break;
            case AdResultCode.ShowAdVideoSuccess or AdResultCode.ShowAdVideoFailed when callbacks.Count > 0:
                Complete(Enum.GetNames<AdKind>().Contains(msg) ? Enum.Parse<AdKind>(msg) : callbacks.Keys.Last(),
                    code == AdResultCode.ShowAdVideoSuccess);
                break;
        }
    }

    protected override void OnCreate() => SDKManager.SetAdCallback(Node.Name, nameof(_AdCallback));

    void Ask(AdKind kind, Action ask, Action<bool>? onDone)
    {
        if (kind != AdKind.HideBannerAd && !SDKManager.IsSupport($"{kind}"))
        {
            onDone?.Invoke(false);
            return;
        }
        Complete(kind, false); // whoever still waits for this kind
        callbacks[kind] = onDone;
        ask();
    }

    void Complete(AdKind kind, bool isDone)
    {
        if (callbacks.Remove(kind, out var callback)) callback?.Invoke(isDone);
    }
}
