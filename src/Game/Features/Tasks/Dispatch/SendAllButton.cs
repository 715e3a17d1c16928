namespace GameUI;

/// <summary>
/// Sends those who are missed least on all tasks of a page that wait. It stands where rewards are taken, and is there once none are left
/// while several tasks can begin.
/// </summary>
public sealed class SendAllButton : Component
{
    const int Several = 2;

    Func<IEnumerable<DispatchInfo>> tasks = static () => [];
    Action? onDone;

    /// <param name="onDone">Shows the page anew.</param>
    public void Show(Func<IEnumerable<DispatchInfo>> tasks, Action onDone)
    {
        this.tasks = tasks;
        this.onDone = onDone;
        Node.Active = !tasks().Any(static task => task.CanGetReward) && tasks().Count(CanBegin) >= Several;
        if (Node.Active) ShowWhetherAnybodyGoes();
    }

    public void SendAll() => AwaitTeams(() =>
    {
        var plan = Plan();
        if (plan.Count > 0) SendAllDialog.Show(plan, () => SendNext(new(plan)));
        else TextTip.Show("其他英雄今天还要出战，请逐一派遣");
    });

    // The page shows it anew each second, and needn't ask each time.
    protected override void OnEnable() => ModDataPack.Unasked(() => AwaitTeams(ShowWhetherAnybodyGoes));

    // Also with heroes who have better things to do today: whoever presses is told so, where a button that is gone says nothing.
    static bool CanBegin(DispatchInfo task) =>
        task.StartTime == 0 && task.HasStamina && task.GetAvailableHeros().Count >= task.HeroCount;

    /// <summary>Goes on once it is known whose teams can still fight today.</summary>
    void AwaitTeams(Action goOn)
    {
        foreach (var keeper in Client.Ins.Modules.OfType<ITeamKeeper>()) keeper.FetchTeams();
        Client.DataPack.AddCallBack(_ => { if (!IsDestroyed) goOn(); });
    }

    void ShowWhetherAnybodyGoes() => this.SetGrey(Plan().Count == 0);

    /// <summary>Nobody goes twice, and the stamina has to last for all.</summary>
    List<PlannedTeam> Plan()
    {
        var plan = new List<PlannedTeam>();
        var away = new HashSet<HeroInfo>();
        int stamina = Client.Me.Stamina.NowValue;
        foreach (var task in tasks().Where(static task => task.StartTime == 0))
        {
            var volunteers = DispatchPreparation.VolunteersFor(task, away);
            if (volunteers.Count == 0 || task.StaminaCost > stamina) continue;
            plan.Add(new(task, volunteers));
            away.UnionWith(volunteers);
            stamina -= task.StaminaCost;
        }
        return plan;
    }

    void SendNext(Queue<PlannedTeam> plan)
    {
        if (plan.TryDequeue(out var next))
        {
            var team = new TeamInfo();
            foreach (var hero in next.Heroes) team.SetHero(hero, -1);
            next.Task.Start(team, _ => SendNext(plan));
        }
        else if (!IsDestroyed) onDone?.Invoke();
    }
}

/// <summary>Who would go on a task.</summary>
public sealed record PlannedTeam(DispatchInfo Task, List<HeroInfo> Heroes);
