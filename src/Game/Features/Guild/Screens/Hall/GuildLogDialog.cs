/*
 * Shows the guild's event log: the button asks the guild for its entries, and an answer that
 * passes the check opens the dialog with them.
 */
namespace GameUI;

/// <summary>What has happened in the guild, day by day.</summary>
public sealed class GuildLogDialog : DayLogDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildLog, [BackGround, "UI/Dialog/Guild/GuildLogDialog"]);

    protected override SystemFunc Feature => Client.Guild.GetFunc();

    public static void Show(List<GuildLog> listLogs) => UI.Dialog.ShowUI<GuildLogDialog>(ThisInfo, dialog => dialog.SetListData(listLogs));
}

public sealed class ShowGuildLogButton : GuildButton
{
    protected override void Press(GuildInfo guild) => guild.GetEventLog(static (state, logs) =>
    {
        // The entries are read as present only once the state has passed.
        if (GuildCallBackMsg.Passes(state)) GuildLogDialog.Show(logs!);
    });
}
