using Game.Tests.Tables;

namespace Game.Tests.Steady;

/// <summary>What a day held beside strength: without any of it a player has no reason to come back.</summary>
sealed record SteadyDiary
{
    static readonly string[] growth = ["Heroes", "Gear", "SpareStones", "Badges", "Mantras", "Artifacts", "Pets", "Mounts"];

    /// <summary>The tasks of the main story that were passed; waiting for a level or a day is none.</summary>
    public int Steps { get; private init; }

    /// <summary>The battles on the road and of the story that were lost.</summary>
    public int Lost { get; private init; }

    /// <summary>The kinds of growth in which something was raised.</summary>
    public int Grown { get; private init; }

    /// <summary>For how many days the gold that lies idle would last.</summary>
    public double IdleGold { get; private init; }

    /// <summary>The announced features that are open, and the requests that were sent.</summary>
    public int Features { get; private init; }
    public int Presses { get; private init; }

    /// <summary>The heroes who fought.</summary>
    public int Heroes { get; private init; }

    /// <summary>How far the player has come; the difference of two is a day.</summary>
    public static SteadyDiary Now(SteadyPlayer player) => new()
    {
        Steps = Client.MainTask.GetAllTaskData().TakeWhile(static task => task != Client.MainTask.CurTaskInfo.mTaskData)
            .Count(static task => task.GoalType is not ("PlayerLevel" or "TravelDay")),
        Lost = new[] { GameMode.Campaign, GameMode.TaskCampaign }.Sum(mode => player.Outcomes.GetValueOrDefault(mode).Losses),
        Grown = growth.Count(player.Ledger.Spenders.Contains),
        IdleGold = Client.Me.Gold.Amount
            / ShippedTables.All.Number("DailyIncome", "ADay", ("Level", Client.Me.Level.Level), ("ItemID", 10100)),
        Features = ShippedTables.All["SystemFunc"].Count(static row =>
            Convert.ToBoolean(row["IsNortify"]) && Client.FuncMgr.GetFunc((string)row["FuncName"]!)!.Unlocked),
        Presses = SteadyHabit.Presses,
        Heroes = player.Fighters.Count,
    };

    public SteadyDiary Since(SteadyDiary morning) => this with
    {
        Steps = Steps - morning.Steps, Lost = Lost - morning.Lost, Features = Features - morning.Features,
        Presses = Presses - morning.Presses,
    };
}
