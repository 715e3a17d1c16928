/*
 * Shows the friend list with its count, and passes stamina to and from one friend or all of them.
 * SetData rebuilds the list, while RefreshData only updates what is shown; OnFriendChange picks
 * between them by whether the list itself has changed. The buttons for all gather their targets
 * afresh at each press and hand them to AskForAll with the request for one friend and the closing
 * message. Rows send their own requests and share TellTaken for the amount received.
 */
namespace GameUI;

/// <summary>The player's friends.</summary>
public sealed class MyFriendWindow : FriendWindow
{
    public Label labCount = null!;
    public Button sendAll = null!, takeAll = null!;

    protected override EventEnum[] Changes =>
    [
        EventEnum.Friend_OnNewFriend, EventEnum.Friend_OnDelete, EventEnum.Friend_OnReceiveSta, EventEnum.Friend_OnReceiveGift,
        EventEnum.Friend_OnGiftGet,
    ];

    public override void SetData()
    {
        Show(Client.Friend.GetFriendList());
        labCount.Text = $"好友数量：{Client.Friend.FriendList.Count}/{Limit}";
        ShowWhatPasses();
    }

    public override void RefreshData()
    {
        base.RefreshData();
        ShowWhatPasses();
    }

    public void LogButton() => Client.Friend.GetFriendLog(static (isFetched, logs) =>
    {
        if (isFetched) FriendLogDialog.Show(logs);
        else TextTip.ShowFailed("查看失败");
    });

    public void AllSendButton()
    {
        var targets = Receivers;
        if (targets.Count == 0) TextTip.Show("没有可赠送体力");
        else AskForAll(targets, static (friend, onDone) => friend.SendSta(onDone), static _ => TextTip.Show("体力赠送成功"));
    }

    public void AllGetButton()
    {
        var givers = Client.Friend.GetStaminaGivers();
        // Notes each amount before any request, because the total is counted from how far
        // ReceivedSta has fallen since.
        var sent = givers.ConvertAll(static friend => (Friend: friend, Amount: friend.ReceivedSta));
        // The particular reason is given only if some friend's stamina does wait; otherwise there
        // is simply nothing to take.
        if (sent.Count == 0) TextTip.Show(StaminaWaits && Client.Friend.WhyNoSta is { } why ? why : "没有可领取体力");
        else AskForAll(sent, static (gift, onDone) => gift.Friend.GetSta(onDone),
            static taken => TellTaken(taken.Sum(static gift => gift.Amount - gift.Friend.ReceivedSta)));
    }

    public static void TellTaken(int stamina) => TextTip.Show($"成功领取{stamina}点体力");

    static bool StaminaWaits => Client.Friend.FriendList.Values.Any(static friend => friend.ReceivedSta > 0);
    static List<FriendInfo> Receivers => Client.Friend.GetFriendList().FindAll(static friend => friend.CanSendSta);

    void ShowWhatPasses()
    {
        // Uses the same lists as the two buttons' methods, so grey matches what a press would
        // find.
        sendAll.SetGrey(Receivers.Count == 0);
        takeAll.SetGrey(Client.Friend.GetStaminaGivers().Count == 0);
    }

    // Rows don't change places under the player's finger only because something has come.
    protected override void OnFriendChange(EventEnum change, object[] args)
    {
        if (change is EventEnum.Friend_OnNewFriend or EventEnum.Friend_OnDelete) SetData();
        else RefreshData();
    }
}

/// <summary>A friend, with the stamina and the gifts that can pass.</summary>
public sealed class FriendListItem : FriendRow
{
    public Label labStaminaCount = null!, labSeen = null!;
    public Node goSendSta = null!, goGetSta = null!, goSent = null!, goGetGift = null!;

    FriendInfo Friend => (FriendInfo)Data;

    public override void RefreshData()
    {
        base.RefreshData();
        labStaminaCount.Text = $"x{Friend.ReceivedSta}";
        // Being online goes first, then the time since the last login; a LoginTime of 0 leaves the
        // label empty.
        labSeen.Text = Friend.isOnline ? UIData.ColorText("在线", "7EE0B0") : Friend.LoginTime > 0 ? Ago(Friend.LoginTime) : "";
        goGetSta.Active = Friend.CanGetSta;
        // Taking goes before sending: while stamina can be taken, both the send button and the
        // sent sign are hidden, and they return on the refresh after it is taken.
        goSendSta.Active = !goGetSta.Active && Friend.CanSendSta;
        goSent.Active = !goGetSta.Active && Friend.TodaySendSta;
        goGetGift.Active = Friend.HasGift;
    }

    public void SendStaminaButton()
    {
        if (Friend.CanSendSta) Friend.SendSta(ThenRefresh("体力赠送成功"));
        else TextTip.Show("今日体力已经送过啦");
    }

    public void GetStaminaButton()
    {
        // Friend reads the row's current Data, so friend and amount are fixed before the request;
        // the reply then subtracts from the same friend's figure.
        var friend = Friend;
        int sent = Friend.ReceivedSta;
        var refresh = ThenRefresh();
        if (!friend.CanGetSta) TextTip.Show("体力领取失败");
        else friend.GetSta(isDone =>
        {
            if (isDone) MyFriendWindow.TellTaken(sent - friend.ReceivedSta);
            refresh(isDone);
        });
    }

    public void SendGiftButton() => SendGiftDialog.Show(Friend);
    public void GetGiftButton() => GetGiftDialog.Show(Friend);
}
