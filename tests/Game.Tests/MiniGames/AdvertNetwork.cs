namespace Game.Tests.MiniGames;

/// <summary>What a device with advertisements has. Its videos are watched at once.</summary>
sealed class AdvertNetwork : Component, IAdPlugin
{
    public bool IsAdVideoReady => true;
    public bool HasAdverts => true;

    public static AdvertNetwork Install() => Client.Ad.SetAdPlugin<AdvertNetwork>();

    public void ShowAdVideo(Action<bool>? onDone) => onDone?.Invoke(true);
    public void ShowInterAds(Action<bool>? onDone) => onDone?.Invoke(true);
    public void ShowBannerAds(Action<bool>? onDone) => onDone?.Invoke(true);
    public void HideBannerAds(Action<bool>? onDone) => onDone?.Invoke(true);
}
