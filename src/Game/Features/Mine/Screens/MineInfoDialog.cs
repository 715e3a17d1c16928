/*
 * Shows the mine in Client.Mine.CurrentMine, which Show sets before opening because info reads it
 * everywhere. SetData paints the kind, the buttons and the holder, while ShowState repaints each
 * second what depends on the clock. LookAgain asks for the mine's team and then paints everything
 * anew; it runs on return from another screen and before the player gives up a mine for this one.
 */
namespace GameUI;

/// <summary>One mine with those who defend it, and what the player can do about it.</summary>
public sealed partial class MineInfoDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_MineInfo, [BackGround, "UI/Dialog/Mine/MineInfoDialog"]);

    public MineKind mineData = null!;
    public Node goPlayerInfo = null!, goRobbery = null!;
    public CommonPlayerIcon playerIcon = null!;
    public CommonHeroIconBase[] teamHeros = [];
    public Label txtServer = null!, txtGuildName = null!, txtPower = null!, txtTerms = null!;
    public Label txtRemainTimes = null!, txtRobTip = null!, txtRobCount = null!, txtOtherTip = null!;
    public Picture btnAttack = null!, btnOccupy = null!, btnAbandon = null!, btnChangeTeam = null!;

    static ModMine Mines => Client.Mine;
    static MineInfo info => Mines.CurrentMine!;

    public static void Show(MineInfo mine)
    {
        Mines.CurrentMine = mine;
        UI.Dialog.ShowUI<MineInfoDialog>(ThisInfo);
    }

    public override void SetData()
    {
        mineData.SetData(info.Data);
        // Seconds become hours with at most one decimal: 5400 gives 1.5 and 7200 gives 2.
        txtTerms.Text = $"可开采{info.Data.OwnTime / 3600f:0.#}小时";
        SetButton();
        SetPlayers();
        ShowState();
    }

    // Much may have happened to the mine while a team was put together.
    public override void ResumeUI()
    {
        base.ResumeUI();
        SetData();
        LookAgain();
    }

    protected override void OnCreate() => this.EachSecond(ShowState);

    void LookAgain(Action? thenAsk = null) => info.GetTeam(isDone =>
    {
        // The answer may come after the dialog is gone; then nothing is painted and the waiting
        // step is dropped.
        if (IsDestroyed) return;
        SetData();
        // The repaint above happens after a failure too, but the next step only runs on a
        // successful answer.
        if (isDone) thenAsk?.Invoke();
    });

    void SetButton()
    {
        // Only a mine held by someone else can be robbed, whereas a free one can still be
        // occupied.
        btnAttack.SetShown(info is { IsOccupied: true, IsMyMine: false });
        btnOccupy.SetShown(!info.IsMyMine);
        btnAbandon.SetShown(info.IsMyMine);
        btnChangeTeam.SetShown(info.IsMyMine);
    }

    void SetPlayers()
    {
        goPlayerInfo.Active = info.IsOccupied;
        txtOtherTip.Node.Active = !info.IsOccupied;
        // Follows the attack button, so SetButton has to run before this method.
        goRobbery.Active = btnAttack.Node.Active;
        if (info.CurrentOwner is not { } owner) return;
        playerIcon.SetData(owner);
        txtServer.Text = Label.Escape(owner.ServerName);
        txtPower.Text = $"{info.Power:#,0}";
        txtGuildName.Text = owner.Guild is { } guild ? Label.Escape(guild.Name) : $"未加入{Client.FuncMgr.GetFunc("Guild")!.DisplayName}";
        teamHeros.ShowTeam(info.Defenders?.Heros);
    }

    // All of this follows the clock.
    void ShowState()
    {
        // Protection or a running fight greys both buttons; beyond that each has its own daily
        // limit, so one can be grey while the other isn't.
        bool isBarred = info.InSafeTime || info.IsLocked;
        btnAttack.SetGrey(isBarred || Mines.RemainAttackTimes < 1);
        btnOccupy.SetGrey(isBarred || Mines.RemainOccupyTimes < 1);
        txtRobTip.Text = $"已被抢夺{UIData.StrColorDarkGreen}{info.RobCount}{UIData.StrColorEnd}次，预计可夺资源：";
        txtRobCount.Text = $"{info.ExpectRobProfit}";
        // The first case that holds wins, so the remaining attempts appear only for another's or a
        // free mine that is open to a fight.
        txtRemainTimes.Text = info.InSafeTime ? $"剩余保护时间：{CommonUtil.GetFullFormatTime(info.RemainSafeTime)}"
            : info.IsLocked ? "该矿正在被抢夺，请稍后再来"
            : info.IsMyMine ? "占领新的矿之前需要丢弃这个矿"
            : $"剩余抢夺：{Mines.RemainAttackTimes}次，剩余占领：{Mines.RemainOccupyTimes}次";
    }
}
