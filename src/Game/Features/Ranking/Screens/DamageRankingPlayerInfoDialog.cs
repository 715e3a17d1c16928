namespace GameUI;

/// <summary>Somebody on a board of damage, with the team that did it.</summary>
public sealed class DamageRankingPlayerInfoDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_DamageRankingPlayerInfo,
        ["UI/Dialog/Common/DialogBackGround", "UI/Dialog/Chat/DamageRankingPlayerInfoDialog"]);

    TeamCampaignLeaderInfo? info;

    public CommonPlayerIcon icon = null!;
    public Label labID = null!, labButton = null!;
    public Button btnFriend = null!;
    public List<CommonHeroIcon> heros = [];

    public static void Show(TeamCampaignLeaderInfo info)
    {
        if (info.IsMe) TextTip.Show("当前为自己的信息，点击其他条目可查看其他玩家信息");
        else UI.Dialog.ShowUI<DamageRankingPlayerInfoDialog>(ThisInfo, dialog => dialog.info = info);
    }

    public override void SetData()
    {
        if (info is null)
        {
            UI.Dialog.AfterChange(CloseScreen);
            return;
        }
        icon.SetData(info);
        labID.Text = info.PlayerID;
        labButton.Text = info.IsMyFriend ? "删除好友" : "添加好友";
        btnFriend.Usable = info.IsMyFriend || !Client.Friend.IsInAskAddFriendList(info);
        heros.ShowEach([.. info.Team?.Heros.OfType<HeroInfo>() ?? []], static (card, hero) => card.SetData(hero));
    }

    public void FriendButton()
    {
        var (player, name) = (info!, Label.Escape(info!.GetNickName()));
        if (player.IsMyFriend) NoticeTip.Show(new($"是否删除好友：{name}?", () => Client.Friend.DeleteFriend(player, Then(CloseScreen))));
        else if (Client.Friend.IsInAskAddFriendList(player)) TextTip.Show("对方已在申请列表中");
        else NoticeTip.Show(new($"是否向{name}发送好友申请?", () => Client.Friend.RequestFriend(player, Then(SetData))));
    }

    public void PrivateChatButton()
    {
        var session = Client.Chat.PrivateChat.StartSession(info!);
        CloseScreen();
        ChatBoard.Show(session);
    }

    protected override void OnEnable() => Client.EventMgr.AddListener(EventEnum.Friend_OnNewFriend, OnNewFriend);
    protected override void OnDisable() => Client.EventMgr.RemoveListener(EventEnum.Friend_OnNewFriend, OnNewFriend);

    void OnNewFriend(EventEnum eventType, object[] args) => SetData();

    Action<bool> Then(Action next) => isDone =>
    {
        if (isDone && !IsDestroyed) next();
    };
}
