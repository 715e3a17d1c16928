/*
 * Gives player cards their friend and chat buttons. A derived card supplies Player, and
 * ShowButtons sets the buttons from that player's server and friendship, again on Renew and
 * whenever a friend is gained or lost. FriendButton deletes or asks according to the same state,
 * each time after a confirmation. Then guards what follows a reply, so that it runs only on
 * success and while the card exists.
 */
namespace GameUI;

/// <summary>What the cards of other players share: the ways to befriend them and to talk to them.</summary>
public abstract class PlayerCardDialog : DialogUI
{
    public Label labButton = null!;
    public Button PrivateMsgButton = null!, AddFriendButton = null!;

    protected abstract PlayerInfo? Player { get; }

    /// <summary>
    /// Needs a Player, unlike ShowButtons, which does nothing while there is none.
    /// </summary>
    protected string PlayerName => Label.Escape(Player!.GetNickName());

    public void FriendButton()
    {
        // Taken once, so that the confirmed request goes to the player the question was about,
        // even if Player changes while the notice is open.
        var player = Player!;
        if (player.IsMyFriend) NoticeTip.Show(NoticeTipData.Loss($"是否删除好友：{PlayerName}?",
            () => Client.Friend.DeleteFriend(player, Then(CloseScreen))));
        else if (Client.Friend.IsInAskAddFriendList(player)) TextTip.Show("对方已在申请列表中");
        else if (Client.Friend.WhyNoMore is { } why) TextTip.Show(why);
        else NoticeTip.Show(new($"是否向{PlayerName}发送好友申请?", () => Client.Friend.RequestFriend(player, Then(ShowButtons))));
    }

    public void PrivateChatButton()
    {
        if (!FeatureDoor.IsOpen(Client.Chat.GetFunc())) return;
        // The session is made while the card is still open; after closing, only the session is
        // needed.
        var session = Client.Chat.PrivateChat.StartSession(Player!);
        CloseScreen();
        ChatBoard.Show(session);
    }

    public override void Renew() => ShowButtons();

    protected override void OnCreate() => this.Hear(ShowButtons, EventEnum.Friend_OnNewFriend, EventEnum.Friend_OnDelete);

    /// <summary>The player's own card says nothing new; tells them so.</summary>
    protected static bool IsOwn(PlayerInfo player)
    {
        if (player.IsMe) TextTip.Show("当前为自己的信息，点击其他条目可查看其他玩家信息");
        return player.IsMe;
    }

    protected virtual void ShowButtons()
    {
        if (Player is not { } player) return;
        bool isOfThisServer = player.ServerName == Client.Me.ServerName;
        PrivateMsgButton.SetShown(isOfThisServer && !Client.Config.IsTVPackage);
        AddFriendButton.SetShown(isOfThisServer);
        // Never grey for a friend, since the button then deletes. For others it is grey in the two
        // cases that FriendButton answers with a message instead of a request.
        AddFriendButton.SetGrey(!player.IsMyFriend && (Client.Friend.IsInAskAddFriendList(player) || Client.Friend.WhyNoMore is not null));
        AddFriendButton.Get<Picture>()!.Wear(player.IsMyFriend ? ButtonColor.Lacquer : ButtonColor.Jade);
        labButton.Text = player.IsMyFriend ? "删除好友" : "添加好友";
    }

    /// <summary>What follows when a request has succeeded and the card is still there.</summary>
    protected Action<bool> Then(Action next) => isDone =>
    {
        if (isDone && !IsDestroyed) next();
    };
}
