namespace GameClient;

/// <summary>Stands in for rewarded videos with a few seconds of lanterns. There are no other advertisements on a computer.</summary>
sealed class TestAds
{
    /// <summary>The operation that hears the outcome, such as "SDKAd._AdCallback".</summary>
    public string Receiver { get; set; } = "";

    public void ShowVideo()
    {
        Answer(AdResultCode.ShowAdVideoStart);
        LanternFilm.Show(isWatched =>
        {
            Answer(isWatched ? AdResultCode.ShowAdVideoSuccess : AdResultCode.ShowAdVideoFailed);
            Answer(AdResultCode.AdVideoReady);
        });
    }

    void Answer(AdResultCode code) => DeviceMessage.Send(Receiver, (int)code, nameof(AdKind.ShowAdVideo));
}
