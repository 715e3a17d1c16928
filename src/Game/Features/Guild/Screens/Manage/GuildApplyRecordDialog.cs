/*
 * Lists the players who ask to join and lets an officer accept or refuse them. SetData fetches the
 * requests on opening and again on news, but refills the list only if the open requests differ
 * from those shown, so answered rows keep their result in view. Each row sends its own answer
 * after a question, then redraws itself and the guild's sign in the dialog above.
 */
using System.Globalization;

namespace GameUI;

/// <summary>Who asks to join. Those whom the player has answered stay in the list until others wait.</summary>
public sealed class GuildApplyRecordDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildApplyRecord, [BackGround, "UI/Dialog/Guild/GuildApplyRecordDialog"]);

    /// <summary>
    /// The requests last put in the list, answered ones included; null until the first answer
    /// arrives, which therefore always fills the list.
    /// </summary>
    GuildRequestJoin[]? shown;

    public GuildSign sign = null!;
    public LoopListContent list = null!;
    public Node goEmpty = null!;

    public static void Show() => UI.Dialog.ShowUI<GuildApplyRecordDialog>(ThisInfo);

    public override void SetData()
    {
        if (Client.Me.Guild is not { } guild) return;
        sign.Show(guild);
        if (guild.OfficerState != GuildOperationState.OK) return; // whoever has lost the post meanwhile reads why when they press
        guild.GetRequestJoinList((state, requests) =>
        {
            // The answer may come after the dialog is closed, when its nodes must no longer be
            // touched.
            if (IsDestroyed || !GuildCallBackMsg.Passes(state)) return;
            // Compares IDs in order, leaving out the answered. With A and B shown and A answered,
            // a fetch of B alone matches and A stays in view; a fetch of B and C differs, so the
            // list is refilled and A goes.
            if (shown is not null && IDsOf(shown.Where(static request => !request.IsDealt)).SequenceEqual(IDsOf(requests!))) return;
            shown = [.. requests!];
            goEmpty.Active = shown.Length == 0;
            list.Refill(shown);
        });
    }

    // Another officer may have answered, or the player who asks found another guild.
    protected override void OnCreate() => this.Hear(SetData, [EventEnum.Guild_OnRequest, .. GuildBoard.News]);

    static IEnumerable<string> IDsOf(IEnumerable<GuildRequestJoin> requests) => requests.Select(static request => request.PlayerID);
}

public sealed class GuildApplyRecordItem : ListItem<GuildRequestJoin>
{
    public CommonPlayerIcon icon = null!;
    public Label labPower = null!, labTime = null!, labButtonText = null!;
    public Node goButtons = null!;

    public override void RefreshData()
    {
        icon.SetData(Info);
        labPower.Text = Info.TotalBattlePower.ToString("#,0", CultureInfo.InvariantCulture);
        labTime.Text = CommonUtil.GetTimeAgo(Info.RequestTimeBefore);
        // The buttons give way to the result once the request is dealt with; an open request has
        // an empty result text.
        goButtons.Active = !Info.IsDealt;
        labButtonText.Text = Info.IsAccepted ? "已同意" : Info.IsRefuced ? "已拒绝" : Info.IsGone ? "已失效" : "";
    }

    public void ShowCard() => ChatPlayerInfoDialog.Show(Info);
    public void AgreeButton() => Answer("同意", Info.Accept);
    public void RefucedButton() => Answer("拒绝", Info.Refuce);

    /// <summary>
    /// Both buttons share this path: the word fills the question and the success message, and the
    /// delegate sends the answer only after the player agrees.
    /// </summary>
    void Answer(string word, Action<Action<GuildOperationState>> answer) =>
        NoticeTip.Show(new($"是否{word}“{Label.Escape(Info.GetNickName())}”的入会申请？", () => answer(state =>
        {
            if (GuildCallBackMsg.Passes(state)) TextTip.Show($"已{word}申请");
            if (IsDestroyed) return;
            // Runs after a failure too, since the request may turn out to be gone.
            RefreshData();
            Node.GetAbove<GuildApplyRecordDialog>()!.sign.Show(Info.TargetGuild);
        })));
}
