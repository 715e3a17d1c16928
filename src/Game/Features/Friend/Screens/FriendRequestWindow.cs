/*
 * Shows a copy of the waiting requests and lets the player answer them singly or all together. A
 * successful answer sets the record's State and takes it out of RequestList, while the row still
 * holds it. RefreshData therefore redraws answered rows, and SetData drops them by taking a new
 * copy.
 */
namespace GameUI;

/// <summary>Those who ask to be friends. An answered request stays until the page is filled anew.</summary>
public sealed class FriendRequestWindow : FriendWindow
{
    public Button refuseAll = null!, agreeAll = null!;

    protected override EventEnum[] Changes => [EventEnum.Friend_OnRequest, EventEnum.Friend_OnNewFriend, EventEnum.Friend_OnDelete];

    /// <summary>
    /// Copied because each settled request leaves RequestList, which would otherwise change under
    /// the shown rows and under AskForAll.
    /// </summary>
    static FriendRequest[] Waiting => [.. Client.Friend.RequestList];

    public override void SetData()
    {
        Show(Waiting);
        ShowWhatPasses();
    }

    public override void RefreshData()
    {
        base.RefreshData();
        ShowWhatPasses();
    }

    public void AllAgreeButton()
    {
        // With nothing waiting, a full friend list isn't mentioned; AnswerAll then says that there
        // are no requests.
        if (Waiting.Length > 0 && Client.Friend.WhyNoMore is { } why) TextTip.Show(why);
        else AnswerAll(static (request, onDone) => request.Accept(onDone));
    }

    public void AllRefuseButton() => AnswerAll(static (request, onDone) => request.Refuse(onDone));

    protected override void OnFriendChange(EventEnum change, object[] args)
    {
        // Only a new request needs a new copy. After other changes the rows stay, so their outcome
        // can be read.
        if (change == EventEnum.Friend_OnRequest) SetData();
        else RefreshData();
    }

    void AnswerAll(Action<FriendRequest, Action<bool>> answer)
    {
        if (Waiting is [_, ..] waiting) AskForAll(waiting, answer);
        else TextTip.Show("当前无好友申请");
    }

    void ShowWhatPasses()
    {
        refuseAll.SetGrey(Waiting.Length == 0);
        agreeAll.SetGrey(Waiting.Length == 0 || Client.Friend.WhyNoMore is not null);
    }
}

public sealed class FriendRequestListItem : FriendRow
{
    public Label labTime = null!, AgreeText = null!, RefuseText = null!;
    public Button butAgree = null!, butRefuse = null!;
    public Node goWaits = null!;

    protected override PlayerInfo Player => Request.Player;
    FriendRequest Request => (FriendRequest)Data;
    bool IsNew => Request.State == FriendRequestState.NewRequest;

    public override void RefreshData()
    {
        base.RefreshData();
        labTime.Text = Ago(Request.Time);
        AgreeText.Text = Request.State == FriendRequestState.Accepted ? "已同意" : "同意";
        RefuseText.Text = Request.State == FriendRequestState.Refuced ? "已拒绝" : "拒绝";
        // A full friend list bars agreeing but not refusing, so butRefuse looks at IsNew alone.
        goWaits.Active = IsNew && Client.Friend.WhyNoMore is null;
        butAgree.SetGrey(!goWaits.Active);
        butRefuse.SetGrey(!IsNew);
    }

    public void AgreeButton()
    {
        // An answered request skips the limit, so that Answer can tell its outcome.
        if (IsNew && Client.Friend.WhyNoMore is { } why) TextTip.Show(why);
        else Answer(Request.Accept);
    }

    public void RefuseButton() => Answer(Request.Refuse);

    void Answer(Action<Action<bool>> answer)
    {
        if (IsNew) answer(ThenRefresh());
        else TextTip.Show(Request.State == FriendRequestState.Accepted ? "已同意该玩家请求" : "已拒绝该玩家请求");
    }
}
