namespace GameUI;

/// <summary>
/// Has no screen sleep over the turn of the day, when the features ask for what is new, nor miss what comes only after a login or a
/// new connection.
/// </summary>
public sealed class NewState : UIListener
{
    public override void Register()
    {
        On(EventEnum.System_OverDay, static () => Client.DataPack.AddCallBack(static _ => ShowNewDay()));
        On(EventEnum.System_Synced, static () => UI.Dialog.Renew());
    }

    // Lists begin anew with the day, and a press at this moment was meant for what stood there before. In the city, in fights and in
    // casual games nothing moves.
    static void ShowNewDay()
    {
        UI.Dialog.Renew();
        bool nothingMoves = UI.Dialog.CurrentScreen is MainUI or PlayBoard || Client.GameCenter.Playing is not null;
        if (!nothingMoves) MainUICamera.instance.IgnoreLatePresses();
    }
}

/// <summary>Follows up what the player has reached: features, VIP levels, frames and titles.</summary>
public sealed class PlayerNews : UIListener
{
    public override void Register()
    {
        On<FeatureOpened>(UnlockNewFunc);
        On<VipLevelUp>(OnVIPLevelUp);
        On<AmountChanged>(OnItemChange);
        On(EventEnum.System_RefreshSignIn, static () => UI.EventMgr.ShowAnnouncement());
        On(EventEnum.System_ActivityInited, static () =>
        {
            UI.EventMgr.ActivityInited = true;
            UI.EventMgr.ShowAnnouncement();
        });
    }

    static void UnlockNewFunc(FeatureOpened opened)
    {
        if (Client.IsInited) MainLockFuncController.AddNewFunc(opened.Feature);
    }

    /// <summary>Claims the present of the new level, if it has one, and greets it.</summary>
    static void OnVIPLevelUp(VipLevelUp up)
    {
        int level = Client.Me.VIPLevel;
        if (!Client.IsInited || level == 0) return;
        var state = Client.VIP.GetVipPackageState(level);
        if (state == VIPPackageState.NoPackage) Greet();
        else if (state == VIPPackageState.CanReveive) ModDataPack.Unasked(() => Client.VIP.VIPPackage[level].GetPackage((_, _) =>
        {
            Client.Me.VIPPackageState[level] = true;
            Greet();
        }));

        void Greet() => UI.Interface.ShowAfterResult(() => VIPUpDialog.Show(level, up.Old));
    }

    // Most of them are won while the main screen is away, so it isn't the one that listens.
    static void OnItemChange(AmountChanged change)
    {
        if (change.Now <= change.Old || Client.Item[change.Item] is not { } item) return;
        if (item.ItemType == ItemType.PlayerHeadFrame) Client.Player.GetHeadFrame(item.ID);
        else if (item.ItemType is ItemType.PlayerHeadTitle or ItemType.PlayerHeadTitleRob) Client.Player.GetHeadTitle(item.ID);
    }
}
