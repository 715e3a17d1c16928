namespace GameUI;

/// <summary>
/// The screen on which players put a team together, for every kind of fight. What differs is a <see cref="Preparation"/>.
/// </summary>
public sealed class FightPrepareBoard : TeamEditor
{
    const float ClosesEarlier = 0.2f; // than the server's own limit
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Menu_FightPrepare, [MenuBackground, "UI/Dialog/Adventure/FightPrepareBoard"])
        {
            SortIndex = 0
        };

    Preparation preparation = null!;
    bool isConfirming;

    public Label labGoal = null!, remainTime = null!, labLastPosLevel = null!, labPetLock = null!;
    public Node goLastPosLock = null!, goGoal = null!;
    public PotionOffer potions = null!;

    /// <summary>What <see cref="Show()"/> opens it for: unless somebody says otherwise, what it was opened for last.</summary>
    public static FightPrepareClass FightClass { get; set; }

    public static FightPrepareBoard? instance => UI.Dialog.GetBaseUI<FightPrepareBoard>(ThisInfo.Type);

    /// <summary>What the button says that confirms the team.</summary>
    public static string ConfirmText => Kept.Preparation.ConfirmText;

    public override FightPrepareClass Class => preparation.Class;

    protected override string NoHeroText => preparation.NoHeroText;
    protected override string NoPetText => preparation.TakesPets ? base.NoPetText : "宠物不上阵";

    static Memory Kept => UI.Dialog.Remember<Memory>();

    public static void Show() => Show(FightClass);

    public static void Show(FightPrepareClass fightClass) => Show(Preparation.Of(fightClass));

    public static void Show(Preparation preparation)
    {
        FightClass = preparation.Class;
        Kept.Preparation = preparation;
        Kept.Team = null;
        Kept.Since = RealTime.time;
        UI.Dialog.ShowUI<FightPrepareBoard>(ThisInfo);
    }

    public override void SetData()
    {
        preparation = Kept.Preparation;
        labGoal.Text = preparation.Goal;
        goGoal.Active = preparation.Goal != "";
        remainTime.SetShown(preparation.TimeLimit is not null);
        goLastPosLock.Active = IsLastPlaceLocked;
        labLastPosLevel.Text = $"{Client.Game.LastTeamPosUnlockLevel}级解锁";
        Offer();
        bool isNew = Kept.Team is null;
        var team = Kept.Team ??= preparation.OpenTeam();
        LetOthersStandIn(team, preparation.Volunteers);
        Edit(team, isNew && (team.ActualCount == 0 || preparation.FillsGaps) ? preparation.Volunteers : null);
    }

    /// <summary>Whoever has been fed meanwhile may be strong enough now.</summary>
    public override void Renew()
    {
        base.Renew();
        if (!preparation.Heroes.TrueForAll(IsOffered)) Offer();
    }

    public override void CheckTeamHeros()
    {
        base.CheckTeamHeros();
        potions.Refresh(TeamInfo);
    }

    /// <param name="isGuiding">Whether the guide for new players presses, for whom a level's checks are passed over.</param>
    public void SaveTeam(bool isGuiding)
    {
        if (isConfirming) return;
        if (PlacedHeroes == 0) TextTip.Show("请先设置出战阵容！");
        else if (!Preparation.AreAllHere(TeamInfo) || !preparation.Check(TeamInfo, isGuiding)) return;
        else if (CouldTakeMore) FightNoticeTip.Show(new("还有英雄可以加入出战阵容，是否继续？", 2, "继续", "取消", Confirm, null));
        else Confirm();
    }

    public void CancelPrepare() => preparation.Cancel(base.CloseScreen);

    public override void CloseScreen() => CancelPrepare();

    protected override void OnFrame()
    {
        if (preparation?.TimeLimit is not { } limit || isConfirming) return;
        double left = limit - (RealTime.time - Kept.Since);
        remainTime.Text = $"{left:###0}秒";
        if (left > ClosesEarlier) return;
        TextTip.Show("超出准备时间，自动退出！");
        Enabled = false;
        ModDataPack.Unasked(base.CloseScreen);
    }

    bool CouldTakeMore => !Client.Game.heroTipShow && HasRoom && PlacedHeroes < preparation.UsableHeroes;

    void Offer()
    {
        Offer(preparation.Heroes, preparation.TakesPets ? preparation.Pets : []);
        if (preparation.TakesPets) return;
        goPetLock.Active = true;
        labPetLock.Text = NoPetText;
    }

    void Confirm()
    {
        if (isConfirming || IsDestroyed) return;
        isConfirming = true;
        preparation.NoteWhoComesBack(TeamInfo);
        preparation.Confirm(TeamInfo, isOver =>
        {
            isConfirming = false;
            if (isOver) base.CloseScreen();
        });
    }

    // The board is made anew when the player comes back to it from another menu.
    sealed class Memory
    {
        public Preparation Preparation = null!;
        public TeamInfo? Team;
        public double Since;
    }
}
