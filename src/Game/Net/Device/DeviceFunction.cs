namespace GameClient;

/// <summary>Everything a device can be asked for. Devices know these by their numbers, so the order stays as it is.</summary>
public enum DeviceFunction
{
    GetInstance, GetDeviceID, GetValue, GetBatteryPower, GetNetworkName, GetWifiLevel, CopeToClipboard, GetPackMD5, GetChannelID,
    GetChannelName, GetUserSource, SetUserCallback, SetOrderCallback, SetAdCallback, SetSocialCallback, IsSupport, IsLogined, Init, Login,
    OnLoginServer, OnBind, Logout, ChangeUser, OpenUserCenter, ShowFloatView, Quit, Order, GetPaidOrder, ConsumeOrder, IsAdVideoReady,
    ShowAdVideo, Share, LikePage, Invite, ShowStore, Home, InitNotification, NotificationMessageSecond, NotificationMessageHour,
    CleanAllNotification, CleanNotification, CheckNotification, ShowInterAds, ShowBannerAds, HideBannerAds, OpenWebView, ReportEvent,
    SubmitRoleData,
}

/// <summary>The device on which the game runs, or the channel that distributes it there.</summary>
public interface IDevice
{
    /// <summary>Does what a function stands for; null when it knows no answer.</summary>
    object? Call(DeviceFunction function, params object?[] arguments);
}
