/*
 * Edits the teams of a match one after another and hands them to the server, for the defence or
 * for a fight. Show fetches the saved teams, puts them with the rival into Draft and opens the
 * board, which reads all from there. OnNextClick walks through the teams and saves at the last
 * one. Against a rival, a successful save leads on into the battle; for the defence it closes the
 * board.
 */
namespace GameUI;

/// <summary>
/// Puts all the teams of a match together, one at a time: those that defend, or those that meet a rival's. It edits copies, which count
/// once the server has them.
/// </summary>
public sealed partial class PinnacleArenaPrepareBoard : TeamEditor
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_PinnacleArenaPrepare,
        [MenuBackground, "UI/Dialog/PinnacleArena/PinnacleArenaPrepareBoard"]) { SortIndex = 0 };

    /// <summary>
    /// Holds back a second save until the first is answered, so each way out of Save has to clear
    /// it.
    /// </summary>
    bool isSaving;

    /// <summary>A <see cref="PinnacleArenaTeamListTag"/> for each team that a match can have.</summary>
    public TabBar teamListItems = null!;

    public Label nextBtnText = null!, enemyText = null!, labEnemyPower = null!;

    /// <summary>Shown only against a rival, and only without one.</summary>
    public Node prepareEnemys = null!, goDefence = null!;

    public CommonPlayerIcon enemyIcon = null!;
    public PinnacleTeamFaces enemyHeroItems = null!;
    public WardrobeOffer wardrobe = null!;

    public static PinnacleArenaPrepareBoard? instance => UI.Dialog.GetBaseUI<PinnacleArenaPrepareBoard>(ThisInfo.Type);

    public IReadOnlyList<TeamInfo> myTeams => Draft.Teams;

    /// <summary>Which of them is shown.</summary>
    public int curIndex => teamListItems.Current;

    public override FightPrepareClass Class => FightPrepareClass.PinnacleArena;

    static ModPinnacleArena Arena => Client.PinnacleArena;
    /// <summary>
    /// Kept by the dialog system and not by the board, so Show can fill it before the board exists.
    /// </summary>
    static Memory Draft => UI.Dialog.Remember<Memory>();
    bool IsLastTeam => curIndex + 1 == myTeams.Count;

    /// <param name="rival">Null for the defence.</param>
    public static void Show(PinnacleArenaEnemy? rival)
    {
        if (rival is null) Arena.GetDefenceTeam(Open);
        else Arena.GetDefaultTeam(Open);

        void Open(bool isFetched)
        {
            if (!isFetched) return;
            Draft.Rival = rival;
            // Draft must be complete before ShowUI, since SetData reads both teams and rival from
            // it.
            Draft.Teams = rival is null ? ModPinnacleArena.CopyTeams(Arena.DefenceTeam, Arena.NowTeamNumber) : Arena.DefaultTeam(rival);
            UI.Dialog.ShowUI<PinnacleArenaPrepareBoard>(ThisInfo);
        }
    }

    public override void SetData()
    {
        var idle = Preparation.StrongestFirst(Client.Me.GetMyHeros().Where(hero => TeamOf(hero) < 0));
        foreach (var team in myTeams) LetOthersStandIn(team, idle);
        prepareEnemys.Active = Draft.Rival is not null;
        goDefence.Active = Draft.Rival is null;
        if (Draft.Rival is { } rival) enemyIcon.SetData(rival);
        Offer(Client.Me.GetMyHeros(), Client.Pet.GetPetList(static pet => pet.Status != PetStatus.Wild));
        // The tab may still point past the end after a match with more teams: index 6 with three
        // teams becomes 2.
        ShowCurrentTeam(Math.Min(curIndex, myTeams.Count - 1));
        wardrobe.Refresh();
    }

    public void ChooseTeam(int index)
    {
        if (!inMove) ShowCurrentTeam(index);
    }

    public void OnNextClick()
    {
        // Checks run in order: no icon may be moving, and any team but the last just leads to the
        // next. At the last, each team needs a leader and its members must be available before
        // anything is saved.
        if (inMove) TextTip.Show("你点的太快了，英雄还没站稳呢");
        else if (!IsLastTeam) ShowCurrentTeam(curIndex + 1);
        else if (myTeams.FirstOrDefault(static team => team.Leader is null) is { } lacking)
            TextTip.Show(lacking.ActualCount < 1 ? "每个队伍至少出战一名英雄" : "请先设置出战阵容");
        else if (Preparation.AreAllHere(myTeams) && !isSaving) Save();
    }

    public void BtnClear()
    {
        // Looks at all teams, since clearing empties all of them and not just the one on show.
        if (myTeams.All(static team => team.ActualCount == 0)) TextTip.Show("当前阵容无英雄");
        else NoticeTip.Show(NoticeTipData.Loss("是否清空当前阵容？", ClearMyTeam, "清空"));
    }

    public override void CheckTeamHeros()
    {
        base.CheckTeamHeros();
        // There are tags for the largest match. Those beyond the present teams get null, which
        // hides them.
        foreach (var (index, tag) in teamListItems.Node.Children.Index())
            tag.Get<PinnacleArenaTeamListTag>()!.SetData(index, myTeams.ElementAtOrDefault(index));
    }

    void ShowCurrentTeam(int index)
    {
        // Comes first, because IsLastTeam and with it the button's text depend on curIndex.
        teamListItems.Current = index;
        nextBtnText.Text = !IsLastTeam ? "下一队" : Draft.Rival is null ? "保存" : "开始战斗";
        // Skipped for the defence. A rival must have a team at each index that the player can
        // reach.
        if (Draft.Rival?.TeamInfos[index] is { } opposite)
        {
            enemyText.Text = $"{index + 1}队";
            labEnemyPower.Text = FormattableString.Invariant($"战力 {opposite.TotalBattlePoint:N0}");
            enemyHeroItems.SetData(opposite);
        }
        Edit(myTeams[index]);
    }

    void ClearMyTeam()
    {
        // The answer to the question may come after the board has closed.
        if (IsDestroyed) return;
        Draft.Teams = ModPinnacleArena.CopyTeams(null, myTeams.Count);
        // The editor still holds a team of the old list and has to be given one of the new.
        ShowCurrentTeam(curIndex);
    }

    // Who stands there now fights, whatever is edited while the reply is on its way.
    void Save()
    {
        var teams = ModPinnacleArena.CopyTeams(myTeams, myTeams.Count);
        isSaving = true;
        if (Draft.Rival is not { } rival) Arena.SetDefenceTeam(myTeams, OnDefenceSaved);
        else Arena.SetDefaultTeam(myTeams, isSaved =>
        {
            // The battle starts only if the teams were saved and the board is still open. isSaving
            // stays set until StartBattle reports back, so further clicks can't start a second
            // one.
            if (isSaved && !IsDestroyed) Preparation.StartBattle(onDone => Arena.StartGame(teams, rival, onDone), _ => isSaving = false);
            else isSaving = false;
        });
    }

    void OnDefenceSaved(bool isSaved)
    {
        // Cleared before the failure is sorted out, so the player can try again.
        isSaving = false;
        if (!isSaved) return;
        TextTip.Show("设置成功");
        if (!IsDestroyed) CloseScreen();
    }

    /// <summary>
    /// Rival decides what the board is for: null means the defence. Show sets both fields together.
    /// </summary>
    sealed class Memory
    {
        public List<TeamInfo> Teams = [];
        public PinnacleArenaEnemy? Rival;
    }
}
