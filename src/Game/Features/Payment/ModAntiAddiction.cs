using OrvPlugin.Login;

namespace GameClient;

public sealed partial class Client
{
    public static ModAntiAddiction AntiAddiction => Find<ModAntiAddiction>();
}

/// <summary>Sends minors back to the login when the account service says that they may not play now. It keeps no clock itself.</summary>
public sealed class ModAntiAddiction : ClientModule
{
    public const string AntiContent = "根据国家防沉迷通知的相关要求，由于您是未成年人，仅能在周五、周六、周日及法定节假日20时至21时进入游戏。";
    const int AdultAge = 18;
    const float NoticeDelay = 0.2f;

    ModEventManager? events;

    /// <summary>Whether the rules apply to the account.</summary>
    public bool Unlock() => Client.Login.Info.AntiAddict;

    protected override void OnStart() => (events = Client.EventMgr).AddSysListener(EventEnum.Login_BindCard, OnEvent);
    protected override void OnDestroy() => events?.RemoveSysListener(EventEnum.Login_BindCard, OnEvent);

    void OnEvent(EventEnum eventType, object[] args)
    {
        if (Unlock() && Client.Login.Info.UserAge < AdultAge) After(NoticeDelay, ShowNotice);
    }

    static void ShowNotice() => NoticeTip.Show(new(AntiContent, 1, "知道了", LoginManager.Ins.ChangeUser) { MustBeAnswered = true });
}
