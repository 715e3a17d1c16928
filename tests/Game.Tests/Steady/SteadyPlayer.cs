using Game.Tests.Battle;
using OrvPlugin.Pack.Socket;
using OrvPlugin.Tests;

namespace Game.Tests.Steady;

/// <summary>
/// Somebody who pays nothing and sits down three times a day. They follow the story, fight their battles for real, and put what they earn
/// into five heroes. All goes through the game's own modules and a realm of their own; time passes as they play.
/// </summary>
sealed class SteadyPlayer : IDisposable
{
    const float SecondsOfReplay = 30;

    static readonly TimeSpan[] sittings = [new(8, 0, 0), new(12, 10, 0), new(20, 0, 0)];

    readonly TestClock clock = new() { Time = new(2024, 1, 3, 7, 0, 0) }; // a Wednesday
    readonly Replaced replaced = new();
    readonly SignedInStage stage;
    readonly SteadyHabit[] habits;

    /// <summary>Each luck has other drops, other answers at the altar and other fights.</summary>
    public SteadyPlayer(int luck = 1)
    {
        foreach (string name in new[] { "ShowVictory", "ShowDefeat", "ShowTimeUp", "ExitGame" })
            replaced.Method(typeof(GameUIInterface), name, static _ => { });
        replaced.Method(typeof(GetItemDialog), "Show", static _ => { });
        stage = new(Account.New, clock: clock, luck: luck);
        habits =
        [
            new SteadyPresents(), new SteadyFriends(), new SteadyGuild(), new SteadyAltar(), new SteadyHeroes(), new SteadyGear(),
            new SteadyGrowth(), new SteadyErrands(), new SteadyStory(), new SteadyTrials(), new SteadyCampaign(), new SteadyArenas(),
            new SteadyTower(), new SteadyTravels(), new SteadyBosses(), new SteadyGuildFights(), new SteadyShops(), new SteadyPresents(),
            new SteadyHeroes(), new SteadyGear(),
        ];
        foreach (var habit in habits) habit.Player = this;
        MainUI.Show();
    }

    /// <summary>How many days have been played.</summary>
    public int Day { get; private set; }

    /// <summary>How often they have sat down.</summary>
    public int Sitting { get; private set; }

    /// <summary>Whether they won't be back before the next morning.</summary>
    public bool IsEvening => clock.Time.TimeOfDay >= sittings[^1];

    /// <summary>The minutes of battle on this day.</summary>
    public double Minutes { get; private set; }

    /// <summary>The battles fought out on this day, and how many of them were won.</summary>
    public int Battles { get; private set; }
    public int Wins { get; private set; }

    /// <summary>The heroes who fought on this day.</summary>
    public HashSet<int> Fighters { get; } = [];

    /// <summary>What this day held.</summary>
    public SteadyDiary Diary { get; private set; } = new();

    /// <summary>The seconds that the last battle took, and the share of its life that the team had at the end.</summary>
    public (double Seconds, double Life) LastBattle { get; private set; }

    /// <summary>How the battles of all days ended in each mode.</summary>
    public Dictionary<GameMode, (int Wins, int Losses)> Outcomes { get; } = [];

    public SteadyLedger Ledger { get; } = new();

    public T My<T>() where T : SteadyHabit => habits.OfType<T>().First();

    /// <summary>Does what belongs to another habit, on that one's account.</summary>
    public void Do(SteadyHabit habit) => Ledger.Book(habit.GetType().Name["Steady".Length..], habit.Act);

    public void PlayDay()
    {
        (Minutes, Battles, Wins) = (0, 0, 0);
        Fighters.Clear();
        Ledger.Spenders.Clear();
        var before = SteadyDiary.Now(this);
        var morning = clock.Time.Date.AddDays(Day == 0 ? 0 : 1);
        Day++;
        foreach (var time in sittings)
        {
            clock.Time = morning + time > clock.Time ? morning + time : clock.Time;
            NoticeTime();
            Sitting++;
            foreach (var habit in habits) Do(habit);
        }
        Ledger.Book("Immortals", My<SteadyErrands>().SendForTheNight);
        My<SteadyPresents>().NoteUndone();
        Diary = SteadyDiary.Now(this).Since(before);
    }

    /// <summary>Leaves the saved game in a folder, which can be played with it as XDG_DATA_HOME.</summary>
    public void Keep(string folder)
    {
        stage.Keep(Path.Combine(folder, "legend"));
        NoticeTime();
    }

    /// <summary>Fights a battle out. True for a win.</summary>
    /// <param name="presses">What the player does in each frame; without it they leave all to automatic.</param>
    public bool Fight(Action<Action<bool>> start, Action? presses = null)
    {
        bool isWon = false;
        PlayedLevel.Enter(() => start(Assert.True));
        GameEvent.Ins!.OnOutcome += won => isWon = won;
        PlayedLevel.Driver.AutoUseSkill = presses is null;
        PlayedLevel.Until(static () => PlayedLevel.Driver.gameIsOver, presses);
        stage.Run(3); // the outcome is reported after a moment
        LastBattle = (PlayedLevel.Driver.TotalTime, Game.Hero.Party.Average(static hero => hero.characterHealth.LifeFraction));
        Pass(LastBattle.Seconds);
        Fighters.UnionWith(Game.Hero.Party.Select(static hero => hero.c.heroInfo!.Data.ID).Where(static id => Client.Hero[id] is not null));
        Battles++;
        SteadyHabit.PressThroughBattle();
        if (isWon) Wins++;
        var (wins, losses) = Outcomes.GetValueOrDefault(Client.Game.Mode);
        Outcomes[Client.Game.Mode] = isWon ? (wins + 1, losses) : (wins, losses + 1);
        Leave();
        return isWon;
    }

    /// <summary>
    /// Wins a level again as well as before, without playing the battle: it holds no surprises any more. False when the realm refuses,
    /// for whom the last point of stamina may come a second later.
    /// </summary>
    public bool Replay(SweepableInfo level)
    {
        bool isGranted = false;
        using var noScene = new Replaced();
        foreach (string name in new[] { "LoadSceneAsync", "EnterGameScene" })
            noScene.Method(typeof(GameUIInterface), name, static _ => { });
        level.StartGame(answer => isGranted = answer);
        Settle();
        if (!isGranted) return false;
        Features.CampaignShortcuts.BeatEverybody();
        Client.Game.GameWin(level.ClearRank, true, Assert.True);
        Settle();
        Pass(SecondsOfReplay);
        Leave();
        return true;
    }

    /// <summary>Lets some time pass, as when somebody does something else meanwhile.</summary>
    public void Wait(double seconds)
    {
        clock.Time = clock.Time.AddSeconds(Math.Max(0, seconds));
        NoticeTime();
    }

    /// <summary>Sends all that waits and stays until every request has its answer.</summary>
    public static void Settle()
    {
        Client.DataPack.AddAllWait();
        World.Current.StepUntil(static () => !WebSocketPack.Ins.IsSending && Client.DataPack.FindPack(static _ => true) is null,
            static () => "a request has no answer", 0);
    }

    public void Dispose()
    {
        stage.Dispose();
        replaced.Dispose();
    }

    /// <summary>Goes back to the main screen.</summary>
    public void Leave()
    {
        Client.Game.CloseMap();
        UI.Dialog.ClearUI();
        MainUI.Show();
        Settle();
    }

    void Pass(double seconds)
    {
        clock.Time = clock.Time.AddSeconds(seconds);
        Minutes += seconds / 60;
    }

    // The game looks at the clock every few seconds.
    void NoticeTime()
    {
        stage.Run(4);
        Settle();
    }
}
