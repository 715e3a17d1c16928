/*
 * Lists players found by name or number, or recommended ones when the text is empty, and lets the
 * player send them requests. Results arrive through OnFound, while rows read their state anew from
 * Client.Friend at each refresh.
 */
namespace GameUI;

/// <summary>The search for players; without a text it recommends some.</summary>
public sealed class FindFriendWindow : FriendWindow
{
    public TextField labInput = null!;

    protected override EventEnum[] Changes => [EventEnum.Friend_OnNewFriend, EventEnum.Friend_OnDelete];

    public override void SetData()
    {
        // Reopening the page shows the stored result of the same text. An empty text is never
        // stored, so recommendations are fetched each time.
        if (Client.Friend.FindResult.TryGetValue(labInput.Text, out var known)) Show(known);
        else Client.Friend.FindFriend(labInput.Text, OnFound);
    }

    public void FindFriendList()
    {
        if (labInput.Text == "") TextTip.Show("请输入玩家昵称或ID");
        else if (Writing.IsDecent(labInput.Text, "文字")) Client.Friend.FindFriend(labInput.Text, OnFound);
    }

    public void FindRandomList()
    {
        labInput.Text = "";
        Client.Friend.FindRandom(OnFound);
    }

    /// <summary>
    /// Only the rows are redrawn; the inherited SetData would swap the recommendations under the
    /// player's eyes.
    /// </summary>
    protected override void OnFriendChange(EventEnum change, object[] args) => RefreshData();

    void OnFound(bool isFound, List<PlayerInfo>? players)
    {
        // The page may have closed before the reply came. On success the list isn't null.
        if (isFound && IsWorking) Show(players!, isNew: true);
    }
}

/// <summary>Somebody who can be asked.</summary>
public sealed class FriendFindListItem : FriendRow
{
    public Button butRequest = null!;
    public Label ButtonTip = null!;

    public override void RefreshData()
    {
        base.RefreshData();
        bool isAsked = Client.Friend.IsInAskAddFriendList(Player);
        butRequest.SetGrey(isAsked || Player.IsMyFriend || Player.IsMe || Client.Friend.WhyNoMore is not null);
        ButtonTip.Text = Player.IsMyFriend ? "已添加" : isAsked ? "已申请" : "申 请";
    }

    public void RequestButton()
    {
        // RequestFriend refuses oneself and friends without a word, so the reasons are told here.
        if (Player.IsMe) TextTip.Show("不能添加自己为好友");
        else if (Player.IsMyFriend) TextTip.Show("对方已在好友列表中");
        else if (Client.Friend.IsInAskAddFriendList(Player)) TextTip.Show("对方已在申请列表中");
        else if (Client.Friend.WhyNoMore is { } why) TextTip.Show(why);
        else Client.Friend.RequestFriend(Player, ThenRefresh("申请发送成功"));
    }
}
