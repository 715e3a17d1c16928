namespace GameClient;

/// <summary>Stands in for advertisements: a video is a few seconds of lanterns, the other kinds are a line in the diary.</summary>
sealed class TestAds(EventDiary diary)
{
    /// <summary>The operation that hears the outcome, such as "SDKAd._AdCallback".</summary>
    public string Receiver { get; set; } = "";

    public void ShowVideo()
    {
        Answer(AdResultCode.ShowAdVideoStart, AdKind.ShowAdVideo);
        LanternFilm.Show(isWatched =>
        {
            Answer(isWatched ? AdResultCode.ShowAdVideoSuccess : AdResultCode.ShowAdVideoFailed, AdKind.ShowAdVideo);
            Answer(AdResultCode.AdVideoReady, AdKind.ShowAdVideo);
        });
    }

    public void Note(AdKind kind)
    {
        diary.Write($"{kind}", new Dictionary<string, object>());
        Answer(AdResultCode.ShowAdVideoSuccess, kind);
    }

    void Answer(AdResultCode code, AdKind kind) => DeviceMessage.Send(Receiver, (int)code, $"{kind}");
}
