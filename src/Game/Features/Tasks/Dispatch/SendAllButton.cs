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
        Node.Active = !tasks().Any(static task => task.CanGetReward) && Plan().Count >= Several;
    }

    public void SendAll()
    {
        var plan = Plan();
        int stamina = plan.Sum(static journey => journey.Task.StaminaCost);
        NoticeTip.Show(NoticeTipData.Price($"派出{plan.Count}队人手，共消耗{stamina}点体力？", () => SendNext(plan), "派出"));
    }

    /// <summary>Nobody goes twice, and the stamina has to last for all.</summary>
    Queue<(DispatchInfo Task, List<HeroInfo> Heroes)> Plan()
    {
        var plan = new Queue<(DispatchInfo, List<HeroInfo>)>();
        var away = new HashSet<HeroInfo>();
        int stamina = Client.Me.Stamina.NowValue;
        foreach (var task in tasks().Where(static task => task.StartTime == 0))
        {
            var volunteers = DispatchPreparation.VolunteersFor(task, away);
            if (volunteers.Count == 0 || task.StaminaCost > stamina) continue;
            plan.Enqueue((task, volunteers));
            away.UnionWith(volunteers);
            stamina -= task.StaminaCost;
        }
        return plan;
    }

    void SendNext(Queue<(DispatchInfo Task, List<HeroInfo> Heroes)> plan)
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
