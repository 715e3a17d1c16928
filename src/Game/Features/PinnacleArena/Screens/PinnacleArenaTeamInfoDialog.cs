/*
 * Shows a rival's profile and their teams in order, some of them covered. Show hands the rival to
 * SetData as the dialog opens, and SetData wraps each team in a Line for the list.
 * PinnacleArenaTeamInfoItem then draws a row from its Line, and a Line without a team puts the
 * cover over the faces.
 */
namespace GameUI;

/// <summary>A rival with their teams; the last ones of a long match are a secret until the challenge.</summary>
public sealed class PinnacleArenaTeamInfoDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PinnacleArenaTeamInfo,
        [BackGround, "UI/Dialog/PinnacleArena/PinnacleArenaTeamInfoDialog"]);

    public Label txtBattlePower = null!, txtGuildName = null!, txtZone = null!, labRanking = null!;
    public CommonPlayerIcon playerIcon = null!;
    public CharacterRotate figure = null!;
    public LoopListContent loopListContent = null!;

    public static void Show(PinnacleArenaEnemy info) =>
        UI.Dialog.ShowUI<PinnacleArenaTeamInfoDialog>(ThisInfo, dialog => dialog.SetData(info));

    void SetData(PinnacleArenaEnemy info)
    {
        playerIcon.SetData(info);
        figure.ShowSingleHero(info.Figure);
        txtBattlePower.WriteLarge(info.BattlePoint);
        labRanking.Text = $"第{info.Ranking}名";
        txtZone.Text = Label.Escape(info.GetZoneName);
        txtGuildName.Text = info.GuildName is null or "" ? "未加入任何帮会" : Label.Escape(info.GuildName);
        // Seven teams show the first four and hide three; any other count shows the first three,
        // so five hide two and three hide none.
        int told = info.TeamInfos.Count == 7 ? 4 : 3;
        // The row expects an object that isn't null, so a secret team travels as a Line with a
        // null Team. It still takes up its row, which keeps the numbering and tells how many teams
        // there are.
        var lines = info.TeamInfos.Select((team, index) => new PinnacleArenaTeamInfoItem.Line(index < told ? team : null));
        loopListContent.setData(lines.ToList());
    }
}

/// <summary>
/// The index counts from 0 and the title from 1. Faces and cover are both set on each call, so a
/// row that is used again keeps nothing of the team before.
/// </summary>
public sealed class PinnacleArenaTeamInfoItem : BaseLoopListItem
{
    public Label teamTitle = null!;
    public PinnacleTeamFaces heros = null!;

    /// <summary>What covers a secret team.</summary>
    public Node emptys = null!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        var team = ((Line)data).Team;
        teamTitle.Text = $"第{CommonUtil.GetChineseNum(index + 1)}队：";
        emptys.Active = team is null;
        heros.SetData(team);
    }

    /// <param name="Team">Null for a secret one.</param>
    public sealed record Line(TeamInfo? Team);
}
