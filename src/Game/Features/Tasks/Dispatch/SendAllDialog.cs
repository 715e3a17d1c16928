namespace GameUI;

/// <summary>Asks whether all of these may go, and shows their faces: who is away for hours doesn't fight.</summary>
public sealed class SendAllDialog : DialogUI
{
    const float Frame = 210, RowHeight = 54;

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_SendAll, [BackGround, "UI/Dialog/ImmortalTask/SendAllDialog"]);

    List<PlannedTeam> plan = [];
    Action? onAgreed;

    public UiRect window = null!;
    public PlannedTeamRow[] rows = [];
    public Label labCost = null!;

    public static void Show(List<PlannedTeam> plan, Action onAgreed) => UI.Dialog.ShowUI<SendAllDialog>(ThisInfo, dialog =>
    {
        dialog.plan = plan;
        dialog.onAgreed = onAgreed;
    });

    public override void SetData()
    {
        window.Size = window.Size with { Y = Frame + RowHeight * plan.Count };
        rows.ShowEach(plan, static (row, team) => row.SetData(team));
        labCost.Text = $"派出{plan.Count}队人手，共消耗{plan.Sum(static team => team.Task.StaminaCost)}点体力？";
    }

    public override void Renew() => CloseScreen(); // these tasks have gone with their day

    public void Send()
    {
        CloseScreen();
        onAgreed?.Invoke();
    }
}

/// <summary>A task and who would go on it.</summary>
public sealed class PlannedTeamRow : Component
{
    public Label labTitle = null!, labTime = null!;
    public HeroFace[] faces = [];

    public void SetData(PlannedTeam team)
    {
        labTitle.Text = team.Task.Data.Title;
        labTime.Text = CommonUtil.GetFullFormatTime(team.Task.SecondsLeft);
        faces.ShowHeroes(team.Heroes);
    }
}
