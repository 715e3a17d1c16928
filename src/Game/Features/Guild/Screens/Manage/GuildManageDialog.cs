/*
 * Covers the running of a guild: a menu of its affairs, a list of members for officers, and a
 * dialog that changes one member's post. All three fill themselves from the client's guild and do
 * so again on the news that GuildBoard lists. In the post dialog every button goes through
 * Confirm, which checks, asks, sends and then runs the next step. Follow keeps its member up to
 * date when others make changes.
 */
using static GameUI.GuildCallBackMsg;

namespace GameUI;

/// <summary>The ways to the guild's affairs, and out of it.</summary>
public sealed class GuildManageDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildManager, [BackGround, "UI/Dialog/Guild/GuildManageDialog"]);

    public Label txtTitle = null!, txtDuty = null!;
    public GuildSign sign = null!;
    public Node goExit = null!, goDismiss = null!;
    public Button requestMaster = null!;

    /// <summary>The buttons that plain members see grey.</summary>
    public List<Button> forOfficers = [];

    public static void Show() => UI.Dialog.ShowUI<GuildManageDialog>(ThisInfo);

    public override void SetData()
    {
        if (Client.Me.Guild is not { } guild) return;
        txtTitle.Text = $"{GuildToasts.Guild}管理";
        txtDuty.Text = $"我的职位：{GetGuildDutyName(guild.MyDuty)}";
        sign.Show(guild);
        // A player at TempMaster or above can dismiss the guild but not leave it or claim the
        // lead; all others get the opposite choice.
        goDismiss.Active = guild.MyDuty >= GuildDuty.TempMaster;
        goExit.Active = !goDismiss.Active;
        requestMaster.SetShown(!goDismiss.Active);
        // Only an active master greys the button. Other obstacles, such as too few gems, are told
        // when it is pressed.
        requestMaster.SetGrey(guild.ApplyMasterState == GuildOperationState.MasterIsActive);
        // Grey is only a look here; the buttons themselves check the post on a click.
        foreach (var button in forOfficers) button.SetGrey(guild.MyDuty < GuildDuty.Elder);
    }

    public override void Renew() => SetData();

    protected override void OnCreate() => this.Hear(SetData, GuildBoard.News);
}

public sealed class GuildMemberManageDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildMember, [BackGround, "UI/Dialog/Guild/GuildMemberManageDialog"]);

    public GuildSign sign = null!;
    public LoopListContent list = null!;

    public static void Show() => UI.Dialog.ShowUI<GuildMemberManageDialog>(ThisInfo);

    public override void SetData() => UpdateGuildList();

    public override void Renew() => UpdateGuildList();

    protected override void OnCreate() => this.Hear(UpdateGuildList, GuildBoard.News);

    public void UpdateGuildList()
    {
        // With no guild the old list stays as it is, and nothing is read from a missing guild.
        if (Client.Me.Guild is not { } guild) return;
        sign.Show(guild);
        list.Refill(guild.GetMemberList());
    }
}

/// <summary>Raises a member, lowers them or sends them away. A grey button says why it can't when it is pressed.</summary>
public sealed class GuildChangePostDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildChangePost, [BackGround, "UI/Dialog/Guild/GuildChangePostDialog"]);

    /// <summary>
    /// Set through Show, then replaced by Follow with the guild's newer record of the same player.
    /// </summary>
    GuildPlayer? info;

    public CommonPlayerIcon icon = null!;
    public CharacterRotate figure = null!;
    public Button btnUp = null!, btnDown = null!, btnLeave = null!;
    public Label labUp = null!, labDown = null!, labDuty = null!;

    GuildPlayer Member => info!;
    string Nickname => Label.Escape(Member.GetNickName());
    /// <summary>
    /// When the next post up is the master's, raising the member means handing over the guild. The
    /// button's check, caption and action all depend on this.
    /// </summary>
    bool IsNextToMaster => Member.HigherDuty == GuildDuty.Master;
    static string Guild => GuildToasts.Guild;

    public static void Show(GuildPlayer showPlayer) =>
        UI.Dialog.ShowUI<GuildChangePostDialog>(ThisInfo, dialog => dialog.info = showPlayer);

    public override void SetData()
    {
        // Without a member there is nothing to fill, so the dialog closes once AfterChange lets
        // it.
        if (info is null)
        {
            UI.Dialog.AfterChange(CloseScreen);
            return;
        }
        icon.SetData(info);
        figure.ShowFigure(info.Figure.Model);
        // Uses the same check as DutyUpButton, so the grey look and the press agree.
        btnUp.SetGrey((IsNextToMaster ? info.CanSetAsMaster() : info.CanSetHigherDuty()) != GuildOperationState.OK);
        btnDown.SetGrey(info.CanSetLowerDuty() != GuildOperationState.OK);
        btnLeave.SetGrey(info.CanKickout() != GuildOperationState.OK);
        // The order matters: None comes first, as it has no name to show, and the handover comes
        // before an ordinary rise.
        labUp.Text = info.HigherDuty == GuildDuty.None ? "不可升职" : IsNextToMaster ? "转让帮主" : $"升为{GetGuildDutyName(info.HigherDuty)}";
        labDown.Text = info.LowerDuty == GuildDuty.None ? "不可降职" : $"降为{GetGuildDutyName(info.LowerDuty)}";
        labDuty.Text = GetGuildDutyName(info.Duty);
    }

    public void DutyUpButton()
    {
        // A handover ends at the guild's board, as the player is no longer its master; an ordinary
        // rise refills this dialog.
        if (IsNextToMaster)
            Confirm(Member.CanSetAsMaster(), NoticeKind.Loss, $"确认将{Guild}转让给玩家“{Nickname}”？\n转让后多半要不回来。",
                Member.SetAsMaster, $"{Guild}转让成功", GuildBoard.Show);
        else Confirm(Member.CanSetHigherDuty(), NoticeKind.News, $"确认将玩家“{Nickname}”升职为{GetGuildDutyName(Member.HigherDuty)}？",
            Member.SetHigherDuty, "升级职位成功", SetData);
    }

    public void DutyDownButton() => Confirm(Member.CanSetLowerDuty(), NoticeKind.Loss,
        $"确认将玩家“{Nickname}”降职为{GetGuildDutyName(Member.LowerDuty)}？",
        Member.SetLowerDuty, "降低职位成功", SetData);

    /// <summary>
    /// Closes the dialog on success, since the member it shows is no longer in the guild.
    /// </summary>
    public void MemberLeaveButton() =>
        Confirm(Member.CanKickout(), NoticeKind.Loss, $"确认将玩家“{Nickname}”请离{Guild}？", Member.Kickout, "请离玩家成功", CloseScreen);

    protected override void OnCreate() => this.Hear(Follow, GuildBoard.News);

    // Another officer may have been quicker.
    void Follow()
    {
        // The member may have left, or the player lost the guild; either way there is no one left
        // to manage.
        if (Client.Me.Guild?.GetMember(Member.PlayerID) is not { } known)
        {
            CloseScreen();
            return;
        }
        // Takes the new record before filling, or the captions and grey buttons would show the
        // former post.
        info = known;
        SetData();
    }

    /// <summary>
    /// The method groups passed in are bound to the member's record at the press, so the operation
    /// keeps that record even if Follow replaces info while the question is open.
    /// </summary>
    void Confirm(GuildOperationState state, NoticeKind kind, string question, Action<Action<GuildOperationState>> operation, string success,
        Action next)
    {
        if (!Passes(state)) return;
        // The dialog may be gone by the time the answer comes; then the step that follows is
        // skipped.
        var answer = Then(success, () => { if (!IsDestroyed) next(); });
        NoticeTip.Show(new(question, () => operation(answer)) { Kind = kind });
    }
}
