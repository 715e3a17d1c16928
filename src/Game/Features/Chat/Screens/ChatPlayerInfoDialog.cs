namespace GameUI;

/// <summary>Another player's card: who they are, and the ways to befriend them, talk to them and block them.</summary>
public sealed class ChatPlayerInfoDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_ChatPlayerInfo, ["UI/Dialog/Common/DialogBackGround", "UI/Dialog/Chat/ChatPlayerInfoDialog"]);

    public CommonPlayerIcon icon = null!;
    public CommonPetIcon petIcon = null!;
    public CommonArtifactIcon artifactIcon = null!;
    public CharacterRotate figure = null!;
    public Label labLevel = null!, labPower = null!, labGuildName = null!, labID = null!, txtAchieve = null!;
    public Label labButton = null!, labBlackListButton = null!;
    public Button PrivateMsgButton = null!, AddFriendButton = null!;

    static Memory Shown => UI.Dialog.Remember<Memory>();
    static PlayerInfo Player => Shown.Player;
    static string PlayerName => Label.Escape(Player.GetNickName());

    /// <param name="pet">Shown in the place of their artifact.</param>
    public static void Show(PlayerInfo player, PetInfo? pet = null)
    {
        if (player.IsMe)
        {
            TextTip.Show("当前为自己的信息，点击其他条目可查看其他玩家信息");
            return;
        }
        (Shown.Player, Shown.Pet) = (player, pet);
        UI.Dialog.ShowUI<ChatPlayerInfoDialog>(ThisInfo);
    }

    public override void SetData()
    {
        var player = Player;
        icon.SetData(player);
        if (player.Figure is { } hero) figure.ShowSingleHero(hero);
        (labID.Text, labLevel.Text, labPower.Text) = (player.PlayerID, $"{player.Level.Level}", $"{player.TotalBattlePower:#,0}");
        txtAchieve.Text = Client.Achieve.AchieveInfo.GetAchieve(player.AchieveNameID)?.Name ?? "未获得头衔";
        labGuildName.Text = GuildOf(player);
        artifactIcon.SetShown(player.Artifact is not null && Shown.Pet is null);
        artifactIcon.SetData(player.Artifact);
        petIcon.SetShown(Shown.Pet is not null);
        if (Shown.Pet is { } pet) petIcon.SetData(pet);
        ShowButtons(player);
    }

    public void FriendButton()
    {
        var player = Player;
        if (player.IsMyFriend) NoticeTip.Show(new($"是否删除好友：{PlayerName}?", () => Client.Friend.DeleteFriend(player, Then(CloseScreen))));
        else if (Client.Friend.IsInAskAddFriendList(player)) TextTip.Show("对方已在申请列表中");
        else NoticeTip.Show(new($"是否向{PlayerName}发送好友申请?", () => Client.Friend.RequestFriend(player, Then(SetData))));
    }

    public void BlackListButton()
    {
        var (player, onDone) = (Player, Then(OnBlackListChanged));
        if (player.IsInBlackList) NoticeTip.Show(new($"是否取消屏蔽{PlayerName}的信息?", () => Client.Friend.DeleteBlackList(player, onDone)));
        else NoticeTip.Show(new($"是否将{PlayerName}添加到黑名单?", () => Client.Friend.AddBlackList(player, onDone)));
    }

    public void PrivateChatButton()
    {
        if (Client.Chat.GetFunc() is { Unlocked: false } chat)
        {
            TextTip.Show(chat.Description);
            return;
        }
        CloseScreen();
        ChatBoard.Show(Client.Chat.PrivateChat.StartSession(Player));
    }

    protected override void OnEnable() => Client.EventMgr.AddListener(EventEnum.Friend_OnNewFriend, OnNewFriend);
    protected override void OnDisable() => Client.EventMgr.RemoveListener(EventEnum.Friend_OnNewFriend, OnNewFriend);

    static string GuildOf(PlayerInfo player)
    {
        if (player.Guild is not { } guild) return $"未加入{GuildToasts.Guild}";
        return Label.Escape(guild.Name) + (guild.GetDutyName(player.PlayerID) is { Length: > 0 } duty ? $"（{duty}）" : "");
    }

    void ShowButtons(PlayerInfo player)
    {
        bool isOfThisServer = player.ServerName == Client.Me.ServerName;
        PrivateMsgButton.SetShown(isOfThisServer && !Client.Config.IsTVPackage);
        AddFriendButton.SetShown(isOfThisServer);
        AddFriendButton.SetGrey(!player.IsMyFriend && Client.Friend.IsInAskAddFriendList(player));
        labButton.Text = player.IsMyFriend ? "删除好友" : "添加好友";
        labBlackListButton.Text = player.IsInBlackList ? "解除拉黑" : "拉黑";
    }

    void OnNewFriend(EventEnum what, object[] args) => ShowButtons(Player);

    void OnBlackListChanged()
    {
        CloseScreen();
        ChatBoard.OnTop?.RefreshChatInfo();
    }

    /// <summary>What follows when a request has succeeded and the card is still there.</summary>
    Action<bool> Then(Action next) => isDone =>
    {
        if (isDone && !IsDestroyed) next();
    };

    sealed class Memory
    {
        public PlayerInfo Player = null!;
        public PetInfo? Pet;
    }
}
