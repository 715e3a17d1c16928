/*
 * Asks for consent before several dispatch teams leave together. `Show` puts the plan and the
 * callback into the dialog, `SetData` builds rows, warning, window height and total cost from that
 * plan, and `Send` closes and runs the callback. Nothing is sent from here: the caller starts the
 * tasks once the player agrees.
 */
namespace GameUI;

/// <summary>Asks whether all of these may go, shows their faces, and says whose teams lose them unless they can fight meanwhile.</summary>
public sealed class SendAllDialog : DialogUI
{
    const float Frame = 210, RowHeight = 54;

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_SendAll, [BackGround, "UI/Dialog/ImmortalTask/SendAllDialog"]);

    List<PlannedTeam> plan = [];
    Action? onAgreed;

    public UiRect window = null!;
    public PlannedTeamRow[] rows = [];
    public Label labTeams = null!, labCost = null!;

    public static void Show(List<PlannedTeam> plan, Action onAgreed) => UI.Dialog.ShowUI<SendAllDialog>(ThisInfo, dialog =>
    {
        dialog.plan = plan;
        dialog.onAgreed = onAgreed;
    });

    public override void SetData()
    {
        // A single task that keeps its heroes from fights is enough to bring up the search for
        // teams that miss them.
        bool canFight = !plan.Exists(static team => team.Task.KeepsFromFights);
        string modes = canFight ? "" : string.Join('、', ModesThatMiss([.. plan.SelectMany(static team => team.Heroes)]));
        bool isMissed = modes != "";
        labTeams.SetShown(isMissed);
        labTeams.Text = $"这些地方的队伍会暂时缺人：{modes}";
        // Grows by one row per team and one more for the warning: three teams give 210 + 54 * 3 =
        // 372, or 426 with it.
        window.Size = window.Size with { Y = Frame + RowHeight * (plan.Count + (isMissed ? 1 : 0)) };
        rows.ShowEach(plan, static (row, team) => row.SetData(team));
        string question = $"派出{plan.Count}队人手，共消耗{plan.Sum(static team => team.Task.StaminaCost)}点体力？";
        labCost.Text = canFight ? $"这些差事不误出战。{question}" : question;
    }

    public override void Renew() => CloseScreen(); // these tasks have gone with their day

    public void Send()
    {
        // The dialog closes before the callback, which may already redraw the page.
        CloseScreen();
        onAgreed?.Invoke();
    }

    /// <summary>
    /// A mode is named once, however many of its teams lose a hero. Empty team slots are null and
    /// are passed over.
    /// </summary>
    static IEnumerable<string> ModesThatMiss(List<HeroInfo> heroes) =>
        Client.Ins.Modules.OfType<ITeamKeeper>()
            .Where(keeper => keeper.TeamsOfToday.Any(team => team is not null && heroes.Exists(hero => team.IsInTeam(hero.Data.ID))))
            .Select(static keeper => keeper.GetFunc()!.DisplayName);
}

/// <summary>A task and who would go on it.</summary>
public sealed class PlannedTeamRow : Component
{
    public Label labTitle = null!, labTime = null!;
    public HeroFace[] faces = [];

    public void SetData(PlannedTeam team)
    {
        labTitle.Text = team.Task.Data.Title;
        // For a task that hasn't begun, `SecondsLeft` is its full duration: 90 minutes give 5400
        // seconds.
        labTime.Text = CommonUtil.GetFullFormatTime(team.Task.SecondsLeft);
        faces.ShowHeroes(team.Heroes);
    }
}
