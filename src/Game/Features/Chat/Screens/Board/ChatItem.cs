namespace GameUI;

/// <summary>A message in a bubble beside its sender's face: the player's own at the right, all others at the left.</summary>
public sealed class ChatItem : Component
{
    public CommonPlayerIcon icon = null!;
    public Label labContent = null!, serverNameText = null!;
    public ChatOtherButton btnInfo = null!;
    public Row line = null!;
    public Column words = null!;

    /// <summary>The two bubbles, and the color of the text in each.</summary>
    public Node widMe = null!, widOther = null!;
    public Color myInk, otherInk;

    /// <summary>How wide the text gets before it is broken.</summary>
    public float widest = 340;

    public void SetData(ChatMsg msg)
    {
        bool isMine = msg.Player.IsMe;
        icon.SetData(msg.Player);
        btnInfo.SetDate(msg);
        serverNameText.Text = msg is CrossChatMsg far ? $"{Label.Escape(far.ServerName)}--{far.ServerIndex}区" : "";
        serverNameText.SetShown(serverNameText.Text != "");
        labContent.Text = UIData.Recolor(msg.RichText, isMine ? UIData.StrColorGold : UIData.StrColorDarkRed);
        labContent.Color = isMine ? myInk : otherInk;
        labContent.Node.Rect!.SizeDelta = labContent.Measure(widest) + new System.Numerics.Vector2(1, 0);
        widMe.Active = isMine;
        widOther.Active = !isMine;
        var side = isMine ? Align.End : Align.Start;
        line.Reverse = isMine;
        line.Along = side;
        words.Across = side;
    }

    public void ShowPlayer() => ChatPlayerInfoDialog.Show(icon.info!);
}

/// <summary>The button on a guild's invitation.</summary>
public sealed class ChatOtherButton : Component
{
    GuildInfo? guild;

    public void SetDate(ChatMsg msg)
    {
        guild = msg is { Type: ChatMsgType.GuildInvite, Player.IsMe: false } ? msg.Player.Guild : null;
        Node.Active = guild is not null;
        ShowWhetherFree();
    }

    public void Join()
    {
        if (FeatureDoor.IsOpen(Client.Guild.GetFunc())) GuildJoinButton.RequestJoin(guild!, Node.GetAbove<DialogUI>());
    }

    protected override void OnCreate() => this.Hear(ShowWhetherFree, EventEnum.Guild_OnChange);

    void ShowWhetherFree() => this.SetGrey(Client.Me.Guild is not null);
}
