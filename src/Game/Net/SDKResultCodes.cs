/*
 * Names the outcomes of four areas (user account, orders, ads and social sharing), each list
 * opening with None as 0 and NotSupport as 1.
 */
namespace GameClient;

// The numbers in which the device answers.

public enum UserResultCode
{
    /// <summary>
    /// Values follow from position, so LoginSuccess is 4; a name inserted before it would make it
    /// 5.
    /// </summary>
    None, NotSupport, InitSuccess, InitFailed, LoginSuccess, LoginFailed, LogoutSuccess, LogoutFailed, EnterUserCenter, LeaveUserCenter,
    ChangeUserSuccess, ChangeUserFailed, BindAccount,
}

public enum OrderResultCode
{
    None, NotSupport, OrderInitSuccess, OrderInitFailed, OrderSuccess, OrderFailed, ShowWaiting, CloseWaiting, OrderCancelled
}

public enum AdResultCode
{
    None, NotSupport, AdInitSuccess, AdInitFailed, AdVideoReady, ShowAdVideoStart, ShowAdVideoSuccess, ShowAdVideoFailed
}

public enum SocialResultCode
{
    None, NotSupport, SocialInitSuccess, SocialInitFailed, ShareSuccess, ShareFailed, InviteSuccess, InviteFailed, LikePageSuccess,
    LikePageFailed,
}
