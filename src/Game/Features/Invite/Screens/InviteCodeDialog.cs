/*
 * Shows the player's own invitation code for copying and takes the code of whoever invited them.
 * Both halves draw on Client.Invite, whose state may still be unknown when the dialog opens, so
 * ShowState draws what is there at once and again after each answer.
 */
namespace GameUI;

/// <summary>The two halves of a tally: the player's own code, and the one that somebody gave them.</summary>
public sealed class InviteCodeDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_InviteCode, [BackGround, "UI/Dialog/Player/InviteCodeDialog"]);

    public Label myCode = null!, txtMyReward = null!, txtReward = null!;
    public TextField inputCode = null!;
    public Node goInput = null!, goInvited = null!;

    public static void Show() => UI.Dialog.ShowUI<InviteCodeDialog>(ThisInfo);

    public override void SetData()
    {
        txtMyReward.Text = $"每来一位，你得{Setting("InviterGems")}元宝，最多{Setting("MostRewarded")}位。";
        txtReward.Text = $"填上引路人的邀请码，得{Setting("GuestGems")}元宝。";
        ShowState();
        Client.Invite.GetState(_ => ShowState());

        static int Setting(string name) => Client.System.GetMiscValue<int>($"Invite.{name}");
    }

    public void CopyCode()
    {
        // The label stays empty until the code is known, and then there is nothing to copy.
        if (myCode.Text == "") return;
        SDKManager.CopeToClipboard(myCode.Text);
        TextTip.Show("已复制");
    }

    public void SendCode()
    {
        // Trimmed first, so blanks alone count as no code.
        if (inputCode.Text.Trim() is not { Length: > 0 } code) TextTip.Show("请输入邀请码");
        else Client.Invite.GetState(isKnown => // which may not have come when the dialog opened
        {
            if (isKnown) Client.Invite.UseInviteCode(code, ShowOutcome);
        });
    }

    void ShowOutcome(bool isDone)
    {
        if (isDone) Client.DataPack.AddCallBack(static _ => TextTip.Show("成功兑换邀请码")); // after the mail's own toast
        ShowState();
    }

    void ShowState()
    {
        // It also runs as the end of requests, which may outlast the dialog.
        if (IsDestroyed) return;
        myCode.Text = Client.Invite.MyInviteCode ?? "";
        goInput.Active = !Client.Invite.IsInvited;
        goInvited.Active = Client.Invite.IsInvited;
    }
}
