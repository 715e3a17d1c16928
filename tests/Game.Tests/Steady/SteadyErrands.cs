namespace Game.Tests.Steady;

/// <summary>Runs the day's rings, and sends heroes away who aren't needed.</summary>
sealed class SteadyErrands : SteadyHabit
{
    static ModRingTask Rings => Client.RingTask;

    public override void Act()
    {
        if (IsOpen("RingTask")) Player.Ledger.Book("Rings", () => AtOnce(RunRings)); // the round goes on by itself
        if (IsOpen("ImmortalTask")) Player.Ledger.Book("Immortals", SendHeroes);
    }

    /// <summary>Fetches who is back, and sends others who don't fight.</summary>
    public void Send(IReadOnlyList<DispatchInfo> tasks)
    {
        AtOnce(() => { foreach (var task in tasks) if (task.CanGetReward) Ask(task.GetReward); });
        AtOnce(() => { foreach (var task in tasks) if (task.StartTime == 0) Start(task, SteadyHeroes.Five); });
    }

    /// <summary>Sends everybody who is left; the next battle comes in the morning.</summary>
    public void SendForTheNight()
    {
        if (!IsOpen("ImmortalTask") || !Ask(Client.ImmortalTask.UpdateInfo)) return;
        AtOnce(static () => { foreach (var task in Client.ImmortalTask.TaskInfoList) if (task.StartTime == 0) Start(task, []); });
    }

    /// <summary>Sends heroes on the shortest journey that takes them, even those who are needed.</summary>
    public static bool SendAnybody() => Ask(Client.ImmortalTask.UpdateInfo)
        && Client.ImmortalTask.TaskInfoList.Where(static task => task.StartTime == 0).OrderBy(static task => task.Data.Duration).ToList()
            .Exists(static task => Start(task, []));

    static bool Start(DispatchInfo task, IEnumerable<HeroInfo> needed)
    {
        var team = new TeamInfo();
        var idle = task.GetAvailableHeros().Except(needed).OrderBy(static hero => hero.BattlePoint);
        foreach (var hero in idle.Take(task.HeroCount)) team.SetHero(hero, -1);
        return task.HasStamina && team.ActualCount == task.HeroCount && Ask(onDone => task.Start(team, onDone));
    }

    void RunRings()
    {
        while (!Rings.IsUsedUp && Ask(Rings.RefreshInfo) && Rings.CurTaskInfo is { } next)
        {
            int before = Rings.RingTodayCount;
            if (!next.IsTaken && !Ask(next.StartTask)) return;
            var ring = Rings.CurTaskInfo!; // a ring that was taken is told anew
            if (ring.Data.IsTalkTask) Client.EventMgr.SendEvent(EventEnum.RingTask_Talk, []);
            else if (ring.Data.IsCollectionTask) Client.EventMgr.SendEvent(EventEnum.Ring_Task_Collection, []);
            else if (ring.HasDevoteItem) Ask(ring.Devote);
            SteadyPlayer.Settle();
            if (Rings.RingTodayCount == before && !Ask(onDone => ring.FinishNow(RingCurrency.Gold, onDone))) return;
            if (!Ask(Client.Scene.UseQuickShoe)) Player.Wait(60); // the way there
        }
    }

    void SendHeroes()
    {
        if (Ask(Client.ImmortalTask.UpdateInfo)) Send(Client.ImmortalTask.TaskInfoList);
    }
}
