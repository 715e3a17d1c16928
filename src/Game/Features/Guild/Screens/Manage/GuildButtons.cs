/*
 * Holds the buttons that act on the player's guild, so that any screen can carry them. The base
 * class hooks the click, checks for a guild and for a high enough post, and only then calls Press.
 * The officers' buttons just open a dialog, while those for leaving, dismissing and claiming the
 * lead ask first and act on a yes.
 */
using static GameUI.GuildCallBackMsg;

namespace GameUI;

/// <summary>Goes on a button that does something with the player's guild: <c>+ GuildExitButton</c>.</summary>
public abstract class GuildButton : Component
{
    protected static string Guild => GuildToasts.Guild;

    /// <summary>The lowest post for which it works.</summary>
    protected virtual GuildDuty Lowest => GuildDuty.None;

    /// <summary>
    /// Called only with the player's current guild and a post no lower than Lowest, so overrides
    /// needn't check either.
    /// </summary>
    protected abstract void Press(GuildInfo guild);

    /// <summary>What the player loses with the guild, as further lines of the question before.</summary>
    protected static string LostWith(GuildInfo guild)
    {
        // Each warning brings its own line break, so none, one or both can follow the question.
        // The pattern also fails when there is no fight at all.
        string lost = guild.GuildAcrossFight is { CanEnter: true, IsOver: false } ? $"\n今天{GuildAcrossBoard.FightName}的报名会一并作废。" : "";
        return Client.GuildActivity.GuildNotifyMark ? $"{lost}\n活跃里还有没开的箱子，带不走。" : lost;
    }

    /// <summary>
    /// The guild is looked up at each click, not kept, so a guild lost or joined since counts at
    /// once. Posts are compared as enum values, which must therefore rise with rank.
    /// </summary>
    protected override void OnCreate() => Get<Button>()!.Clicked.Add(() =>
    {
        if (Client.Me.Guild is not { } guild) ShowCallBack(GuildOperationState.NotInGuild);
        else if (guild.MyDuty < Lowest) TextTip.Show("需要更高权限");
        else Press(guild);
    });

    // A red dot on such a button tells of requests to join.
    protected override void OnEnable() => Get<CommonRedPoint>()?.SetData(Client.Guild.NewRequestMark);
}

/// <summary>
/// The subclass passes the dialog's Show method, and Press leaves the guild aside because these
/// dialogs read it themselves.
/// </summary>
public abstract class GuildOfficerButton(Action show) : GuildButton
{
    protected override GuildDuty Lowest => GuildDuty.Elder;
    protected override void Press(GuildInfo guild) => show();
}

public sealed class GuildMemberButton() : GuildOfficerButton(GuildMemberManageDialog.Show);
public sealed class GuildRequestListButton() : GuildOfficerButton(GuildApplyRecordDialog.Show);
public sealed class GuildOptionButton() : GuildOfficerButton(GuildOptionDialog.Show);
public sealed class GuildChangeNoticeButton() : GuildOfficerButton(GuildModifyAnnDialog.Show);

public sealed class GuildManageButton : GuildButton
{
    protected override void Press(GuildInfo guild) => GuildManageDialog.Show();
}

public sealed class GuildExitButton : GuildButton
{
    protected override void Press(GuildInfo guild) => NoticeTip.Show(
        NoticeTipData.Loss($"是否确认退出{Guild}？{LostWith(guild)}", () => guild.Leave(Then($"退出{Guild}成功"))));
}

public sealed class GuildDismissButton : GuildButton
{
    protected override GuildDuty Lowest => GuildDuty.TempMaster;

    protected override void Press(GuildInfo guild)
    {
        // Checked before the question, so the player isn't asked to confirm what would be refused.
        if (Passes(guild.GetDismissState())) NoticeTip.Show(
            NoticeTipData.Loss($"是否确认解散{Guild}？{LostWith(guild)}", () => guild.Dismiss(Then($"{Guild}解散成功！")), "解散"));
    }
}

public sealed class GuildRequestMasterButton : GuildButton
{
    protected override void Press(GuildInfo guild)
    {
        int cost = Client.Guild.ApplyMasterCost;
        // These two states get messages of their own, with the days or the cost in them, and must
        // come before Passes, which deals with the remaining ones.
        if (guild.ApplyMasterState == GuildOperationState.MasterIsActive) TextTip.Show($"帮主连续{Client.Guild.NotOnline}天未上线才能申请");
        else if (guild.ApplyMasterState == GuildOperationState.NoGem) GameUIInterface.ShowNoGemTip("申请帮主", cost);
        else if (Passes(guild.ApplyMasterState))
        {
            // The button needs a dialog above it. That dialog closes before the question opens, so
            // saying no doesn't lead back to it.
            Node.GetAbove<DialogUI>()!.CloseScreen();
            NoticeTip.Show(NoticeTipData.Price($"是否花费{cost}元宝申请成为帮主？", () => guild.ApplytoMaster(Then("恭喜您已成为新任帮主", GuildBoard.Show))));
        }
    }
}
