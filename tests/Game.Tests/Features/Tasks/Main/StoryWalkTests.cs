/*
 * Walks a new account through the main story and checks that each task can be done, in the order
 * of the task table. WalkTo goes through that table and hands the current task to Do, which plays
 * talks, battles and level walls itself and passes the rest to Operate. Each step sends requests
 * to the realm and then runs the stage, so that the answers are in before the next step reads the
 * client. The clock, the replaced scene methods and the list of walls are shared by these helpers.
 * Other tests jump into the story with StoryShortcuts or only add up the tables.
 */
using Game.Tests.Tables;

namespace Game.Tests.Features;

/// <summary>
/// A new player does what the story asks and nothing else, with the realm's leave for every step. Battles are won without being played,
/// and ways aren't walked. Only where a task asks for a player level do the days of the table Pace pass, and bring it.
/// </summary>
public sealed class StoryWalkTests : IDisposable
{
    /// <summary>
    /// FirstEvening is a player level, not an hour: the first wall must lie above it, and Win tops
    /// up stamina only beyond it. The other two are item ids.
    /// </summary>
    const int FirstEvening = 10, Potion = 30400, Stamina = 20401;

    static readonly DateTime FirstDay = new(2024, 1, 3, 12, 0, 0);

    readonly Replaced replaced = new();
    readonly TestClock clock = new() { Time = FirstDay };
    readonly SignedInStage stage;
    /// <summary>
    /// The levels asked for by PlayerLevel tasks, in the order in which Do met them, so that
    /// walls[0] is the first.
    /// </summary>
    readonly List<int> walls = [];

    /// <summary>
    /// The scene methods are emptied before the stage is built, so that signing in already runs
    /// without them.
    /// </summary>
    public StoryWalkTests()
    {
        foreach (string name in new[] { "LoadSceneAsync", "EnterGameScene", "ShowVictory", "ExitGame" })
            replaced.Method(typeof(GameUIInterface), name, _ => { });
        replaced.Method(typeof(GetItemDialog), "Show", _ => { });
        stage = new(Account.New, clock: clock);
    }

    /// <summary>
    /// Read anew at each use, so a comparison made after the stage has run sees the task that the
    /// story has moved on to.
    /// </summary>
    static MainTaskInfo Current => Client.MainTask.CurTaskInfo;
    static HeroInfo Lead => Client.Me.GetMyHero(8001)!;

    [Fact]
    public void TheStoryLeadsThroughEveryLevelToItsEndAndAsksForNothingAheadOfThePace()
    {
        WalkTo(ModMainTask.VeteransTask);
        Assert.False(TaskInfoDialog.Ins!.hideObject.Active);
        // A ClearRank of 0 anywhere would mean that the walk had passed a normal level by.
        Assert.All(Client.Campaign.GetAllChapters(CampaignType.Normal).SelectMany(chapter => chapter.Campaigns.Values),
            level => Assert.NotEqual(0, level.ClearRank));
        Assert.True(walls[0] > FirstEvening, $"The first evening ends at a wall before level {walls[0]}");
        Assert.Equal(1, Client.Item[32104]!.MyInfo!.Amount);
    }

    [Fact]
    public void WhoeverHasDoneAheadWhatATaskAsksForGoesOnOrCanDoItAgain()
    {
        const string lastLesson = "25-2";
        // Kinds of goals that may still be open when everything before the last task has been
        // done. For any other kind the story must go on by itself.
        string[] neverAhead = ["TaskTalk", "TaskCampaignTalk", "TaskCollection", "PlayerLevel", "TravelDay"];
        WalkTo(lastLesson);
        // Uses up the rings first, so that the ring tasks are later met with none left.
        var tasks = Client.MainTask.GetAllTaskData();
        while (!Client.RingTask.IsUsedUp) Operate(tasks.First(static task => task.GoalType == "FinishRingTask"));
        Operate(Client.MainTask[lastLesson]!);
        // Brings the level, the victories and the rewards of the tasks from the current one up to
        // the last, which puts the player ahead of what the tasks ask for.
        StoryShortcuts.LeapTo(tasks[^1].ID);
        // Sets the story back to each task in turn. If it moves on, the task was recognised as
        // done and there is nothing more to check. If it stays, the goal must be one of neverAhead
        // and its checker must be enabled, so that it can be done again.
        Assert.All(tasks, task =>
        {
            StoryShortcuts.ComeTo(task.ID);
            RunOn();
            if (Current.mTaskData != task) return;
            Assert.Contains(task.GoalType, neverAhead);
            Assert.True(Current.TaskChecker!.Enabled);
        });
    }

    [Fact]
    public void WhoIsAheadOfTheDaysWaitsForOneOnly()
    {
        // The order of tasks is that of the table and not of the numbers: 52-5 comes after 52-13.
        const string lastNight = "52-13", battleAfterIt = "52-5";
        MainUI.Show();
        StoryShortcuts.ComeTo(lastNight);
        stage.Run();
        Assert.Equal(lastNight, Current.mTaskData!.ID);
        // One sign-in is enough to pass the night. The check before it shows that the story really
        // stood still until then.
        Await(() => Client.SignIn.SignIn((isDone, _, _) => Assert.True(isDone)));
        stage.Run();
        Assert.Equal(battleAfterIt, Current.mTaskData!.ID);
    }

    [Fact]
    public void WhoHasWonTheLevelBehindANightDoesNotWaitForIt()
    {
        const string wonAlready = "52-12", stillToBeWon = "52-13";
        MainUI.Show();
        // The level must be won before the story comes to the night, for the test is about a
        // victory that is already there. 52-12 is then passed without a sign-in, while 52-13
        // holds.
        CampaignShortcuts.WinUpTo(16008);
        StoryShortcuts.ComeTo(wonAlready);
        RunOn();
        Assert.Equal(stillToBeWon, Current.mTaskData!.ID);
    }

    [Fact]
    public void TheStoryKeepsToItsShareOfTheGoldThatComesOnceWithTheLevels()
    {
        int paid = Client.MainTask.GetAllTaskData().SelectMany(task => task.RewardList).Where(goods => goods.Data.ID == 10100)
            .Sum(goods => goods.Amount);
        // Sums the column Once over the gold rows of all levels, as the story's payments are
        // summed over all tasks.
        int once = ShippedTables.All["DailyIncome"].Where(row => Convert.ToInt32(row["ItemID"]) == 10100)
            .Sum(row => Convert.ToInt32(row["Once"]));
        // The cast keeps the fraction, which whole numbers would cut to 0. With 1,000,000 gold
        // coming once, the story may pay from 250,000 to 350,000.
        Assert.InRange((double)paid / once, 0.25, 0.35);
    }

    public void Dispose()
    {
        // The stage goes first, so that the replaced methods hold for as long as it can still call
        // them.
        stage.Dispose();
        replaced.Dispose();
    }

    /// <summary>
    /// Does the tasks up to the given one, which is reached but not done. Fails with the task and
    /// the player's level as soon as the story doesn't move on.
    /// </summary>
    void WalkTo(string end)
    {
        MainUI.Show();
        CampaignShortcuts.SaveTeam(8001);
        stage.Run();
        foreach (var task in Client.MainTask.GetAllTaskData().TakeWhile(task => task.ID != end))
        {
            if (task != Current.mTaskData) continue; // it was met when it began
            Do(task);
            RunOn();
            Assert.True(task != Current.mTaskData, $"Stuck at {task.ID} {task.Name} with level {Client.Me.Level.Level}");
        }
        Assert.Equal(end, Current.mTaskData!.ID);
    }

    /// <summary>
    /// Fulfils one task by its GoalType. It doesn't wait for the story to move on; WalkTo does that
    /// with RunOn.
    /// </summary>
    void Do(MainTaskData task)
    {
        switch (task.GoalType)
        {
            case "TaskTalk": HearOut(task); break;
            case "TaskCampaign": Win(Client.Campaign[int.Parse(task.GoalParam)]!); break;
            case "TaskCampaignTalk":
                HearOut(task);
                UI.Tip.CloseUI();
                Client.TaskCampaign.SaveTeam(Client.Campaign.Team);
                EndBattle();
                break;
            case "TaskCollection":
                Assert.Contains(int.Parse(task.GoalParam), Client.Treasure.RewardPos.Keys);
                Client.EventMgr.SendEvent(EventEnum.Task_Collection, []);
                break;
            case "PlayerLevel":
                walls.Add(task.GoalNum);
                // The wall may not be higher than the level at which Pace expects somebody at the
                // next campaign level of the story.
                Assert.InRange(task.GoalNum, 1, PaceOf(task.Following().First(next => next.IsCampaignTask)));
                // Counted from FirstDay and not from the last wall, because DaysTo already holds
                // the days of all levels below.
                clock.Time = FirstDay.AddDays(DaysTo(task.GoalNum));
                stage.Run(3); // the world's level rises with the days
                StoryShortcuts.RiseTo(task.GoalNum);
                break;
            case "TravelDay": StoryShortcuts.ComeTo(task.NextData!.ID); break; // ./steady lives through the days
            default: Operate(task); break;
        }
    }

    // The player level at which the table Pace has somebody come to this level of the campaign.
    static int PaceOf(MainTaskData task) =>
        Convert.ToInt32(ShippedTables.All["Campaign"].First(row => $"{row["ID"]}" == task.GoalParam)["Level"]);

    /// <summary>
    /// The days before a level are those of the rows above it: none for level 1, and the first two
    /// rows for level 3.
    /// </summary>
    static double DaysTo(int level) => ShippedTables.All["Pace"].Take(level - 1).Sum(row => Convert.ToDouble(row["Days"]));

    /// <summary>
    /// Does a task that is an action of the player. TaskOperate is told apart by its GoalParam,
    /// while for the other kinds the GoalType decides alone. A kind that is missing here fails the
    /// test.
    /// </summary>
    void Operate(MainTaskData task)
    {
        // Null if the lead can wear none of the pieces. Only the operations "1" and "12" need it.
        var piece = Client.Equip.allEquipList.FirstOrDefault(piece => Lead.CanDressedEquip(piece.Data));
        switch (task.GoalType, task.GoalParam)
        {
            case ("TaskOperate", "1"): piece!.Set(Lead, Assert.True); break;
            case ("TaskOperate", "2"):
                Client.Altar.GetAllAltars().Values.First(altar => altar.CanFreeCall).FreeCall((isDone, _) => Assert.True(isDone));
                break;
            case ("TaskOperate", "5"):
                Lead.Skills[0].Upgrade(Assert.True);
                Client.EventMgr.SendEvent(EventEnum.Task_SkillLevelup, []);
                break;
            case ("TaskOperate", "12"):
                var intensifier = piece!.GetIntensifier();
                intensifier.AddMat(intensifier.MatList[0]);
                intensifier.Intensify(_ => Client.EventMgr.SendEvent(EventEnum.Task_EquipIntensify, []));
                break;
            case ("GatherHero", _): Client.Hero.GetAllHeros(0, true).First(static hero => hero.CanBeUnlocked).Unlock(Assert.True); break;
            case ("HeroLevelCount", _):
                int level = int.Parse(task.GoalParam);
                // GoalParam is the level and GoalNum the number of heroes. With 5 and 3, the three
                // highest heroes are raised to level 5, which takes the fewest potions.
                foreach (var hero in Client.Me.GetMyHeros().OrderByDescending(static hero => (int)hero.Level).Take(task.GoalNum))
                {
                    if (hero.Level < level) Await(() => StoryShortcuts.Give(Potion, level)); // others have fought along
                    while (hero.Level < level) Client.Item[Potion]!.OnUse(1, [hero], Assert.True);
                }
                Client.DataPack.AddAllWait();
                break;
            case ("HeroRatingCount", _):
                Lead.Rating.AllEquip();
                // The equipping must be answered before the rating can be raised.
                stage.Run(0);
                Lead.Rating.UpgradeRating((isDone, _, _) => Assert.True(isDone));
                break;
            case ("PlayElite", _): Win(Client.Campaign[101003]!); break;
            case ("FinishRingTask", _):
                Await(() => Client.RingTask.RefreshInfo(Assert.True));
                if (!Client.RingTask.CurTaskInfo!.IsTaken) // the second and all that follow begin by themselves
                    Await(() => Client.RingTask.CurTaskInfo!.StartTask(Assert.True));
                Client.RingTask.CurTaskInfo!.FinishNow(RingCurrency.Gold, Assert.True);
                break;
            case ("PlayImmortal", _):
                Await(() => Client.ImmortalTask.UpdateInfo(Assert.True));
                var (journey, team) = (Client.ImmortalTask.TaskInfoList[^1], new TeamInfo());
                foreach (var hero in journey.GetAvailableHeros().Take(journey.HeroCount)) team.SetHero(hero, -1);
                journey.Start(team, Assert.True);
                break;
            default: Assert.Fail($"Nobody knows how to do {task.ID}"); break;
        }
        RunOn();
    }

    /// <summary>
    /// Plays the talk to its end and checks that whoever speaks is a known hero, and that a task
    /// with a walk has its partner in the scene.
    /// </summary>
    void HearOut(MainTaskData task)
    {
        Assert.NotEmpty(task.TalkItems);
        Assert.True(!task.IsMove || Client.Scene.Npcs.ContainsKey(task.NpcID), $"{task.ID} leads nowhere");
        var talk = Client.MainTask.CurTalkManager;
        talk.SetTaskTalkInfo(task.TalkItems, task.NpcID);
        for (talk.Talk(); talk.IsTalked; talk.OnNextTalk()) Assert.NotNull(Client.Hero[talk.talkParam!.HeroID]);
    }

    void Win(CampaignInfo level)
    {
        // Up to level 10 the player must get by on the stamina that the game gives. At level 11 a
        // rest of 11 is topped up, one of 12 is not.
        if (Client.Me.Level > FirstEvening && Client.Me.Stamina.NowValue < 12) Await(() => StoryShortcuts.Give(Stamina, 60));
        // The MapID is the same on both sides and decides nothing; it only names the level when
        // the check fails.
        Assert.Equal((level.Data.MapID, CampaignEnterState.CanEnter, false),
            (level.Data.MapID, level.GetEnterState(), level.IsOverMainTask));
        Await(() => level.StartGame(Assert.True));
        CampaignShortcuts.BeatEverybody();
        EndBattle();
    }

    /// <summary>
    /// Used for campaign levels and for the battles of talks alike. The victory must be answered
    /// before the map is closed.
    /// </summary>
    void EndBattle()
    {
        Await(() => Client.Game.GameWin(3, true, Assert.True));
        Client.Game.CloseMap();
    }

    /// <summary>Until one request has led to the next, and that to a third.</summary>
    void RunOn()
    {
        for (int i = 0; i < 6; i++) stage.Run(0);
    }

    /// <summary>
    /// Runs the stage for no time after the request, so that what it changes can be read on the
    /// next line.
    /// </summary>
    void Await(Action request)
    {
        request();
        stage.Run(0);
    }
}
