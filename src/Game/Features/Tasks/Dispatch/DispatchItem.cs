/*
 * Shows one dispatch task as a card and lets the player choose the heroes it is sent with.
 * `SetItemData` binds a task to the card, and a timer then redraws what depends on the clock. The
 * team button opens the fight board with a `DispatchPreparation`, which offers the suitable
 * heroes, proposes volunteers, checks their number and finally calls `Start` on the task. The
 * other buttons claim, give up or hurry the task, the last two after a question. The rules
 * themselves stay in `DispatchInfo`, which checks again before it sends a request.
 */
namespace GameUI;

/// <summary>A task on which heroes are sent. It shows what is asked for while it waits, and who is away once it has begun.</summary>
public abstract class DispatchItem : Component
{
    const float TickSeconds = 0.8f, FacesInARow = 2.4f, FewestFaces = 3;

    public Picture imgIcon = null!, imgLand = null!;
    public Label txtTitle = null!, txtTime = null!, txtRequirement = null!, txtStamina = null!;
    public ProgressBar way = null!;
    public List<RewardListItem> Rewards = [];
    public List<HeroFace> Heros = [];
    public Node goTeam = null!, goFightButton = null!, goDoing = null!, goCompleted = null!;

    [NotASetting] public DispatchInfo? info { get; private set; }

    public virtual void SetItemData(DispatchInfo task)
    {
        info = task;
        Node.Name = LayoutParts.TextOf(task.Data.ID);
        imgIcon.Show(task.Data.Icon);
        imgLand.Image = AdventureLevelBoard.PictureOf(task.Data.LandID);
        txtTitle.Text = task.Data.Title;
        txtRequirement.Text = task.RequirementStr.Replace("，", "，\n");
        txtStamina.Write(task.StaminaCost);
        Rewards.ShowEach(task.RewardList, static (slot, reward) => slot.OnSetItemData(0, reward));
        Heros.ShowEach([.. task.Team.Heros.OfType<HeroInfo>()], static (face, hero) => face.SetData(hero.Data));
        // Shrinks the row of faces as the team grows: up to three heroes give 2.4 / 3 = 0.8, six
        // give 0.4.
        goTeam.Scale = new(FacesInARow / Math.Max(FewestFaces, task.Team.ActualCount));
        ShowState();
    }

    public void BtnSetTeam()
    {
        // Stamina is tested here to offer a purchase; `Start` tests it again, but would only
        // report false.
        if (info!.HasStamina) FightPrepareBoard.Show(new DispatchPreparation(info, Class));
        else NoticeTip.Show(new("体力不足，是否购买体力？", static () => StaminaDialog.Show()));
    }

    public void BtnGetReward() => info!.GetReward(RewardShower(info));

    public void BtnGiveUp()
    {
        // Held in a local because the card may be given another task while the question is open;
        // the answer must still concern the one asked about.
        var task = info!;
        NoticeTip.Show(NoticeTipData.Loss("立即结束任务将无法获得奖励并不返还所消耗体力，结束后该任务将不会消失，是否确定结束？", () =>
        {
            // `GiveUp` refuses a finished task without a word, so the player is told here.
            if (task.CanGetReward) TextTip.Show("任务已经完成，请领取奖励"); // while the question was open
            else task.GiveUp(isDone => { if (isDone && !IsDestroyed) UI.Dialog.Renew(); });
        }));
    }

    public void BtnFinishNow()
    {
        var task = info!;
        string green = UIData.StrColorBrightGreen;
        string end = UIData.StrColorEnd;
        // The price as it stands when asked. `FinishNow` works it out again from the seconds left,
        // so waiting at the question doesn't raise it.
        int cost = task.FinishNowCost;
        if (Client.Me.Gem.Amount < cost) GameUIInterface.ShowNoGemTip("立即完成任务", cost);
        else NoticeTip.Show(NoticeTipData.Price($"是否花费{green}{cost}元宝 {end}立即完成任务并获得所有奖励？", () => task.FinishNow(RewardShower(task))));
    }

    protected abstract FightPrepareClass Class { get; }

    /// <summary>
    /// Time alone turns a running task into a finished one, so the card has to keep looking.
    /// </summary>
    protected override void OnStart() => Every(TickSeconds, ShowState);

    // The dialog draws its tasks anew when the rewards are closed.
    static Action<bool, List<RewardItemInfo>?> RewardShower(DispatchInfo task)
    {
        string title = task.Data.Title; // once it is paid, another may have taken its place
        return (isDone, rewards) => { if (isDone) GetItemDialog.Show(title, rewards!); };
    }

    void ShowState()
    {
        if (info is null) return;
        txtTime.Text = info.LeftTimeStr;
        // A task of 60 minutes with 900 seconds left gives 1 - 900 / 3600 = 0.75. While it waits,
        // `SecondsLeft` is the whole duration and the bar is empty.
        way.Value = 1 - info.SecondsLeft / (60f * info.Data.Duration);
        goFightButton.Active = txtRequirement.Node.Active = info.StartTime == 0;
        goTeam.Active = info.StartTime != 0;
        goDoing.Active = info.IsUnderWay;
        goCompleted.Active = info.CanGetReward;
    }
}

/// <summary>The heroes to send on such a task.</summary>
public sealed class DispatchPreparation(DispatchInfo task, FightPrepareClass kind) : Preparation
{
    public override FightPrepareClass Class => kind;
    public override string Goal => $"{task.Data.Title} · 至少{task.HeroCount}人";
    public override string ConfirmText => "开始任务";
    public override List<HeroInfo> Heroes => task.GetAvailableHeros();
    public override bool TakesPets => false;

    public override TeamInfo MakeTeam() => CopyOf(task.Team);

    public override IEnumerable<HeroInfo> Volunteers => VolunteersFor(task, []);

    /// <summary>
    /// As many as it takes of those who are missed least, or nobody. From fights the campaign's team is never kept, and whoever has others
    /// before them today is kept last.
    /// </summary>
    public static List<HeroInfo> VolunteersFor(DispatchInfo task, IReadOnlyCollection<HeroInfo> busy)
    {
        // `busy` holds heroes already planned for other tasks in the same round, so nobody is
        // chosen twice.
        var free = StrongestFirst(task.GetAvailableHeros().Except(busy));
        if (task.KeepsFromFights)
        {
            var keepers = Client.Ins.Modules.OfType<ITeamKeeper>();
            var teams = keepers.SelectMany(static keeper => keeper.TeamsOfToday).OfType<TeamInfo>().ToList();
            // The sort is stable, so strength still decides among heroes with equally many teams.
            // If A is in two teams, C in one and B and D in none, the order is A, C, B, D, and a
            // task for two takes B and D from the end.
            free = free.Where(static hero => !Client.Campaign.Team.IsInTeam(hero.Data.ID))
                .OrderByDescending(hero => teams.Count(team => team.IsInTeam(hero.Data.ID)));
        }
        var volunteers = free.TakeLast(task.HeroCount).ToList();
        // All or nobody: two found for a task that needs three give an empty list, which
        // `SendAllButton` takes as a sign to skip the task.
        return volunteers.Count < task.HeroCount ? [] : volunteers;
    }

    public override bool Check(TeamInfo team, bool isGuiding)
    {
        // Only the number is checked, as type, level and absence were already sifted in
        // `GetAvailableHeros`.
        if (team.ActualCount >= task.HeroCount) return true;
        TextTip.Show($"上阵人数不低于 {UIData.StrColorOrange}{task.HeroCount}{UIData.StrColorEnd} 人");
        return false;
    }

    /// <summary>
    /// `Start` keeps the object it is given as the task's own `Team`, so it isn't handed the
    /// board's team itself.
    /// </summary>
    public override void Confirm(TeamInfo team, Action<bool> onDone) => task.Start(CopyOf(team), onDone);
}
