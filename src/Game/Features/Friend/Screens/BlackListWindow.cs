namespace GameUI;

/// <summary>Those whom the player doesn't want to hear.</summary>
public sealed class BlackListWindow : FriendWindow
{
    public Label enemiesCount = null!;

    protected override EventEnum[] Changes => [EventEnum.Frine_OnRemoveBlackList];

    public override void SetData()
    {
        Show(Client.Friend.GetBlackFriendList());
        enemiesCount.Text = $"仇人数量：{Client.Friend.BlackListCount}/{Limit}";
    }
}

public sealed class BlackFriendListItem : FriendRow
{
    public void RequestButton()
    {
        World.Get<UiSystem>().ForgetPress(); // the others close up, and the second press of two would let the next one go
        Client.Friend.DeleteBlackList(Player, ThenRefresh("解除成功"));
    }
}
